/*
 * Tries out small controls of the gallery after signing in: rows that unfold, switch or copy, a
 * short list in a sheet, and a button that asks the backend before it acts. The outcome is read
 * from the page, the toast or the clipboard.
 */
import { expect, test } from './app'

test.beforeEach(({ phone }) => phone.signIn('13800000001'))

test('rows: an amount unfolds into its parts, a switch changes, a number is copied', async ({ phone, page }) => {
  await phone.open('/pages/index/test?show=InfoCard')
  const { top } = phone
  const voucher = top.getByRole('button', { name: '代金券' }).first()
  // Folded parts are absent from the document, not merely hidden, hence the count.
  await expect(top.getByText('机构补贴')).toHaveCount(0)
  await voucher.tap()
  await expect(top.getByText('机构补贴')).toBeVisible()
  await voucher.tap()
  await expect(top.getByText('机构补贴')).toHaveCount(0)

  const broadcast = top.getByRole('button', { name: '交易播报' })
  await broadcast.tap()
  await expect(broadcast.getByRole('switch')).toHaveAttribute('aria-checked', 'false')

  // The test needs the permission itself, to read back what was copied.
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  await top.getByRole('button', { name: '复制' }).first().tap()
  await expect(phone.toast).toHaveText('复制成功')
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe('2026123118412600458213')
})

test('a short list hands over what was chosen, and nothing when it is left', async ({ phone, page }) => {
  await phone.open('/pages/index/test?show=pickOne')
  const choose = phone.top.getByRole('button', { name: '选择', exact: true })
  const sheet = phone.top.getByRole('dialog')
  await choose.tap()
  await sheet.getByText('护照').tap()
  await expect(phone.toast).toHaveText('护照')
  await expect(sheet).toHaveCount(0)

  await choose.tap()
  // A trial does the waiting of a tap without tapping, so the sheet has come to rest before the
  // touch outside it.
  await sheet.getByText('护照').tap({ trial: true })
  await page.touchscreen.tap(200, 100)
  await expect(phone.toast).toHaveText('未选择')
})

test('a feature is checked before its button acts, and the page shows why it was refused', async ({
  phone,
  sandbox,
}) => {
  await phone.open('/pages/index/test?show=QuorelAccessButton')
  const pay = phone.top.getByRole('button', { name: '扫码收款' })
  // Makes the check answer with a notice, which has to show in a dialog instead of the button's
  // action.
  await sandbox.fail({ path: '/common/checkClickMenu', kind: 'notices' })
  await pay.tap()
  const dialog = phone.top.getByRole('dialog')
  await expect(dialog).toContainText('温馨提示')
  await dialog.getByText('我知道了').tap()
  await expect(dialog).toHaveCount(0)

  // a tap within a second of the last one does not count
  await expect(async () => {
    await pay.tap()
    await expect(phone.toast).toHaveText('可以收款', { timeout: 500 })
  }).toPass()
})
