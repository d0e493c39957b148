/*
 * Checks which buttons a trade's detail page offers and why a refund may be impossible. The cases
 * run against the shared user store, so beforeEach signs in anew with LOGIN_TYPE '0', and the
 * staff cases sign in again with their own powers. Expected buttons are written as one string of
 * names in the order detailButtons lists them.
 */
import { beforeEach, expect, test } from 'vitest'
import { StoreUtils, useUserStore } from '@/core/stores'
import type { TradeDetail } from '../tradeDetail'
import { detailButtons, refundShortage } from './btnConfig'

/**
 * Both powers go back to '0' before the given ones are laid over them, as the store outlives a
 * test and a power would otherwise leak into the next.
 */
const signIn = (LOGIN_TYPE: string, powers = {}) => {
  useUserStore().LOGIN_TYPE = LOGIN_TYPE
  Object.assign(StoreUtils.userStore.userPower, { REF_POWER: '0', DAY_REF_POWER: '0' }, powers)
}
/**
 * A case counts as refundable unless it names canRefund itself; even an explicit undefined
 * replaces the '1'. The hasShown flag is checked against the names on every call.
 */
const shown = (detail: TradeDetail, isFromRefund = false) => {
  const { hasShown, ...buttons } = detailButtons({ canRefund: '1', ...detail }, isFromRefund)
  const names = Object.entries(buttons).flatMap(([name, isShown]) => (isShown ? name.replace('Btn', '') : []))
  expect(hasShown).toBe(names.length > 0)
  return names.join(' ')
}

beforeEach(() => signIn('0'))

test.each<[string, TradeDetail, string]>([
  ['a scanned payment', { orderStatus: '1', payWay: '4' }, 'refund'],
  ['a card sale at a terminal', { orderStatus: '1', payWay: '01', isPrint: '0' }, 'refund reprint seeReceipt'],
  ['from the reserve fund', { orderStatus: 'e', payWay: '4' }, 'refund'],
  ['all of it refunded', { orderStatus: '1', payWay: '4', canRefund: '0' }, ''],
  ['a number for a text', { orderStatus: '1', payWay: '4', canRefund: 1 }, 'refund'],
  ['a pre-authorisation', { orderStatus: '1', payWay: '07' }, ''],
  ['its completion', { orderStatus: '1', payWay: '08', isPrint: '0' }, 'reprint seeReceipt'],
  ['a failed payment', { orderStatus: '0', payWay: '01', isPrint: '0' }, 'reprint'],
  ['a payment on its way', { orderStatus: '2', payWay: '01', isPrint: '0' }, ''],
  ['a cancelled payment', { orderStatus: '7', payWay: '01', isPrint: '0' }, 'seeReceipt'],
  ['a cancellation', { orderStatus: '8', payWay: '03', isPrint: '0' }, ''],
  ['a card refund', { orderStatus: '4', payWay: '03', isPrint: '0' }, 'seeReceipt'],
  ['a refund to the reserve fund', { orderStatus: 'f', payWay: '4', isPrint: '0' }, ''],
  ['nothing yet', { canRefund: undefined }, ''],
])('what can be done about %s', (_, detail, buttons) => {
  expect(shown(detail)).toBe(buttons)
  // Coming from a refund adds only the back button, so '' becomes 'back' once trimmed.
  expect(shown(detail, true)).toBe(`${buttons} back`.trim())
})

test.each([
  ['staff without a power', {}, ''],
  ['staff who may refund', { REF_POWER: '1' }, 'refund'],
  ['staff who may refund on the same day', { DAY_REF_POWER: '1' }, 'refund'],
])('%s', (_, powers, buttons) => {
  signIn('1', powers)
  expect(shown({ orderStatus: '1', payWay: '4' })).toBe(buttons)
})

test.each([
  ['50000', '800.5', '0.01', ''],
  ['0', '800', '0', '退款额度不足'],
  ['50000', '-', '100', '退款额度不足'],
  ['50000', '800', '-3.20', '账户余额不足'],
  ['50000', '800', undefined, '账户余额不足'],
])('%s this month, %s, balance %s: %s', (month, quota, balance, problem) => {
  // An empty problem means that the refund may go on.
  const funds = { remainRefundAmtMonth: month, remainRefundAmt: quota, refundableAmtWithSpare: balance }
  expect(refundShortage(funds)).toBe(problem)
})
