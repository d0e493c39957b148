/*
 * Takes a merchant's WeChat or Alipay authentication from 未申请 to 开通成功 and checks which backend
 * served it. The page is reached from the merchant's detail, by a link that carries a token, or by
 * a notification. The first two ways use different requests, and each journey ends by proving that
 * the other's were not made. `visit` stands for the trip to the other app, after which the page
 * has to find out the new state by itself.
 */
import { expect, tapTwice, test, type Phone } from './app'
import { pullDown } from './phone'
import { arrive, button, go, row, sent } from './steps'
import { openMerchant } from './steps/account'

const title = ({ top }: Phone) => top.locator('h2')

/** The phone offers the other app; its user goes there, and comes back. */
async function visit({ page }: Phone, scheme: string) {
  await expect(page.getByText(scheme)).toBeVisible()
  await page.getByRole('button', { name: '打开', exact: true }).tap()
  await page.evaluate(() => {
    // Hidden comes before visible, as when a user leaves and returns. `configurable` lets the
    // second pass, and a later visit, define the properties again; without it the redefinition
    // would throw.
    for (const state of ['hidden', 'visible']) {
      Object.defineProperty(document, 'visibilityState', { value: state, configurable: true })
      Object.defineProperty(document, 'hidden', { value: state === 'hidden', configurable: true })
      // Redefining the properties fires nothing, so listeners hear of the change only through this
      // event.
      document.dispatchEvent(new Event('visibilitychange'))
    }
  })
}

test('WeChat is applied for and authenticated, and the detail follows', async ({ phone, sandbox }) => {
  await openMerchant(phone, '阿芳花艺')
  await sandbox.fail({ path: '/mhtmanger/queryMerchantInfoSecret', kind: 'network' })
  await go(phone, '微信认证')
  await button(phone, '重新加载').tap()
  await expect(title(phone)).toHaveText('未申请')

  await sandbox.fail({ path: '/mhtReportManagement/submitAuth', kind: 'lost' })
  // The lost answer still leads to 申请中, and the one `submitAuth` expected at the end shows that
  // neither the second tap nor the loss caused another application.
  await tapTwice(button(phone, '重试'))
  await expect(title(phone)).toHaveText('申请中')
  await tapTwice(button(phone, '刷新申请结果'))
  await expect(title(phone)).toHaveText('待实名认证')

  // without a code there is nothing to save
  await sandbox.fail({ path: '/mhtReportManagement/queryAppletPic', kind: 'network' })
  await go(phone, '查看认证码')
  await expect(button(phone, '重新加载')).toBeVisible()
  await expect(button(phone, '保存至相册')).toHaveCount(0)
  await button(phone, '重新加载').tap()
  await expect(phone.top).toContainText(/请使用 \S+ 本人微信扫码认证/)
  await phone.page.evaluate(() => void (window.__phone.permissions!.storage = 1))
  await button(phone, '保存至相册').tap()
  await expect(phone.toast).toHaveText('保存成功')
  await phone.back()

  await button(phone, '前往微信认证').tap()
  await visit(phone, 'weixin://')
  await expect(title(phone)).toHaveText('开通成功')
  // The title is awaited first, as a missing row would also be missing on a page that is still
  // loading.
  await expect(row(phone, '子商户号')).toHaveCount(0)
  await go(phone, '完成')
  await expect(row(phone, '微信认证')).toContainText('已认证')
  expect(await sent(sandbox, 'submitAuth')).toMatchObject([{ type: '1' }])
  expect(await sent(sandbox, 'selfCertification')).toMatchObject([{ type: '1', authType: '0' }])
  expect((await sandbox.log()).filter(({ base }) => base === 'mobmPay')).toEqual([])
})

test('with a token, all goes through the gateway', async ({ phone, sandbox }) => {
  await phone.signIn('13800000002')
  // The link holds both `TYPE=2` and `type=1`. The upper-case one counts: it goes to the gateway,
  // and the journey ends at Alipay.
  await phone.open('/h5_project/authentication/pages/index?DATA=neighbour-7&TYPE=2&custId=1&type=1')
  await expect(title(phone)).toHaveText('未申请')
  expect(await sent(sandbox, '634014')).toMatchObject([{ DATA: 'neighbour-7', TYPE: '2' }])

  await sandbox.fail({ path: '634017', kind: 'network' })
  await button(phone, '使用渠道码自主认证').tap()
  await expect(phone.toast).toHaveText('网络连接异常，请检查网络')
  await button(phone, '重试').tap()
  await expect(title(phone)).toHaveText('申请中')
  // Pulling down does here what the refresh button does in the WeChat journey.
  await pullDown(phone.page)
  await expect(title(phone)).toHaveText('待实名认证')
  await go(phone, '查看认证码')
  await expect(phone.top.getByAltText('小程序码')).toBeVisible()
  await expect(row(phone, '支付宝子商户号')).toContainText('2088')
  await phone.back()

  await button(phone, '前往支付宝认证').tap()
  await visit(phone, 'alipays://')
  await expect(title(phone)).toHaveText('开通成功')
  // The reverse of the check on `mobmPay` above: with a token, neither the report paths nor the
  // merchant's detail may be asked.
  expect((await sandbox.log()).filter(({ path }) => /mhtReport|InfoSecret/.test(path))).toEqual([])
})

test('a tapped notification opens its merchant and channel, once', async ({ phone }) => {
  await phone.signIn('13800000001')
  await phone.page.evaluate(() => {
    // Both taps come in one go, before the app can have opened a page for the first.
    for (let i = 0; i < 2; i++) window.__phone.tapNotification!({ TYPE: '19', custId: '826440358010001' })
  })
  await arrive(phone, 'authentication/pages/index')
  await expect(phone.top.locator('h1')).toHaveText('支付宝认证')
  await expect(title(phone)).toHaveText('开通成功')
  // One 完成 has to lead home; a second copy of the page would still lie on top.
  await go(phone, '完成')
  await arrive(phone, 'home/index')
})
