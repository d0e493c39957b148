/*
 * Browser tests for the stack of pages and the back key, run with page transitions on. Every test
 * starts from a relaunched test page whose button opens the same page once more, so depth and
 * position can be compared without other screens. The helpers wait for the phone to be still after
 * each move; where the timing itself matters, the tests go past them to the browser.
 */
import { expect, placeOf, test, type Phone } from './app'
import { arrive, openTab } from './steps'

test.use({ motion: true })

const again = '再开一页'

const start = async (phone: Phone) => {
  await phone.page.evaluate(() => window.__pages.relaunch('/pages/index/test'))
  await phone.still()
}
const openAgain = async (phone: Phone) => {
  await phone.top.getByText(again).tap()
  await phone.still()
}
const back = async (phone: Phone) => {
  await phone.page.goBack()
  await phone.still()
}
const depth = (phone: Phone) => phone.page.evaluate(() => window.__pages.pages().length)

test.beforeEach(({ phone }) => start(phone))

test('the back key closes one page at a time and leaves the app on the first one', async ({ phone }) => {
  for (let i = 0; i < 3; i++) await openAgain(phone)
  // One page from the start and three opened make four, so the stack shrinks to 3, 2 and 1.
  for (const left of [3, 2, 1]) {
    await back(phone)
    expect(await depth(phone)).toBe(left)
  }
  // Not through the helper: this step leaves the app, and no page would remain to come to rest.
  await phone.page.goBack()
  await expect(phone.page).toHaveURL('about:blank')
})

test('after a reload, too', async ({ phone }) => {
  for (let i = 0; i < 3; i++) await openAgain(phone)
  await phone.page.reload()
  await phone.still()
  // The browser keeps its history over the reload, so entries from before lie beneath the new
  // start. Going back must still close just the one page opened since.
  await start(phone)
  await openAgain(phone)
  await back(phone)
  expect(await depth(phone)).toBe(1)
})

test('going back uncovers the page arrived at, and not the one below it', async ({ phone }) => {
  for (let i = 0; i < 2; i++) await openAgain(phone)
  const lowest = phone.page.locator('.page').first()
  await expect(phone.page.locator('.page.covered')).toHaveCount(2)
  // Watches the class throughout the transition, because a page uncovered for a moment would look
  // right again at the end. The mark is another attribute, so setting it does not wake the
  // observer.
  await lowest.evaluate((page) =>
    new MutationObserver(() => page.matches('.covered') || page.setAttribute('data-seen', '')).observe(page, {
      attributeFilter: ['class'],
    }),
  )
  await back(phone)
  await expect(phone.page.locator('.page.covered')).toHaveCount(1)
  await expect(lowest).not.toHaveAttribute('data-seen')
})

test('a covered page keeps its place', async ({ phone }) => {
  const button = phone.top.getByText(again)
  await button.evaluate((element) => {
    let scroller: Element | null = element
    // Climbs to the nearest ancestor whose content is taller than itself, as only that one can be
    // scrolled.
    while (scroller && scroller.scrollHeight <= scroller.clientHeight) scroller = scroller.parentElement
    scroller!.scrollTop = 50
  })
  const place = await button.boundingBox()
  // not by a tap: that would scroll the button into view
  await phone.open('/pages/index/test')
  // The locator now finds the button of the new page, which is not scrolled. The difference proves
  // that the scrolling had an effect.
  expect(await button.boundingBox()).not.toEqual(place)
  await back(phone)
  expect(await button.boundingBox()).toEqual(place)
})

test('a double tap opens one page', async ({ phone }) => {
  // Measured once and tapped by coordinates, since a tap through the locator would wait for the
  // button and lose the 80 ms between the two.
  const { x, y } = await placeOf(phone.top.getByText(again))
  await phone.page.touchscreen.tap(x + 9, y + 9)
  await phone.page.waitForTimeout(80)
  await phone.page.touchscreen.tap(x + 9, y + 9)
  await phone.still()
  expect(await depth(phone)).toBe(2)
})

test('on the first page the key closes what lies open, and does nothing while the app asks', async ({
  phone,
  sandbox,
}) => {
  await phone.signIn('13800000001')
  const entry = phone.top.getByRole('button', { name: '扫码登录' })
  await phone.top.getByRole('button', { name: '更多', exact: true }).first().tap()
  await expect(entry).toBeVisible()
  await phone.page.goBack()
  await expect(entry).toBeHidden()

  await openTab(phone, '经营工具')
  await sandbox.hold('/common/checkClickMenu')
  await phone.top.getByText('扫码收款').tap()
  await expect(phone.page.locator('.mask')).toBeVisible()
  await phone.page.goBack()
  // The app must have put its history entry back before the key is pressed again, or the second
  // press would leave the app.
  await phone.page.waitForFunction(() => history.state.at)
  await phone.page.goBack()
  await sandbox.release('/common/checkClickMenu')
  // The held check still leads on to the payment page, so neither press of the key cancelled it.
  await arrive(phone, '/pay/index')
})
