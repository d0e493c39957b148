/*
 * Covers binding a scanned device to a merchant, activating terminals by a face check, and linking
 * devices to stores. The binding tests begin with chooseMerchant, then bind supplies a code and
 * taps 去绑定; the store tests tick devices and send the changes together with 完成. Scans and face
 * results are prepared through holdUp and showFace, and failures through the sandbox. Checks on
 * what was sent show that double taps and lost answers cause no extra or wrong request.
 */
import { expect, tapTwice, test, type Phone } from './app'
import {
  answer,
  arrive,
  button,
  card,
  go,
  holdUp,
  inDialog,
  openTool,
  search,
  searchFromBar,
  sent,
  showFace,
  tick,
} from './steps'
import { openDevices } from './steps/devices'

/**
 * Has no leading slash, which is also the form of the data-route attribute on a page.
 */
const folder = 'v2/pages/workbenches/deviceManagement'

async function chooseMerchant(phone: Phone) {
  await openDevices(phone, '13800000002')
  await go(phone, button(phone, '添加'))
  await tick(phone, '林记肠粉').tap()
}
/**
 * The code is held up before the tap, because the tap starts the scan. Without a code the native
 * scanner stays open until the test goes back.
 */
async function bind(phone: Phone, scanned?: string) {
  await holdUp(phone, scanned)
  await button(phone, '去绑定').tap()
}

test('a terminal is bound, activated and found in the list', async ({ phone, sandbox }) => {
  await chooseMerchant(phone)
  // The scanned text contains spaces, and the request must carry the serial without them:
  // N91088000005.
  await holdUp(phone, 'N910 8800 0005')
  await tapTwice(button(phone, '去绑定'))
  await expect(phone.top).toContainText('今日剩余3次机会')
  expect(await sent(sandbox, 'bindMht')).toMatchObject([{ type: '3', bindList: [{ equipSn: 'N91088000005' }] }])

  // The answer is lost but the attempt is used up, so the count drops from 3 to 2 and the face has
  // to be shown again.
  await sandbox.fail({ path: '/equipMerc/queryPosSingleAuthInfo', kind: 'lost' })
  await showFace(phone, '核验通过')
  await expect(phone.top).toContainText('今日剩余2次机会')
  await showFace(phone, '核验通过')
  // Even with this answer lost, the page must end on success.
  await sandbox.fail({ path: '/equipMerc/operPosSingleAuth', kind: 'lost' })
  await go(phone, button(phone, '同意'))
  await expect(phone.top).toContainText('认证成功')
  await phone.back()
  await arrive(phone, `${folder}/index`)
  await expect(card(phone, 'N91088000005')).toBeVisible()
})

test('what is not bound leaves all as it was, and says why', async ({ phone, sandbox }) => {
  await chooseMerchant(phone)
  await bind(phone)
  await phone.page.locator('.native').waitFor()
  await phone.back()
  // Leaving the scanner counts as a failed scan and returns to the merchants, with the choice
  // still in place for the next tries.
  await expect(phone.toast).toHaveText('扫码失败')
  // Each refusal leaves the phone on the same page, so the next code can be tried without choosing
  // the merchant again.
  for (const [serial, reason] of [
    ['no-such-code', '未查询到该设备'],
    ['MP88000011', '该设备已被绑定'],
    ['M6088000010', '请配置跳转链接'],
  ] as const) {
    await bind(phone, serial)
    await expect(phone.toast).toContainText(reason)
  }
  // a success without the device's entry
  await sandbox.fail({ path: '/equipBind/bindMht', kind: '000000' })
  await bind(phone, 'MP88000001')
  await expect(phone.toast).toHaveText('设备绑定失败')

  await sandbox.fail({ path: '/equipBind/bindMht', kind: 'lost' })
  await bind(phone, 'MP88000001')
  await expect(phone.toast).toHaveText('未收到绑定结果，请在设备列表中确认')
  await phone.back()
  // The count includes the plate whose answer was lost: it was bound after all, as the message
  // suggested checking.
  await expect(phone.top.getByText(/^序列号/)).toHaveCount(3)
  await expect(card(phone, 'MP88000001')).toBeVisible()
})

test('a device is bound to the merchant in sight, who is named', async ({ phone, sandbox }) => {
  const judge = '/equip/judgeDeviceType'
  await openDevices(phone, '13800000001')
  await go(phone, button(phone, '添加'))
  await search(phone, '新桥五金')
  await tick(phone, '新桥五金').tap()
  // The second search takes the ticked merchant out of sight. A tick that can't be seen must not
  // count, so binding asks for a merchant.
  await search(phone, '青禾')
  await expect(tick(phone, '新桥五金')).toHaveCount(0)
  await bind(phone, 'MP88000001')
  await expect(phone.toast).toHaveText('请选择商户')

  await button(phone, '清空').tap()
  // Waits until the list has changed from a single hit, so that the next tick falls in the full
  // list.
  await expect(phone.top.getByRole('checkbox')).not.toHaveCount(1)
  await tick(phone, '拾光咖啡南山店').tap()
  // Holding the check keeps the page in its waiting state long enough for the mask to be seen;
  // release then lets the binding go on.
  await sandbox.hold(judge)
  await button(phone, '去绑定').tap()
  // nothing can be ticked while the code is checked
  await expect(phone.page.locator('.mask[role=status]')).toBeVisible()
  await sandbox.release(judge)
  await expect(phone.top).toContainText('设备绑定成功')
  await expect(phone.top).toContainText('拾光咖啡南山店')
  expect(await sent(sandbox, 'bindMht')).toMatchObject([{ bindList: [{ custId: '826440358010001' }] }])
})

test('a device that waits for a signature is bound after it', async ({ phone }) => {
  await chooseMerchant(phone)
  await bind(phone, 'M6088000008')
  await expect(phone.top.getByRole('dialog')).toContainText(/当前设备待【.*林记肠粉.*】签约中/)
  await inDialog(phone, '查看签约码').tap()
  // Anchored at the end, so nothing may follow the account. The merchant number may be any run of
  // digits.
  const tail = /&pageSource=1&DEVICE_NO=M6088000008&CUST_ID=\d+&STORE_ID=0000&TER_NAME=2&CUST_LOGIN=13800000002$/
  await expect(phone.page.locator('iframe')).toHaveAttribute('src', tail)
  const web = phone.page.frameLocator('iframe')
  await web.getByText('同意并签约').tap()
  await web.getByText('已签约').waitFor()
  await phone.page.getByRole('button', { name: '关闭' }).tap()
  // The same device is scanned again after signing. The first try only led to the signing page and
  // bound nothing.
  await bind(phone, 'M6088000008')
  await expect(phone.top).toContainText('设备绑定成功')
  await phone.still()
  await phone.back()
  await expect(card(phone, 'M6088000008')).toBeVisible()
})

test('a device that must be signed for at once leads to its page, which the back key closes', async ({ phone }) => {
  await chooseMerchant(phone)
  await bind(phone, 'M6088000009')
  await expect(phone.page.frameLocator('iframe').getByText('M6088000009')).toBeVisible()
  // The first step back closes only the web page and leaves the choice of merchant open; the
  // second returns to the list, where the unsigned device is missing.
  await phone.back()
  await expect(phone.page.locator('iframe')).toHaveCount(0)
  await arrive(phone, `${folder}/bindDevice/chooseBindMerchantNew`)
  await phone.back()
  await arrive(phone, `${folder}/index`)
  await expect(card(phone, 'M6088000009')).toHaveCount(0)
})

test('a new plate gets a new sound box', async ({ phone, sandbox }) => {
  await chooseMerchant(phone)
  await bind(phone, 'MP88000001')
  // Holding up the plate itself is refused, as a sound box is expected. The page stays open for
  // the right code.
  await holdUp(phone, 'MP88000001')
  await button(phone, '关联音箱').tap()
  await expect(phone.toast).toHaveText('请扫描音箱二维码')
  await holdUp(phone, 'YX88000003')
  await tapTwice(button(phone, '关联音箱'))
  await expect(phone.toast).toHaveText('关联成功')
  await arrive(phone, `${folder}/index`)
  expect(await sent(sandbox, 'doLinkageOrUnLinkCode')).toMatchObject([{ codeEquipSnList: ['YX88000003'] }])
})

test('the reminder leads to terminals to activate: refused, with answers, without attempts', async ({ phone }) => {
  await phone.signIn('13800014101')
  await holdUp(phone)
  await inDialog(phone, '去认证').tap()
  // A locator is resolved at each use, so first, nth(1) and last pick from the buttons present at
  // that moment.
  const waiting = button(phone, '立即认证')

  await waiting.first().tap()
  await showFace(phone, '核验未通过')
  await inDialog(phone, '返回').tap()
  await waiting.nth(1).tap()
  await expect(phone.top).toContainText('提示回答')
  await showFace(phone, '核验通过')
  // One terminal of the list is now activated; the refused one still waits.
  await expect(phone.top.getByText('认证状态：已认证')).toHaveCount(1)

  await waiting.last().tap()
  await button(phone, '开始人脸识别').tap()
  await expect(phone.toast).toHaveText('今日认证次数已达上限，请明日再试')
})

test('a commitment that is not agreed to activates nothing', async ({ phone, sandbox }) => {
  await phone.signIn('13800014101')
  await holdUp(phone)
  await inDialog(phone, '去认证').tap()
  await button(phone, '立即认证').first().tap()
  await showFace(phone, '核验通过')
  await tapTwice(button(phone, '不同意'))
  await expect(phone.top).toContainText('认证失败')
  // Declining is sent as well, with operType 0, and only once in spite of the double tap.
  expect(await sent(sandbox, 'operPosSingleAuth')).toMatchObject([{ operType: '0' }])
  await go(phone, button(phone, '完成'))
  await arrive(phone, `${folder}/terAuth/index`)
  // All three terminals still wait, but the face check has used an attempt, which leaves 2 for the
  // first.
  await expect(button(phone, '立即认证')).toHaveCount(3)
  await button(phone, '立即认证').first().tap()
  await expect(phone.top).toContainText('今日剩余2次机会')
})

test("a store's ticks outlast the search and go in one request", async ({ phone, sandbox }) => {
  await phone.signIn('13800000001')
  await openTool(phone, '门店设备')
  await button(phone, '去关联').tap()
  await expect(phone.toast).toHaveText('请选择门店')
  await tick(phone, '外卖窗口').tap()
  await go(phone, button(phone, '去关联'))
  await tick(phone, 'MP20260419').tap()
  // Removing a device that is already linked has to be confirmed before its tick goes.
  await inDialog(phone, '取消关联').tap()
  await expect(tick(phone, 'MP20260419')).not.toBeChecked()
  await searchFromBar(phone, '备用码牌')
  await tick(phone, '备用码牌').tap()
  await phone.back()
  await expect(tick(phone, '备用码牌')).toBeChecked()

  await tapTwice(button(phone, '完成'))
  // the search, opened in the pause after the success, would be closed in place of this page
  await expect(phone.toast).toContainText('成功')
  // Clicks inside the document, without Playwright's wait for a visible and reachable element. If
  // the search is no longer there, nothing happens.
  await phone.page.evaluate(() =>
    document.querySelector<HTMLElement>('[data-route$=AssociateDevice] [role=search]')?.click(),
  )
  await arrive(phone, `${folder}/associateStore/SelectStoreList`)
  // One request carries both the added and the removed device. The field name cancleList is
  // spelled this way in the request and has to be matched as it is.
  expect(await sent(sandbox, 'storeLinkageOrUnLinkCode')).toMatchObject([
    { updateList: [{ equipSn: 'MP30140007', equipType: '2' }], cancleList: [{ equipSn: 'MP20260419' }] },
  ])

  // an activation that is put off by the back key closes the stores too
  await go(phone, button(phone, '去关联'))
  await holdUp(phone, 'N91088000006')
  // the way to a new device stands under the last row, and every further page moves it
  await expect(async () => {
    // Scrolling and looking are repeated together until the last device has loaded. The limit of
    // 500 ms ends a fruitless round quickly, so that the next one scrolls again.
    await button(phone, '去添加新设备').scrollIntoViewIfNeeded()
    await expect(tick(phone, 'MP30140033')).toHaveCount(1, { timeout: 500 })
  }).toPass()
  await go(phone, button(phone, '去添加新设备'))
  await arrive(phone, `${folder}/terAuth/devAuthIndex`)
  await phone.back()
  await expect(phone.top).toHaveAttribute('data-route', 'v2/pages/workbenches/workbenchIndex')
})

test('what is saved from the search shows on the page below, with nothing left to send', async ({ phone, sandbox }) => {
  await phone.signIn('13800000001')
  await openTool(phone, '门店设备')
  await searchFromBar(phone, '外卖窗口')
  await tick(phone, '外卖窗口').tap()
  await go(phone, button(phone, '去关联'))
  await searchFromBar(phone, 'MP20260417')
  await tick(phone, 'MP20260417').tap()
  await inDialog(phone, '确认').tap()
  await go(phone, button(phone, '完成'))
  await expect(card(phone, 'MP20260417')).toContainText('所属门店：外卖窗口')
  await expect(tick(phone, 'MP20260417')).toBeChecked()
  // The list below already shows the saved state, so this 完成 only closes the page; the count of
  // one request proves it. The way back leads to the search, where the store was picked.
  await go(phone, button(phone, '完成'))
  await arrive(phone, `${folder}/associateStore/SelectStoreListSearch`)
  expect(await sent(sandbox, 'storeLinkageOrUnLinkCode')).toHaveLength(1)
})

test('after a lost answer the ticks count against what the backend has stored', async ({ phone, sandbox }) => {
  await phone.signIn('13800000001')
  await openTool(phone, '门店设备')
  await tick(phone, '外卖窗口').tap()
  await go(phone, button(phone, '去关联'))
  await tick(phone, 'MP20260417').tap()
  await inDialog(phone, '确认').tap()
  await sandbox.fail({ path: '/equipMerc/storeLinkageOrUnLinkCode', kind: 'lost' })
  await button(phone, '完成').tap()
  await answer(phone, '未收到操作结果')
  await expect(card(phone, 'MP20260417')).toContainText('所属门店：外卖窗口')
  await tick(phone, 'MP20260417').tap()
  await inDialog(phone, '取消关联').tap()
  await go(phone, button(phone, '完成'))
  // The first request was stored although its answer was lost. Measured against the old state,
  // removing the tick would look like no change; against the reloaded one it needs a second
  // request.
  expect(await sent(sandbox, 'storeLinkageOrUnLinkCode')).toMatchObject([
    { updateList: [{ equipSn: 'MP20260417' }] },
    { cancleList: [{ equipSn: 'MP20260417' }] },
  ])
})

test('what colleagues have done meanwhile turns no tick around, and no device is taken from their store unasked', async ({
  phone,
  sandbox,
}) => {
  await phone.signIn('13800000001')
  await openTool(phone, '门店设备')
  await tick(phone, '外卖窗口').tap()
  await go(phone, button(phone, '去关联'))
  await tick(phone, 'MP30140007').tap()
  // A colleague links the device to the very store being edited. The tick means that it should be
  // linked, so it must stay on rather than flip.
  await sandbox.change('devices', { equipSn: 'MP30140007' }, { storeId: 'MD2601003' })
  await searchFromBar(phone, 'MP30140007')
  await expect(tick(phone, 'MP30140007')).toBeChecked()
  await phone.back()
  await expect(card(phone, 'MP30140007')).toContainText('所属门店：外卖窗口')
  await expect(tick(phone, 'MP30140007')).toBeChecked()

  await sandbox.change('devices', { equipSn: 'MP30140007' }, { storeId: '' })
  await searchFromBar(phone, 'MP30140007')
  // Takes the tick off again. When a colleague then links the device to another store, it must
  // still show as not ticked here.
  await tick(phone, 'MP30140007').tap()
  await phone.back()
  await sandbox.change('devices', { equipSn: 'MP30140007' }, { storeId: 'MD2601002' })
  await searchFromBar(phone, 'MP30140007')
  await expect(tick(phone, 'MP30140007')).not.toBeChecked()
  await tick(phone, 'MP30140007').tap()
  // The device now belongs to another store, so ticking it asks first. Only this last wish is
  // sent, in a single request.
  await inDialog(phone, '确认').tap()
  await go(phone, button(phone, '完成'))
  expect(await sent(sandbox, 'storeLinkageOrUnLinkCode')).toMatchObject([{ updateList: [{ equipSn: 'MP30140007' }] }])
})

test('the older choice finds its merchant by the search', async ({ phone, sandbox }) => {
  await phone.signIn('13800000001')
  await sandbox.fail({ path: '/mhtmanger/queryAppMerchantList', kind: 'status' })
  await phone.open(`${folder}/bindDevice/chooseBindMerchant`)
  await button(phone, '重新加载').tap()
  // Without a merchant the binding is refused, and the test can go on from the same page.
  await bind(phone, 'YP88000004')
  await expect(phone.toast).toHaveText('请先选定商户')
  await searchFromBar(phone, '新桥五金')
  await tick(phone, '新桥五金').tap()
  // No new code is held up; the one from the refused try serves for this tap.
  await go(phone, button(phone, '去绑定'))
  await go(phone, button(phone, '关联台牌'))
  // The chosen merchant's name on the first entry shows that the choice was carried over to the
  // next page.
  await expect(phone.top.getByRole('checkbox').first()).toContainText('商户简称：新桥五金')
})
