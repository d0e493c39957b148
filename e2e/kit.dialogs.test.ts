/*
 * Checks how dialogs and rows of the gallery respond to taps, keys and the back key. How a dialog
 * ended is read from the toast: cancel, confirm, or closed when it was left without an answer.
 * Focus is followed too, from the opener into the dialog and back.
 */
import { expect, tapTwice, test, type Phone } from './app'
import { button } from './steps'

test.use({ viewport: { width: 360, height: 560 } })

const show = (phone: Phone, piece: string) => phone.open(`/pages/index/test?show=${piece}`)

test('the second of two taps neither closes a dialog nor answers it', async ({ phone }) => {
  const { page, top, toast } = phone
  const dialog = top.getByRole('dialog', { name: '温馨提示' })
  await show(phone, 'ask')
  await tapTwice(button(phone, '标题'))
  // Measured while the dialog is open, because the opener is later moved to this very spot.
  const place = (await button(phone, '确认').boundingBox())!
  // That this button can still be tapped shows that the second tap on the opener has not closed
  // the dialog.
  await button(phone, '取消').tap()
  await expect(toast).toHaveText('cancel')
  await expect(dialog).toHaveCount(0)

  // now its 确认 comes up under the finger
  await button(phone, '标题').evaluate((opener, { x, y, width, height }) => {
    opener.style.cssText = `position: fixed; left: ${x}px; top: ${y}px; width: ${width}px; height: ${height}px`
  }, place)
  await tapTwice(button(phone, '标题'))
  // A dialog that is just leaving would still pass as visible, so the check comes half a second
  // later.
  await page.waitForTimeout(500)
  await expect(dialog).toBeVisible()
  await button(phone, '确认').tap()
  await expect(toast).toHaveText('confirm')
})

test('the keys stay in a dialog until Escape gives them back', async ({ phone }) => {
  const { keyboard } = phone.page
  const dialog = phone.top.getByRole('dialog', { name: '温馨提示' })
  await show(phone, 'ask')
  await button(phone, '标题').press('Enter')
  await expect(dialog).toBeFocused()
  // Focus forced onto a button behind the dialog has to come back to the dialog.
  await button(phone, '无标题').focus()
  await expect(dialog).toBeFocused()
  await keyboard.press('Tab')
  await expect(button(phone, '取消')).toBeFocused()
  // which swallows the key, and may be there still from the page's own loading
  await phone.page.locator('.mask').waitFor({ state: 'hidden' })
  await keyboard.press('Escape')
  await expect(phone.toast).toHaveText('closed')
  await expect(button(phone, '标题')).toBeFocused()
})

test('a row is pressed by a key', async ({ phone }) => {
  await show(phone, 'CardLayout')
  await button(phone, '登录密码').press('Enter')
  await expect(phone.toast).toHaveText('登录密码')
  await phone.page.keyboard.press('Tab')
  await phone.page.keyboard.press('Space')
  await expect(phone.toast).toHaveText('管理密码')
})

test('a keypad leaves its dialog in sight, and takes a keyboard', async ({ phone }) => {
  await show(phone, 'QuorelNumberKeyboard')
  await button(phone, '退款验证').tap()
  await button(phone, '1').tap()
  // The point and the letter are dropped: 1, 2, 3 and 4, less one for Backspace, leave three dots.
  await phone.page.keyboard.type('23.x4')
  await phone.page.keyboard.press('Backspace')
  await expect(phone.top.locator('.secret')).toHaveText('●●●')
  const dialog = (await phone.top.locator('.dialog').boundingBox())!
  // Even on the low screen set for these tests, the dialog's lower edge has to lie above the
  // keypad.
  expect(dialog.y + dialog.height).toBeLessThan((await phone.top.locator('.keypad').boundingBox())!.y)
})

test('the back key answers no question, not even one that a tap outside leaves open', async ({ phone }) => {
  await show(phone, 'ask')
  await button(phone, '标题').tap()
  await phone.back()
  await expect(phone.toast).toHaveText('closed')
  // Both questions end in the same word, so the first toast must go before the second can prove
  // anything.
  await expect(phone.toast).toBeHidden()
  await button(phone, '长文').tap()
  await phone.back()
  await expect(phone.toast).toHaveText('closed')
})
