// @vitest-environment node
import { expect, test } from 'vitest'
import type { Fields } from '../../answers.ts'
import { openSandbox } from '../../phone.ts'

const phone = await openSandbox()

const hall = { custId: '826440358010001', storeId: 'MD2601001' }
/**
 * `status` is the wanted state: "1" unbinds the store and "0" binds it again.
 */
const bind = (status: string, custId = hall.custId) =>
  phone.call('/merchantStore/bindings', { status, custId, storeIdList: [hall.storeId] })

test('an unbound store takes its trades along, and brings them back without its staff', async () => {
  await phone.signIn('13800000001')
  // The store is made the current one, so that the test can see below that unbinding clears this
  // choice.
  await phone.call('/auth/switchStore', { storeId: hall.storeId })
  const count = async () =>
    (await phone.call('/core/appTrade/getHomeTradeUnity', { custIdList: [hall.custId] })).data.tradeSum.todayTotalCount
  const before = await count()

  // The store belongs to another merchant than the one named, so the call is refused and changes
  // nothing. The next call can therefore still unbind it.
  expect((await bind('1', '826440358010002')).code).toBe('150002')
  // This number is counted after the unbinding, hence one more once the store is back.
  const { storeNum } = (await bind('1')).data
  expect(await count()).toBeLessThan(before)
  expect((await bind('0')).data).toEqual({ storeNum: storeNum + 1 })
  expect(await count()).toBe(before)
  // Binding the store again restores its trades, but not the choice of it as current store.
  expect((await phone.call('/login/getUserDetail')).data.currentStoreId).toBe('')
  await phone.signIn('13800000010')
  expect((await phone.call('/merchantStore/queryStoreList')).data).toEqual([])
})

// The request always carries a `storeId`, but only updateStore reads it; saveStore makes a new
// one. That is why a name can clash in one and be the store's own in the other.
test.each<[string, string, Fields, string]>([
  ['13800000003', 'saveStore', { storeName: '三楼天台' }, '000000'],
  ['13800000001', 'saveStore', { storeName: '旧仓库' }, '150010'],
  ['13800000001', 'updateStore', { storeName: '二楼包间' }, '150010'],
  ['13800000001', 'updateStore', { storeName: '一楼大堂' }, '000000'],
  ['13800000002', 'updateStore', { storeName: '别人的门店' }, '150002'],
  ['13800000010', 'updateStore', { storeName: '自己的门店' }, '150003'],
])('%s asks for %s with %j', async (account, path, p, code) => {
  // The cases share one session, so each signs in first rather than inherit the account of the
  // case before.
  await phone.signIn(account)
  expect((await phone.call(`/merchantStore/${path}`, { ...hall, ...p })).code).toBe(code)
})
