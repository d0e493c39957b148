/*
 * Checks the invoice rules from the choice of periods and merchants to the request, and from a
 * history record to its detail. The state table runs one record through the whole chain, status,
 * query, head and actions, so that these cannot drift apart unnoticed. Dialogs are replaced by a
 * mock that answers at once.
 */
import { expect, test, vi } from 'vitest'
import { nextTick, shallowReactive } from 'vue'
import { ask } from '@/kit/dialogs/ask'
import { emptyForm, issueRequest, offeredLines } from './application'
import { detailQuery } from './history'
import { invoiceStatusOf } from './invoiceCodes'
import { detailActions, detailCards, detailHead, resendProblem, type InvoiceDetail } from './invoiceDetail'
import { invoiceMerchantLists } from './merchantLists'
import { totalsOf, usualWindow } from './periods'
import { usePeriodTicks } from './usePeriodTicks'

// Answers "cancel" without a dialog, and its calls can be counted to tell whether a refusal asked
// the user.
vi.mock('@/kit/dialogs/ask', () => ({ ask: vi.fn(async () => 'cancel') }))

/**
 * The second period lacks the transaction and terminal fees, and the first the withdrawal fee; a
 * missing fee has to count as zero. The tenths would show a rounding error of binary floats.
 */
const totals = totalsOf([
  {
    invoiceDate: '202602',
    invoiceAmount: '1237.4',
    totalFee: '1234.4',
    transactionFee: '1234.4',
    terminalNetworkServiceFee: '3',
  },
  { invoiceDate: '202601', invoiceAmount: '0.1', totalFee: '0.1', withdrawalFee: '0.1' },
])

test('totals are exact, and are sent without their separators', () => {
  expect(totals).toEqual({
    totalAmount: '1,237.50',
    totalFee: '1,234.50',
    totalJYFee: '1,234.40',
    totalTXFee: '0.10',
    totalTermFee: '3.00',
    selectedMonth: ['202602', '202601'],
  })
  const form = { ...emptyForm(), line: offeredLines({ isPaperSpecialInvoiceMerchant: 0 })[0], SJR: '不再显示' }
  // The shown "1,234.50" has to go out as "1234.50".
  expect(issueRequest({ ...totals, custIds: ['1'], REF_NAME: '', window: usualWindow }, form)).toMatchObject({
    jrServiceFee: '1234.50',
    itServiceFee: '3.00',
    invoiceLine: '03',
    recipientName: undefined,
    remark: undefined,
  })
})

test('a tick goes with its period, and does not come back with it', async () => {
  const months = (...keys: string[]) => keys.map((invoiceDate) => ({ invoiceDate }))
  // Shallow is enough, since the test replaces the rows as a whole.
  const list = shallowReactive({ rows: months('1', '2'), last: true })
  const ticks = usePeriodTicks(list)
  ticks.toggleAll()
  // Period 2 comes back as a new object, so its tick has to hold by date and not by identity.
  list.rows = months('2')
  // Read before the next tick: the ticked rows must already fit the new list, without waiting for
  // a watcher.
  expect([ticks.rows.value, ticks.isAll.value]).toEqual([months('2'), true])
  // Gives pending watchers their turn while period 1 is gone; after that its return must find it
  // unticked.
  await nextTick()
  list.rows = months('1', '2')
  expect([ticks.rows.value, ticks.isAll.value]).toEqual([months('2'), false])
})

// The columns are the merchant's licence, those already chosen, and whether it is refused. An
// empty licence matches nothing, not even another empty one.
test.each([
  ['A', ['A', 'A'], false],
  ['B', ['A'], true],
  ['A', ['A', 'B'], true],
  ['', [''], true],
  ['A', [''], true],
])('a merchant of licence "%s" beside %j: refused %s', (busNo, chosen, isRefused) => {
  // The mock is shared by the cases, so calls left from an earlier one would spoil the count.
  vi.mocked(ask).mockClear()
  // The chain is the same for everyone, which leaves the licence to decide.
  const merchant = (busNo: string) => ({ custId: '', chainCustId: 'L', busNo })
  for (const { refuse } of invoiceMerchantLists())
    expect(refuse!(merchant(busNo), chosen.map(merchant), vi.fn())).toBe(isRefused)
  // Both lists are tried, so a refusal asks twice, once for each.
  expect(ask).toHaveBeenCalledTimes(isRefused ? 2 : 0)
})

test.each([
  // line, its two states; then the card's word and tag, the detail's head and buttons
  ['03', '1', '', '开具中||发票开具中|'],
  ['03', '2', '', '开票失败||开票失败|'],
  ['00', '3', '', '已开票||已开票成功|重发邮箱,作废发票'],
  [undefined, '4', '', '已作废||已作废|重发邮箱'],
  ['02', '5', '', '作废中||作废中|'],
  ['02', '6', '', '已开票|作废失败|已开票成功|重发邮箱,作废发票'],
  ['02', '9', '4', '|||'],
  ['01', '3', '1', '待审核||发票开具中|取消申请'],
  ['01', '', '2', '已取消||已取消|'],
  ['01', '', '3', '已拒绝||开票失败|'],
  ['01', '', '6', '已开票|作废中|已开票成功|重发邮箱'],
  ['01', '', '7', '已开票|作废拒绝|已开票成功|重发邮箱'],
  ['01', '5', '9', '作废中||作废中|'],
  ['01', '', '10', '已开票|作废失败|已开票成功|重发邮箱'],
])('line %s in the states "%s" and "%s" reads %s', (invoiceLine, invoiceStatus, paperInvoiceStatus, said) => {
  const record = { invoiceLine, invoiceStatus, paperInvoiceStatus }
  const { text, tag } = invoiceStatusOf(record)
  const query = detailQuery('1', record)
  // The record also serves as the detail, which needs just its line here. Joining turns undefined
  // into an empty text and the actions into a comma list, so "|||" means nothing at any place.
  expect([text, tag, detailHead(query, record)?.title, detailActions(query, record)].join('|')).toBe(said)
})

/**
 * Maps each card to its labels and values without the hidden rows, so a hidden row reads as
 * undefined. A ">" after the value marks a row that can be tapped.
 */
const cardsOf = (detail: InvoiceDetail, flag = 'isOpened') =>
  detailCards({ [flag]: 'true' }, detail, { preview() {}, periods() {} }).map((rows) =>
    Object.fromEntries(
      rows.filter((row) => row.show !== false).map((row) => [row.label, `${row.value}${row.tap ? '>' : ''}`]),
    ),
  )

test.each([
  [{ invoiceLine: '03' }, 'isOpened', '发票信息', '预览>'],
  [{ invoiceLine: '03' }, 'inAudit', '发票信息', undefined],
  [{ invoiceLine: '02' }, 'isRejected', '发票信息', undefined],
  [{ invoiceLine: '00' }, 'isOpened', '发票信息', undefined],
  [{ invoiceLine: '01', email: 'a@b.cn' }, 'isOpened', '电子邮箱', undefined],
  [{ invoiceDate: '202601, 202602,, 202603', invoiceDateType: '1' }, 'isOpened', '所属周期', '总计3个月>'],
  [{ invoiceDate: '20260101,20260102' }, 'isOpened', '所属周期', '总计2日>'],
  [{ invoiceDate: '20260101,' }, 'isOpened', '所属周期', '20260101'],
  [{}, 'isOpened', '所属周期', undefined],
])('%j, %s: the row %s is %s', (detail, flag, label, value) => expect(cardsOf(detail, flag)[0]![label]).toBe(value))

test('paper has a recipient, and a shipment once it has a number', () => {
  // Index 2 is the shipment, behind the invoice and the recipient.
  const shipment = (freightBearer: string) => cardsOf({ invoiceLine: '01', expressNo: '1', freightBearer })[2]
  expect(cardsOf({ invoiceLine: '01' })).toHaveLength(2)
  expect(shipment('1')).toMatchObject({ 快递信息: '已邮寄，快递到付', 快递承担方: '商户' })
  expect(shipment('4')).toMatchObject({ 快递信息: '', 快递承担方: '' })
})

test.each([
  ['', '请输入电子邮箱'],
  ['a@b', '请输入正确的电子邮箱'],
  ['a.b@c.cn', '请输入正确的电子邮箱'],
  ['a_1-b@c.com.cn', undefined],
])('sending again to "%s": %s', (email, problem) => expect(resendProblem(email)).toBe(problem))
