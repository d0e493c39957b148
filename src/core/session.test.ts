import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { app } from '@/platform/pages'
import { storage } from '@/platform/storage'
import { EncryptionUtils, KeyConstants, sm4CbcDecrypt } from './crypto'
import { changeUser, endSession, endSessionOf, inSession, sessionOver } from './session'
import {
  StoreUtils,
  useAccountConfigStore,
  useAppMenuTree,
  useKeyValueStore,
  useTempStore,
  useUserStore,
} from './stores'

const relaunch = vi.spyOn(app, 'relaunch').mockResolvedValue(undefined as never)

function signIn(token: string, oldToken: string) {
  const tokens = { refreshToken: `${token}-long`, fingerFaceToken: `${token}-face` }
  const times = { tokenExpireTime: 9e12, refreshTokenExpireTime: 9e12 }
  StoreUtils.userStore.saveToken({ token, ...tokens, ...times })
  StoreUtils.userStore.saveOldUserParams({ FREE_LOGIN_TOKEN: oldToken, CUST_LOGIN: '13800000001', LOGIN_TYPE: '1' })
}

beforeEach(() => {
  vi.useFakeTimers()
  localStorage.clear()
  setActivePinia(createPinia())
  relaunch.mockClear()
  signIn('new', 'old')
})

/** everything in storage, read with the app's own keys */
function readable() {
  const read = (data: string) => {
    for (const decrypt of [
      EncryptionUtils.sm4.localDec,
      (d: string) => sm4CbcDecrypt(d, KeyConstants.HBVO_8, KeyConstants.HBVO_8_IV),
    ]) {
      try {
        return decrypt(data)
      } catch {
        // the other key's
      }
    }
    return data
  }
  return Object.keys(localStorage).map((name) => read(storage.get(name)))
}

test('a log-out forgets the session, in storage too, and keeps the login name, the consent and the single values', async () => {
  const { userStore } = StoreUtils
  userStore.setUserInfo({ loginName: '13800000001', currentCustId: 'M1', userPower: { REF_POWER: '1' } })
  userStore.agreePriv('20260107')
  userStore.setCurrentScTime('0300')
  useKeyValueStore().setStore('day', '1')
  await vi.advanceTimersByTimeAsync(0)
  expect(readable().join()).toMatch(/"old".*"new-long"|"new-long".*"old"/)

  endSession()
  expect(relaunch).toHaveBeenCalledExactlyOnceWith('v2/pages/login/index')
  expect(userStore).toMatchObject({ token: '', refreshToken: '', fingerFaceToken: '', currentCustId: 'ALL' })
  expect(userStore).toMatchObject({ account: '13800000001', isAgreePriv: true, currentScTime: '0300' })
  expect(userStore.userPower.REF_POWER).toBe('0')
  expect(useUserStore()).toMatchObject({ CUST_LOGIN: '13800000001', FREE_LOGIN_TOKEN: '', LOGIN_TYPE: '0' })
  expect(useAccountConfigStore().SHOW_PVR).toBe('')
  expect(useKeyValueStore().getStore('day')).toBe('1')
  await vi.advanceTimersByTimeAsync(0)
  expect(readable().join()).toContain('13800000001')
  expect(readable().join()).not.toMatch(/new|old/)
})

test('the next user sees nothing of the last one, whose errand and day cut wait for his own return', async () => {
  const { userStore } = StoreUtils
  const leave = () => {
    userStore.setAccount('A')
    userStore.setCurrentScTime('0300')
    useTempStore().setTemp('digitalCust', 'M1')
    useAppMenuTree().appMenuTree = [{ menuAccess: 'TMR_SY' }]
  }
  leave()
  endSession()
  changeUser('A')
  expect([userStore.currentScTime, useTempStore().getTemp('digitalCust')]).toEqual(['0300', 'M1'])
  expect(useAppMenuTree().appMenuTree).toEqual([])

  // an expired session ends without a log-out
  leave()
  changeUser('B')
  expect([userStore.currentScTime, useTempStore().getTemp('digitalCust')]).toEqual(['', ''])
  expect(useAppMenuTree().appMenuTree).toEqual([])
})

test('however many calls report it, a session ends once, and the next one goes on', async () => {
  endSessionOf('new', 300)
  endSessionOf('new', 300)
  endSessionOf('old')
  expect(relaunch).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(0)
  expect(relaunch).toHaveBeenCalledOnce()
  signIn('next', 'next-old')
  await vi.runAllTimersAsync()
  expect(relaunch).toHaveBeenCalledOnce()
  expect(StoreUtils.userStore.token).toBe('next')
})

test('a call without a token ends no session', async () => {
  endSessionOf('')
  await vi.runAllTimersAsync()
  expect(relaunch).not.toHaveBeenCalled()
})

test('what one user has asked for never reaches the next', async () => {
  let answer = (_: string) => {}
  const asked = inSession(new Promise<string>((resolve) => (answer = resolve)))
  endSession()
  answer("the last user's merchants")
  await expect(asked).rejects.toBe(sessionOver)
  await expect(inSession(Promise.resolve('mine'))).resolves.toBe('mine')
})
