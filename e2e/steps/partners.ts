import type { Locator } from '@playwright/test'
import type { Phone } from '../app'
import { holdUp, openTool } from '../steps'

/** From the workbench, with a consumer's code before the camera. */
export async function scanOrder(phone: Phone, scanned: string) {
  await holdUp(phone, scanned)
  await openTool(phone, '扫码核销')
}

/** In the popup of the header's title. */
export async function chooseMerchant({ top }: Phone, name: string) {
  await top.locator('.navbar button.title').tap()
  const sheet = top.getByRole('dialog')
  await sheet.getByText(name, { exact: true }).tap()
  await sheet.getByRole('button', { name: '确认' }).tap()
  await top.locator('.navbar').getByText(name).waitFor()
}

/** Sets a tap for 600 ms after this toast. The page's own timer makes it, so it comes within a wait of a second. */
export const tapAfterToast = (target: Locator, text: string) =>
  target.evaluate((element: HTMLElement, text) => {
    new MutationObserver((_, observer) => {
      if (document.querySelector('.toast')?.textContent?.trim() !== text) return
      observer.disconnect()
      setTimeout(() => element.click(), 600)
    }).observe(document.body, { childList: true, characterData: true, subtree: true })
  }, text)
