// @vitest-environment node
import { expect, test } from 'vitest'
import type { Fields } from '../../answers.ts'
import { custIdOf } from '../../data/merchants.ts'
import { code, openSandbox } from '../../phone.ts'

/**
 * The tests share this sandbox without a reset between them. They stay apart because they touch
 * different things: the card of one merchant, then the limits and the hour of another.
 */
const phone = await openSandbox({ account: '13800000001' })
const coffee = custIdOf('U1001', 1)
const flowers = custIdOf('U1001', 13)
const photo = 'merchant/seeds/paper1.svg'

test('a card is changed once for its token, which a refusal does not spend', async () => {
  const { incomingToken } = await phone.data('/mhtmanger/updatePreCheck', { custId: flowers })
  const card = { custId: flowers, incomingToken, accountNo: '6217000012349876', bankNo: '105100000017', authPic: photo }
  // Each call sends the full valid card with one field replaced, so a refusal can only come from
  // that field.
  const change = (fields: Fields = {}) => code(phone.call('/mhtmanger/updateAccountNo', { ...card, ...fields }))
  expect(await change({ authPic: 'never/uploaded.jpg' })).toBe('150603')
  expect(await change({ accountNo: '6221660012349876' })).toBe('150605')
  // This line number belongs to another bank than the card does. The answer is a notice that comes
  // before the token is spent.
  expect(await change({ bankNo: '308584000013' })).toBe('150102')
  // The awaits in the array run one after the other: the first change uses the token that survived
  // three refusals, the second finds it spent.
  expect([await change(), await change()]).toEqual(['000000', '150005'])
  const { merSettleInfo } = await phone.data('/mhtmanger/queryMerchantInfoSecret', { custId: flowers, type: ['3'] })
  expect(merSettleInfo).toMatchObject({ bankName: '中国建设银行', accountNo: '6217********9876' })
})

test('an application locks the tab that it changes until it is decided', async () => {
  const apply = (tranLimitParam: Fields) =>
    code(
      phone.call('/merchant/quota', { submitContentAfter: { custId: coffee, tranLimitParam, submitReason: '旺季' } }),
    )
  const limits = async () => (await phone.data('/merchant/quota/query', { custId: coffee })).tranLimitParam
  // "50000.00" equals the 50000 in force as a number, so only `tLimit` changes and the card
  // business is not locked.
  expect(await apply({ tLimit: '30000', inDebitLimit: '50000.00' })).toBe('000000')
  expect(await limits()).toMatchObject({ tLimit: '20000', posLimitAuditFlag: '0', cardLimitAuditFlag: '1' })
  // `aLimit` is another field than the one under review, but it belongs to the same business and
  // is locked with it.
  expect(await apply({ aLimit: '30000' })).toBe('640001')
  // `tLimit` repeats the 20000 still in force, so this application touches the card limits alone
  // and may stand beside the first.
  expect(await apply({ tLimit: '20000', inDebitLimit: '60000' })).toBe('000000')

  // Approves both applications. The second one's `tLimit` of 20000 was no change when it was
  // entered, so it does not undo the 30000 of the first.
  await phone.control('change', { table: 'limitApplications', where: { custId: coffee }, to: { auditStatus: '1' } })
  expect(await limits()).toMatchObject({ tLimit: '30000', inDebitLimit: '60000', posLimitAuditFlag: '1' })
})

test("the ledger's hour follows the view at once, a change and a closing at midnight", async () => {
  const ask = (path: string, p: Fields = {}) => phone.data(`/risk/scCus/${path}`, { custId: coffee, ...p })
  const begin = async () =>
    (await phone.data('/core/appTrade/getHomeTradeUnity', { custIdList: [coffee] })).tradeSum.orderTimeBegin.slice(
      11,
      13,
    )
  // Takes day and time, as "16T23:58", and signs in again once the clock has moved.
  async function moveTo(now: string) {
    await phone.control('clock', { now: `2026-03-${now}:00+08:00` })
    await phone.signIn('13800000001')
  }
  await ask('update', { scTime: '07' })
  await moveTo('16T23:58')
  expect(await begin()).toBe('05')
  // The hour 05 is put aside while the change to 07 still waits. Midnight then replaces the hour
  // put aside, so the ledger stays at 00 until the view is switched back.
  await ask('switchStatus', { switchFlag: '0' })
  await moveTo('17T00:01')
  expect(await begin()).toBe('00')
  expect(await ask('getScCusConfig')).not.toHaveProperty('lastModifiedScTime')
  await ask('switchStatus', { switchFlag: '1' })
  // A closing waits as well: 07 holds until the next midnight.
  await ask('delete')
  expect(await begin()).toBe('07')
  await moveTo('18T00:01')
  expect(await begin()).toBe('00')
  expect(await ask('getScCusConfig')).toBeFalsy()
})
