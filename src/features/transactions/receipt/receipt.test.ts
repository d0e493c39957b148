/*
 * Checks the names and the masked card on a receipt, and the totals of a product list.
 */
import { expect, test } from 'vitest'
import { productSections } from '../detail/productSections'
import { compare } from '../detail/testSections'
import { maskReceiptCard, receiptNames } from './receipt'

// An undefined type acts like an empty one and prints both names. An empty refName falls back to
// the business name.
test.each([
  [undefined, 'A', 'A', 'S'],
  ['', '', 'B', 'S'],
  ['01', 'A', 'A', ''],
  ['02', 'A', 'B', ''],
  ['03', 'A', 'A', 'S'],
  ['04', 'A', 'B', 'S'],
  ['05', 'A', 'B', ''],
])('a terminal of type %j at the merchant %j prints %j and %j', (posNamType, refName, merchant, store) =>
  expect(receiptNames({ posNamType, refName, busName: 'B', storeName: 'S' })).toEqual({ merchant, store }),
)

// Masking starts at ten characters, even though the first six and last four then hide nothing.
test.each([
  [undefined, ''],
  ['622202447', '622202447'],
  ['6222024471', '622202********4471'],
  ['6222021234567894471', '622202********4471'],
])('the card %j reads %j', (cardNo, text) => expect(maskReceiptCard(cardNo)).toBe(text))

test('the products of an order, and what was paid for them', () => {
  const productDetails = [{ title: '月卡', productId: '7', price: '12', productCount: 3 }]
  const sections = productSections({ txAmt: '1234.5', disTxAmt: '34.5', productDetails })
  expect(sections[1]).toContainEqual({ product: '月卡', line: '商品编号：7', price: '12.00元 * 3' })
  // The paid total is worked out: 1234.5 - 34.5 = 1200. Without a discount it equals the order
  // total.
  compare(sections, { 订单总额: '1,234.50元', 优惠金额: '34.50元', 实付总额: '1,200.00元' })
  compare(productSections({ txAmt: '0.3' }), { 优惠金额: '0.00元', 实付总额: '0.30元' })
})
