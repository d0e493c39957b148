/*
 * Opens the shop-opening pages for one of the first owner's merchants and fills in an order.
 * `enter` signs in and then calls `visit`, which by itself relies on the session already there.
 * `order` stops at the 订单信息 dialog, and tapping `confirm` is left to the caller.
 */
import { custIdOf } from '../../sandbox/data/merchants'
import { expect, type Phone } from '../app'
import { arrive, button, dialog, go, textbox, tick } from '../steps'

export const entry = '/pages/simpleOpenShop/index'
export const status = '630230'
export const detail = '630233'

/** of the first owner, by their place in his list */
export const shops = { new: 1, auditing: 3, failed: 5, unplaced: 11, standard: 14, veteran: 64 }

export async function visit(phone: Phone, shop: keyof typeof shops, page: string) {
  await phone.open(`${entry}?CUST_ID=${custIdOf('U1001', shops[shop])}`)
  await arrive(phone, page)
}

export async function enter(phone: Phone, shop: keyof typeof shops, page: string) {
  await phone.signIn('13800000001')
  await visit(phone, shop, page)
}

export const afterAudit = '2026-03-16T18:40:00+08:00'

export const confirm = (phone: Phone) => dialog(phone, '订单信息').getByRole('button', { name: '确认提交' })

/** from the edition choice to the last look at the order */
export async function order(phone: Phone, edition: string, area = '86') {
  await phone.top.getByRole('radio', { name: edition }).tap()
  await go(phone, '下一步')
  await textbox(phone, '建筑面积').fill(area)
  await tick(phone, '我已阅读并同意').tap()
  await button(phone, '提交订单申请').tap()
  // Shows that the typed area reached the summary: the default 86 must appear as 86平方米.
  await expect(dialog(phone, '订单信息')).toContainText(`${area}平方米`)
}
