/*
 * Walks an owner through the reserve fund, the linking of stores, the subsidies and the
 * authentication of bank cards. A test usually changes something on the screen, then reads the
 * sandbox's log to see which parameters the app made of it. The log is polled where a request may
 * still be on its way, and read directly once the screen proves that it was answered. Sign-in
 * happens before each test, so a change to the sandbox's data inside a test comes after it.
 */
import { expect, tapTwice, test, type Phone } from './app'
import { answer, arrive, button, card, dialog, go, inDialog, lastSent, openTool, row, sent } from './steps'
import { chooseMerchant, tapAfterToast } from './steps/partners'
import { chooseFile } from './steps/photos'

test.beforeEach(({ phone }) => phone.signIn('13800000001'))

/**
 * Opens the filter, taps the chips in the order given and confirms. The match is exact, so a chip
 * whose label merely contains another's is not hit. Choices from an earlier call stay in force
 * unless a chip replaces them.
 */
async function filterBy(phone: Phone, ...chips: string[]) {
  await button(phone, '筛选').tap()
  for (const chip of chips) await dialog(phone, '筛选').getByText(chip, { exact: true }).tap()
  await answer(phone, '筛选')
}

test("the reserve fund's row opens its refund, and a summary that fails leaves the rows", async ({
  phone,
  sandbox,
}) => {
  const header = card(phone, '备用金余额')
  await openTool(phone, '备用金')
  await expect(header).toContainText('待补回(元)')
  const refund = phone.top.getByRole('button', { name: '退款单号' }).first()
  // Takes the 16 digits from the row's own text, to be found again on the page it opens. Without a
  // match the test ends here.
  const orderNo = /退款单号：(\d{16})/.exec(await refund.innerText())![1]!
  await go(phone, refund)
  await expect(phone.top).toContainText(orderNo)
  await go(phone, button(phone, '返回').last())

  // each further page of the rows asks for the summary again
  await sandbox.fail({ path: '660010', kind: 'network', times: 9 })
  await filterBy(phone, '已使用', '近30天')
  // The failed summary shows "-" and a retry, while the number of entries still appears as digits.
  await expect(header).toContainText(/备用金余额\(元\)\s*-\s*已使用\(元\)\s*重试\s*总笔数\(笔\)\s*\d+/)
  await expect(refund).toBeVisible()
  await sandbox.mend('660010')

  await filterBy(phone, '今日')
  // "Today" starts at midnight. OPER_TYPE is still 3 from the filter before, as only the period
  // was changed.
  await expect.poll(() => lastSent(sandbox, '660011')).toMatchObject({ OPER_TYPE: '3', START_TIME: '20260316000000' })
  // A reset drops the type and goes back to the period's default, which starts six days before 16
  // March and at the current hour, not at midnight.
  await filterBy(phone, '重置')
  await expect
    .poll(() => lastSent(sandbox, '660011'))
    .toMatchObject({ OPER_TYPE: '', START_TIME: expect.stringMatching(/^2026031018/) })
})

/**
 * Does not wait for an outcome, because that may be a toast or the next page; the caller checks
 * which. Filling replaces the former ID, so calls can follow each other.
 */
async function findStores(phone: Phone, id: string) {
  await phone.top.getByPlaceholder('请输入抖音门店ID').fill(id)
  await button(phone, '下一步').tap()
}

test('a merchant is linked to one of the stores behind an ID', async ({ phone, sandbox }) => {
  const merchant = card(phone, '拾光咖啡南山店')
  await openTool(phone, '团购门店')
  await go(phone, merchant.getByRole('button', { name: '关联抖音账号' }))
  // No ID, an unknown one, and one with no stores behind it: each leaves the user on this page,
  // where the next is entered.
  for (const [id, text] of [
    ['', '请输入抖音门店ID'],
    ['9999', '未查询到该抖音账号，请核对ID'],
    ['7002', '暂无数据'],
  ] as const) {
    await findStores(phone, id)
    await expect(phone.toast).toHaveText(text)
  }
  await findStores(phone, '7001')
  await arrive(phone, '/associateAction')
  await row(phone, '抖音门店名称').tap()
  await dialog(phone).getByRole('searchbox').fill('南山')
  // Waits until the search has narrowed the list to one store; before that the tap below would
  // match several checkboxes and fail.
  await expect(dialog(phone).getByRole('checkbox')).toHaveCount(1)
  await dialog(phone).getByRole('checkbox').tap()
  await inDialog(phone, '提交').tap()
  await button(phone, '确认关联').tap()
  await tapTwice(dialog(phone, '确认关联此抖音门店ID？').getByRole('button', { name: '确认' }))
  await arrive(phone, '/tiktok/index')
  // The locator is evaluated afresh, so this reads the card as it is after the return, not the one
  // tapped earlier.
  await expect(merchant).toContainText(/7280002\s*关联状态：关联成功/)
  expect(await sent(sandbox, '677004')).toHaveLength(1)

  await sandbox.fail({ path: '677002', kind: 'network' })
  await go(phone, merchant.getByRole('button', { name: '查看详情' }))
  await expect(phone.top).toContainText('加载失败')
  // A detail that could not be loaded says nothing about the link, so it must not read as a failed
  // one.
  await expect(phone.top).not.toContainText('关联失败')
})

test('who goes back before a new link has closed its page is not asked for an ID again', async ({ phone }) => {
  await openTool(phone, '团购门店')
  await go(phone, '关联抖音账号')
  await findStores(phone, '7280002')
  await arrive(phone, '/associateAction')
  // Only arms the tap, which is why it stands before the confirmation that brings the toast. The
  // user's step back thus coincides with the page's own closing, and one of the two must not lead
  // a page too far.
  await tapAfterToast(button(phone, '返回'), '关联成功')
  await button(phone, '确认关联').tap()
  await answer(phone, '确认关联此抖音门店ID？')
  await arrive(phone, '/tiktok/index')
})

test('the search page hands its merchant on', async ({ phone, sandbox }) => {
  await phone.open('pages/workbenches/tiktok/search')
  await go(phone, card(phone, '拾光咖啡科技园店').getByRole('button', { name: '重新关联' }))
  // A merchant that is linked already brings its current ID along; the one without a link, below,
  // starts by typing it.
  await expect(phone.top.getByPlaceholder('请输入抖音门店ID')).toHaveValue('7280003')
  await phone.back()
  await go(phone, phone.top.getByText('拾光咖啡南山店'))
  await findStores(phone, '7280002')
  // The link is made but its answer is lost; the list must still show it as made.
  await sandbox.fail({ path: '677004', kind: 'lost' })
  await button(phone, '确认关联').tap()
  await answer(phone, '确认关联此抖音门店ID？')
  await arrive(phone, '/tiktok/search')
  await expect(card(phone, '拾光咖啡南山店')).toContainText('关联成功')
})

test('subsidies are filtered by merchant and state, and lead to their terms', async ({ phone, sandbox }) => {
  await openTool(phone, '商户补贴')
  await chooseMerchant(phone, '拾光咖啡南山店')
  await expect(phone.top.locator('.entry')).toHaveCount(2)
  await filterBy(phone, '已失效')
  // An array of one pattern also demands exactly one entry, so the two from before must have been
  // narrowed.
  await expect(phone.top.locator('.entry')).toHaveText([/已失效/])
  expect(await lastSent(sandbox, '/getSubsidyList')).toMatchObject({
    btStatus: '1',
    beginDate: '',
    custIdList: [expect.any(String)],
  })
  await go(phone, 'BT260004')
  await expect(phone.top.getByRole('row', { name: '微信 (借记卡)' })).toContainText(/1.00-1,000.00\s*手续费补贴/)
  await go(phone, '活动说明')
  await expect(phone.top.getByRole('rowheader')).toHaveText(['微信(借记卡)', '银联<=1000(贷记卡)'])
  await phone.back()
  await phone.back()
  await chooseMerchant(phone, '全部商户')
  // Choosing all merchants sends an empty list of IDs and leaves the chosen state alone.
  await expect.poll(() => lastSent(sandbox, '/getSubsidyList')).toMatchObject({ btStatus: '1', custIdList: [] })

  await button(phone, '筛选').tap()
  // Confirming a start alone sets the end to the same day. The row shows it as 20260316, while the
  // request has it with hyphens.
  await row(phone, '开始时间').tap()
  await answer(phone, '选择开始时间')
  await expect(row(phone, '结束时间')).toContainText('20260316')
  await answer(phone, '补贴状态')
  await expect
    .poll(() => lastSent(sandbox, '/getSubsidyList'))
    .toMatchObject({ beginDate: '2026-03-16', endDate: '2026-03-16' })
})

test('a card is authenticated from its photo, once', async ({ phone, sandbox }) => {
  await openTool(phone, '磁条卡认证')
  await expect(phone.top.locator('.card')).toContainText(['621700', '622848'])
  await go(phone, '新增认证')
  await button(phone, '提交').tap()
  await expect(phone.toast).toHaveText('请上传银行卡正面照片')

  await chooseFile(phone, button(phone, '照片'), 'e2e/code.png')
  // The number read from the photo arrives later than the photo, so this wait must come before the
  // form is sent.
  await expect(phone.top.getByPlaceholder('自动识别可修改')).toHaveValue('6222024000123451001')
  await phone.top.getByPlaceholder('请输入相应的持卡人姓名').fill('陈大文')
  await button(phone, '提交').tap()
  await expect(phone.toast).toHaveText('请填写持卡人身份证')
  // A zero-width space and a plain one trail the number, as pasted text may have them. The request
  // below must carry the bare 18 characters.
  await phone.top.getByPlaceholder('请输入相应的持卡人身份证').fill('440301198506121001\u200b ')
  // Armed ahead of the double tap: a further tap on the same button follows the success toast.
  // Even these three taps may send one request.
  await tapAfterToast(button(phone, '提交'), '提交成功')
  await tapTwice(button(phone, '提交'))
  await arrive(phone, '/bankcardAuth/index')
  await expect(phone.top.locator('.card').first()).toContainText('622202******1001')
  expect(await sent(sandbox, '/magneticStripeCardAuth')).toMatchObject([
    { cardCredNo: '440301198506121001', bankPhone: '13800000001', phoneType: '10' },
  ])
})

test('without a merchant nothing is asked for, and no card can be added', async ({ phone, sandbox }) => {
  // Leaves this owner without a bound merchant; it has to happen before the page opens and asks
  // for them.
  await sandbox.change('merchants', { bossId: 'U1001' }, { isBind: '0' })
  await phone.open('pages/workbenches/bankcardAuth/index')
  await expect(phone.top).toContainText('暂无数据')
  await button(phone, '新增认证').tap()
  await expect(phone.toast).toHaveText('需先选择商户')
  expect(await sent(sandbox, '/magneticStripeCardAuthRecord')).toEqual([])
})
