import type { Page } from '@playwright/test'
import { expect, test, type Phone } from './app'
import { drag, pullDown } from './phone'
import { openTab } from './steps'

const owner = '13800000001'
const trades = '/core/appTrade/getHomeTradeUnity'

const today = ({ top }: Phone) => top.locator('.today > b')
const scope = ({ top }: Phone, name: string) => top.locator('header').getByRole('button', { name })
const mask = (page: Page) => page.locator('.mask')

async function choose(phone: Phone, from: string, kind: '选商户' | '选门店', name: string) {
  await scope(phone, from).tap()
  await phone.still()
  await phone.top.getByText(kind, { exact: true }).tap()
  const ask = phone.top.getByText('继续切换')
  if (await ask.isVisible()) await ask.tap()
  await phone.top.getByRole('checkbox', { name }).first().tap()
  await phone.top.getByRole('button', { name: '确认' }).tap()
  await phone.still()
}

test('the whole page follows the chosen merchant or store', async ({ phone, sandbox }) => {
  const asked = async () => (await sandbox.log()).filter(({ path }) => path === trades).at(-1)!.params
  await phone.signIn(owner)
  const ofAll = await today(phone).innerText()

  await choose(phone, '全部商户', '选商户', '拾光咖啡南山店')
  await expect(scope(phone, '拾光咖啡南山店')).toBeVisible()
  await expect(phone.top.locator('.today')).toContainText('5时起')
  await expect(today(phone)).not.toHaveText(ofAll)
  expect(await asked()).toMatchObject({ custIdList: '826440358010001', searchType: '1' })

  await choose(phone, '拾光咖啡南山店', '选门店', '二楼包间')
  await expect(scope(phone, '二楼包间')).toBeVisible()
  expect(await asked()).toMatchObject({ storeIdList: 'MD2601002', searchType: '2' })

  // figures of another shop never stand under this one's name
  await sandbox.fail({ path: trades, kind: '999999', times: 2 })
  await choose(phone, '二楼包间', '选商户', '拾光咖啡福田店')
  await expect(scope(phone, '拾光咖啡福田店')).toBeVisible()
  await expect(today(phone)).toHaveText('--')
})

test('neither takings nor taps wait for menus and adverts, which then move nothing', async ({ phone, sandbox }) => {
  const slow = ['/auth/loadAppMenuTree', '/appAdvertApi/homePageAdvert']
  for (const path of slow) await sandbox.hold(path)
  await phone.signIn(owner)
  await expect(today(phone)).toHaveText(/[1-9]/)
  await expect(mask(phone.page)).toBeHidden()
  await expect(scope(phone, '全部商户')).toBeEnabled()
  const place = async () => (await phone.top.locator('.trade').first().boundingBox())!.y
  const before = await place()
  for (const path of slow) await sandbox.release(path)
  await expect(phone.top.getByText('扫码收款')).toBeVisible()
  await expect(phone.top.getByText('增值服务')).toBeVisible()
  expect(await place()).toBeCloseTo(before, 0)
})

test('a refresh that fails leaves the page as it was, but for figures of the day before', async ({
  phone,
  sandbox,
}) => {
  const { page, toast } = phone
  await phone.signIn(owner)
  await expect(today(phone)).not.toHaveText('--')
  await expect(mask(page)).toBeHidden()
  const before = await phone.top.locator('main').innerText()
  for (const path of [trades, '/login/getUserDetail']) await sandbox.fail({ path, kind: 'status' })
  await pullDown(page)
  await expect(toast).toBeVisible()
  await expect(mask(page)).toBeHidden()
  await expect(phone.top.getByText('加载中')).toHaveCount(0)
  expect(await phone.top.locator('main').innerText()).toBe(before)

  await sandbox.clock('2026-03-17T08:00:00+08:00')
  await openTab(phone, '经营工具')
  await expect(phone.top.getByText('扫码收款')).toBeVisible()
  await sandbox.fail({ path: trades, kind: 'status', times: 2 })
  await openTab(phone, '首页')
  await expect(today(phone)).toHaveText('--')
  await expect(phone.top).toContainText('加载失败')
})

test('the takings are fresh whenever the user returns', async ({ phone, sandbox }) => {
  const { page } = phone
  await phone.signIn(owner)
  await expect(today(phone)).toHaveText(/[1-9]/)
  await phone.open('/pages/index/test')
  await sandbox.set({ trades: [] })
  await phone.back()
  await expect(today(phone)).toHaveText('0.00')
  await phone.still()

  // also while a refresh still waits for them, which then ends with the newest answer
  await sandbox.hold(trades)
  await pullDown(page)
  await expect(mask(page)).toBeVisible()
  await page.evaluate(async () => {
    await window.__pages.switchTab('/v2/pages/mine/index')
    await window.__pages.switchTab('/v2/pages/home/index')
  })
  await sandbox.release(trades)
  await expect(mask(page)).toBeHidden()
  await expect(today(phone)).toHaveText('0.00')
})

test('the floating advert opens, moves without the page, and stays closed', async ({ phone }) => {
  const { page, top } = phone
  await phone.signIn('13800000002')
  const advert = top.getByRole('button', { name: '开店礼包' })
  const place = async () => (await advert.boundingBox())!
  await advert.waitFor()
  await expect(mask(page)).toBeHidden()
  const { x, y } = await place()
  await drag(page, [x + 20, y + 20], [-20, y + 100])
  await expect.poll(async () => (await place()).x).toBeCloseTo(0)
  await expect(mask(page)).toBeHidden()

  await advert.tap()
  await phone.still()
  await expect(page.frameLocator('iframe').getByText('/gift')).toBeVisible()
  await page.goBack()
  await top.getByRole('button', { name: '关闭' }).tap()
  await expect(advert).toHaveCount(0)
  await Promise.all([page.waitForResponse(/homePageAdvert/), pullDown(page)])
  await expect(mask(page)).toBeHidden()
  await expect(advert).toHaveCount(0)
})

test('no button comes under the floating advert, however far the page is scrolled', async ({ phone }) => {
  const { page, top } = phone
  await page.setViewportSize({ width: 360, height: 640 })
  await phone.signIn('13800000002')
  await top.getByRole('button', { name: '开店礼包' }).waitFor()
  await expect(top.getByText('税务管家')).toBeVisible()
  const covered = await top.evaluate((home) => {
    const box = (part: Element) => part.getBoundingClientRect()
    const advert = box(home.querySelector('.float')!)
    // what stays beside it needs no scrolling to be compared with
    return [...home.querySelectorAll('main .card button:not(.trade)')]
      .filter((button) => box(button).right > advert.left && box(button).top > advert.top)
      .map((button) => button.textContent)
  })
  expect(covered).toEqual([])
})

test('a banner of the partner opens the page made for the merchant', async ({ phone, sandbox }) => {
  const promotion = { id: '42', title: '支付宝推广', advertImg: '~/images/adverts/promotion.svg' }
  await sandbox.set({ adverts: { 4: [{ ...promotion, url: 'otherAd://?type=zfb' }] } })
  await phone.signIn('13800000002')
  await phone.top.locator('.banner').tap()
  await expect(phone.page.frameLocator('iframe').getByText('合作平台绑定')).toBeVisible()
})
