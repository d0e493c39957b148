/*
 * Scrolls, reloads and searches the gallery's lists of shops. Further pages load as the list is
 * scrolled, and a list that failed or came back empty can be asked for again. Lists inside a sheet
 * or a search popup are checked for height, focus and what is left over from the last time.
 */
import { expect, tapTwice, test } from './app'
import { drag } from './phone'

test('the next pages come ahead of the thumb, and the end says so', async ({ phone }) => {
  const { top } = phone
  await phone.open('/pages/index/test?show=PagedList')
  const last = top.getByText('拾光咖啡45号店')
  // Each page that arrives makes the list longer, so one jump to the bottom is not enough. The
  // short timeout lets the next jump follow soon, until shop 45 is in view.
  await expect(async () => {
    await top.locator('.list').evaluate((list) => list.scrollTo(0, list.scrollHeight))
    await expect(last).toBeInViewport({ timeout: 100 })
  }).toPass()
  await expect(top.getByText('没有更多了')).toBeVisible()
})

test('what could not be loaded is asked for again: at first, later, and when pulled down', async ({ phone }) => {
  const { top, page } = phone
  await phone.open('/pages/index/test?show=PagedList')
  await top.getByText('失败').click()
  await expect(top.getByText('请检查网络后再试')).toBeVisible()
  await top.getByText('断网').click()
  await top.getByText('重新加载').click()
  await expect(top.getByText('拾光咖啡1号店')).toBeVisible()

  await top.getByText('无', { exact: true }).click()
  await expect(top.getByText('暂无数据')).toBeVisible()
  await top.getByText('联网').click()
  // A pull of 200 pixels downwards asks again, and this time a failure takes the place of the
  // empty list.
  await drag(page, [200, 300], [200, 500])
  await expect(top.getByText('加载失败')).toBeVisible()
})

test('a sheet grows with its list, and a shorter one leaves it as high', async ({ phone }) => {
  const { top } = phone
  await phone.open('/pages/index/test?show=CustomZpopup')
  const sheet = top.getByRole('dialog')
  const height = async () => (await sheet.boundingBox())!.height
  await top.getByText('弹层').click()
  await expect(sheet.getByText('拾光咖啡1号店')).toBeVisible()
  // Polled, because the sheet may still be growing when the first shop shows.
  await expect.poll(height).toBeGreaterThan(600)
  await sheet.getByText('只留一家').click()
  await expect(sheet.getByText('拾光咖啡2号店')).toBeHidden()
  // Read once the second shop is gone: the sheet must not have shrunk with its list.
  expect(await height()).toBeGreaterThan(600)
})

test('a search over its page takes the keys at once, and opens empty each time', async ({ phone }) => {
  const { top, page } = phone
  const popup = top.getByRole('dialog', { name: '搜索' })
  const field = popup.getByRole('searchbox')
  const shop = popup.getByRole('checkbox', { name: '拾光咖啡2号店' })
  await phone.open('/pages/index/test?show=SearchPopup')
  // Three ways out, each at the end of a whole round. A round starts by asking for an empty field,
  // so it also checks that the search of the round before is forgotten.
  for (const close of [() => phone.back(), () => popup.getByText('取消').tap(), () => page.keyboard.press('Escape')]) {
    await tapTwice(top.locator('.content .search').last())
    await expect(field).toBeFocused()
    await expect(field).toHaveValue('')
    await expect(popup.getByRole('button', { name: '确认' })).toBeHidden()
    await page.keyboard.type('2')
    await page.keyboard.press('Enter')
    await shop.tap()
    await expect(shop).toBeChecked()
    // The whole button has to be in view, with no part cut off by the edge of the screen.
    await expect(popup.getByRole('button', { name: '确认' })).toBeInViewport({ ratio: 1 })
    await close()
    await expect(popup).toBeHidden()
  }
})
