/*
 * Hands over shifts at a cash desk and checks that a shift is closed once, that doubt is told as
 * doubt, and that the receipt agrees with the flow behind it. The usual path is to choose a desk,
 * tap 交班, answer the question about settlement if it is switched on, answer the offer of a
 * printer, and land on the receipt. Around this path the tests lose or delay answers, reload the
 * page or close the same shift from a second window. The requests recorded under the shift path
 * are the measure throughout: their number shows how often a shift was submitted, and isCheck
 * whether it was settled.
 */
import { expect, otherWindow, test, type Phone } from './app'
import { pullDown, tapTwice } from './phone'
import {
  answer,
  arrive,
  button,
  dialog,
  go,
  lastSent,
  openTool,
  row,
  searchFromBar,
  sent,
  showFace,
  tick,
} from './steps'
import { collect } from './steps/collection'
import { atReceipt, chooseDesk, chooseMerchant, openHandover } from './steps/desks'

const shift = '/pay/cashChange/save'
const info = '/mhtmanger/getHandoverInfo'
const switching = '/merchant/handover/handoverAndSettle'
/**
 * The switch carries its state in aria-checked, while the row around it is what gets tapped, and
 * shows -- as long as the state is unknown.
 */
const settleSwitch = (phone: Phone) => row(phone, '交接班并结算').getByRole('switch')

test('a shift is settled once, gets the offered printer, and its receipt agrees with its flow', async ({
  phone,
  sandbox,
}) => {
  await openHandover(phone, '13800000002')
  // Without a desk there is nothing to hand over, so the button stays disabled until one is
  // chosen.
  await expect(button(phone, '交班')).toBeDisabled()
  await chooseDesk(phone, '外带窗口')
  await tapTwice(button(phone, '交班'))
  await answer(phone, '确认对收银台-外带窗口进行交接班结算？')
  await answer(phone, '配置默认打印设备', '去配置')
  await arrive(phone, 'shift/checkDefPrinter')
  await expect(button(phone, '确定')).toBeDisabled()
  await searchFromBar(phone, '一号机')
  await tick(phone, '收银一号机').tap()
  await button(phone, '确定').tap()
  await atReceipt(phone)
  // The array has one entry, so the double tap has submitted the shift once. The 1 in isCheck goes
  // with the settlement that was confirmed above.
  expect(await sent(sandbox, shift)).toMatchObject([{ isCheck: '1', isPrint: '1' }])
  // Polled, because the print request may still be on its way when the receipt is already shown.
  await expect.poll(() => sent(sandbox, '/cashChange/print')).toHaveLength(1)
  await expect(button(phone, '打印')).toBeVisible()

  // allTextContents reads at once and does not wait, so it is safe here just because atReceipt has
  // come before.
  const [amount, count] = await phone.top.locator('dd').allTextContents()
  await go(phone, '查看流水')
  // For the same reason the first trade is awaited before the flow's totals are read.
  await expect(phone.top.locator('.trade').first()).toBeVisible()
  const figures = await phone.top.locator('dd').allTextContents()
  // The flow writes its sum with a thousands separator and the receipt without, so 1,234.50 has to
  // become 1234.50 before they are compared.
  expect([figures[0]!.replace(',', ''), figures[1]]).toEqual([amount, count])
  await phone.back()

  await phone.back()
  await arrive(phone, 'shift/recordsList')
  await expect(phone.top.locator('.record').first()).toContainText(`${amount} 元 ${count} 笔`)
  await go(phone, button(phone, '返回'))
  // Returning from the records leaves no desk chosen, and so nothing that a stray tap could hand
  // over again.
  await expect(button(phone, '交班')).toBeDisabled()
})

test('a clerk has no switch and adds no desk; his shift goes unasked, without information and printers too', async ({
  phone,
  sandbox,
}) => {
  await phone.signIn('13800024003')
  // With empty information the app cannot know whether settlement is on. The clerk's shift must
  // still go through, unsettled, as isCheck 0 shows below.
  await sandbox.fail({ path: info, kind: 'empty' })
  await openTool(phone, '交接班')
  await go(phone, '收银台')
  // An array makes the match exact: the clerk is offered this one desk and no other.
  await expect(phone.top.getByRole('checkbox')).toHaveText(['吧台'])
  await expect(button(phone, '添加')).toHaveCount(0)
  await go(phone, tick(phone, '吧台'))
  await expect(row(phone, '交接班并结算')).toHaveCount(0)

  // Nor may a missing list of printers hold the shift up; the receipt then comes without a print
  // button but can still be saved as a picture.
  await sandbox.fail({ path: '/equip/getEquipCashRelaDeviceList', kind: 'network', times: 2 })
  await tapTwice(button(phone, '交班'))
  await atReceipt(phone)
  expect(await sent(sandbox, shift)).toMatchObject([{ isCheck: '0' }])
  await expect(button(phone, '打印')).toHaveCount(0)
  await button(phone, '保存图片').tap()
  await expect(phone.toast).toHaveText('保存成功')

  // the details: what has not come is no count, and is asked for again
  await go(phone, '收银台')
  await expect(row(phone, '收银台状态')).toContainText('已启用')
  // No number may be made up for what did not load: this row is absent and the next one shows a
  // dash.
  await expect(row(phone, '已关联收银员')).toHaveCount(0)
  await expect(row(phone, '已关联收款设备')).toContainText('-')
  // A tap may just set off the loading again instead of opening the list, so both steps are
  // repeated until the plate appears. The short timeouts keep a single attempt from using up the
  // time.
  await expect(async () => {
    await row(phone, '已关联收款设备').tap({ timeout: 1000 })
    await expect(phone.top.getByText('吧台码牌')).toBeVisible({ timeout: 1000 })
  }).toPass()
})

test('what the administrator of a store collects in the app is in the flow of his shift', async ({ phone }) => {
  await phone.signIn('13800000010')
  await go(phone, phone.top.getByText('扫码收款'))
  await collect(phone, '777.77', '1300000000000001')
  await go(phone, '完成')
  await phone.back()

  await openTool(phone, '交接班')
  await answer(phone, '管理员和店长', '我知道了')
  await chooseDesk(phone, '一楼大堂')
  await button(phone, '交班').tap()
  await atReceipt(phone)
  const [amount, count] = await phone.top.locator('dd').allTextContents()
  await go(phone, '查看流水')
  await expect(phone.top.locator('.trade').first()).toContainText('+777.77')
  const [sum, trades] = await phone.top.locator('dd').allTextContents()
  // Besides the trade itself, the totals must agree, so nothing may be missing from the shift that
  // the receipt has counted.
  expect([sum!.replace(',', ''), trades]).toEqual([amount, count])
})

test('a shift whose answer was lost is not closed again, and nobody is told that it failed', async ({
  phone,
  sandbox,
}) => {
  await openHandover(phone, '13800024001')
  await chooseDesk(phone, '吧台')
  // The request reaches the sandbox and its answer does not come back, so the app must point to
  // the records instead of reporting a failure.
  await sandbox.fail({ path: shift, kind: 'lost' })
  await button(phone, '交班').tap()
  await answer(phone, '未收到交班结果，请查看交接班记录')

  // Now the list of desks fails too, and the app cannot find out what became of the shift. It may
  // do no more than speak of the last submission; one tap later the list answers and the shift is
  // known to be closed.
  await sandbox.fail({ path: '/equipMerc/getEquipCashDeviceList', kind: 'status' })
  await button(phone, '交班').tap()
  await answer(phone, '上次提交')
  await button(phone, '交班').tap()
  await answer(phone, '该班次已交班，请查看交接班记录')
  await expect(button(phone, '交班')).toBeDisabled()
  // Three taps on 交班, one submission.
  expect(await sent(sandbox, shift)).toHaveLength(1)
  await go(phone, '交接班记录')
  await expect(phone.top.locator('.record', { hasText: '2026-03-16' })).toHaveCount(1)
})

test('after a lost answer, the next shift of that desk is not told as handed over', async ({ phone, sandbox }) => {
  await openHandover(phone, '13800024001')
  await chooseDesk(phone, '吧台')
  await sandbox.fail({ path: shift, kind: 'lost' })
  await button(phone, '交班').tap()
  await answer(phone, '未收到交班结果')

  // Choosing the desk anew loads the shift that began when the last one closed. Its start is
  // matched as 18:3, which leaves room for the minutes to move on.
  await chooseDesk(phone, '吧台')
  await expect(row(phone, '开始时间')).toContainText('18:3')
  await button(phone, '交班').tap()
  await answer(phone, '当前班次尚未交班')
  // The first tap for the new shift just tells that it is still open, without sending anything.
  // The tap after it hands over.
  expect(await sent(sandbox, shift)).toHaveLength(1)
  await button(phone, '交班').tap()
  await atReceipt(phone)
})

test('who closes the app over the offer of a printer hands the next shift over without a word about the last', async ({
  phone,
  sandbox,
}) => {
  await openHandover(phone, '13800000002')
  // Runs twice: the counter is 1 in the first round, which ends with the reload, and 0 in the
  // second, which stops at the offer.
  for (let shifts = 2; shifts--;) {
    await chooseDesk(phone, '外带窗口')
    await button(phone, '交班').tap()
    await answer(phone, '确认对收银台')
    await expect(dialog(phone, '配置默认打印设备')).toBeVisible()
    if (!shifts) break
    await phone.page.reload()
    await arrive(phone, '/home/index')
    await openTool(phone, '交接班')
    await answer(phone, '管理员和店长', '我知道了')
  }
  // Two submissions although the offer was never answered: the shift is already closed when the
  // printer is offered, so closing the app there loses nothing.
  expect(await sent(sandbox, shift)).toHaveLength(2)
})

test('a shift that is closed elsewhere while the question stands is told, and the next one stays open', async ({
  phone,
  sandbox,
}) => {
  await openHandover(phone, '13800000002')
  await chooseDesk(phone, '外带窗口')
  await button(phone, '交班').tap()
  await expect(dialog(phone, '确认对收银台-外带窗口进行交接班结算？')).toBeVisible()
  // The second window closes the shift while the first still shows its question. The first must
  // therefore look again after the answer and not rely on what it knew when the question came up.
  const other = await otherWindow(phone)
  await openTool(other, '交接班')
  await answer(other, '管理员和店长', '我知道了')
  await chooseDesk(other, '外带窗口')
  await button(other, '交班').tap()
  await answer(other, '确认对收银台')
  await answer(other, '配置默认打印设备', '取消')
  await atReceipt(other)
  await phone.page.bringToFront()
  await answer(phone, '确认对收银台')
  await answer(phone, '该班次已交班', '我知道了')
  // The one submission is the other window's; a second would have closed the shift that had just
  // begun.
  expect(await sent(sandbox, shift)).toHaveLength(1)
})

test('a desk list that hangs keeps nobody from handing over: after a few seconds the user decides', async ({
  phone,
  sandbox,
}) => {
  await openHandover(phone, '13800000002')
  await chooseDesk(phone, '外带窗口')
  await sandbox.hold('/equipMerc/getEquipCashDeviceList')
  await button(phone, '交班').tap()
  await answer(phone, '确认对收银台')
  // The list is never released in this test, so the dialog can come solely from the app giving up
  // its wait. Nothing may have been sent by then, because the decision is left to the user.
  await expect(dialog(phone, '未能确认该班次是否已被他人交班')).toBeVisible({ timeout: 10_000 })
  expect(await sent(sandbox, shift)).toHaveLength(0)
  await answer(phone, '未能确认该班次是否已被他人交班', '继续交班')
  await answer(phone, '配置默认打印设备', '取消')
  await atReceipt(phone)
  expect(await sent(sandbox, shift)).toHaveLength(1)
})

test('nothing is decided without the information; the back key on the offer leads to the receipt', async ({
  phone,
  sandbox,
}) => {
  // Two faults: one leaves the switch at --, the other meets the tap on 交班, which asks for the
  // information again instead of handing over.
  await sandbox.fail({ path: info, kind: '150001', times: 2 })
  await openHandover(phone, '13800000002')
  await chooseDesk(phone, '外带窗口')
  await expect(row(phone, '交接班并结算')).toContainText('--')
  await button(phone, '交班').tap()
  await expect.poll(() => sent(sandbox, info)).toHaveLength(2)
  await expect(row(phone, '交接班并结算')).toContainText('--')

  await sandbox.fail({ path: switching, kind: 'lost' })
  await row(phone, '交接班并结算').tap()
  await answer(phone, '确认关闭交接班结算功能')
  await answer(phone, '未收到操作结果', '我知道了')
  // The answer was lost, yet the switch has to show the state that settlement now has, which is
  // off.
  await expect(settleSwitch(phone)).toHaveAttribute('aria-checked', 'false')
  expect(await sent(sandbox, shift)).toEqual([])

  await button(phone, '交班').tap()
  // No question about settlement comes before this dialog, since settlement is off. Leaving it by
  // the back key counts as declining the printer, not as cancelling the shift.
  await expect(dialog(phone, '配置默认打印设备')).toBeVisible()
  await phone.back()
  await atReceipt(phone)
  expect(await sent(sandbox, shift)).toMatchObject([{ isCheck: '0' }])
})

test('settlement is switched on through the authentication, which leads back', async ({ phone, sandbox }) => {
  await openHandover(phone, '13800000001')
  await row(phone, '交接班并结算').tap()
  // The first merchant cannot be switched on and gets an explanation, so the test goes on with
  // another.
  await answer(phone, '若是日切商户', '我知道了')

  await chooseMerchant(phone, '星星幼教')
  await row(phone, '交接班并结算').tap()
  await answer(phone, '确认开通交接班结算功能')
  await arrive(phone, '/withDrawAuth')
  await answer(phone, '您将开启提现功能', '验证身份并开启')
  await phone.top.getByRole('checkbox').tap()
  await showFace(phone, '核验通过')
  await dialog(phone, '开通成功').getByRole('button').last().tap()
  await arrive(phone, '/shift/index')
  // Passing the authentication does not switch settlement on by itself; the user has to ask for it
  // again.
  await expect(settleSwitch(phone)).toHaveAttribute('aria-checked', 'false')

  await row(phone, '交接班并结算').tap()
  await answer(phone, '确认开通交接班结算功能')
  await expect(settleSwitch(phone)).toHaveAttribute('aria-checked', 'true')
  // Two requests with the same content: the first led to the authentication, the second took
  // effect.
  expect(await sent(sandbox, switching)).toMatchObject([{ settleStatus: '1' }, { settleStatus: '1' }])
})

test('a receipt and totals that did not come can be asked for again; the flow follows its desk and its filter', async ({
  phone,
  sandbox,
}) => {
  const totals = '/appTrade/tradeTotal'
  await openHandover(phone, '13800000001')
  await go(phone, '交接班记录')
  await searchFromBar(phone, '一楼')
  await expect(phone.top.locator('.record').first()).toContainText('一楼大堂收银台')
  // The end of the list is awaited before the fault is armed, so that the search has finished
  // loading. It need not be in view, hence attached and not visible.
  await expect(phone.top.getByText('没有更多了')).toBeAttached()
  await sandbox.fail({ path: '/core/app/cash/change/record', kind: 'status' })
  await go(phone, phone.top.locator('.record').first())
  await expect(button(phone, '重新加载')).toBeVisible()
  // As long as the receipt has not loaded there is nothing to save and no flow to open.
  await expect(phone.top.getByText(/查看流水|保存图片/)).toHaveCount(0)
  await button(phone, '重新加载').tap()
  await go(phone, '查看流水')
  await expect(phone.top.getByText('2026-03-15 00:00:00 至 2026-03-15 23:59:59')).toBeVisible()

  await phone.top.locator('.navbar .title').tap()
  await tick(phone, '二楼包间收银台').tap()
  await expect(phone.top.getByText('以上是全部筛选结果')).toBeAttached()
  // the second page asks for them again
  await sandbox.fail({ path: totals, kind: 'status', times: 9 })
  await answer(phone, '选择收银台')
  await expect(phone.top.locator('.trade').first()).toBeVisible()
  // The trades are shown although their totals failed; the first figure becomes the offer to try
  // again.
  await expect(phone.top.locator('dd')).toHaveText(['重试', '--', '--'])
  // Lifts what is left of the nine faults, so that pulling down can succeed.
  await sandbox.mend(totals)
  await pullDown(phone.page)
  await expect(phone.top.locator('dd').first()).toHaveText(/\d/)
  const asked = await lastSent(sandbox, totals)
  // The totals must follow the desk chosen from the title, with its store, and not the desk whose
  // receipt led here. An empty status list means that no state was picked.
  expect(asked).toMatchObject({ cashNoList: ['SY000002'], storeIdList: ['MD2601002'], orderStatusList: [] })
  expect(asked).not.toHaveProperty('searchType')

  await button(phone, '筛选').tap()
  // Resetting brings 今日 back, and setting either end of the period by hand must release it again,
  // so both ends are tried from the same start.
  for (const end of ['开始时间', '结束时间']) {
    await button(phone, '重置').tap()
    await expect(button(phone, '今日')).toHaveAttribute('aria-pressed', 'true')
    await row(phone, end).tap()
    await answer(phone, `选择${end}`)
    await expect(button(phone, '今日')).toHaveAttribute('aria-pressed', 'false')
  }
  await phone.top.getByText('交易成功').tap()
  await phone.top.getByText('交易中').tap()
  await go(phone, row(phone, '设备'))
  await tick(phone, '收银一号机').tap()
  await go(phone, button(phone, '确认'))
  // The filter is left by the back key, and the totals asked for afterwards must carry both
  // states, the device and the desk chosen before. They now begin on the 16th, the day set by the
  // last reset, not on the 15th of the receipt.
  await phone.back()
  await expect
    .poll(() => lastSent(sandbox, totals))
    .toMatchObject({
      orderTimeBegin: '2026-03-16 00:00:00',
      cashNoList: ['SY000002'],
      orderStatusList: ['1', '4'],
      equipmentCodeList: ['N9107300513'],
    })
})
