import { afterEach, expect, test, vi } from 'vitest'
import { fakeBackend } from '@/core/api/fakeBackend'
import { feedback } from '@/platform/feedback'
import { HttpFailure } from '@/platform/http'
import { onAppEvent } from '@/platform/pages/appEvents'
import '@/platform/simulator'
import { pageRefresh } from './device'
import { DeviceRequest } from './deviceRequest'

afterEach(() => void vi.restoreAllMocks())

const ok = (data?: unknown) => ({ code: '000000', msg: '操作成功', data })
const bound = () => ok({ SUCCESS_LIST: [{}] })
function lost(): never {
  throw new HttpFailure('network')
}

async function linkBox(judgement: object, bind: () => object) {
  const sent = fakeBackend(({ path }) =>
    path.endsWith('judgeDeviceType') ? ok({ equipSn: 'YX1', ...judgement }) : path.endsWith('bindMht') ? bind() : ok(),
  )
  const link = { linkEquipSn: 'scanned', type: '1', custId: 'C1', equipSn: 'MP1', equipType: '2' }
  const isLinked = await DeviceRequest.unitCloudBox(link).then(Boolean, () => false)
  await vi.waitFor(() => expect(feedback.$showLoadingIcon).toBe(false), 10_000)
  return { isLinked, sent }
}

test.each([
  ['1', 2],
  ['0', 3],
])('a box with the bind status %s is linked under its own serial, in %i requests', async (bindStatus, count) => {
  const { isLinked, sent } = await linkBox({ type: '1', bindStatus }, bound)
  expect(isLinked).toBe(true)
  expect(sent).toHaveLength(count)
  expect(sent.at(-1)!.params).toMatchObject({ codeEquipSnList: ['YX1'], equipSn: 'MP1', optType: '0' })
})

test.each([
  ['a POS was scanned', '2', bound, '请扫描音箱二维码', 0],
  ['the bind has no entry', '1', () => ok({ SUCCESS_LIST: [] }), '设备绑定失败', 0],
  ['the bind is refused', '1', () => ({ code: '150001', msg: '设备已被绑定' }), '设备已被绑定', 0],
  ['the bind is refused without a word', '1', () => ({ code: '150001' }), '设备绑定失败', 0],
  ['the bind is not answered', '1', lost, '未收到绑定结果，请在设备列表中确认', 1],
])('nothing is linked when %s', async (_, type, bind, told, refreshes) => {
  const refresh = vi.fn()
  const stop = onAppEvent(pageRefresh, refresh)
  const { isLinked, sent } = await linkBox({ type }, bind)
  stop()
  expect(isLinked).toBe(false)
  expect(sent.some(({ path }) => path.endsWith('doLinkageOrUnLinkCode'))).toBe(false)
  expect(feedback.$toastText).toBe(told)
  expect(refresh).toHaveBeenCalledTimes(refreshes)
})

test('a detail that names its fixed amounts the older way has them all the same', async () => {
  fakeBackend(() => ok({ codeAmt: '10;20', codeAmts: '' }))
  expect((await DeviceRequest.getEquipDetailInfo({}))?.codeAmts).toBe('10;20')
})
