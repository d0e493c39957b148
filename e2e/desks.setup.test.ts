/*
 * Drives the desk pages (收银台) end to end through a phone and a sandbox, which can make a chosen
 * call fail, hold its answer back and list what was sent to it. A test walks to the form, chooses
 * merchant, devices and cashiers on pages that return through 确认, saves, and then checks the page,
 * the request body or both. The newer pages save through /equip paths, while the older ones use
 * numeric codes such as 660121 with upper-case field names, so expected bodies differ by page set.
 * A failure has to be set up before the tap that sends its request.
 */
import { expect, test, type Phone } from './app'
import { tapTwice } from './phone'
import { answer, arrive, button, card, go, openTool, pageButton, row, searchFromBar, sent, tick } from './steps'
import { openHandover, overtake } from './steps/desks'

/**
 * Adding and editing on the newer pages both post here. The constant serves as the path to fail
 * and as the filter for what was sent.
 */
const saving = '/equip/addEquipCashier'
const nameField = (phone: Phone) => phone.top.getByPlaceholder('请输入收银台名称', { exact: true })
/**
 * Limits a look-up to the search dialog, because the page beneath it can hold checkboxes of its
 * own.
 */
const popup = (phone: Phone) => phone.top.getByRole('dialog', { name: '搜索' })
const confirm = (phone: Phone) => go(phone, pageButton(phone, '确认'))

test('a desk is added in one page set and changed in the other', async ({ phone, sandbox }) => {
  await phone.signIn('13800000001')
  await openTool(phone, '收银台')
  await go(phone, '添加')
  // Saving an unfinished form names one missing field at a time, in the order name, merchant,
  // device, so each refusal here is followed by filling just that field.
  await button(phone, '保存').tap()
  await expect(phone.toast).toHaveText('请输入收银台名称')
  // The characters % and & have a meaning in encoded requests. The name must come through
  // unchanged in the saved body and again when the older page loads it.
  await nameField(phone).fill('总台100%&')
  await button(phone, '保存').tap()
  await expect(phone.toast).toHaveText('请选择商户')
  await go(phone, '选择所属商户')
  await tick(phone, '拾光咖啡南山店').tap()
  await confirm(phone)
  await button(phone, '保存').tap()
  await expect(phone.toast).toHaveText('请选择收款设备')

  await go(phone, '关联收款设备')
  await card(phone, '后厨打印机').getByRole('button', { name: '码牌信息(3)' }).tap()
  await expect(tick(phone, '1号桌').first()).toBeVisible()
  // Switching the printer on raises two questions in turn, and the ticks count only after both are
  // answered: the printer itself and its 3 plates make the 4 that are checked.
  await card(phone, '后厨打印机').getByRole('switch').tap()
  await answer(phone, '打印出交接班小票')
  await answer(phone, '该设备下关联着3个码牌')
  await expect(card(phone, '后厨打印机').getByRole('checkbox', { checked: true })).toHaveCount(4)
  await confirm(phone)
  await expect(row(phone, '关联收款设备')).toContainText('4个')

  await go(phone, '关联收银员')
  await expect(tick(phone, '陈建国')).toBeDisabled()
  await searchFromBar(phone, '王小丽')
  await tick(phone, '王小丽').last().tap()
  // This cashier already belongs to another desk, so the tick has to be confirmed before it shows.
  await answer(phone, '收银员王小丽已关联至一楼大堂收银台')
  await answer(phone, '登录账户')
  await expect(tick(phone, '王小丽')).toBeChecked()
  await confirm(phone)
  await tapTwice(button(phone, '保存'))
  await arrive(phone, 'cashier/index')
  // The double tap on 保存 must lead to a single request; a second one would land in more.
  const [added, ...more] = await sent(sandbox, saving)
  expect(more).toEqual([])
  expect(added).toMatchObject({ cashName: '总台100%&', storeId: '', cashierUserList: ['13800000004'] })
  // The row counted 4, yet the request lists one serial, the same as the printer's. The three
  // plates under it are not sent one by one.
  expect(added!.terIdList).toEqual([added!.printerEquipSn])

  await phone.back()
  await go(phone, phone.top.getByText('收银台(旧版)'))
  await searchFromBar(phone, '总台')
  // The failure hits only the first load. An empty answer must bring the reload button and no
  // form, and the second load then fills in the name.
  await sandbox.fail({ path: '660123', kind: 'empty' })
  await go(phone, phone.top.getByRole('dialog').getByText('总台100%&'))
  await expect(button(phone, '重新加载')).toBeVisible()
  await expect(button(phone, '确认修改')).toHaveCount(0)
  await button(phone, '重新加载').tap()
  await expect(nameField(phone)).toHaveValue('总台100%&')

  await go(phone, '关联收款设备')
  await expect(tick(phone, '后厨打印机')).toBeChecked()
  await searchFromBar(phone, '手机扫码')
  await expect(phone.top.getByRole('checkbox')).toHaveCount(1)
  await tick(phone, '手机扫码收款').tap()
  // The first confirm closes the search and carries its tick to the list below; the second returns
  // to the form. With the 4 devices from before, the row reaches 5.
  await confirm(phone)
  await expect(tick(phone, '手机扫码收款')).toBeChecked()
  await confirm(phone)
  await expect(row(phone, '关联收款设备')).toContainText('5个')
  await go(phone, '关联收银员')
  await tick(phone, '王小丽').tap()
  await answer(phone, '取消关联收银员王小丽?')
  await expect(tick(phone, '王小丽')).not.toBeChecked()
  await confirm(phone)
  await row(phone, '收银台状态').tap()
  await tapTwice(button(phone, '确认修改'))
  await arrive(phone, '/cashierListPage')
  await expect(card(phone, '总台100%&')).toContainText('已禁用')
  // The array must match in length, so one entry also proves that the double tap saved once.
  // CASHIERS is a text here, hence the check that the removed account does not occur in it.
  expect(await sent(sandbox, '660122')).toMatchObject([
    { PARAM_STATUS: '0', PRINTER_ID: added!.printerEquipSn, CASHIERS: expect.not.stringContaining('13800000004') },
  ])
})

// With a lost answer the desk is stored but the page is not told. It has to discover that by
// itself, and the single card at the end shows that nothing was added twice.
test('a new desk whose answer was lost is found, and not added twice', async ({ phone, sandbox }) => {
  await phone.signIn('13800024001')
  await openTool(phone, '收银台')
  await go(phone, '添加')
  await nameField(phone).fill('二楼')
  await go(phone, '选择所属商户')
  await tick(phone, '山间茶舍').tap()
  // the devices can be chosen all the same
  await sandbox.fail({ path: '/equip/getEquipCashRelaUserList', kind: '150001' })
  // Choosing the merchant is what loads the cashiers, so the failure is set just before. The row
  // then shows a dash instead of a count, and the form stays usable.
  await confirm(phone)
  await expect(row(phone, '关联收银员')).toContainText('-')
  await go(phone, '关联收款设备')
  await tick(phone, '扫码盒子').tap()
  await confirm(phone)

  await sandbox.fail({ path: saving, kind: 'lost' })
  await button(phone, '保存').tap()
  await answer(phone, '收银台“二楼”已添加')
  await arrive(phone, 'cashier/index')
  await expect(card(phone, '二楼')).toHaveCount(1)
})

test('an edit has no form before all of it has come, and sends what it has loaded', async ({ phone, sandbox }) => {
  await phone.signIn('13800024001')
  await openTool(phone, '收银台')
  const cashiers = '/equip/getEquipCashRelaUserList'
  await sandbox.fail({ path: cashiers, kind: 'status' })
  await go(phone, '吧台')
  await expect(button(phone, '重新加载')).toBeVisible()
  // saved without its cashiers, it would lose them
  await sandbox.fail({ path: cashiers, kind: 'empty' })
  await button(phone, '重新加载').tap()
  await expect(phone.top).toContainText('请稍后再试')
  await expect(button(phone, '确认修改')).toHaveCount(0)
  await button(phone, '重新加载').tap()
  await expect(row(phone, '关联收银员')).toContainText('2个')
  await nameField(phone).fill('大吧台')
  await button(phone, '确认修改').tap()
  await expect(card(phone, '大吧台')).toBeVisible()
  // Only the name was edited; status, device and cashier must come from what was loaded. The row
  // counts two cashiers while one is sent, so that count is not the length of this list.
  expect(await sent(sandbox, saving)).toMatchObject([
    { status: '1', terIdList: ['MP30240001'], cashierUserList: ['13800024003'] },
  ])
})

test('the older add page takes its owner from the page of merchants, and loads anew for it', async ({
  phone,
  sandbox,
}) => {
  const owners = '/pages/workbenches/cashier/cashierAddMerchantPage'
  await phone.signIn('13800000001')
  // The cashiers of the first owner fail to load, which leaves a dash. A number in the same row
  // later on proves that they were asked for again.
  await sandbox.fail({ path: '660127', kind: 'status' })
  await phone.open('/pages/workbenches/cashier/cashierAddPage?CUST_ID=826440358010004&REF_NAME=后海店')
  await expect(row(phone, '关联收银员')).toContainText('-')

  await phone.open(owners)
  await button(phone, '确认').tap()
  await expect(phone.toast).toHaveText('请选择商户')
  await searchFromBar(phone, '咖啡南山')
  await expect(popup(phone).getByRole('checkbox')).toHaveCount(1)
  // The end-of-list text shows that the results have come in before the only hit is ticked.
  await expect(popup(phone).getByText('没有更多了')).toBeVisible()
  await popup(phone).getByRole('checkbox').tap()
  await go(phone, popup(phone).getByRole('button', { name: '确认' }))
  await expect(row(phone, '选择所属商户')).toContainText('拾光咖啡南山店')
  // Matches a count such as 3个, but neither the dash nor 0个.
  await expect(row(phone, '关联收银员')).toContainText(/[1-9]个/)

  await nameField(phone).fill('总台')
  await go(phone, '关联收款设备')
  await pageButton(phone, '确认').tap()
  await expect(phone.toast).toHaveText('请选择收款设备')
  await tick(phone, '备用码牌').tap()
  await confirm(phone)
  await go(phone, button(phone, '保存'))
  // The page was opened for the merchant ending in 0004, and the save must carry the chosen one,
  // ending in 0001.
  expect(await sent(sandbox, '660121')).toMatchObject([{ CASH_NAME: '总台', CUST_ID: '826440358010001', STORE_ID: '' }])
})

test('a cancelled search reads the older lists again, and drops the merchant that was ticked in it', async ({
  phone,
  sandbox,
}) => {
  const cancel = () => popup(phone).getByRole('button', { name: '取消' }).tap()
  // Gives the search text of each request in order, so that at(-1) is the latest. It is polled
  // because the request may follow the tap with a delay.
  const asked = async (code: string) => (await sent(sandbox, code)).map((call) => call.SEARCH_VALUE)
  await phone.signIn('13800000001')
  await openTool(phone, '收银台(旧版)')
  await searchFromBar(phone, '一楼大堂')
  await expect.poll(async () => (await asked('660120')).at(-1)).toBe('一楼大堂')
  await cancel()
  await expect.poll(async () => (await asked('660120')).at(-1)).toBe('')

  await phone.open('/pages/workbenches/cashier/cashierAddMerchantPage?CUST_ID=826440358010004')
  await expect(tick(phone, '826440358010004')).toBeChecked()
  await searchFromBar(phone, '咖啡南山')
  await popup(phone).getByRole('checkbox').tap()
  await expect(popup(phone).getByRole('checkbox')).toBeChecked()
  await cancel()
  await expect(popup(phone)).toBeHidden()
  // Comparing with a single text fails if several boxes match, so this also proves that the
  // merchant from the address is the only one ticked.
  await expect(phone.top.getByRole('checkbox', { checked: true })).toContainText('826440358010004')
})

test('the devices of an earlier owner, which come late, are not offered', async ({ phone }) => {
  await phone.signIn('13800000001')
  await openTool(phone, '收银台')
  await go(phone, '添加', '选择所属商户')
  // Set before the first merchant is confirmed, so that the device request of that merchant is the
  // one held back.
  const first = await overtake(phone, '/getEquipCashRelaDeviceList')
  await tick(phone, '拾光咖啡南山店').tap()
  await confirm(phone)
  // The owner may change only once the first request is on its way; otherwise there would be no
  // late answer to test.
  await first.hasLeft()
  await go(phone, '选择所属商户')
  await tick(phone, '拾光咖啡福田店').tap()
  await confirm(phone)
  await expect(row(phone, '关联收银员')).toContainText('个')

  // The second owner's data is already in place when the old answer arrives. The printer belongs
  // to the first owner and must not appear.
  await first.letGo()
  await go(phone, '关联收款设备')
  await expect(card(phone, '已关联至露台').first()).toBeVisible()
  await expect(card(phone, '后厨打印机')).toHaveCount(0)
})

test('in the older search the newest text wins', async ({ phone }) => {
  await phone.signIn('13800000001')
  await phone.open('/pages/workbenches/cashier/search?CUST_ID=826440358010001')
  // Waits for the page's own first load, so that the request held next is the one for the typed
  // text.
  await expect(tick(phone, '后厨打印机')).toBeAttached()
  const first = await overtake(phone, '660126')
  await phone.top.getByRole('searchbox').fill('打印机')
  await first.hasLeft()
  await phone.top.getByRole('searchbox').fill('手机扫码')
  await expect(phone.top.getByRole('checkbox')).toHaveText([/手机扫码收款/])

  // The answer for 打印机 comes after the newer result. Neither the list nor the tick made in it may
  // change.
  await first.letGo()
  await tick(phone, '手机扫码收款').tap()
  await expect(phone.top.getByRole('checkbox', { checked: true })).toHaveText([/手机扫码收款/])
  await expect(phone.top.getByRole('checkbox')).toHaveCount(1)
})

test('the administrator of a store adds a desk on his way to a handover, and can choose it at once', async ({
  phone,
  sandbox,
}) => {
  await openHandover(phone, '13800000010')
  await go(phone, '收银台', '添加')
  await expect(row(phone, '选择所属门店')).toContainText('一楼大堂')
  await nameField(phone).fill('夜班台')
  await go(phone, '关联收款设备')
  await pageButton(phone, '全选').tap()
  await confirm(phone)

  // The save is refused once. The form must keep its contents, so that a second tap succeeds
  // without filling in anything again.
  await sandbox.fail({ path: saving, kind: '152405' })
  await button(phone, '保存').tap()
  await expect(phone.toast).toHaveText('保存失败')
  await button(phone, '保存').tap()
  await arrive(phone, '/selectCashier')
  await go(phone, tick(phone, '夜班台'))
  await expect(button(phone, '交班')).toBeEnabled()
  // The refused request is recorded too, hence the last one is checked.
  expect((await sent(sandbox, saving)).at(-1)).toMatchObject({ storeId: 'MD2601001' })
})
