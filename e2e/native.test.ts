/*
 * Walks through the consent shown before the log-in page, on Android and in the default start,
 * where the in-app browser opens above it.
 */
import { expect, test } from './app'
import { logInPage } from './phone'

const agree = '阅读并同意'

test('Android asks for consent before the first page; a refusal ends the app, and its icon starts it again', async ({
  page,
  sandbox: _,
}) => {
  await page.goto('/?os=android')
  await page.getByRole('button', { name: '拒绝' }).tap()
  await page.getByRole('link', { name: 'Tamsor付' }).tap()
  await page.getByRole('button', { name: agree }).tap()
  await page.locator(logInPage).waitFor()
  // After a reload the log-in page comes without a question, so the consent was remembered.
  await page.reload()
  await page.locator(logInPage).waitFor()
})

test('the back key closes the in-app browser, and the page under it stays', async ({ page, sandbox: _ }) => {
  await page.goto('/')
  await page.getByRole('button', { name: agree }).tap()
  await expect(page.frameLocator('iframe').getByText('我们收集的信息')).toBeVisible()
  await page.goBack()
  await expect(page.locator('iframe')).toHaveCount(0)

  await page.getByRole('button', { name: agree }).tap()
  // Exact, because '同意' is also part of '阅读并同意' and would match that button too.
  await page.getByRole('button', { name: '同意', exact: true }).tap()
  await page.locator(logInPage).waitFor()
})
