import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { Api } from '@/core/api'
import { clock } from '@/core/clock'
import { EncryptionUtils } from '@/core/crypto'
import { formatDate } from '@/core/dates'
import { StoreUtils, useKeyValueStore, useUserStore } from '@/core/stores'
import { deviceUtils, type OldNativeCache } from '@/platform/device'
import { feedback } from '@/platform/feedback'
import { storage } from '@/platform/storage'
import { system } from '@/platform/system'
import { findConsent } from './consent'
import { autoSignIn, startUpServices } from './startUp'

beforeEach(() => {
  localStorage.clear()
  setActivePinia(createPinia())
  system.platform = 'ios'
})

const today = formatDate(clock.now(), 'YYYYMMDD')
const encipher = EncryptionUtils.sm4.localEnc
const left: OldNativeCache = {
  CUST_LOGIN: encipher('13800000001'),
  FREE_LOGIN_TOKEN: encipher('F1'),
  LOGIN_TYPE: '1',
  POLOCY: 'true',
  PolicyAgreeTime: encipher('20240105'),
}
const nothing = { agreed: false, migrated: false, date: '', account: '', token: '' }
const carried = { agreed: true, migrated: true, date: '20240105', account: '13800000001', token: 'F1' }

test.each<[string, OldNativeCache | undefined, object]>([
  ['nothing', undefined, nothing],
  ['consent and a log-in', left, carried],
  ['no date of the consent', { ...left, PolicyAgreeTime: '' }, { ...carried, date: today }],
  ['a log-in without consent', { ...left, POLOCY: 'false' }, { ...carried, agreed: false, date: '' }],
  ['damaged data', { ...left, FREE_LOGIN_TOKEN: 'xyz' }, { ...carried, token: '' }],
])('an older version has left %s', async (_, cache, expected) => {
  vi.spyOn(deviceUtils, 'getUserOldCacheData').mockImplementation(({ success, fail }) =>
    cache ? success?.(cache) : fail?.({}),
  )
  const found = await findConsent()
  const { account, privAgreeTime: date } = StoreUtils.userStore
  expect({ ...found, date, account, token: useUserStore().FREE_LOGIN_TOKEN }).toEqual(expected)
})

test('consent that was given once is never asked for again', async () => {
  vi.spyOn(deviceUtils, 'getUserOldCacheData').mockImplementation(({ fail }) => fail?.({}))
  system.platform = 'android'
  storage.set('privacyPrompt', 'accepted')
  expect(await findConsent()).toEqual({ agreed: true, migrated: false })
  storage.set('privacyPrompt', '')
  expect(await findConsent()).toEqual({ agreed: true, migrated: false })

  setActivePinia(createPinia())
  localStorage.clear()
  useKeyValueStore().setStore('isAgreePrivacyPolicy', 'true')
  expect(await findConsent()).toEqual({ agreed: true, migrated: true })
})

const expired = { resToken: { code: '641001', msg: '登录已过期' } }
test.each<[string, object, number, string, string?]>([
  ['a user with merchants', { avaCustNum: '2' }, 0, 'home'],
  ['a user without merchants', { avaCustNum: '0' }, 0, 'log-in', '登录账户下暂无可管理的商户'],
  ['nobody knows how many merchants', {}, 0, 'log-in', '未能自动登录，请重新登录'],
  ['an expired session with a usable fingerprint', expired, 4, 'biometric'],
  ['an expired session after five wrong fingers', expired, 5, 'log-in', '登录已过期'],
  ['another refusal', { resToken: { code: '640001' } }, 0, 'log-in', '未能自动登录，请重新登录'],
  ['an answer that cannot be read', { resToken: new TypeError() }, 0, 'log-in', '未能自动登录，请重新登录'],
])('%s', async (_, answer, wrongFingers, next, said = '') => {
  feedback.$toastText = ''
  const { userStore, multiSubListsStore, fingerFaceStore } = StoreUtils
  userStore.saveToken({ refreshToken: 'R1', fingerFaceToken: 'F1' } as never)
  const on = { code: 'TMRAPP_FINGER_FACE_SWITCH', text: '', valueOne: '1' }
  multiSubListsStore.responseData = { value: { TMRAPP_SWITCH: { [on.code]: on } } }
  fingerFaceStore.setOpen(true)
  for (let i = 0; i < wrongFingers; i++) fingerFaceStore.addErrorTimes()
  vi.spyOn(deviceUtils, 'isUsableTypeSuccess').mockResolvedValue(true)
  const runAsync = () => ('resToken' in answer ? Promise.reject(answer) : Promise.resolve({ data: answer }))
  vi.spyOn(Api.request, 'useReqAutoLogin').mockReturnValue({ runAsync } as never)
  expect(await autoSignIn(false)).toBe(next)
  expect(feedback.$toastText).toBe(said)
})

test('an answer without a dictionary leaves the last one', async () => {
  const { multiSubListsStore } = StoreUtils
  const last = { ACCOUNT_TYPE: { 1: { code: '1', text: '对公' } } }
  multiSubListsStore.responseData = { value: last }
  const runAsync = vi.fn(async () => ({ code: '000000' }))
  vi.spyOn(Api.request, 'useReqMulSystemCode').mockReturnValue({ runAsync } as never)
  await startUpServices()
  expect(runAsync).toHaveBeenCalledOnce()
  expect(multiSubListsStore.responseData.value).toEqual(last)
})
