/*
 * Checks how ledger entries read, by kind, sign and status, and when a withdrawal made by hand
 * counts as found in the ledger.
 */
import { expect, test } from 'vitest'
import { ledgerTexts, newestTime, showsWithdrawal, type LedgerEntry } from './ledger'

test.each<[LedgerEntry, string]>([
  [{ tag: '1', txAmt: '1234.5' }, '支付宝收款 +1,234.50'],
  [{ tag: '2', txAmt: '-12.5', orderStatus: '12' }, '微信退款 -12.50'],
  [{ tag: '4' }, '银行卡收款 0.00'],
  [{ tag: '5', txAmt: '-1' }, '银行卡撤销 -1.00'],
  [{ tag: '9', txAmt: '1' }, '银联收款 +1.00'],
  [{ tag: '77', txAmt: '1' }, '+1.00'],
  [{ tag: '2', payType: '13' }, '微信预授权完成 0.00'],
  [{ tag: '77', payType: '14' }, '未知预授权完成撤销 0.00'],
  [{ tag: '10', payType: '16', orderStatus: '01' }, '银行卡预授权完成撤销 0.00'],
  [{ tag: '2', payType: '17' }, '0.00'],
  [{ tag: '12', orderStatus: '01' }, '交接班结算到银行卡 0.00 处理中'],
  [{ tag: '8', orderStatus: '00' }, '交接班结算到银行卡 0.00 提现处理中'],
  [{ tag: '10', orderStatus: '12' }, '手动提现 0.00 提现失败'],
  [{ tag: '11', orderStatus: '13' }, '提现 0.00 存在冻结'],
  [{ tag: '11', orderStatus: '99' }, '提现 0.00 超时'],
  [{ tag: '11', orderStatus: '08' }, '提现 0.00'],
])('%j reads "%s"', (entry, words) => {
  const { title, amount, status } = ledgerTexts(entry)
  // Empty parts are left out before joining, so an expected text such as "+1.00" also proves that
  // there is neither title nor status.
  expect([title, amount, status?.value].filter(Boolean).join(' ')).toBe(words)
})

/**
 * The same kind and amount as the withdrawal looked for, but older. Its time is the newest in
 * `before`, so it also shows that an entry at exactly `since` does not count.
 */
const earlier = { tag: '10', txAmt: '-100.00', orderStatus: '08', orderTime: '2026-03-16 18:29:00' }
const before = [{ tag: '2', txAmt: '8.00', orderTime: '2026-03-16 09:00:00' }, earlier]
/**
 * One minute newer and still being processed: that is enough to count, as only status "12" rules a
 * withdrawal out.
 */
const later = { ...earlier, orderStatus: '01', orderTime: '2026-03-16 18:30:00' }

test.each<[string, LedgerEntry[], boolean]>([
  ['it, under takings that came since', [{ ...later, tag: '1', txAmt: '5.00' }, later], true],
  ['only the same amount from before', [], false],
  ['an automatic settlement of that amount', [{ ...later, tag: '11' }], false],
  ['a refund of that amount', [{ ...later, tag: '2' }], false],
  ['another amount', [{ ...later, txAmt: '-100.01' }], false],
  ['it, but failed', [{ ...later, orderStatus: '12' }], false],
])('a withdrawal of 100 is looked for, and the ledger has %s', (_, added, isFound) => {
  // `since` is taken from `before` alone, as if read ahead of the withdrawal. The amounts are
  // compared as numbers without their sign, so "-100.00" matches "100" and "-100.01" does not.
  expect(showsWithdrawal([...added, ...before], '100', newestTime(before))).toBe(isFound)
})
