// @vitest-environment node
import { afterAll, beforeEach, expect, test } from 'vitest'
import type { Fields } from '../../answers.ts'
import { openSandbox } from '../../phone.ts'

const phone = await openSandbox()
beforeEach(() => phone.control('reset', { now: '2026-03-16T18:30:00+08:00' }))
afterAll(phone.close)

const coffee = '826440358010001'
const list = async (path: string, p: Fields): Promise<Fields[]> =>
  (await phone.call(path, { pageSize: 999, ...p })).data
const merchants = (p: Fields = {}) => list('/mhtmanger/queryAppMerchantList', p)
const stores = (p: Fields = {}) => list('/merchantStore/queryStoreList', p)
const bind = (custId: string, isBind: string) =>
  phone.control('change', { table: 'merchants', where: { custId }, to: { isBind } })

test.each(['13800000001', '13800000003', '13800000010'])(
  'an unbound merchant leaves all that %s sees',
  async (account) => {
    await phone.signIn(account)
    await phone.call('/auth/switchMerchant', { custId: coffee })
    const today = { orderTimeBegin: '2026-03-16 00:00:00', orderTimeEnd: '2026-03-16 23:59:59' }
    const look = async () => {
      const lists = [await merchants(), await stores(), await list('/appTrade/getTradeWaterList', today)]
      const { tradeSum } = (await phone.call('/core/appTrade/getHomeTradeUnity', { custIdList: [coffee] })).data
      const { currentCustId } = (await phone.call('/login/getUserDetail')).data
      const listed = lists.map((rows) => rows.some((row) => row.custId === coffee))
      return [...listed, tradeSum.todayTotalCount > 0, currentCustId === coffee]
    }
    expect(await look()).toEqual([true, true, true, true, true])
    await bind(coffee, '0')
    expect(await look()).toEqual([false, false, false, false, false])
  },
)

test('only its owner is offered an unbound merchant, and binding brings back its trades', async () => {
  await phone.signIn('13800000003')
  expect(await merchants({ isBind: '0' })).toEqual([])
  await phone.signIn('13800000001')
  const [{ custId }] = (await merchants({ isBind: '0', keyword: '湖畔轻食' })) as [Fields]
  const month = { custIdList: [custId], orderTimeBegin: '2026-03-01', orderTimeEnd: '2026-03-16' }
  const days = () => list('/core/appTrade/getNewDailyMultiMrchTradeSumList', month)
  expect(await days()).toEqual([])
  await bind(custId, '1')
  expect(await days()).not.toEqual([])
})

test('no list tells a settlement account', async () => {
  await phone.signIn('13800000001')
  expect(JSON.stringify(await merchants())).not.toContain('accountNo')
})

test.each([
  ['13800000001', { custId: coffee, storeStatus: '0' }, '一楼大堂 二楼包间 外卖窗口'],
  ['13800000001', { custId: coffee, storeStatus: '1' }, '旧仓库'],
  ['13800000001', { custIds: ['826440358010004', '826440358010005'] }, '主店 候机楼A口 候机楼B口'],
  ['13800000001', { keyword: '候机楼' }, '候机楼A口 候机楼B口'],
  ['13800000001', { keyword: 'MD2601002' }, '二楼包间'],
  ['13800000001', { keyword: '拾光咖啡后海' }, ''],
  ['13800000001', { merchantStoreKeyword: '拾光咖啡后海' }, '主店'],
  ['13800000002', { custId: coffee }, ''],
  ['13800000010', {}, '一楼大堂'],
  ['13800000010', { storeStatus: '1' }, ''],
])('%s asks for the stores with %j', async (account, p, names) => {
  await phone.signIn(account)
  expect((await stores(p)).map((store) => store.storeName).join(' ')).toBe(names)
})
