/*
 * Shows a page that counts its handler's calls, then opens the in-app browser, returns from the
 * background beneath it, closes it and returns once more. The count goes 1, 1, 2, 3, because a
 * call needs both a shown page and no open browser.
 */
import { expect, test, vi } from 'vitest'
import { showPage } from '@/kit/testPage'
import { closeTopView, views } from '@/platform/native/host'
import { onUncovered, openInAppBrowser } from './webPages'

function returnFromBackground() {
  // Hidden has to come first: the handler runs only when its condition turns from false to true.
  for (const hidden of [true, false]) {
    vi.spyOn(document, 'hidden', 'get').mockReturnValue(hidden)
    document.dispatchEvent(new Event('visibilitychange'))
  }
}

test('a page is uncovered when it shows and when the browser closes, but not under the browser', async () => {
  const uncovered = vi.fn()
  await showPage({ setup: () => onUncovered(uncovered), render: () => null })
  expect(uncovered).toHaveBeenCalledTimes(1)

  openInAppBrowser('https://bank.example.com/')
  await vi.waitUntil(() => views.length, 5000)
  returnFromBackground()
  expect(uncovered).toHaveBeenCalledTimes(1)

  closeTopView()
  await vi.waitFor(() => expect(uncovered).toHaveBeenCalledTimes(2))
  returnFromBackground()
  expect(uncovered).toHaveBeenCalledTimes(3)
})
