/*
 * Checks that two quick taps hit just what they were meant for, and that a scroll does not swallow
 * the tap after it. Where timing matters, touches go in through the browser's own input, which
 * makes clicks and scrolls of them. A toast or the state of the sheet then tells what was hit.
 */
import { expect, placeOf, tapTwice, test, type Phone } from './app'
import { button, dialog } from './steps'

/** On the screen itself, so that the browser tells a tap from a scroll. */
async function finger({ page }: Phone, x: number) {
  const screen = await page.context().newCDPSession(page)
  return {
    down: (y: number) => screen.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x, y }] }),
    move: (y: number) => screen.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: [{ x, y }] }),
    up: () => screen.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] }),
  }
}

test('the second of two taps does not hit what a closed sheet has covered', async ({ phone }) => {
  const opener = button(phone, '弹层')
  await phone.open('/pages/index/test?show=Sheet')
  await opener.tap()
  const place = await placeOf(button(phone, '确认'))
  // Puts the opener where the sheet's 确认 is, so that a second tap could open the sheet again once
  // the first has closed it.
  await opener.evaluate((opener, { x, y, width, height }) => {
    opener.style.cssText = `position: fixed; left: ${x}px; top: ${y}px; width: ${width}px; height: ${height}px`
  }, place)
  await tapTwice(button(phone, '确认'), { wait: 340 })
  // Gives a sheet opened by mistake the time to appear; a count of zero would otherwise pass at
  // once.
  await phone.page.waitForTimeout(100)
  await expect(dialog(phone)).toHaveCount(0)
  // A later tap counts again, so the opener is not left dead.
  await opener.tap()
  await expect(dialog(phone)).toBeVisible()
})

test('a key takes each of two taps', async ({ phone }) => {
  await phone.open('/pages/index/test?show=Keypad')
  const keypad = phone.top.locator('.keypad').first()
  await tapTwice(keypad.getByText('5', { exact: true }))
  await keypad.getByText('收款').tap()
  await expect(phone.toast).toHaveText('55')
})

test('of two taps that a busy phone hears of at once, the second does not hit the next row', async ({ phone }) => {
  await phone.open('/pages/index/test?show=PagedList')
  const row = phone.top.getByRole('button', { name: '拾光咖啡1号店' })
  await row.evaluate((row) => {
    // With the tapped row gone, the next one moves up under the finger.
    row.addEventListener('click', () => (row.style.display = 'none'))
    // Keeps the page busy for 800 ms from the first touch on. The default is taken at the call, so
    // work must not be the listener itself: it would get the event as begun, and the loop would
    // end at once.
    const work = (begun = performance.now()) => {
      while (performance.now() < begun + 800);
    }
    addEventListener('pointerdown', () => work(), { once: true })
  })
  const { y, height } = await placeOf(row)
  const { down, up } = await finger(phone, 200)
  // The four touches go out within 200 ms and are not awaited one by one, since the answer to a
  // touch may not come before the page is free.
  const steps = []
  for (const step of [down, up, down, up]) {
    steps.push(step(y + height / 2))
    await phone.page.waitForTimeout(50)
  }
  await Promise.all(steps)
  await expect(row).toBeHidden()
  await expect(phone.toast).toHaveText('拾光咖啡1号店')
})

test('a row takes a tap at once where a scroll began', async ({ phone }) => {
  await phone.open('/pages/index/test?show=PagedList')
  await placeOf(phone.top.getByText('拾光咖啡1号店'))
  const { down, move, up } = await finger(phone, 200)
  await down(700)
  for (const y of [680, 640, 600, 600]) await move(y)
  // it rests before it leaves the screen, so nothing slides on
  await phone.page.waitForTimeout(100)
  await up()
  await down(700)
  await up()
  // How far the list has scrolled decides which shop lies at 700, so any of them will do.
  await expect(phone.toast).toHaveText(/^拾光咖啡\d+号店$/)
})
