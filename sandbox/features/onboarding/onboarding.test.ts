// @vitest-environment node
import { expect, test } from 'vitest'
import type { Fields } from '../../handlers.ts'
import { code, openSandbox } from '../../phone.ts'

/**
 * One sandbox serves the whole file, and what a test files stays there for the next. The first
 * test expects exactly one merchant, so it has to run before the one that signs by SMS, which adds
 * another to the same account.
 */
const { call, data, control, signIn } = await openSandbox({ account: '13800022001' })

const merchants = () => data('/mhtmanger/queryAppMerchantList')
const record = (custId: string) => data('/mhtmanger/queryMerchantInfoSecret', { custId, type: ['1', '2', '3', '5'] })
/**
 * The texts of the notices in an answer, or undefined where it has none, which is how a step that
 * passes shows below.
 */
const told = async (answer: ReturnType<typeof call>) => (await answer).data?.errorList?.map((n: Fields) => n.noticeText)

/**
 * A complete application of a small merchant, with a fresh token on each call. Type `'4'` needs no
 * licence. The pictures are single letters because the checks only ask whether a field is filled,
 * and different ones so that a mix-up would show. The bank goes by number alone; its name is
 * derived on filing.
 */
async function smallTrader(agentCode = 'A1', custId = '') {
  const { incomingToken } = await data('/merchant/signPreCheck', { agentCode, custId })
  return {
    merCommonInfo: { custId, prodLineId: 'B', busType: '4', agentCode },
    merMainInfo: {
      ...{ phone: '13800022001', busName: '春晓早点摊', busmccId2: 'M5814' },
      ...{ areaId: '440305', busAddr: '科苑路15号' },
    },
    merSettleInfo: {
      ...{ certType: '0', credPhotoFront: 'a', credPhotoBack: 'b', custName: '李春晓', credNo: '440301198506123001' },
      ...{ credStartDate: '20160308', credEndDate: '22000101', accountType: '02', accountName: '李春晓' },
      ...{ authPic: 'c', accountNo: '6214830012345678', bankNo: '308584000013' },
    },
    merOtherInfo: { doorHeaderPhoto: 'd', indoorScenePhoto: 'e', cashierPhoto: 'f', accOpenPermitPhoto: 'g' },
    merVerifyInfo: { incomingToken, signType: '0' } as Fields,
  }
}

test('a token makes one merchant, whose record is the payload translated', async () => {
  const payload = await smallTrader()
  const { custId } = await data('/merchant/incoming', payload)
  // The same payload still has an empty `custId`, yet the answer names the merchant made before,
  // as the spent token remembers it.
  expect(await call('/merchant/incoming', payload)).toMatchObject({ code: '150102', data: { custId } })
  expect(await merchants()).toMatchObject([{ custId, refName: '春晓早点摊', usrStatus: '1' }])
  // `g` was sent as `accOpenPermitPhoto` and is told as `authPic` of the main section, not to be
  // confused with the settlement's own `authPic`.
  expect(await record(custId)).toMatchObject({
    merMainInfo: { authPic: 'g', areaDesc: '南山区', mccDesc2: '快餐店', phone: '138****2001' },
    merSettleInfo: { bankName: '招商银行', accountNo: '6214********5678' },
  })

  await control('reviewApplication', { custId, refusal: '照片模糊' })
  expect((await record(custId)).merCommonInfo).toMatchObject({ usrStatus: '3', notThrowReason: '照片模糊' })
  // The refusal is what allows a new token for this merchant. Sent with its id, the application
  // reuses it, so the list still holds one, back under review.
  expect(await code(call('/merchant/incoming', await smallTrader('A1', custId)))).toBe('000000')
  expect(await merchants()).toMatchObject([{ custId, usrStatus: '1' }])
})

test('a step refuses what it lacks, a closed district and a mask', async () => {
  const payload = await smallTrader()
  const step = (stepCheckFlag: string) =>
    told(call('/merchant/stepCheck', { ...payload, merVerifyInfo: { stepCheckFlag } }))
  payload.merOtherInfo.cashierPhoto = ''
  // Steps add up: `'2'` runs two of them and passes, `'3'` reaches the one that asks for the
  // missing picture.
  expect([await step('2'), await step('3')]).toEqual([undefined, ['请补充收银台照']])
  Object.assign(payload.merMainInfo, { areaId: '440303', phone: '138****2001' })
  // The picture is still missing, but step one does not look for it. The mask is searched for in
  // the whole dossier, whatever the step.
  expect(await step('1')).toEqual(['所在地区暂未开放进件', '资料中含有“*”，请重新填写完整'])
})

test('where the agent signs by SMS, nothing goes without the code', async () => {
  const payload = await smallTrader('A2')
  const { cntNo } = await data('/merchant/contract/apply', payload)
  await call('/merchant/contract/sendSms', { cntNo })
  // Both attempts share one token, which works because a wrong code leaves it unspent. The payload
  // says `signType` `'0'`; the agent's own setting asks for the code all the same.
  const sign = (sms: string) =>
    code(call('/merchant/incoming', { ...payload, merVerifyInfo: { ...payload.merVerifyInfo, cntNo, code: sms } }))
  expect([await sign('1'), await sign((await control('smsCodes'))[0].code)]).toEqual(['120802', '000000'])
})

test('an answer changes the record once it is approved, and ends the reminder', async () => {
  await signIn('13800022003')
  const [{ custId, busName }] = await merchants()
  const reminders = async () => (await data('/system/popover/unifyPopup', { custId })).map((p: Fields) => p.popType)
  const before = await record(custId)
  expect(await reminders()).toEqual(['08', '09'])

  const { incomingToken } = await data('/mhtmanger/updatePreCheck', { custId })
  const answer = { merMainInfo: { busNo: '92NEW' }, merVerifyInfo: { rectId: '22001', incomingToken } }
  expect(await code(call('/mhtmanger/updateRectMerchantInfo', answer))).toBe('000000')
  expect(await code(call('/mhtmanger/updateRectMerchantInfo', answer))).toBe('150102')
  expect(await data('/risk/merRect/queryRectManagePage', { custId })).toMatchObject([{ busName, rectStatus: '02' }])
  // While the answer waits for review the record is unchanged, but reminder `'08'` is already
  // gone.
  expect([await record(custId), await reminders()]).toEqual([before, ['09']])

  await control('reviewAnswer', { id: '22001' })
  // Comparing the whole record proves that approval touches the licence number and nothing else.
  expect(await record(custId)).toEqual({ ...before, merMainInfo: { ...before.merMainInfo, busNo: '92NEW' } })
})

// Both accounts ask about the same merchant, so the difference in the answer comes from the
// account alone.
test.each([
  ['13800000001', '01'],
  ['13800000003', '00'],
])('only the owner is led to a request for new data: %s', async (account, rectSwitch) => {
  await signIn(account)
  expect(await data('/risk/merRect/quryRectSwitch', { custId: '826440358010014' })).toMatchObject({ rectSwitch })
})
