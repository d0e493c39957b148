/*
 * Fills in the gallery's form, SMS panel and keypad by touch and keyboard, and reads from the
 * toast what was accepted. Input that does not belong, such as a space in a name or a letter in a
 * code, has to be dropped on the way rather than refused.
 */
import { expect, placeOf, test } from './app'

test('a form tells its first problem, from the top, and sends once all is well', async ({ phone }) => {
  const { top, toast } = phone
  const submit = top.getByRole('button', { name: '提交' })
  const row = (label: string) => top.locator('.row', { hasText: label })
  await phone.open('/pages/index/test?show=useForm')
  await submit.tap()
  await expect(toast).toHaveText('请选择所属商户')
  await row('所属商户').tap()
  // a tap beside the field is enough
  await row('员工名称').getByText('员工名称').tap()
  // The text goes to whatever has the focus, so it proves that the tap on the label reached the
  // field. Its space is gone from the value read at the end.
  await phone.page.keyboard.insertText('周 知夏')
  // Eight characters are long enough, but there is no capital letter among them, so the rule
  // refuses it.
  await row('新密码').getByLabel('新密码').fill('abc12345')
  await submit.tap()
  await expect(toast).toHaveText('密码必须由8-12位数字、大小写字母组成，请更改后提交')
  await row('新密码').getByLabel('新密码').fill('Abc12345')
  await row('确认密码').getByLabel('确认密码').fill('Abc12345')
  await submit.tap()
  await expect(toast).toHaveText('提交成功')
  await expect(row('员工名称').getByRole('textbox')).toHaveValue('周知夏')
})

test('a code by SMS goes into its boxes, and the next one has to wait', async ({ phone }) => {
  const { top } = phone
  const panel = top.locator('.panel')
  await phone.open('/pages/index/test?show=SmsPanel')
  await panel.getByText('获取验证码').tap()
  // The countdown may have ticked once before it is looked at.
  await expect(panel.getByText(/^(60|59)s后重新获取$/)).toBeDisabled()
  // the boxes have the focus
  await phone.page.keyboard.type('12a3456')
  // The letter typed among the digits has taken no box, so all six digits are there.
  await panel.getByRole('button', { name: '确认' }).tap()
  await expect(phone.toast).toHaveText('123456')
})

test('two thumbs on the keypad lose no digit', async ({ phone }) => {
  // by itself: what else is in the gallery may come later, and move the keys from under the thumbs
  await phone.open('/pages/index/test?show=Keypad')
  const keypad = phone.top.locator('.keypad').first()
  // A tap of the test library has one finger; the browser's own touch input takes several, told
  // apart by id.
  const touch = await phone.page.context().newCDPSession(phone.page)
  const at = async (key: string, id: number) => {
    const box = await placeOf(keypad.getByText(key, { exact: true }))
    return { x: box.x + 9, y: box.y + 9, id }
  }
  const [one, two] = [await at('1', 1), await at('2', 2)]
  await touch.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [one] })
  // The first finger is listed again because it stays down while the second one lands. The empty
  // list after it lifts both.
  await touch.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [one, two] })
  await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
  await keypad.getByText('收款').tap()
  await expect(phone.toast).toHaveText('12')
})
