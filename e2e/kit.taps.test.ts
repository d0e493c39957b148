import { expect, tapTwice, test } from './app'
import { button, dialog } from './steps'

test('the second of two taps does not hit what a closed sheet has covered', async ({ phone }) => {
  const opener = button(phone, '弹层')
  await phone.open('/pages/index/test?show=Sheet')
  await opener.tap()
  const place = (await button(phone, '确认').boundingBox())!
  await opener.evaluate((opener, { x, y, width, height }) => {
    opener.style.cssText = `position: fixed; left: ${x}px; top: ${y}px; width: ${width}px; height: ${height}px`
  }, place)
  await tapTwice(button(phone, '确认'), { wait: 340 })
  await phone.page.waitForTimeout(100)
  await expect(dialog(phone)).toHaveCount(0)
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
