/*
 * Pins down the rules of a collection: how keyed amounts add up, how an answer reads on the result
 * page, which failure passes as an answer, and what a trade's state says about payment.
 */
import { expect, test } from 'vitest'
import { paymentOf, sumOf, unlessPaying, verdictOn, viewOf, type Order } from './payment'

// The long sum exceeds what a plain number holds exactly. '12+' fails for its empty last term,
// '0.00+0' for not being above zero.
test.each([
  ['12+3.5', '15.50'],
  ['0.1+0.2', '0.30'],
  ['5.+007', '12.00'],
  ['99999999999999999.99+0.01', '100000000000000000.00'],
  ['', undefined],
  ['0.00+0', undefined],
  ['12+', undefined],
])('%j is collected as %j', (keyed, sum) => expect(sumOf(keyed)).toBe(sum))

const order = { ORDER_NO: '1085', ORDER_TIME: '20260316183005', RSPMSG: '' }

// Answers count in fen, so '990' reads 9.90. The last case names no amount and falls back to the
// '15.50' asked for.
test.each<[string, Order, string, string[]]>([
  ['000000', { TXAMT: '990', PAYMENTCHANNEL: '9' }, '收款成功', ['9.90', '银联']],
  ['000000', { TXAMT: '123456789', PAYMENTCHANNEL: '5' }, '收款成功', ['1,234,567.89', '其他']],
  ['222222', { PAYMENTCHANNEL: '12' }, '收款中', ['15.50', '数字人民币']],
])('the answer %s with %j reads %s', (RSPCOD, fields, title, values) => {
  const view = viewOf(paymentOf({ RSPCOD, ...order, ...fields }, '15.50'))
  expect(view.title).toBe(title)
  expect(view.rows?.map(({ value }) => value)).toEqual([...values, '2026-03-16 18:30:05', '1085'])
})

test('only a payer who is still confirming is no failure', () => {
  expect(unlessPaying({ RSPCOD: '222222', ORDER_NO: '1085' })).toMatchObject({ ORDER_NO: '1085' })
  for (const failure of [{ RSPCOD: '620101' }, { status: 502 }]) expect(() => unlessPaying(failure)).toThrow()
})

// The refund matters only for '4', '5', 'f' and 'g': with '0.00' left they are errors, with '0.01'
// or no figure they are successes.
test.each([
  ['error', ['0', '7', '98', '4', '5', 'f', 'g'], '0.00'],
  ['success', ['1', '8', 'e', '3', '4', '5', 'f', 'g'], '0.01'],
  ['success', ['4', '5', 'f', 'g'], undefined],
  [undefined, ['2', '', undefined], '0.01'],
])('the verdict %s', (verdict, states, lastRefund) => {
  for (const orderStatus of states) expect(verdictOn({ orderStatus, lastRefund }), orderStatus).toBe(verdict)
})
