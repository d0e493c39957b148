// @vitest-environment node
import { expect, test } from 'vitest'
import { openSandbox } from '../../phone.ts'

const phone = await openSandbox({ account: '13800000001' })
const { data } = phone

const custId = '826440358010001'
const plate = { equipSn: 'MP20260417', equipType: '2' }
const otherPlate = { equipSn: 'MP20260418', equipType: '2' }

/**
 * The large page keeps the list in one piece; `p` is spread last and could override it.
 */
const serials = async (p: object) =>
  (await data('/equipMerc/queryMercEquipList', { pageSize: 500, ...p })).map((row: typeof plate) => row.equipSn)

test('a device is in one store at most, and only its own people see it', async () => {
  const link = (storeId: string, list: object) =>
    phone.call('/equipMerc/storeLinkageOrUnLinkCode', { custId, storeId, ...list })
  await link('MD2601002', { updateList: [plate] })
  expect(await serials({ custStoreList: ['MD2601001'] })).not.toContain(plate.equipSn)
  expect(await serials({ custStoreList: ['MD2601002'] })).toContain(plate.equipSn)

  // The plate is no longer in MD2601001, so unlinking it there must leave its place in MD2601002
  // alone.
  await link('MD2601001', { cancleList: [plate] })
  expect(await data('/equipMerc/getEquipDetailInfo', plate)).toMatchObject({ storeName: '二楼包间' })

  // This user must neither see the plate nor rename it by its serial.
  await phone.signIn('13800000010')
  expect(await serials({})).not.toContain(plate.equipSn)
  expect((await phone.call('/equipMerc/updateEquipName', { ...plate, equipName: '我的' })).code).not.toBe('000000')
})

test('a batch is kept as it was confirmed, and no trade is in two', async () => {
  // preAdd stores nothing, so previews can be repeated without claiming trades.
  const preview = (...equipList: object[]) => data('/pay/mobmtxnbatch/preAdd', { equipList })
  const both = await preview(plate, otherPlate)
  const first = await preview(plate)
  // the clock runs on, so the seconds are not known
  expect(first).toMatchObject({ custId, settleStartTime: expect.stringContaining('2026-03-13 18:30') })
  // The other plate has no batch, so the start falls back to seven days before, while the first
  // plate alone begins three days before.
  expect(both.settleStartTime).toContain('2026-03-09 18:30')
  expect(Number(first.totalCount)).toBeGreaterThan(0)

  const { settleStartTime, settleEndTime, batchId } = first
  // The preview's own bounds are sent back, so the stored batch must match it down to its id.
  await phone.call('/pay/mobmtxnbatch/addConfirm', { equipList: [plate], settleStartTime, settleEndTime })
  expect((await data('/pay/mobmtxnbatch/list', { custId }))[0]).toEqual(first)
  expect(await data('/pay/mobmtxnbatch/detail', { custId, batchId })).toEqual(first)

  expect((await preview(plate)).settleStartTime).toBe(settleEndTime)
  // What remains for both is the earlier joint count less what the confirmed batch took.
  expect(Number((await preview(plate, otherPlate)).totalCount)).toBe(both.totalCount - first.totalCount)
})
