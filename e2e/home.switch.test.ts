import { expect, test, type Phone } from './app'
import type { Sandbox } from './sandbox'
import { arrive, button, go, holdUp, openTab, sent, tick } from './steps'
import { collect, key } from './steps/collection'
import { scanOrder } from './steps/partners'

const owner = '13800000001'
const details = '/login/getUserDetail'
const trades = '/core/appTrade/getHomeTradeUnity'
const change = '/auth/switchMerchant'
const second = '826440358010002'

const shop = ({ top }: Phone, name: string) => top.locator('header').getByRole('button', { name })
const today = ({ top }: Phone) => top.locator('.today > b')
const free = ({ page }: Phone) => expect(page.locator('.mask')).toBeHidden({ timeout: 8000 })
const payees = async (sandbox: Sandbox) => (await sent(sandbox, '620003')).map(({ CUST_ID }) => CUST_ID)

async function choose(phone: Phone, from: string, name: string) {
  await go(phone, shop(phone, from))
  await tick(phone, name).first().tap()
  await go(phone, button(phone, '确认(1家商户)'))
}

async function tryToCollect(phone: Phone) {
  await go(phone, phone.top.getByText('扫码收款'))
  await key(phone, '9')
  await holdUp(phone, '1300000000000001')
  await button(phone, '收款').tap()
}

test.beforeEach(async ({ phone }) => {
  await phone.signIn(owner)
  await free(phone)
  await choose(phone, '全部商户', '拾光咖啡南山店')
  await expect(shop(phone, '拾光咖啡南山店')).toBeEnabled()
  await free(phone)
})

for (const [what, begin, end] of [
  ['whose new details are lost', (s) => s.fail({ path: details, kind: 'lost' })],
  ['whose new details hang', (s) => s.hold(details), (s) => s.release(details)],
  [
    'that takes a moment',
    async (s) => {
      await s.hold(change)
      setTimeout(() => s.release(change), 1500)
    },
  ],
] satisfies [string, (s: Sandbox) => unknown, ((s: Sandbox) => unknown)?][])
  test(`after a switch ${what}, the money is for the new merchant`, async ({ phone, sandbox }) => {
    await begin(sandbox)
    await choose(phone, '拾光咖啡南山店', '拾光咖啡福田店')
    await free(phone)
    await expect(shop(phone, '拾光咖啡福田店')).toBeVisible()
    await go(phone, phone.top.getByText('扫码收款'))
    await expect(phone.top.locator('.navbar')).toContainText('拾光咖啡福田店')
    await collect(phone, '9', '1300000000000001')
    expect(await payees(sandbox)).toEqual([second])
    await phone.back()
    await phone.back()
    await scanOrder(phone, '880020260001')
    expect(await sent(sandbox, '608006')).toMatchObject([{ CUST_ID: second }])
    await end?.(sandbox)
  })

test('after a switch without an answer nothing is collected until it is known for whom', async ({ phone, sandbox }) => {
  await sandbox.fail({ path: change, kind: 'lost' })
  await sandbox.fail({ path: details, kind: 'status', times: 99 })
  await choose(phone, '拾光咖啡南山店', '拾光咖啡福田店')
  await free(phone)
  await tryToCollect(phone)
  await expect(phone.toast).toContainText('请检查网络后再试')
  await sandbox.mend(details)
  await button(phone, '收款').tap()
  await expect(phone.toast).toContainText('请核对收款商户：拾光咖啡福田店')
  expect(await payees(sandbox)).toEqual([])
  await go(phone, button(phone, '收款'))
  expect(await payees(sandbox)).toEqual([second])
})

test('a switch that hangs keeps nobody on the home page, and the money waits for its end', async ({
  phone,
  sandbox,
}) => {
  await sandbox.hold(change)
  await choose(phone, '拾光咖啡南山店', '拾光咖啡福田店')
  await free(phone)
  await tryToCollect(phone)
  await expect(phone.toast, 'he can choose one himself').toHaveText('正在确认收款商户，请稍候', { timeout: 8000 })
  await button(phone, '收款').tap()
  await sandbox.release(change)
  await expect(phone.toast).toContainText('请核对收款商户：拾光咖啡福田店')
  await go(phone, button(phone, '收款'))
  expect(await payees(sandbox)).toEqual([second])
})

test("after a colleague's switch, or the end of the merchant one works in, no figures stand under another name", async ({
  phone,
  sandbox,
}) => {
  const ofFirst = await today(phone).innerText()
  await sandbox.change('users', { loginName: owner }, { currentCustId: second })
  await sandbox.hold(details)
  await openTab(phone, '经营工具')
  await openTab(phone, '首页')
  await expect(shop(phone, '拾光咖啡南山店')).toBeVisible()
  await expect(today(phone)).toHaveText(ofFirst)
  await sandbox.hold(trades)
  await sandbox.release(details)
  await expect(shop(phone, '拾光咖啡福田店'), 'who pays now pays that one').toBeVisible()
  await expect(today(phone)).toHaveText('--')
  await sandbox.release(trades)
  await expect(today(phone)).not.toHaveText('--')
  const ofSecond = await today(phone).innerText()

  await openTab(phone, '我的')
  await go(phone, '我的商户', phone.top.getByText('拾光咖啡福田店'), '解绑')
  await phone.top.getByRole('checkbox').tap()
  await sandbox.hold(details)
  await button(phone, '确认').tap()
  await arrive(phone, '/mineMerchant/index')
  await phone.back()
  await openTab(phone, '首页')
  await expect(shop(phone, '拾光咖啡福田店')).toBeVisible()
  await expect(today(phone)).toHaveText(ofSecond)
  await sandbox.release(details)
  await expect(shop(phone, '全部商户')).toBeVisible()
  await expect(today(phone)).not.toHaveText(/^(0\.00|--)$/)
  expect((await sent(sandbox, trades)).at(-1)).toMatchObject({ custIdList: '', searchType: '1' })
})
