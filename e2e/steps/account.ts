import { expect, type Phone } from '../app'
import { arrive, button, go, openMine, row, search } from '../steps'

/** From the tab to a merchant's detail. */
export async function openMerchant(phone: Phone, name: string) {
  await openMine(phone)
  await go(phone, '我的商户')
  await search(phone, name)
  await expect(phone.top.locator('.card .name')).toHaveText([name])
  await go(phone, name)
  await arrive(phone, 'merDetail')
}

/** A tap, on "提交" unless told otherwise, that only brings this toast. */
export async function refused(phone: Phone, text: string, tapped = button(phone, '提交')) {
  await tapped.tap()
  await expect(phone.toast).toHaveText(text)
}

/** the path of an uploaded file */
export const stored = expect.stringMatching(/^merchant\//)
export const tile = ({ top }: Phone, name: string) => top.locator('figure', { hasText: name }).first()
export const photos = ({ top }: Phone) => top.locator('figure img[src*="sandbox/files"]')
const pixel = Buffer.from('R0lGODlhAQABAAAAACH5BAEKAAEALAAAAAABAAEAAAICTAEAOw==', 'base64')

/** Into an empty tile; `word` tells the sandbox's recognition what it shows. */
export async function photograph(phone: Phone, name: string, word = '') {
  const before = await photos(phone).count()
  await choosePhoto(phone, () => tile(phone, name).getByRole('button', { name: '照片' }).tap(), word)
  await expect(photos(phone)).toHaveCount(before + 1)
}
export async function choosePhoto({ page }: Phone, tap: () => Promise<unknown>, word = '') {
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), tap()])
  await chooser.setFiles({ name: `照片${word}.jpg`, mimeType: 'image/jpeg', buffer: pixel })
}

export const field = (phone: Phone, label: string) => row(phone, label).getByRole('textbox')
