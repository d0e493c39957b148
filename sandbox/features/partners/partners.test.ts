// @vitest-environment node
import { expect, test } from 'vitest'
import { custIdOf } from '../../data/merchants.ts'
import { code, openSandbox } from '../../phone.ts'

/**
 * All tests share this sandbox and what they change in it, so their order matters: the reward
 * received further down adds a grant for today, which would upset the counts of grants if it came
 * first.
 */
const { call, data, gm } = await openSandbox({ account: '13800000001' })
const custId = custIdOf('U1001', 1)
const codeOf = async (name: string, p: object) => (await gm(name, p)).RSPCOD
/**
 * Two decimals give the same form as the amounts in the answers and hide the error of adding
 * fractions.
 */
const sum = (rows: Record<string, string>[], name: string) =>
  rows.reduce((all, row) => all + Number(row[name]), 0).toFixed(2)

test("an order is written off once, and only by its merchant's people", async () => {
  const order = { CUST_ID: 'all', VERIFICATION_NUMBER: 'M20260001' }
  // This order still awaits its write-off but belongs to a merchant outside the user's own, so
  // "all" must not find it.
  expect(await codeOf('608006', { CUST_ID: 'all', BASE_STR: '880020260006' })).toBe('123987')
  // One of the user's merchants, but not the order's. The refusal must leave the order untouched
  // for the next line to succeed.
  expect(await codeOf('608093', { ...order, CUST_ID: custIdOf('U1001', 2) })).toBe('123988')
  expect(await codeOf('608093', order)).toBe('000000')
  expect(await codeOf('608093', order)).toBe('123989')
})

test('the reserve funds show each header, and their sums are those of their rows', async () => {
  const { DATA } = await gm('680005', { TYPE: '6' })
  const modes = []
  for (const { CUST_ID } of DATA) {
    const { RESERVE_USED, RESERVE_BACK, IS_REFILL } = await gm('660010', { CUST_ID })
    // A large page, so that the sum covers every row.
    const { GRP } = await gm('660011', { CUST_ID, OPER_TYPE: '3', NUMPERPAGE: 100 })
    // Without this, a fund with no rows would pass with a sum of 0.00.
    expect(GRP).not.toEqual([])
    expect(sum(GRP, 'TXAMT')).toBe(RESERVE_USED)
    modes.push(`${IS_REFILL} ${!!RESERVE_BACK}`)
  }
  // One fund has come back in part, one in full and one not at all.
  expect(modes).toEqual(['1 true', '0 true', '0 false'])
})

// Today is the 16th, with two grants a day. From the 14th that makes three days with today; from
// the 13th it is four days less today, which is six again.
test.each([
  ['20260314', '20260316', 6],
  ['20260313', '20260316', 6],
  ['20260316', '20260316', 2],
])(
  'from %s to %s there are %i grants: more than three days lack today',
  async (rechargeTimeBg, rechargeTimeEnd, count) => {
    const p = { merId: custId, rechargeTimeBg, rechargeTimeEnd }
    const rows = await data('/policy/activity/getBonusList', p)
    expect(rows).toHaveLength(count)
    expect(await data('/policy/activity/getBonusSum', p)).toEqual({ rechargeAmtSum: sum(rows, 'receiveAmount') })
  },
)

test('a reward adds to the bonus once, and no more than that can be withdrawn', async () => {
  const balance = async () => Number((await data('/policy/activity/getBonusBalance', { merId: custId })).balance)
  const withdraw = (amount: number) => codeOf('760036', { CUST_ID: custId, TXAMT: amount.toFixed(2) })
  const before = await balance()
  const [{ activityId, sn }] = await data('/policy/activity/list', { merId: custId })
  // The same request twice: the first receives the reward, the second is refused.
  for (const answer of ['000000', '152802'])
    expect(await code(call('/policy/activity/bonusReceive', { merId: custId, activityId, sn }))).toBe(answer)

  // The calls run one after another. The first asks for one fen too much, the second would be used
  // up by the fee, and neither may touch the balance, or the third could not take exactly all of
  // it.
  expect([await withdraw(before + 200.01), await withdraw(1), await withdraw(before + 200)]).toEqual([
    '760002',
    '760003',
    '000000',
  ])
  expect(await balance()).toBe(0)
})

test('a store that another merchant holds is refused; only the detail says why', async () => {
  // The store is held by the user's Futian shop from the start.
  expect(await codeOf('677004', { CUST_ID: custId, POI_ID: '7280001' })).toBe('677104')
  expect((await gm('677001', { CUST_PRAMS: custId })).DATA).toMatchObject([{ STATUS: '2' }])
  expect(await gm('677002', { CUST_ID: custId })).toMatchObject({ STATUS: '6' })
})

test.each([
  [{}, '000000'],
  [{ cardNo: '卡号' }, '152804'],
  [{ cardCredNo: '4403' }, '152805'],
  [{ bankPhone: 'abc' }, '152806'],
  [{ cardNo: '6217003810026538' }, '152807'],
])('a card with %o is answered %s', async (change, answer) => {
  // Valid as it stands; each case spoils one field. The last one uses a card that the merchant has
  // from the start.
  const card = { custId, cardNo: '6222020000001234', cardCredNo: '44030119850612100X', bankPhone: '13800000001' }
  expect(await code(call('/mhtmanger/magneticStripeCardAuth', { ...card, ...change }))).toBe(answer)
})
