// @vitest-environment node
import { expect, test } from 'vitest'
import type { Fields } from '../../answers.ts'
import { openSandbox } from '../../phone.ts'

/**
 * Tests count on the seeded state at their start: the three cases below unbind the same merchant,
 * and each first expects to see it.
 */
const phone = await openSandbox()

const coffee = '826440358010001'
const list = async (path: string, p: Fields): Promise<Fields[]> =>
  (await phone.call(path, { pageSize: 999, ...p })).data
const merchants = (p: Fields = {}) => list('/mhtmanger/queryAppMerchantList', p)
const stores = (p: Fields = {}) => list('/merchantStore/queryStoreList', p)
/**
 * Sets the row itself, whoever is signed in; the `/mhtmanger/bindMerchant` call tested below is
 * for owners and also costs the merchant its staff.
 */
const bind = (custId: string, isBind: string) =>
  phone.control('change', { table: 'merchants', where: { custId }, to: { isBind } })

test.each(['13800000001', '13800000003', '13800000010'])(
  'an unbound merchant leaves all that %s sees',
  async (account) => {
    await phone.signIn(account)
    // Only with this merchant as the current one can the fifth answer below turn from true to
    // false.
    await phone.call('/auth/switchMerchant', { custId: coffee })
    const today = { orderTimeBegin: '2026-03-16 00:00:00', orderTimeEnd: '2026-03-16 23:59:59' }
    // Five answers in a fixed order: the merchant, its stores, its trades, today's total and the
    // current merchant. The total is asked for by custId, so its zero shows that naming a merchant
    // does not widen what a user sees.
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
  // The seeds give this unbound merchant trades, so there is something to bring back. The cast
  // assumes a row; with none, the destructuring throws.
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

// The names are joined by a space, so each row fixes their order too, and '' means no store.
// `keyword` finds a store by its own name or number but not by its merchant's name, which takes
// `merchantStoreKeyword`. Another owner's custId gives an empty list, not a refusal.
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

const code = async (path: string, p: Fields) => (await phone.call(path, p)).code
/**
 * The custId is merged with the answer, so the result can be spread straight into an update.
 */
const tokenFor = async (custId: string): Promise<Fields> => ({
  custId,
  ...(await phone.call('/mhtmanger/updatePreCheck', { custId, updateFlag: '1' })).data,
})

test('a merchant that is bound again has lost its staff', async () => {
  await phone.signIn('13800000001')
  for (const type of ['0', '1'])
    expect(await code('/mhtmanger/bindMerchant', { type, custIds: [coffee] })).toBe('000000')
  expect(await merchants({ keyword: coffee })).toHaveLength(1)
  // The seeds leave this owner 25 unbound: 湖畔轻食, the twelve of `toBind` and twelve tea shops. 26
  // would mean that coffee had stayed unbound.
  expect(await merchants({ isBind: '0' })).toHaveLength(25)
  await phone.signIn('13800000003')
  expect(await merchants({ keyword: coffee })).toEqual([])
  expect(await code('/mhtmanger/bindMerchant', { type: '0', custIds: ['826440358010002'] })).toBe('150003')
})

test('a token serves one change of its merchant, and a small merchant has one name', async () => {
  await phone.signIn('13800000001')
  const juice = await tokenFor('826440358010026')
  const rename = (refName: string, custId = juice.custId) =>
    code('/mhtmanger/updateMerChantName', { ...juice, custId, refName })
  // The order matters. Another merchant's custId and a name in use are both turned away with the
  // token unspent, so the third call can still use it. That call spends it, and the fourth fails
  // with the same code as the first.
  const codes = [
    await rename('别家的名字', coffee),
    await rename('新桥五金'),
    await rename('鲜果'),
    await rename('再改'),
  ]
  expect(codes).toEqual(['150005', '150102', '000000', '150005'])
  expect(await merchants({ keyword: juice.custId })).toMatchObject([{ refName: '鲜果', busName: '鲜果' }])
})

test('flags, list and older record tell the same of what expires', async () => {
  await phone.signIn('13800000001')
  const custId = '826440358010015'
  async function due() {
    const flags = (await phone.call('/mhtmanger/queryMerUserShowByTypes', { custId, types: ['2'] })).data
    const { IS_BUS_WARN, IS_CUS_WARN, IS_ACC_WARN } = await phone.gm('630021', { CUST_ID: custId })
    const { TOTAL } = await phone.gm('630020', { CUST_ID: 'all' })
    return [flags.isCertExpireTypeList.join(), IS_BUS_WARN + IS_CUS_WARN + IS_ACC_WARN, TOTAL]
  }
  // All three certificates of this merchant end in 45 days. TOTAL counts merchants, not
  // certificates: it stays at 3 while one of them is still due and drops to 2 once the last is
  // renewed.
  expect(await due()).toEqual(['00,01,02', '111', '3'])
  const token = await tokenFor(custId)
  // The refused date leaves the token unspent, so the next call can use it again.
  expect(await code('/mhtmanger/updateCert', { ...token, busEndDate: '20260401' })).toBe('150102')
  await phone.call('/mhtmanger/updateCert', { ...token, busEndDate: '20360401' })
  expect(await due()).toEqual(['01,02', '011', '3'])
  await phone.gm('630022', { CUST_ID: custId, CRED_END_DATE: '长期', ACC_CRED_END_DATE: '2036-04-01' })
  expect(await due()).toEqual(['', '000', '2'])
})

test('the home page reminds of what has ended or ends in two weeks', async () => {
  const { currentCustId } = (await phone.signIn('13800015002')).data
  const reminder = async (path: string, custId: string) =>
    (await list(`/system/popover/${path}`, { custId })).find(({ popType }) => popType === '04')?.data
  // Relies on the order of seeding. The first shop's licence ended 3 days ago, hence "02"; the
  // second's identity card ends in 10 days, hence "01"; "00" is no warning.
  const [tea, goods] = await merchants()
  expect((await reminder('unifyMultiPopup', currentCustId)).needCertWarnMhtList).toHaveLength(2)
  expect(await reminder('unifyPopup', tea!.custId)).toEqual({ busWarn: '02', cusWarn: '00', accWarn: '00' })
  expect(await reminder('unifyPopup', goods!.custId)).toEqual({ busWarn: '00', cusWarn: '01', accWarn: '00' })
})
