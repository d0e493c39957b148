/*
 * Follows a merchant's stores and its Meituan link through the app, comparing what the pages show
 * with the requests the sandbox received. The helpers at the top bring the phone to a store list
 * or a tool, and the tests go on from there. Some sending buttons are tapped twice, and the
 * request counts at the end show whether a second request went out. Failures are set in the
 * sandbox before the step they are meant to hit.
 */
import { expect, tapTwice, test, type Phone } from './app'
import { answer, arrive, button, fromMenu, go, openMine, openTab, row, search, sent } from './steps'

const names = ({ top }: Phone) => top.locator('.content .card .name')
const field = ({ top }: Phone) => top.getByPlaceholder('5-20个字符')
/**
 * Of several matches, the last in the document is taken.
 */
const tick = ({ top }: Phone, name: string) => top.getByRole('checkbox', { name }).last()

async function openStores(phone: Phone, merchant: string) {
  await openMine(phone)
  await go(phone, '我的商户', merchant, '门店信息')
}
async function openTool(phone: Phone, name: string, account = '13800000001') {
  await phone.signIn(account)
  await openTab(phone, '经营工具')
  await go(phone, name)
}
async function chooseMerchant(phone: Phone, name: string) {
  await phone.top.getByText(name, { exact: true }).last().tap()
  await phone.top.getByRole('button', { name: /^确认/ }).last().tap()
}
async function unbind(phone: Phone) {
  await go(phone, '解绑门店')
  await phone.top.getByRole('checkbox').tap()
  // Sent with a double tap, though the test that counts `bindings` allows one request for it.
  await tapTwice(button(phone, '确认'))
}

test('under a merchant a store is added, renamed, unbound and bound, each once', async ({ phone, sandbox }) => {
  await openStores(phone, '拾光咖啡后海店')
  await fromMenu(phone, '新增门店')
  // Five characters, so the length fits the 5-20 of the placeholder and only the hyphen can be
  // refused.
  await field(phone).fill('海边-小屋')
  await button(phone, '确定').tap()
  await expect(phone.toast).toHaveText('不支持特殊符号，请使用中英文或数字')
  await field(phone).fill('海边小屋店')
  await tapTwice(button(phone, '确定'))
  await arrive(phone, 'addStoreResult')
  await phone.back()
  await expect(names(phone)).toHaveText(['主店', '海边小屋店'])

  await go(phone, '海边小屋店', '门店名称')
  await field(phone).fill('海边木屋店')
  // The event is fired between typing and saving; the new name must survive it, as the detail page
  // is checked for it below.
  await phone.page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await tapTwice(button(phone, '保存修改'))
  await arrive(phone, 'storeDetail')
  await expect(row(phone, '门店名称')).toContainText('海边木屋店')
  await unbind(phone)
  await arrive(phone, 'storeInfoList')
  await expect(names(phone)).toHaveText(['主店'])

  await fromMenu(phone, '绑定门店')
  await button(phone, '确认').tap()
  await expect(phone.toast).toHaveText('请至少选择一个门店')
  await tick(phone, '海边木屋店').tap()
  // gone before the page goes by itself, however slow the machine is
  await phone.page.evaluate(() => {
    // Set up before the tap so that the toast can't be missed. It disconnects before going back,
    // or a further change while the toast still shows would go back a second time.
    const watcher = new MutationObserver(() => {
      if (!document.querySelector('.toast')?.textContent.includes('绑定成功')) return
      watcher.disconnect()
      window.__pages.back()
    })
    watcher.observe(document.body, { subtree: true, childList: true, characterData: true })
  })
  await button(phone, '确认').tap()
  await arrive(phone, 'storeInfoList')
  await expect(names(phone)).toHaveText(['主店', '海边木屋店'])
  // Saving and renaming were each tapped twice but may send one request. `bindings` serves both
  // directions, so one unbinding and one binding make two.
  const counts = ['saveStore', 'updateStore', 'bindings'].map(async (path) => (await sent(sandbox, path)).length)
  expect(await Promise.all(counts)).toEqual([1, 1, 2])
})

test('a new store gets a device of its merchant, and the way ends on the store', async ({ phone, sandbox }) => {
  await openStores(phone, '拾光咖啡后海店')
  await fromMenu(phone, '新增门店')
  await field(phone).fill('海边小屋店')
  await go(phone, button(phone, '确定'))
  await arrive(phone, 'addStoreResult')
  await phone.back()
  await go(phone, '海边小屋店', '绑定设备')
  await expect(phone.top).toContainText('以下设备所属商户：拾光咖啡后海店')
  await tick(phone, '前台码牌').tap()
  // The device has to be taken over from where it is bound now, and its tick is checked only after
  // that question is answered.
  await answer(phone, '是否换绑')
  await expect(tick(phone, '前台码牌')).toBeChecked()
  await go(phone, button(phone, '完成'))
  await arrive(phone, 'storeDetail')

  await go(phone, '绑定设备')
  // Opened afresh, the page must have exactly one ticked device, and its text must name the new
  // store.
  await expect(phone.top.getByRole('checkbox', { checked: true })).toHaveText([/前台码牌.*所属门店：海边小屋店/])
  expect(await sent(sandbox, 'storeLinkageOrUnLinkCode')).toHaveLength(1)
})

test('lost answers leave list and detail true, and make no second store', async ({ phone, sandbox }) => {
  await openStores(phone, '拾光咖啡后海店')
  await fromMenu(phone, '新增门店')
  // A lost answer doesn't undo the deed: the store is created although the page never hears of it,
  // which is why the list shows it further down.
  await sandbox.fail({ path: '/merchantStore/saveStore', kind: 'lost' })
  await field(phone).fill('海边小屋店')
  await button(phone, '确定').tap()
  await phone.top.getByRole('dialog').filter({ hasText: '无需再次创建' }).getByRole('button').tap()
  // The emptied field keeps another tap on 确定 from sending the same name again.
  await expect(field(phone)).toHaveValue('')
  await go(phone, '返回', '海边小屋店', '门店名称')

  await sandbox.fail({ path: '/merchantStore/updateStore', kind: 'lost' })
  await field(phone).fill('海边木屋店')
  await button(phone, '保存修改').tap()
  await expect(phone.toast).toContainText('您尚未连接网络哦')
  await go(phone, '返回')
  // The page reported a network failure, yet the rename was carried out, so the detail must show
  // the new name and not the one it had before.
  await expect(row(phone, '门店名称')).toContainText('海边木屋店')
  await phone.back()
  await expect(names(phone)).toHaveText(['主店', '海边木屋店'])
})

test('a store that a search has found is bound, and the way ends on the list', async ({ phone }) => {
  await openStores(phone, '拾光咖啡科技园店')
  await fromMenu(phone, '绑定门店')
  await go(phone, '请输入门店名称或编号')
  await search(phone, '大冲')
  await tick(phone, '大冲店').tap()
  await button(phone, '确认').tap()
  await arrive(phone, 'storeInfoList')
  await expect(names(phone).last()).toHaveText('大冲店')
})

test('store management adds for a chosen merchant, and an unbinding returns to it', async ({ phone, sandbox }) => {
  await openTool(phone, '门店管理')
  await fromMenu(phone, '新增门店')
  await field(phone).fill('海边小屋店')
  await button(phone, '确定').tap()
  await expect(phone.toast).toHaveText('请选择商户')
  await go(phone, '所属商户')
  await chooseMerchant(phone, '拾光咖啡南山店')
  await arrive(phone, 'storeMgr/add')
  await go(phone, '确定', '返回')
  // `nth` counts from zero, so the new store is expected in fourth place.
  await expect(names(phone).nth(3)).toHaveText('海边小屋店')

  await go(phone, '请输入门店名称')
  await search(phone, '海边')
  // Hits the detail's first request only; 重新加载 then succeeds, and the unbinding starts from a page
  // that has recovered.
  await sandbox.fail({ path: '/mhtmanger/queryMerchantInfoSecret', kind: '999999' })
  await go(phone, '海边小屋店')
  await button(phone, '重新加载').tap()
  await unbind(phone)
  await arrive(phone, 'storeMgr/index')
  // The fourth place, where 海边小屋店 stood, now belongs to another store.
  await expect(names(phone).nth(3)).toHaveText('主店')
})

test('ticks stay with their merchant, on the page and in its search', async ({ phone, sandbox }) => {
  await openTool(phone, '门店管理', '13800000003')
  await fromMenu(phone, '绑定门店')
  await tick(phone, '旧仓库').tap()
  await phone.top.getByRole('button', { name: '拾光咖啡南山店' }).tap()
  await chooseMerchant(phone, '拾光咖啡科技园店')
  await tick(phone, '海上世界店').tap()
  await phone.top.getByRole('button', { name: '请输入门店名称' }).tap()
  await search(phone, '大冲')
  const popup = phone.top.getByRole('dialog', { name: '搜索' })
  await popup.getByRole('checkbox').tap()
  await popup.getByRole('button', { name: '确认' }).tap()
  await arrive(phone, 'storeMgr/index')
  // One request carries two stores, one ticked on the page and one in the search. 旧仓库 was ticked
  // under the other merchant and must not be among them, since a longer list would not match.
  expect(await sent(sandbox, 'bindings')).toMatchObject([
    { status: '0', custId: '826440358010003', storeIdList: ['MD2603012', 'MD3150002'] },
  ])
})

test('a failed list is not empty, and after a lost binding no tick stays on what was bound', async ({
  phone,
  sandbox,
}) => {
  // Each call spoils one request, so it is called again before the second page loads its list.
  const failList = () => sandbox.fail({ path: '/merchantStore/queryStoreList', kind: '999999' })
  // Makes 拾光咖啡科技园店, the merchant with 大冲店, the current one before anybody signs in.
  await sandbox.change('users', { loginName: '13800000001' }, { currentCustId: '826440358010003' })
  await failList()
  await openTool(phone, '门店管理')
  await expect(button(phone, '重新加载')).toBeVisible()
  await expect(phone.top.getByText('暂无门店')).toBeHidden()
  await failList()
  await fromMenu(phone, '绑定门店')
  await button(phone, '重新加载').tap()

  await sandbox.fail({ path: '/merchantStore/bindings', kind: 'lost' })
  await tick(phone, '大冲店').tap()
  await button(phone, '确认').tap()
  // The binding took effect although its answer was lost, so 大冲店 leaves the list of stores to
  // bind. Were its tick kept, the next request would carry it again.
  await expect(tick(phone, '大冲店')).toBeHidden()
  await tick(phone, '高新园店').tap()
  await button(phone, '确认').tap()
  await arrive(phone, 'storeMgr/index')
  await expect(names(phone)).toContainText(['大冲店', '高新园店'])
})

test('a merchant is linked to Meituan and released, and the list follows', async ({ phone, sandbox }) => {
  const meituan = phone.page.frameLocator('iframe')
  // Meituan's page lies in an iframe, while the button that closes it belongs to the app's own
  // page. `deed` fits both texts: 关联 gives 确认关联 and then 已关联.
  async function agree(deed: string) {
    await meituan.getByRole('button', { name: `确认${deed}` }).tap()
    await expect(meituan.getByText(`已${deed}`)).toBeVisible()
    await phone.page.getByRole('button', { name: '关闭' }).tap()
  }
  await openTool(phone, '美团账号关联')
  await phone.top.getByRole('tab', { name: '未关联' }).tap()
  await expect(names(phone).first()).toContainText('科技园分店')
  await sandbox.fail({ path: '/business/meituan/getMhtBindList', kind: '999999' })
  await go(phone, '关联美团账号')
  await button(phone, '重新加载').tap()
  await row(phone, '美团通道类型').tap()
  await phone.top.getByText('外卖').tap()
  await expect(row(phone, '美团通道类型')).toContainText('外卖')
  await button(phone, '关联').tap()
  await agree('关联')
  await go(phone, '确认')
  // The first unlinked merchant was 科技园分店; once linked it must be gone, and 后海分店 moves up.
  await expect(names(phone).first()).toContainText('后海分店')

  await phone.top.getByRole('tab', { name: '已关联' }).tap()
  await expect(names(phone)).toHaveCount(3)
  await button(phone, '查看详情').last().tap()
  await button(phone, '解除关联').tap()
  await agree('解除')
  await expect(button(phone, '关联')).toBeVisible()
  await expect(row(phone, '美团通道类型')).toContainText('外卖')

  // the pages for catering open outside the app
  await go(phone, '返回')
  // Three were linked before the release, so two remain.
  await expect(names(phone)).toHaveCount(2)
  await go(phone, '查看详情')
  // Listening starts before the tap, and the promise is awaited after it, because the new page may
  // open while the tap is still running.
  const outside = phone.page.context().waitForEvent('page')
  await tapTwice(button(phone, '解除关联'))
  await expect((await outside).getByText('确认解除')).toBeVisible()
  // One release in the iframe and one outside make two, so the double tap added none.
  expect(await sent(sandbox, 'releaseBinding')).toHaveLength(2)
})
