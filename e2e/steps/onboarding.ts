import type { Locator } from '@playwright/test'
import { expect, type Phone } from '../app'
import { arrive, button, dialog, dialogsGone, go, holdUp, inDialog, pageButton, row } from '../steps'
import { choosePhoto, tile } from './photos'

// How an applicant fills in the three steps.

export const field = ({ top }: Phone, label: string) => top.getByRole('textbox', { name: label, exact: true })

export const allowAll = ({ page }: Phone) =>
  page.evaluate(() => void Object.assign(window.__phone!.permissions!, { camera: 1, storage: 1, location: 1 }))

/** On the scan page, an account manager's code: it leads to the first step. */
export async function scanManager(phone: Phone, code = 'KH0001') {
  await holdUp(phone, code)
  await allowAll(phone)
  await button(phone, '扫码').tap()
  await arrive(phone, 'mainInfoPage')
}

/** Taps a row, and then its sheet's entries one after the other. */
export async function choose(phone: Phone, target: string | Locator, ...entries: string[]) {
  const chooser = typeof target === 'string' ? row(phone, target) : target
  await chooser.tap()
  for (const name of entries) await dialog(phone).getByRole('button', { name }).tap()
  await dialogsGone(phone)
  if (entries.at(-1) !== '确认') await expect(chooser).not.toContainText('请选择')
}

/** Hands in a photo from the album; `word` tells the sandbox what it shows. */
export async function photograph(phone: Phone, target: string | Locator, word = '') {
  const place = typeof target === 'string' ? tile(phone, target) : target
  await place.getByRole('button', { name: '照片' }).tap()
  await choosePhoto(phone, inDialog(phone, '从相册上传'), word)
}

/** The same, until it lies in its tile and has been read. */
export async function give(phone: Phone, target: string | Locator, word?: string) {
  await photograph(phone, target, word)
  const place = typeof target === 'string' ? tile(phone, target) : target
  await expect(place.locator('img')).toHaveAttribute('src', /sandbox\/files/)
  await phone.page.locator('.mask[role=status]').waitFor({ state: 'hidden' })
}

export async function chooseMainType(phone: Phone, name: string) {
  await choose(phone, '主体类型', name)
  await expect(row(phone, '所在地区')).toContainText('南山区')
}

export async function chooseCategory(phone: Phone) {
  await go(phone, row(phone, '经营类目'))
  for (const name of ['餐饮', '小吃饮品']) await button(phone, name).tap()
  await go(phone, '快餐店')
}

/** Until the app's timers of up to `delay` ms have run: the page's own comes after them, however busy the machine is. */
export const outlast = ({ page }: Phone, delay: number) =>
  page.evaluate((delay) => new Promise((goOn) => setTimeout(goOn, delay)), delay)

export const next = (phone: Phone) => go(phone, pageButton(phone, '下一步'))

export async function fillSmallTrader(phone: Phone, name = '深圳春晓早餐铺') {
  await chooseMainType(phone, '小微商户')
  await field(phone, '商户名称').fill(name)
  await chooseCategory(phone)
}

/** `word`: whose licence it is */
export async function fillEnterprise(phone: Phone, word = '公司') {
  await chooseMainType(phone, '企业商户')
  await give(phone, '营业执照', word)
  await expect(field(phone, '详细地址')).toHaveValue('科苑路15号')
  await field(phone, '商户简称').fill('深圳春晓餐饮')
  await chooseCategory(phone)
}

/** the papers of the legal person or the operator, and his own card */
export async function fillOwnAccount(phone: Phone, who: '经营者' | '法人') {
  for (const label of [`${who}证件正面`, `${who}证件反面`, '结算银行卡正面']) await give(phone, label)
  await expect(row(phone, '开户银行')).not.toContainText('请选择')
  if (who === '经营者') await give(phone, '结算人站收银台照')
}

export async function fillPremises(phone: Phone) {
  for (const label of ['门头照', '店内照', '收银台照']) await give(phone, label)
}

/** From the first step to the last one's button, which is the journey's to tap. */
export async function fillApplication(phone: Phone, kind: 'small trader' | 'enterprise' = 'small trader') {
  await (kind === 'enterprise' ? fillEnterprise(phone) : fillSmallTrader(phone))
  await next(phone)
  await fillOwnAccount(phone, kind === 'enterprise' ? '法人' : '经营者')
  await next(phone)
  await fillPremises(phone)
}
