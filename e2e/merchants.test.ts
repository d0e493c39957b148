/*
 * Follows owners and a manager through the list of merchants and its detail pages: renaming,
 * binding, unbinding, failed loads and the pages with a channel's code. Each test signs in with an
 * account whose data suits the case and compares the screen, often also the requests that reached
 * the sandbox. Faults are set shortly before the step that should meet them, because earlier steps
 * may use the same path.
 */
import { expect, tapTwice, test, type Phone } from './app'
import { pullDown } from './phone'
import { arrive, button, fromMenu, go, openMine, openTab, row, search, sent, tick } from './steps'

const names = ({ top }: Phone) => top.locator('.card .name')
const coffee = '826440358010001'
/** the header then offers 绑定商户 alone */
const noApplying = { posParams: { TMRAPP_APPLY_GUDINGRUKOU: '1' } }

async function agreeAndUnbind(phone: Phone) {
  // The tick has to come first: 确认 without it brings only a toast that asks for consent.
  await phone.top.getByRole('checkbox').tap()
  await tapTwice(button(phone, '确认'))
}

test('a merchant is renamed once, and the name shows everywhere', async ({ phone, sandbox }) => {
  await openMine(phone)
  await go(phone, '我的商户')
  // The name holds % and &, which have a meaning of their own in a URL, so it must survive both
  // the search and the way to the next pages.
  await search(phone, '100%')
  await go(phone, '100%鲜榨果汁&酸奶吧', '基本资料', '商户名称')
  const field = phone.top.getByPlaceholder('请输入商户名称')
  await expect(field).toHaveValue('100%鲜榨果汁&酸奶吧')
  await field.fill('果汁')
  await button(phone, '保存修改').tap()
  await expect(phone.toast).toHaveText('商户名称字符长度7-12字')
  await field.fill('拾光咖啡南山店')
  await button(phone, '保存修改').tap()
  await phone.top.getByRole('dialog').filter({ hasText: '1.该名称已被其他商户使用' }).getByText('我知道了').tap()

  // Ten characters, within the 7 to 12 allowed. %25 is also the encoded form of a percent sign, so
  // a page that decodes the name once too often would show 100%鲜榨果汁.
  const name = '100%25鲜榨果汁'
  await field.fill(name)
  await tapTwice(button(phone, '保存修改'))
  await arrive(phone, 'merBaseInfo')
  await expect(row(phone, '商户名称')).toContainText(name)
  await phone.back()
  await expect(row(phone, '商户名称')).toContainText(name)
  await go(phone, '门店信息', '新增门店')
  await expect(row(phone, '所属商户')).toContainText(name)
  // Back from the new store's form over the store list and the merchant's detail to the list,
  // which is still narrowed by the search.
  for (const _ of [1, 2, 3]) await phone.back()
  await expect(names(phone)).toHaveText([name])
  // Three names were tried but two requests count: 果汁 fell to the length check, the taken name was
  // sent and refused, and the last one went out once despite two taps.
  expect(await sent(sandbox, 'updateMerChantName')).toHaveLength(2)
})

test('the current merchant is unbound, although the question after it fails', async ({ phone, sandbox }) => {
  // Makes the merchant that is about to be unbound the user's current one.
  await sandbox.change('users', { loginName: '13800000001' }, { currentCustId: '826440358010014' })
  await phone.signIn('13800000001')
  await expect(phone.top.getByRole('button', { name: '新桥五金' }).first()).toBeVisible()
  await openTab(phone, '我的')
  await go(phone, '我的商户', '新桥五金')
  await button(phone, '解绑商户').tap()
  await go(phone, '继续解绑')
  await button(phone, '确认').tap()
  await expect(phone.toast).toHaveText('请阅读并同意《商户解绑须知》')
  // Set only now, so that the query following the unbinding fails and not the one that filled the
  // list.
  await sandbox.fail({ path: '/mhtmanger/queryAppMerchantList', kind: '999999' })
  await agreeAndUnbind(phone)

  await arrive(phone, 'mineMerchant/index')
  // The index starts at zero, so this is the fourteenth card.
  await expect(names(phone).nth(13)).toHaveText('小满书屋')
  expect(await sent(sandbox, 'bindMerchant')).toMatchObject([{ type: '0', custIds: ['826440358010014'] }])
  await phone.back()
  await openTab(phone, '首页')
  // With the current merchant gone, the home page must fall back to all merchants.
  await expect(phone.top.getByRole('button', { name: '全部商户' })).toBeVisible()
})

test('the owner of one merchant binds a second, and unbinds it without an answer', async ({ phone, sandbox }) => {
  await sandbox.set(noApplying)
  await openMine(phone, '13800000002')
  await go(phone, '我的商户', '绑定商户')
  await button(phone, '确认').tap()
  await expect(phone.toast).toHaveText('请选择要绑定的商户')
  await phone.top.getByRole('checkbox').tap()
  await tapTwice(button(phone, '确认'))
  await arrive(phone, 'mine/index')

  await go(phone, '我的商户', '林记肠粉二店', '解绑商户')
  await sandbox.fail({ path: '/mhtmanger/bindMerchant', kind: 'lost' })
  await phone.top.getByRole('checkbox').tap()
  await button(phone, '确认').tap()
  await expect(phone.toast).toHaveText('解绑成功')
  await arrive(phone, 'mine/index')
  // Type 1 binds and type 0 unbinds. One of each means that the double tap bound once and the lost
  // answer led to no second unbinding.
  expect((await sent(sandbox, 'bindMerchant')).map(({ type }) => type)).toEqual(['1', '0'])
})

test('a binding without an answer leaves both lists true', async ({ phone, sandbox }) => {
  await sandbox.set(noApplying)
  await openMine(phone)
  await go(phone, '我的商户')
  await search(phone, '湖畔')
  await go(phone, '绑定商户')
  await sandbox.fail({ path: '/mhtmanger/bindMerchant', kind: 'lost' })
  await phone.top.getByRole('checkbox', { name: '湖畔轻食' }).tap()
  await button(phone, '确认').tap()
  // The merchant just bound has left the candidates, so another name comes first. One page back,
  // the earlier search for 湖畔 must now find it among the bound ones.
  await expect(names(phone).first()).toHaveText('山岚小馆')
  await phone.back()
  await expect(names(phone)).toHaveText(['湖畔轻食'])
})

test('where merchants can be applied for, the header has a menu; a list that is pulled loses its ticks', async ({
  phone,
  sandbox,
}) => {
  await openMine(phone)
  await expect.poll(() => sent(sandbox, 'hyQuorxParainf/subLists')).not.toEqual([])
  await go(phone, '我的商户')
  await button(phone, '更多').tap()
  await expect(phone.top.getByRole('navigation').getByRole('button')).toHaveText(['绑定商户', '新增商户'])
  // Closes the menu, since `fromMenu` opens it afresh.
  await phone.back()
  await fromMenu(phone, '绑定商户')
  await tick(phone, '湖畔轻食').tap()
  await expect(tick(phone, '湖畔轻食')).toBeChecked()
  await pullDown(phone.page)
  await expect(tick(phone, '湖畔轻食')).not.toBeChecked()
})

test('without its record a page offers a retry and nothing else; later it keeps what it has', async ({
  phone,
  sandbox,
}) => {
  // The fault has to strike a single time, as the retry that follows must succeed.
  const fail = (path: string) => sandbox.fail({ path: `/mhtmanger/${path}`, kind: '999999' })
  await openMine(phone)
  await go(phone, '我的商户')
  for (const [entry, path, shown] of [
    ['拾光咖啡南山店', 'queryMerchantInfoSecret', '解绑商户'],
    ['基本资料', 'queryMerchantInfoSecret', '银行商户编号'],
    ['费率信息', 'getMerchantRateInfo', '抖音'],
  ] as const) {
    await fail(path)
    await go(phone, entry)
    await expect(button(phone, '重新加载')).toBeVisible()
    await expect(phone.top.getByText(shown)).toBeHidden()
    await button(phone, '重新加载').tap()
    await expect(phone.top.getByText(shown).first()).toBeVisible()
    // The detail stays open because the other two pages are entered from it.
    if (entry === '拾光咖啡南山店') continue
    // On the way back from the last page the detail's own query fails too. It already has its
    // record, and the merchant number checked after the loop must still be there.
    if (entry === '费率信息') await fail('queryMerchantInfoSecret')
    await phone.back()
  }
  await expect(row(phone, '商户编号')).toContainText(coffee)
})

test('the gates of a detail ask once and say why they stay shut', async ({ phone, sandbox }) => {
  await openMine(phone)
  await go(phone, '我的商户', '青禾眼镜')
  await row(phone, '收款额度').tap()
  await expect(phone.toast).toHaveText('该商户当前暂未开通任何业务，无法进行操作！')
  await tapTwice(row(phone, '证件到期提醒'))
  await arrive(phone, 'certificationUpdate/index')
  expect(await sent(sandbox, 'updatePreCheck')).toHaveLength(1)

  await phone.open('/v2/pages/mine/mineMerchant/merBaseInfo?custId=826440358010032')
  await go(phone, '商户状态')
  await expect(phone.top.getByText('门头照片&收银台照片须100%清晰，请重新拍摄')).toBeVisible()
})

test('a manager looks, and changes nothing', async ({ phone }) => {
  await openMine(phone, '13800000003')
  await go(phone, '我的商户')
  await expect(names(phone)).toHaveCount(5)
  await expect(phone.top.getByText('绑定商户')).toBeHidden()
  await go(phone, '拾光咖啡南山店')
  // A loaded row is awaited before the count of zero, which an empty page would meet as well.
  await expect(row(phone, '门店信息')).toContainText('3家门店')
  await expect(phone.top.getByText(/解绑商户|收款额度|证件到期提醒/)).toHaveCount(0)
  await go(phone, '门店信息')
  await expect(button(phone, '更多')).toBeHidden()
  await go(phone, '一楼大堂')
  await expect(row(phone, '门店编号')).toBeVisible()
  await expect(phone.top.getByText(/解绑门店|绑定设备/)).toHaveCount(0)
})

test("a channel's code goes to the album; without one there is nothing to save", async ({ phone }) => {
  await phone.signIn('13800000001')
  await phone.open('/v2/pages/mine/mineMerchant/wxAuth?CUST_ID=826440358010013')
  // The wait begins before the tap, so a download that starts at once is not missed.
  const saved = phone.page.waitForEvent('download')
  await button(phone, '保存至相册').tap()
  await saved
  await expect(phone.toast).toHaveText('保存成功')
  await phone.open('/v2/pages/mine/mineMerchant/zfbAuth?CUST_ID=826440358010013&ZFB_THIRD_MERCID=2088')
  await expect(button(phone, '重新加载')).toBeVisible()
  // The number from the address is shown even though the code could not be had.
  await expect(row(phone, '支付宝子商户号')).toContainText('2088')
  await expect(button(phone, '保存至相册')).toBeHidden()
})
