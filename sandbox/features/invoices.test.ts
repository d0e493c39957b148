// @vitest-environment node
import { expect, test } from 'vitest'
import { custIdOf } from '../data/merchants.ts'
import type { Fields } from '../handlers.ts'
import { code, openSandbox } from '../phone.ts'

const phone = await openSandbox({ account: '13800000001' })
const data = (name: string, p: Fields) => phone.data(`/report/invoice/${name}`, p)
const shop = (n: number) => custIdOf('U1001', n)
const [coffee, futian, hardware] = [shop(1), shop(2), shop(14)]

/**
 * The page size of 100 keeps paging from cutting the list, which would falsify the sums below.
 */
const pending = (custIdList: string[], invoiceDateType = '1', more = {}): Promise<Fields[]> =>
  data('getPendingInvoicesList', { custIdList, invoiceDateType, pageSize: 100, ...more })
const history = (custIdList: string): Promise<Fields[]> =>
  data('getInvoiceHistoryListPage', { custIdList, pageSize: 100 })
/**
 * Amounts arrive as text in yuan. Each is rounded to whole fen before adding, because 0.29 * 100
 * is slightly below 29 in floating point.
 */
const fen = (rows: Fields[], field = 'invoiceAmount') =>
  rows.reduce((sum, row) => sum + Math.round(row[field] * 100), 0)
/**
 * The fixed offset makes the moment the same whatever time zone the tests run in.
 */
const clock = (time: string) => phone.control('clock', { now: `${time}+08:00` })

/**
 * The fees are summed from the periods passed in, so that they agree with the server's own sums.
 * The extra fields come last and can replace any one of them with a wrong value.
 */
const issue = (custIdList: string[], periods: Fields[], more = {}) =>
  code(
    phone.call('/report/invoice/issueInvoice', {
      custIdList,
      invoiceType: '1',
      invoiceLine: '03',
      invoiceDateList: periods.map((row) => row.invoiceDate),
      jrServiceFee: (fen(periods, 'totalFee') / 100).toFixed(2),
      itServiceFee: (fen(periods, 'terminalNetworkServiceFee') / 100).toFixed(2),
      buyerName: '新抬头',
      buyerTaxNum: '91',
      email: 'a@b.cn',
      ...more,
    }),
  )

test('a month is the sum of its days that are not invoiced', async () => {
  const days = await pending([coffee], '0', { invoiceStartDate: '20260201', invoiceEndDate: '20260228' })
  // The list is newest first, so its first row is the latest month that can be invoiced, here the
  // February that the days were asked for.
  expect(fen((await pending([coffee])).slice(0, 1))).toBe(fen(days))
  expect(await issue([coffee], days.slice(0, 3))).toBe('000000')
  // Invoicing the three newest days must lower the month by just those days.
  expect(fen((await pending([coffee])).slice(0, 1))).toBe(fen(days.slice(3)))
})

test('the fees of withdrawals are part of the handling fee, and that of the amount', async () => {
  const yesterday = (await pending([hardware], '0')).slice(0, 1)
  expect(yesterday).toMatchObject([{ withdrawalFee: '0.35' }])
  // The 35 is the withdrawal fee of 0.35 yuan in fen.
  expect(fen(yesterday, 'totalFee')).toBe(fen(yesterday, 'transactionFee') + 35)
  expect(fen(yesterday)).toBe(fen(yesterday, 'totalFee') + fen(yesterday, 'terminalNetworkServiceFee'))
})

// The month opens at 15:00 on the 2nd, which the code finds by going back 39 hours and then a
// month. From 15:00 that lands on April 1 at 00:00 and gives March; a minute earlier it is still
// March 31 and gives February.
test.each([
  ['2026-04-02T14:59:00', '202602'],
  ['2026-04-02T15:00:00', '202603'],
])('at %s the latest month is %s', async (time, month) => {
  await clock(time)
  await phone.signIn('13800000001')
  expect((await pending([coffee]))[0]!.invoiceDate).toBe(month)
})

test('an invoice is issued in a minute, for each of its merchants, and a void one frees its months', async () => {
  const both = [coffee, futian]
  const months = await pending(both)
  await issue(both, months.slice(0, 2))
  // Read through the second merchant alone, to show that the merged invoice is found under each of
  // its merchants.
  const [record] = await history(futian)
  const { invoiceId } = record!
  expect(record).toMatchObject({ invoiceStatus: '1', isMergeInvoice: '1' })
  expect(fen([record!])).toBe(fen(months.slice(0, 2)))
  expect(fen(await data('getInvoiceDateRecord', { invoiceId }))).toBe(fen([record!]))
  expect((await data('getInvoiceTaxInfo', { custIdList: [futian] })).buyerName[0]).toBe('新抬头')
  // The second of these two months is free but the first is already invoiced, and one such month
  // refuses the whole request.
  expect(await issue(both, months.slice(1, 3))).toBe('260008')

  const invalidate = () =>
    code(phone.call('/report/invoice/issueInvoice', { invoiceType: '2', invoiceId, redReason: '1' }))
  // While the invoice is still being issued it cannot be made void; once the clock has moved on,
  // the same call succeeds.
  expect(await invalidate()).toBe('260010')
  await clock('2026-03-16T18:32:00')
  expect((await data('getInvoiceDetail', { invoiceId })).invoicePdfUrl).toContain('.pdf')
  expect(await invalidate()).toBe('000000')
  // The void invoice still holds its two months at this point, and they return only after the
  // clock moves two more minutes.
  expect(await pending(both)).toEqual(months.slice(2))
  await clock('2026-03-16T18:34:00')
  expect(await pending(both)).toEqual(months)
})

// Each row spoils one condition of an otherwise valid request, so the code shows which check
// refused it.
test.each([
  ['fees that differ', [coffee], { jrServiceFee: '0.01' }, '260009'],
  ['two licences of one chain', [shop(18), shop(23)], {}, '260004'],
  ['no licence', [shop(26)], {}, '260005'],
  ['no invoice type', [coffee], { invoiceLine: undefined }, '260006'],
])('refused: %s', async (_, custIds, more, refusal) => {
  expect(await issue(custIds, (await pending(custIds)).slice(0, 1), more)).toBe(refusal)
})

test("52 merchants are too many, and another owner's invoice is none", async () => {
  const [{ invoiceId } = {}] = await history(coffee)
  await phone.signIn('13800026001')
  const merchants: Fields[] = await phone.data('/mhtmanger/queryAppMerchantList', { pageSize: 100 })
  const all = merchants.map(({ custId }) => custId)
  // The number of merchants is checked before their licences, so this code comes back whatever
  // licences they have.
  expect(await issue(all, await pending(all))).toBe('260003')
  expect(await code(phone.call('/report/invoice/getInvoiceDetail', { invoiceId }))).toBe('260002')
})

test('the seeds have every state, and each invoice an amount', async () => {
  const records = await history(hardware)
  expect(records.length).toBeGreaterThan(20)
  // Counts the distinct pairs of invoice status and paper status, so a seed lost or added with a
  // new pair shows up here.
  expect(new Set(records.map((r) => `${r.invoiceStatus}/${r.paperInvoiceStatus}`)).size).toBe(17)
  // The negated comparison also catches an amount that is missing or no number, and a failure
  // prints the records concerned.
  expect(records.filter((record) => !(record.invoiceAmount > 0))).toEqual([])
})

test('a gun number exists once at a merchant', async () => {
  const save = (n: number) => code(phone.call('/business/oilGun/OilGunInfo/save', { oilName: '01', custId: shop(n) }))
  // The seeds give merchant 65 a gun "01" already. Merchant 66 has none, so its first save
  // succeeds and its second is refused; the saves must run in this order.
  expect([await save(65), await save(66), await save(66)]).toEqual(['260021', '000000', '260021'])
})
