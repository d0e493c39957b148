import { expect, type Phone } from '../app'
import { arrive, button, go, openMine, row, search } from '../steps'
import { choosePhoto, photos, tile } from './photos'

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

/** Into an empty tile; `word` tells the sandbox's recognition what it shows. */
export async function photograph(phone: Phone, name: string, word = '') {
  const before = await photos(phone).count()
  await choosePhoto(phone, tile(phone, name).first().getByRole('button', { name: '照片' }), word)
  await expect(photos(phone)).toHaveCount(before + 1)
}

export const field = (phone: Phone, label: string) => row(phone, label).getByRole('textbox')
