/*
 * Reads the takings on the home page, hides and shows them, and compares them with the pages they
 * lead to. The sums are taken from the screen and searched for again elsewhere, so no amount is
 * fixed in the tests.
 */
import { expect, test } from './app'

test('the owner reads the takings, hides them, and finds the same sum above the trades of the day', async ({
  phone,
}) => {
  const { top } = phone
  await phone.signIn('13800000002')
  const [today, month] = [top.locator('.today'), top.locator('.month')]
  await expect(top.locator('.trade')).toHaveCount(3)
  // `innerText` reads once and does not retry, so the trades are awaited first. The pattern below
  // accepts a sum like 1,234.50 but not the asterisks of a hidden one.
  const sum = await today.locator('b').first().innerText()
  expect(sum).toMatch(/^[\d,]+\.\d\d$/)

  await top.getByRole('button', { name: '隐藏金额' }).tap()
  await expect(today).toContainText(/营业额\(元\)\s*\*\*\*\s*笔数\*\*/)
  await expect(month).toContainText('***')
  await top.getByRole('button', { name: '显示金额' }).tap()
  await expect(today).toContainText(sum)

  const trade = top.locator('.trade').first()
  const amount = await trade.locator('b').innerText()
  await trade.tap()
  await expect(top).toHaveAttribute('data-route', 'v2/pages/workbenches/tran/TransactionDetail')
  await expect(top).toContainText(amount)
  await top.getByRole('button', { name: '返回' }).tap()

  await top.getByText('更多').first().tap()
  await expect(top).toHaveAttribute('data-route', 'v2/pages/workbenches/tran/TransactionList')
  await expect(top).toContainText(sum)
})

test('only staff with the power opens the report by a tap on the takings', async ({ phone, page }) => {
  /** the report, or what is said in its place */
  const answer = page.locator('.toast:visible, .page[data-top]:not([data-route="v2/pages/home/index"])')
  const takings = phone.top.locator('.today')

  await phone.signIn('13800000004')
  await expect(phone.top.locator('.trade')).toHaveCount(10)
  await takings.tap({ position: { x: 200, y: 70 } })
  await expect(answer).toHaveCount(0)

  await phone.signIn('13800000003')
  // Hiding the sums is a tap inside the same area, yet it must not count as a tap on the takings
  // and open the report.
  await takings.getByRole('button', { name: '隐藏金额' }).tap()
  await expect(takings).toContainText(/\*\*\*(万)?元\s*\*\*/)
  await expect(answer).toHaveCount(0)
  await takings.tap({ position: { x: 200, y: 70 } })
  await expect(answer).not.toHaveCount(0)
})
