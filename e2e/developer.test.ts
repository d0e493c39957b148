/*
 * Searches the developer page for a word inside a building block's code, opens that block and
 * reads its source.
 */
import { expect, test } from './app'

test('a building block is found by any name in its code, which can be read', async ({ phone: { top, ...phone } }) => {
  await phone.open('/pages/index/test')
  await top.getByRole('searchbox').fill('dictItems')
  await top.getByText('pickOne').tap()
  await phone.still()
  await top.getByText('代码').tap()
  await expect(top.locator('pre')).toContainText("from '@/kit/rows'")
})
