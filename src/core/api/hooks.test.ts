/*
 * Tests the table of API calls from the outside: what is sent, what is stored afterwards and what
 * the caller gets. `http.post` is replaced, mostly by `fakeBackend`, which deciphers each request
 * and enciphers the reply, so the app's own envelope code runs in full. Toasts are replaced for
 * the whole file, and their count and the user store are cleared before each test, because both
 * are shared.
 */
import { nextTick } from 'vue'
import { beforeEach, describe, expect, test, vi } from 'vitest'
import { EncryptionUtils } from '@/core/crypto'
import { StoreUtils, useUserStore } from '@/core/stores'
import * as feedback from '@/platform/feedback'
import { http, HttpFailure } from '@/platform/http'
import { des } from '../../../sandbox/protocols/ciphers'
import { fakeBackend } from './fakeBackend'
import { Api, signOut } from '.'

const toast = vi.spyOn(feedback, 'toast').mockImplementation(() => {})
const { userStore } = StoreUtils

beforeEach(() => {
  toast.mockClear()
  userStore.$reset()
})

test('every name of the tables leads to an endpoint', async () => {
  // Enciphering for every entry would take long, and this test looks only at addresses.
  const slow = [vi.spyOn(EncryptionUtils.sm2, 'encrypt'), vi.spyOn(EncryptionUtils.sm4, 'ecbEncrypt')]
  for (const cipher of slow) cipher.mockReturnValue('')
  const post = vi.spyOn(http, 'post').mockRejectedValue(new Error('not sent'))
  const entries = Object.values(Api.request) as ((path?: string) => object)[]
  for (const entry of entries) {
    const made = entry('/path')
    // Some entries return an object whose `runAsync` starts the call, others start it at once and
    // return the promise; both end as a promise here.
    const run = 'runAsync' in made ? (made.runAsync as () => Promise<unknown>)() : made
    await expect(run).rejects.toBeDefined()
  }
  // Later tests need the real ciphers: `fakeBackend` must be able to open what the app sends.
  for (const cipher of slow) cipher.mockRestore()
  // One request an entry: none may fail before it sends, nor send twice.
  expect(post).toHaveBeenCalledTimes(entries.length)
  for (const [address] of post.mock.calls) expect(address).toMatch(/^http[^?]*\/sandbox\/api(\/\w+)+\?traceId=\d+$/)
})

describe('options of the table', () => {
  // The table silences the toast for this call, hence 0 in the first row; the page's own
  // `hideToast: false` wins over that, hence 1 in the second. The call is rejected in both.
  test.each([
    ['hold', {}, 0],
    ['give way to those of the page', { hideToast: false }, 1],
  ])('%s', async (_, options, toasts) => {
    fakeBackend(() => ({ code: '100001', msg: '开票失败' }))
    await expect(Api.request.useIssueInvoice(options).runAsync()).rejects.toMatchObject({ code: '100001' })
    expect(toast).toHaveBeenCalledTimes(toasts)
  })

  test('registering begins without the tokens of an earlier session', () => {
    userStore.saveLongToken('old')
    Api.request.useReqRegister()
    expect(userStore.longToken).toBe('')
  })

  test('before a call the token is renewed, unless the call needs none', async () => {
    userStore.saveLongToken('kept')
    const sent = fakeBackend(() => ({ code: '000000', data: { token: 'new', tokenExpireTime: 0 } }))
    await Api.request.useReqPrivacyPolicy().runAsync()
    await Api.request.getSettleList().runAsync()
    // Two calls make three requests: the privacy policy goes out directly, while the list of
    // settlements is preceded by a renewal.
    expect(sent.map(({ path }) => path)).toEqual([Api.url.privacyPolicy, Api.url.refreshToken, Api.url.getSettleList])
  })
})

describe('signing in', () => {
  // One answer serves all ways of signing in. `oldJsonString` is JSON within JSON, whose fields
  // end up in the older store that `useUserStore` gives. The number in `avaCustNum` is kept as
  // text, "3".
  const data = {
    token: 'access',
    tokenExpireTime: 2e12,
    refreshToken: 'long',
    refreshTokenExpireTime: 3e12,
    fingerFaceToken: 'face',
    loginName: '13800000001',
    avaCustNum: 3,
    oldJsonString: JSON.stringify({ CUST_LOGIN: '13800000001', FREE_LOGIN_TOKEN: 'free' }),
  }
  // Functions, so that each call starts within its own test, after the stores are reset and the
  // backend is replaced.
  const flows = {
    password: () => Api.request.reqLogin('13800000001', 'Abc12345'),
    biometrics: () => Api.request.useReqFingerFaceLogin(),
    'the kept token': () => Api.request.useReqAutoLogin().runAsync(),
    'the previous version’s token': () => Api.request.useReqAutoLoginOld().runAsync(),
  }

  test.each(Object.entries(flows))('by %s stores the session', async (_, signIn) => {
    fakeBackend(() => ({ code: '000000', data }))
    expect(await signIn()).toMatchObject({ code: '000000' })
    expect(userStore).toMatchObject({ token: 'access', longToken: 'long', account: '13800000001', avaCustNum: '3' })
    expect(useUserStore().FREE_LOGIN_TOKEN).toBe('free')
  })

  // The error names its source: the two logins put the refused answer under `loginData`, the two
  // tokens under `resToken`, each with the address that was called.
  test.each([
    ['password', { url: '/login/authAppLogin', loginData: { code: '120808' } }],
    ['biometrics', { url: '/login/authAppLogin', loginData: { code: '120808' } }],
    ['the kept token', { url: '/login/refreshToken', resToken: { code: '120808' } }],
    ['the previous version’s token', { url: '/login/refreshToken', resToken: { code: '120808' } }],
  ] as const)('by %s: a refusal says by whom and stores nothing', async (name, record) => {
    userStore.saveLongToken('kept')
    // The refusal carries the full session data on purpose: only its code may keep the app from
    // storing them.
    fakeBackend(() => ({ code: '120808', data }))
    await expect(flows[name]()).rejects.toMatchObject(record)
    // The long token from before must survive a refusal.
    expect(userStore).toMatchObject({ token: '', longToken: 'kept' })
    expect(toast).not.toHaveBeenCalled()
  })

  test('where there is no room for the session, that of the last user goes', async () => {
    userStore.setAccount('13800000004')
    userStore.saveLongToken('his')
    userStore.save()
    const phone = localStorage
    const setItem = (name: string, text: string) => {
      // Storage that is full at its present size: an entry may be overwritten by a text no longer
      // than the old one, but a new entry finds no room, since an absent one counts as length 0.
      if (text.length > (phone.getItem(name) ?? '').length) throw new DOMException('', 'QuotaExceededError')
      phone.setItem(name, text)
    }
    const full = { getItem: (name: string) => phone.getItem(name), setItem } as Storage
    vi.spyOn(console, 'warn').mockImplementation(() => {})
    const storage = vi.spyOn(window, 'localStorage', 'get').mockReturnValue(full)
    // 4000 characters cannot fit into the entry that the last user's short token left.
    fakeBackend(() => ({ code: '000000', data: { ...data, refreshToken: 'long'.repeat(1000) } }))
    await flows.password()
    // Lets work that Vue has queued finish while the storage is still full.
    await nextTick()
    storage.mockRestore()
    const { localEnc, localDec } = EncryptionUtils.sm4
    // The name of the entry is enciphered as well as its content.
    const kept = JSON.parse(localDec(phone.getItem(localEnc('v2-user'))!))
    // The new account is kept without a refresh token: the last user's is gone, and the new one
    // was too long to store.
    expect([kept.account, kept.refreshToken]).toEqual(['13800000001', undefined])
  })

  test('the password travels enciphered, an SMS code with its reason', async () => {
    const sent = fakeBackend(() => ({ code: '000000', data }))
    await Api.request.reqLogin('13800000001', 'Abc12345', '123456', '02')
    // The password is taken out of the parameters and opened with the sandbox's DES rather than
    // the app's, which shows that the other side can read it.
    const { userPassword, ...params } = sent[0]!.params
    expect(des.decrypt(String(userPassword))).toBe('Abc12345')
    expect(params).toMatchObject({ loginName: '13800000001', verificationCode: '123456', verificationType: '02' })
  })
})

test('signing out needs no backend', async () => {
  userStore.saveLongToken('kept')
  // Every request fails here, yet `signOut` must resolve and the kept token must go.
  fakeBackend(() => Promise.reject(new HttpFailure('network error')))
  await signOut()
  expect(userStore.longToken).toBe('')
})
