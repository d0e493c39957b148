/*
 * Follows a picked row through its owners to the title on screen and the ids in the query.
 */
import { expect, test } from 'vitest'
import { ownersQuery, ownersScope, pickedOwners } from './refundRecords'

const counter = { custId: '11', refName: '拾光咖啡', storeId: 'MD1', storeName: '50% & 露台' }
const hall = { custId: '11', refName: '拾光咖啡', storeId: 'MD2', storeName: '大堂' }

// An absent store id means the whole merchant, so no store is sent. Two stores of one merchant
// repeat its "11", which keeps both lists the same length and paired by index.
test.each([
  ['no argument', pickedOwners({}), '全部商户', [], []],
  ['all merchants', pickedOwners({ custId: 'ALL' }), '全部商户', [], []],
  ['a merchant', pickedOwners({ custId: '11', refName: '拾光咖啡' }), '拾光咖啡', ['11'], []],
  ['a store', pickedOwners(counter), '50% & 露台', ['11'], ['MD1']],
  ['two merchants', { rows: [counter, { custId: '12' }], isStore: false }, '合并商户', ['11', '12'], []],
  ['two stores', { rows: [counter, hall], isStore: true }, '合并门店', ['11', '11'], ['MD1', 'MD2']],
  ['all stores', { rows: [], isStore: true }, '全部门店', [], []],
])('the refunds of %s', (_, owners, title, custId, storeIdList) => {
  expect(ownersScope(owners).title).toBe(title)
  expect(ownersQuery(owners)).toEqual({ custId, storeIdList })
})
