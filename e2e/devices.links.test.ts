/*
 * Links devices to one another from both sides, unlinks them again, and ends with the network fee
 * records of a box. The tests act through the page, then check what it shows and what the sandbox
 * logged as sent. A `fail` is armed before the tap it is meant for and is spent by one request, so
 * the same tap repeated goes through. Within a test the order matters, because later steps rely on
 * links made earlier.
 */
import { expect, tapTwice, test, type Phone } from './app'
import { pullDown } from './phone'
import { button, card, go, inDialog, searchFromBar, sent, tick } from './steps'
import { openDevices, openSetting } from './steps/devices'

const folder = 'v2/pages/workbenches/deviceManagement'
const [plate, box] = ['MP20260417', 'YX30140028']
const switchOf = (phone: Phone, serial: string) => card(phone, serial).getByRole('switch')

test('two devices are linked, and it shows from the other', async ({ phone, sandbox }) => {
  await openDevices(phone)
  await openSetting(phone, plate, '在其他设备上打印或播报')
  await go(phone, button(phone, '筛选'))
  await button(phone, '云音箱').tap()
  await go(phone, button(phone, '确认'))
  await expect(phone.top.getByRole('switch')).toHaveCount(4)

  await searchFromBar(phone, box)
  await sandbox.fail({ path: '/equip/ref', kind: '150001', msg: '暂不可用' })
  await switchOf(phone, box).tap()
  await expect(phone.toast).toContainText('暂不可用')
  await expect(switchOf(phone, box)).toHaveAttribute('aria-checked', 'false')
  await switchOf(phone, box).tap()
  await expect(phone.toast).toHaveText('互联成功')
  await phone.back()
  await expect(switchOf(phone, box)).toHaveAttribute('aria-checked', 'true')

  // The condition reads `pages` before lowering it, so 3, 2 and 1 each go back once and 0 ends the
  // loop: three steps back, one after the other.
  for (let pages = 3; pages--;) await phone.back()
  await openSetting(phone, box, '播报其他设备交易')
  await expect(switchOf(phone, plate)).toHaveAttribute('aria-checked', 'true')
  // Here the answer is lost, not refused, and the outcome differs: the switch has to end up off,
  // as unlinked, and not return to its old state.
  await sandbox.fail({ path: '/equip/ref', kind: 'lost' })
  await switchOf(phone, plate).tap()
  await expect(switchOf(phone, plate)).toHaveAttribute('aria-checked', 'false')
})

test('a row has one request at a time, and no list from before brings back its old switches', async ({
  phone,
  sandbox,
}) => {
  await phone.signIn('13800000001')
  const receiver = 'funSearchType=2&funEquipSn=N9107300512&equipType=3'
  await phone.open(`${folder}/contextDeviceTaiPai/associateDeviceSet?custId=826440358010001&${receiver}`)
  const switches = switchOf(phone, plate)
  await expect(switches).toHaveCount(2)
  const list = '/equipMerc/queryMercEquipList'
  // The refresh must still be waiting for its answer while the switches are clicked. Without the
  // hold, the list could arrive first and there would be no outdated state to guard against.
  await sandbox.holdAnswer(list)
  await pullDown(phone.page)
  // before the indicator can cover the page
  await switches.evaluateAll((both: HTMLElement[]) => both.forEach((one) => one.click()))
  await expect(switches.first()).toHaveAttribute('aria-checked', 'true')
  await sandbox.release(list)
  await expect.poll(async () => (await sent(sandbox, list)).length).toBe(3)
  await expect(switches.first()).toHaveAttribute('aria-checked', 'true')
  await switches.last().tap()
  await expect(switches.last()).toHaveAttribute('aria-checked', 'true')
  // Two clicks at once and one later tap leave two requests. The early click on the second switch
  // is dropped while the row is busy; its later tap sends printStatus '1' and keeps the
  // broadcastStatus '1' gained by the first.
  expect(await sent(sandbox, '/equip/ref')).toMatchObject([
    { list: [{ broadcastStatus: '1', printStatus: '0' }] },
    { list: [{ broadcastStatus: '1', printStatus: '1' }] },
  ])
})

test('plates are linked and unlinked, also from the searches', async ({ phone, sandbox }) => {
  await phone.signIn('13800000001')
  await sandbox.fail({ path: '/equipMerc/queryEquipLinkageCodelist', kind: 'status' })
  await phone.page.evaluate(
    ([route, serialNo]) => window.__pages.redirect(route!, { args: { serialNo, equipType: '1' } }),
    [`${folder}/contextDeviceTaiPai/contextTaiPaiList`, box],
  )
  await button(phone, '重新加载').tap()
  await expect(phone.top).toContainText('暂无数据')
  await go(phone, button(phone, '新增关联'))
  await button(phone, '确认').tap()
  await expect(phone.toast).toHaveText('请选择设备')
  await tick(phone, plate).tap()
  await searchFromBar(phone, '18号')
  await tick(phone, '18号桌').tap()
  // The 2 counts the plate ticked before the search as well as the one ticked in its results, so
  // the selection has to outlive the search.
  await tapTwice(button(phone, '确认(2)'))
  await expect(button(phone, '取消关联')).toHaveCount(2)
  expect(await sent(sandbox, 'doLinkageOrUnLinkCode')).toHaveLength(1)

  await searchFromBar(phone, plate.toLowerCase())
  await button(phone, '取消关联').tap()
  await inDialog(phone, '确认').tap()
  await expect(phone.toast).toHaveText('取消关联成功')
  await phone.back()
  await expect(phone.top.locator('.card')).toHaveText([/18号桌/])

  await button(phone, '取消关联').tap()
  // This failure meets the list read that follows the unlinking. The old card must go even so, or
  // it could be unlinked a second time.
  await sandbox.fail({ path: '/equipMerc/queryEquipLinkageCodelist', kind: 'status' })
  await inDialog(phone, '确认').tap()
  await expect(button(phone, '重新加载')).toBeVisible()
  await expect(button(phone, '取消关联')).toHaveCount(0)
})

test('the network fee leads to the records of a stage, which days narrow', async ({ phone, sandbox }) => {
  await openDevices(phone)
  await sandbox.fail({ path: '/policy/tacticNetFee/chargeDescBySn', kind: 'status' })
  await openSetting(phone, box, '网络服务费')
  await button(phone, '重新加载').tap()
  await phone.top.getByText('已缴清').tap()
  await expect(card(phone, '终端网络通讯费收取凭证')).toHaveCount(4)
  await button(phone, '筛选').tap()
  await inDialog(phone, '确认').tap()
  await expect(phone.top).toContainText('暂无数据')
  const [all, narrowed] = await sent(sandbox, 'netFeeStagePayList')
  expect(all).not.toHaveProperty('orderTimeStart')
  expect(narrowed).toMatchObject({ stage: '2', orderTimeStart: expect.stringMatching(/^\d{8}$/) })
})
