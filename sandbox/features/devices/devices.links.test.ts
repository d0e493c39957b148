// @vitest-environment node
import { expect, test } from 'vitest'
import type { Fields } from '../../handlers.ts'
import { code, openSandbox } from '../../phone.ts'

const phone = await openSandbox({ account: '13800000001' })
const { data } = phone

const custId = '826440358010001'
/**
 * `fullBox` starts with ten texts, which is the limit.
 */
const [box, fullBox, plate] = ['YX30140028', 'YX30140029', 'MP20260417']
const bind = (equipSn: string) => code(phone.call('/equipBind/bindMht', { bindList: [{ equipSn, custId }] }))

test('a device is bound once, and not before its merchant has signed', async () => {
  // In turn: a free box, the same one again, one bound elsewhere, one awaiting a signature, and a
  // serial nobody knows.
  const serials = ['MP88000001', 'MP88000001', 'MP88000011', 'M6088000008', 'unknown']
  const codes = []
  // One at a time, since the second code depends on the first binding being done.
  for (const serial of serials) codes.push(await bind(serial))
  expect(codes).toEqual(['000000', '151412', '151412', '950001', '151410'])
  await fetch(`${phone.origin}/sandbox/pages/signDevice?DEVICE_NO=M6088000008&signed=1`)
  expect(await bind('M6088000008')).toBe('000000')
})

test('the home page reminds of a terminal until it is activated, which has three attempts a day', async () => {
  const terminal = { equipSn: 'N91088000006' }
  // The data of the popup with type "02", undefined when no terminal waits.
  const reminded = async () =>
    (await data('/system/popover/unifyMultiPopup', {})).find(({ popType }: Fields) => popType === '02')?.data
  const attempt = () => phone.call('/equipMerc/queryPosDoubleAuthInfo', terminal)
  // The merchant's seeded terminals count as agreed, so nothing waits before the binding.
  expect(await reminded()).toBeUndefined()
  await bind(terminal.equipSn)
  expect(await reminded()).toEqual([{ mercname: '拾光咖啡南山店' }])

  // Three a day less those begun; none has its face passed, so `needAuth` stays "1".
  for (const left of ['2', '1', '0']) {
    await attempt()
    expect(await data('/equipMerc/queryPosAuthInfo', terminal)).toMatchObject({ needAuth: '1', dayAuthTimes: left })
  }
  expect((await attempt()).code).toBe('151421')
  // A minute into the next day the count starts afresh.
  await phone.control('clock', { now: '2026-03-17T00:01:00+08:00' })
  await phone.signIn('13800000001')
  // A "double" terminal becomes active by the face alone, with no commitment step.
  await phone.control('faceCheck', { termId: (await attempt()).data.termId, passed: true })
  expect(await reminded()).toBeUndefined()
})

test('linked and linkable plates are complements, and a link is an interconnect', async () => {
  const plates = async (queryType: string): Promise<string[]> =>
    (await data('/equipMerc/queryEquipLinkageCodelist', { equipSn: box, queryType, pageSize: 100 })).map(
      ({ equipSn }: Fields) => equipSn,
    )
  const all = await plates('2')
  await phone.call('/equipMerc/doLinkageOrUnLinkCode', { equipSn: box, codeEquipSnList: [plate], optType: '0' })
  expect([await plates('1'), await plates('2')]).toEqual([[plate], all.filter((serial) => serial !== plate)])

  // The same pair seen from the plate's side, with the plate as the sender.
  const asked = { opScene: '11', funSearchType: '1', funEquipSn: plate, searchValue: box }
  expect(await data('/equipMerc/queryMercEquipList', asked)).toMatchObject([{ broadcastStatus: '1' }])
  // `printStatus` is missing and counts as "0", so both flags are off and the link is removed.
  await phone.call('/equip/ref', { list: [{ equipSn: plate, refEquipSn: box, broadcastStatus: '0' }] })
  expect(await plates('1')).toEqual([])
})

// With result "0" the requested voice is taken over; with "1" the box keeps the one it had.
test.each([
  [box, '0', '方言-粤语'],
  ['YX30140030', '1', '标准女声'],
])('%s is silent twice, then says "%s"', async (equipSn, result, lgName) => {
  await phone.call('/equip/equipMerc/updateUseLg', { equipSn, lgId: 'LG04' })
  const seen = []
  // The answer comes with the third request, and the detail is read each round to show that the
  // voice does not change earlier.
  for (let i = 0; i < 3; i++) {
    const { resultCode } = await data('/equip/equipMerc/pushResult', { equipSn, curposPushType: '101' })
    seen.push([resultCode, (await data('/equipMerc/getEquipDetailInfo', { equipSn })).lgName])
  }
  const silent = [undefined, '标准女声']
  expect(seen).toEqual([silent, silent, [result, lgName]])
})

test('a box has ten texts at most, and the one in use stays', async () => {
  const text = { equipSn: fullBox, broadcastName: '新', broadcastContent: '新' }
  expect(await code(phone.call('/equip/equipMerc/insertOrUpdateMarketing', text))).toBe('151453')
  // Text 1 is in use and cannot go; deleting text 2 brings the box from ten to nine, which makes
  // room.
  expect(await code(phone.call('/equip/equipMerc/deleteMarketing', { broadcastId: `${fullBox}-1` }))).toBe('151451')
  await phone.call('/equip/equipMerc/deleteMarketing', { broadcastId: `${fullBox}-2` })
  expect(await code(phone.call('/equip/equipMerc/insertOrUpdateMarketing', text))).toBe('000000')
})

test('what a stage has been paid is the sum of its records', async () => {
  const stages: Fields[] = await data('/policy/tacticNetFee/netFeeMerList', { sn: box })
  expect(stages.map(({ termStatus }) => termStatus)).toEqual(['00', '01', '02'])
  for (const { stage, payFee } of stages) {
    const records: Fields[] = await data('/policy/tacticNetFee/netFeeStagePayList', { sn: box, stage })
    // Stage "2" adds up as 10 + 10 + 20 + 20 = 60; such amounts add exactly, so `toBe` will do.
    expect(records.reduce((sum, { netFee }) => sum + Number(netFee), 0)).toBe(Number(payFee))
  }
})
