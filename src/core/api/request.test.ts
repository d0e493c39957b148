/*
 * Drives the request layer, the hooks and the token renewal against a fake backend, under fake
 * timers. A test begins signed in with a token of 30 minutes, lets the backend give scripted
 * answers, and then checks three traces: the requests in `sent`, the toasts, and whether the user
 * was led away. The user store, the clock, the domain switch and the spies are shared by the whole
 * module, so the hooks around the tests put them back. Time passes by advancing the timers, which
 * makes expiry and delayed sign-outs exact.
 */
import { createPinia, getActivePinia, setActivePinia } from 'pinia'
import { nextTick } from 'vue'
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import { clock } from '@/core/clock'
import { NotSent } from '@/core/refusal'
import { StoreUtils, useSensitiveManager } from '@/core/stores'
import * as feedback from '@/platform/feedback'
import { HttpFailure } from '@/platform/http'
import { app, onAppEvent } from '@/platform/pages'
import { settings } from '@/settings'
import { md5 } from '../../../sandbox/protocols/ciphers'
import { Api } from '.'
import { DomainSwitch } from './envelope'
import { fakeBackend } from './fakeBackend'
import { ensureFreshToken, request } from './request'

/**
 * Navigation and toasts are replaced, so leaving for the log-in page shows up only as a recorded
 * call.
 */
const relaunch = vi.spyOn(app, 'relaunch').mockResolvedValue(true)
const toast = vi.spyOn(feedback, 'toast').mockImplementation(() => {})

const { userStore } = StoreUtils
const MINUTE = 60_000
/**
 * The refresh token carries the name of its access token, so a test can tell from `first-long`
 * which pair was sent. It outlives the access token by far.
 */
const tokens = (name: string, minutes: number) => ({
  token: name,
  tokenExpireTime: clock.stamp() + minutes * MINUTE,
  refreshToken: `${name}-long`,
  refreshTokenExpireTime: clock.stamp() + 1000 * MINUTE,
  fingerFaceToken: '',
})

/** Once the toast could be read: whether the user is forgotten, and where he is led. */
async function aMomentLater() {
  // 300 ms is the delay that `request` hands to `endSessionOf`; a shorter wait would report a
  // session that is about to end as still alive.
  await vi.advanceTimersByTimeAsync(300)
  // `flat` joins the arguments of the calls into one list, so an empty list means that nobody was
  // led anywhere.
  return { isSignedIn: !!userStore.longToken, led: relaunch.mock.calls.flat() }
}
const signedOut = { isSignedIn: false, led: ['v2/pages/login/index'] }
const signedIn = { isSignedIn: true, led: [] }

afterEach(() => {
  vi.useRealTimers()
  // Answers with a date header move the shared clock through `clock.follow`, and the next test
  // must not inherit that.
  clock.set()
})
// The timers are faked before the tokens are made, because their expiry is counted from the time
// that the tests then advance.
beforeEach(() => {
  vi.useFakeTimers()
  vi.clearAllMocks()
  DomainSwitch.currentDomainUrl = ''
  userStore.saveToken(tokens('first', 30))
})

test.each([
  ['a hook', () => Api.request.getSettleList().runAsync()],
  ['a plain function', () => Api.request.useReqCountryList()],
])('%s that is started quietly brings no indicator', async (_, start) => {
  const shown = vi.spyOn(feedback, 'showLoading')
  fakeBackend(() => ({ code: '000000' }))
  await feedback.quietly(start)
  expect(shown).not.toHaveBeenCalled()
  // The same call once more, now outside `quietly`: it shows the indicator, so the quiet mode has
  // not outlasted its call.
  await start()
  expect(shown).toHaveBeenCalledOnce()
})

// Rebuilds the signed text by hand: field names sorted, `name=value` joined with `&`, and
// `reqObject` as JSON. The MD5 of that text in capitals must equal `sign`, which is itself left
// out of the text.
test('the envelope is signed over its sorted fields, empty texts included', async () => {
  const sent = fakeBackend(() => ({ code: '000000' }))
  await request({ url: '/x', params: { b: null, a: 'ü', c: undefined } })
  const { sign, ...fields } = sent[0]!.envelope
  const text = Object.keys(fields)
    .sort()
    .map((name) => `${name}=${name === 'reqObject' ? JSON.stringify(fields[name]) : fields[name]}`)
    .join('&')
  expect(sign).toBe(md5(text).toUpperCase())
  expect(text).toContain('aliClientId=&')
  // `c` is undefined and vanishes in the JSON, while `b` stays as null. The two fields for masked
  // data are appended after those of the caller.
  expect(text).toContain('reqObject={"b":null,"a":"ü","secretValue":"","unmodifyField":""}&txnDate=')
  expect(sent[0]!.address).toMatch(/\/x\?traceId=\d{23}$/)
  expect(sent[0]!.headers.Authorization).toBe('first')
})

describe('answers', () => {
  const notice = { noticeText: '请先补充资料', noticeCode: '10' }
  // Each row gives the answer, the options and the expected toast. The part of the trace id before
  // the underscore is appended, so `余额不足` with `abc_1` becomes `余额不足-abc`, unless the message
  // contains it already. `hideToast` silences plain refusals, but neither notices nor an ended
  // session.
  test.each([
    ['a success', { code: '000000', msg: '成功' }, {}, undefined],
    ['a refusal', { code: '100001', msg: '余额不足', traceId: 'abc_1' }, {}, '余额不足-abc'],
    ['a refusal without words', { code: '100001', traceId: 'abc_1' }, {}, '操作失败，请稍后再试-abc'],
    ['an end without words', { code: '649997', traceId: 'abc_1' }, {}, '登录已过期，请重新登录'],
    ['a refusal that names its trace', { code: '100001', msg: '余额不足abc', traceId: 'abc_1' }, {}, '余额不足abc'],
    ['a refusal without trace', { code: '100001', msg: '余额不足' }, {}, '余额不足'],
    ['a refusal that the page words', { code: '100001', msg: '余额不足' }, { hideToast: true }, undefined],
    [
      'notices that no page shows',
      { code: '150102', msg: '无', data: { errorList: [{}, notice] } },
      {},
      '请先补充资料',
    ],
    ['no notices', { code: '150102', msg: '无法办理' }, { hideToast: true }, '无法办理'],
    ['an ended session', { code: '649997', msg: '已在别处登录' }, { hideToast: true }, '已在别处登录'],
    ['a sign-in code elsewhere', { code: '120808', msg: '新设备' }, {}, '新设备'],
  ])('%s', async (_, answer, options, shown) => {
    fakeBackend(() => answer)
    const outcome = request({ url: '/x', ...options })
    // A refusal rejects with the answer's own fields; for 649997 they sit on a `NotSent`, which
    // `toMatchObject` accepts as well.
    if (answer.code === '000000') expect(await outcome).toMatchObject(answer)
    else await expect(outcome).rejects.toMatchObject(answer)
    expect(toast.mock.calls).toEqual(shown ? [[shown]] : [])
    // Among these codes 649997 alone ends the session.
    expect(await aMomentLater()).toEqual(answer.code === '649997' ? signedOut : signedIn)
  })

  // On a sign-in path these codes resolve instead of rejecting. That matters most for 641001,
  // which elsewhere starts a renewal: one request in `sent` shows that none was tried.
  test.each(['120807', '120808', '120809', '120810', '641001', '640001'])(
    'the sign-in flows get "%s" untouched',
    async (code) => {
      const sent = fakeBackend(() => ({ code, msg: '' }))
      expect(await request({ url: '/login/authAppLogin' })).toMatchObject({ code })
      expect(sent).toHaveLength(1)
      expect(toast).not.toHaveBeenCalled()
    },
  )

  // Null fields are dropped from objects, but null elements stay in arrays, where removal would
  // shift the others. `toStrictEqual` is needed, since `toEqual` would let a key with the value
  // undefined pass as absent.
  test('a field that is null is absent, however deep it lies', async () => {
    fakeBackend(() => ({ code: '000000', data: { a: null, rows: [{ b: null, c: 0, d: 'null' }], days: [null, 1] } }))
    expect((await request({ url: '/x' })).data).toStrictEqual({ rows: [{ c: 0, d: 'null' }], days: [null, 1] })
  })

  test('notices go to the page on top', async () => {
    const heard = vi.fn()
    // The event name ends in the MD5 of the route on top, the same way `showNotices` builds it.
    const stop = onAppEvent(`service-error-list_${md5('')}`, heard)
    fakeBackend(() => ({ code: '150102', data: { errorList: [{ noticeText: '' }, notice] } }))
    await expect(request({ url: '/x' })).rejects.toMatchObject({ code: '150102' })
    // Stops listening before the assertions, so that a failing one leaves no listener behind to
    // swallow the notices of later tests.
    stop()
    expect(heard).toHaveBeenCalledExactlyOnceWith([notice])
    expect(toast).not.toHaveBeenCalled()
  })

  // `sensitiveName` lists the masked fields by path. The phone is sent back exactly as it was
  // received and so counts as unmodified; the card number differs from its mask and is left out of
  // `unmodifyField`.
  test('masked data comes back with the fields left as they were', async () => {
    const sensitiveData = { sensitiveName: 'phone,card.no', secretValue: 'secret' }
    const data = { phone: '138****0000', card: { no: '6222****1' } }
    const sent = fakeBackend(() => ({ code: '000000', data, sensitiveData }))
    await request({ url: '/detail' })
    await request({ url: '/save', params: { phone: '138****0000', card: { no: '6222000011112222' } } })
    // The manager outlives the test, and its secret would slip into the envelopes of later
    // requests.
    useSensitiveManager().clearConfig()
    expect(sent[1]!.params).toMatchObject({ secretValue: 'secret', unmodifyField: 'phone' })
  })
})

describe('when nothing useful arrives', () => {
  // The failure arises while the text is decrypted, before `settle` could word a toast.
  test('a damaged answer fails quietly', async () => {
    fakeBackend(() => ({ http: { text: '<html>' } }))
    await expect(request({ url: '/x' })).rejects.toEqual({ error: '数据解析失败' })
    expect(toast).not.toHaveBeenCalled()
  })

  // Each failure flips the address for the next request: main, backup, main. `hideToast` alone
  // does not silence a lost connection; the fourth request, which hides the loading indicator too,
  // adds no toast.
  test('each failure of the connection leads to the other address', async () => {
    const sent = fakeBackend(() => Promise.reject(new HttpFailure('network error')))
    for (let i = 0; i < 3; i++)
      await expect(request({ url: '/x', hideToast: true })).rejects.toBeInstanceOf(HttpFailure)
    const bases = sent.map(({ address }) => address.split('/x?')[0])
    expect(bases).toEqual([settings.api, settings.apiBackup, settings.api])
    expect(toast).toHaveBeenCalledTimes(3)
    expect(toast).toHaveBeenLastCalledWith(expect.stringMatching(/^您尚未连接网络哦-\d{23}$/))
    await expect(request({ url: '/x', hideToast: true, hideLoading: true })).rejects.toBeInstanceOf(HttpFailure)
    expect(toast).toHaveBeenCalledTimes(3)
  })

  const message = '网络异常(502)'
  const page = { http: { status: 502, message, text: '<html>' } }
  // A body that decrypts to an answer with a trace id proves that the backend itself replied: the
  // address stays, and the message is shown without a trace. Any other body counts as something on
  // the way, which switches the address even when the toast is hidden.
  test.each([
    ['something on the way', page, {}, /^网络异常\(502\)-\d{23}$/, settings.apiBackup],
    ['something on the way, quietly', page, { hideToast: true }, undefined, settings.apiBackup],
    ['the backend itself', { traceId: 'abc_1', http: { status: 502, message } }, {}, /^网络异常\(502\)$/, ''],
  ])('another status from %s', async (_, reply, options, shown, next) => {
    fakeBackend(() => reply)
    await expect(request({ url: '/x', ...options })).rejects.toMatchObject({ status: 502 })
    expect(toast.mock.calls).toEqual(shown ? [[expect.stringMatching(shown)]] : [])
    expect(DomainSwitch.currentDomainUrl).toBe(next)
  })
})

describe('access tokens', () => {
  const REFRESH = '/login/refreshToken'
  /** refreshes, and takes only the tokens it names */
  const backend = (...valid: string[]) =>
    fakeBackend(({ path, headers }) => {
      // The refresh path is answered whatever the access token is, since that one may be over
      // already.
      if (path === REFRESH) return { code: '000000', data: tokens('second', 30) }
      return { code: valid.includes(headers.Authorization!) ? '000000' : '641001' }
    })
  // The same order as in `serviceWithTokenCheck`: first the token, then the request.
  const call = async (url: string) => {
    await ensureFreshToken()
    return request({ url })
  }

  test('near its end, several calls wait for one refresh', async () => {
    // 4 of the 30 minutes are left, less than the 5 that `ensureFreshToken` demands, so a renewal
    // is due.
    vi.advanceTimersByTime(26 * MINUTE)
    const sent = backend('second')
    await Promise.all(['/a', '/b', '/c'].map(call))
    // The first call starts the refresh and the other two find it running, hence one refresh ahead
    // of all three.
    expect(sent.map(({ path }) => path)).toEqual([REFRESH, '/a', '/b', '/c'])
    expect(sent[0]!.params).toMatchObject({ refreshToken: 'first-long' })
  })

  test('their renewal brings the indicator of the call that waits for it', async () => {
    vi.advanceTimersByTime(26 * MINUTE)
    // Filled in when the refresh reaches the backend, so the test decides when the answer comes.
    let renew = () => {}
    fakeBackend(({ path }) =>
      path === REFRESH
        ? new Promise<object>((answer) => (renew = () => answer({ code: '000000', data: tokens('second', 30) })))
        : { code: '000000' },
    )
    const start = () => Api.request.getSettleList().runAsync()
    const isShown = () => feedback.feedback.$showLoadingIcon
    // Clears what earlier tests may have left showing. The indicator is read after a second of
    // fake time, which leaves room for a delay in showing or hiding it.
    feedback.hideLoading()
    await vi.advanceTimersByTimeAsync(1000)
    // The quiet call starts the renewal without an indicator. The second one merely joins it, yet
    // must show that the user is waiting.
    const calls = [feedback.quietly(start)]
    expect(isShown()).toBe(false)
    calls.push(start())
    await vi.advanceTimersByTimeAsync(1000)
    expect(isShown()).toBe(true)
    renew()
    await Promise.all(calls)
    await vi.advanceTimersByTimeAsync(1000)
    expect(isShown()).toBe(false)
  })

  /** The phone's clock is fast. Tokens of this backend live for half an hour; `date`: it tells its time. */
  function backendOfPhone(fast: number, date?: true) {
    // The backend's own time: the phone's time less the minutes by which the phone is ahead.
    const now = () => Date.now() - fast * MINUTE
    // The end lies at the present moment, so the token from the setup is refused until a refresh
    // moves the end.
    let end = now()
    return fakeBackend(({ path }) => {
      const http = date && { headers: new Headers({ date: new Date(now()).toUTCString() }) }
      if (path !== REFRESH) return { code: now() < end ? '000000' : '641001', http }
      end = now() + 30 * MINUTE
      return { code: '000000', data: { ...tokens('next', 0), tokenExpireTime: end }, http }
    })
  }

  // The date header lets the clock follow the backend. Without it, a phone 40 minutes fast would
  // see a new token as over 10 minutes ago, and one 40 minutes slow would trust it for 70 minutes.
  test.each([-600, -40, -10, 0, 10, 20, 27, 40, 600])(
    'a phone clock %i minutes fast renews five minutes before the end',
    async (fast) => {
      const sent = backendOfPhone(fast, true)
      const paths = async () => {
        sent.length = 0
        for (const url of ['/a', '/b']) await call(url)
        return sent.map(({ path }) => path)
      }
      // The first `/a` is refused, which brings the refresh and the repeat; `/b` then profits from
      // the new token.
      expect(await paths()).toEqual(['/a', REFRESH, '/a', '/b'])
      vi.advanceTimersByTime(24 * MINUTE)
      expect(await paths()).toEqual(['/a', '/b'])
      // After 24 minutes 6 were left, enough to go without renewal; now 4 are left and it comes
      // before the call.
      vi.advanceTimersByTime(2 * MINUTE)
      expect(await paths()).toEqual([REFRESH, '/a', '/b'])
    },
  )

  // Without a date header the expiry is misjudged by the phone's error. A fast phone renews too
  // often, a slow one learns from a refusal that it must renew, and in both cases the calls
  // succeed.
  test.each([-600, -40, 0, 20, 40, 600])(
    'a phone clock %i minutes fast gets its answers, also when the backend hides its time',
    async (fast) => {
      const sent = backendOfPhone(fast)
      for (const url of ['/a', '/b']) await call(url)
      vi.advanceTimersByTime(60 * MINUTE)
      for (const url of ['/a', '/b']) await call(url)
      // at worst it renews before each call
      expect(sent.filter(({ path }) => path === REFRESH).length).toBeLessThanOrEqual(4)
    },
  )

  describe('another window of the app has renewed them', () => {
    const own = getActivePinia()
    // A second pinia plays the other window. `StoreUtils.userStore` is read anew here, as the
    // constant at the top keeps the store of this window. The tick lets the new tokens be written
    // before this window's pinia returns.
    async function renewElsewhere() {
      setActivePinia(createPinia())
      StoreUtils.userStore.saveToken(tokens('other', 30))
      await nextTick()
      setActivePinia(own)
    }
    /** Takes the refresh token of the other window only. */
    const strictBackend = () =>
      fakeBackend(({ path, params }) => {
        if (path !== REFRESH || params.refreshToken === 'other-long')
          return { code: '000000', data: tokens('next', 30) }
        return { code: '641001', msg: '登录已过期' }
      })

    test('before this one does, which has written since', async () => {
      await renewElsewhere()
      // This window writes its store while it still holds the old tokens, which must not wipe out
      // the newer ones.
      userStore.saveOnshowPage('/a')
      await nextTick()
      const sent = strictBackend()
      vi.advanceTimersByTime(26 * MINUTE)
      await call('/a')
      // A single refresh shows that `other-long` was sent at once; `first-long` would have been
      // refused and cost a second.
      expect(sent.map(({ path }) => path)).toEqual([REFRESH, '/a'])
    })

    // The refresh leaves with `first-long` and is refused. By then `takeNewerTokens` finds the
    // pair of the other window, so `renewSession` goes round again with `other-long`.
    test.each([
      ['asks', () => call('/a'), ['/a']],
      ['starts', () => Api.request.useReqAutoLogin().runAsync(), []],
    ])('while this one %s: its refusal ends nothing', async (_, begin, more) => {
      const sent = strictBackend()
      vi.advanceTimersByTime(26 * MINUTE)
      const calling = begin()
      await renewElsewhere()
      await calling
      expect(sent.map(({ path }) => path)).toEqual([REFRESH, REFRESH, ...more])
      expect(await aMomentLater()).toEqual(signedIn)
    })

    test('and its tokens come after the refusal of this one: nobody is led to the log-in page', async () => {
      strictBackend()
      vi.advanceTimersByTime(26 * MINUTE)
      await expect(call('/a')).rejects.toBeInstanceOf(NotSent)
      // Still within the 300 ms before the session would end: it was to end for the refused
      // refresh token, which is no longer the current one.
      await renewElsewhere()
      expect(await aMomentLater()).toEqual(signedIn)
    })
  })

  // By the clock the token has 30 minutes left, so both calls go out and are refused. The refused
  // token passed to `ensureFreshToken` forces the renewal, which they share.
  test('one that the backend ended early is renewed, and each call sent once more', async () => {
    const sent = backend('second')
    await Promise.all(['/a', '/b'].map(call))
    expect(sent.map(({ path }) => path)).toEqual(['/a', '/b', REFRESH, '/a', '/b'])
  })

  test('a refusal that comes after the renewal needs no second one', async () => {
    let refuse = () => {}
    const sent = fakeBackend(({ headers }) =>
      headers.Authorization === 'first'
        ? new Promise<object>((answer) => (refuse = () => answer({ code: '641001' })))
        : { code: '000000' },
    )
    const late = request({ url: '/a' })
    // The store moves on while the request that carried `first` is under way. Its refusal names a
    // token that is no longer current, so the call is repeated with `second` without a refresh.
    userStore.saveToken(tokens('second', 30))
    refuse()
    await late
    expect(sent.map(({ path }) => path)).toEqual(['/a', '/a'])
  })

  test('a call is repeated once only', async () => {
    // No token is valid here, not even the renewed one. The repeat runs with `retryOnExpiry`
    // false, or call and refresh would alternate without end.
    const sent = backend()
    await expect(call('/a')).rejects.toBeInstanceOf(NotSent)
    expect(sent.map(({ path }) => path)).toEqual(['/a', REFRESH, '/a'])
    expect(toast).toHaveBeenCalledOnce()
    expect(await aMomentLater()).toEqual(signedIn)
  })

  // All but 649997 come back from `request` as answers for the sign-in flows, and `refreshTokens`
  // shows the toast and ends the session. 649997 is dealt with in `settle` already. Either way
  // there must be one toast, not two.
  test.each([
    ['641001', '登录已过期'],
    ['640001', ''],
    ['649997', '已在别处登录'],
    ['120807', '暂无可用商户'],
    ['120808', '请验证新设备'],
    ['120809', '长期未登录'],
    ['120810', '密码已到期'],
  ])('a refresh refused with "%s" says why and ends the session, and no call goes out', async (code, msg) => {
    vi.advanceTimersByTime(30 * MINUTE)
    const sent = fakeBackend(() => ({ code, msg }))
    const calls = await Promise.allSettled(['/a', '/b'].map(call))
    for (const { reason } of calls as PromiseRejectedResult[]) {
      expect(reason).toBeInstanceOf(NotSent)
      // `sayNotSent` wraps the failure once more, and code and message have to survive that.
      expect(reason).toMatchObject({ code, msg })
    }
    expect(sent.map(({ path }) => path)).toEqual([REFRESH])
    expect(toast).toHaveBeenCalledExactlyOnceWith(msg || '登录已过期，请重新登录')
    expect(await aMomentLater()).toEqual(signedOut)
  })

  // None of these says that the refresh token is over, so the user stays signed in and a later
  // call may try again.
  test.each([
    ['no answer', () => Promise.reject(new HttpFailure('network error'))],
    ['no tokens', () => ({ code: '000000' })],
    ['the word that it is busy', () => ({ code: '999999', msg: '系统繁忙' })],
    ['an HTTP error', () => ({ http: { status: 500, text: '' } })],
    ['an empty body', () => ({ http: { text: '' } })],
  ])('a refresh that brings %s ends nothing, and the call has not been carried out', async (_, refreshed) => {
    const sent = fakeBackend(({ path }) => (path === REFRESH ? refreshed() : { code: '641001' }))
    await expect(call('/a')).rejects.toBeInstanceOf(NotSent)
    vi.advanceTimersByTime(30 * MINUTE)
    await expect(call('/a')).rejects.toBeInstanceOf(NotSent)
    // The first `/a` was refused for its token, hence not carried out. By the second call the
    // token has run out, so the refresh comes first, fails, and holds `/a` back.
    expect(sent.map(({ path }) => path)).toEqual(['/a', REFRESH, REFRESH])
    expect(await aMomentLater()).toEqual(signedIn)
  })

  test('a refresh that is refused late leaves the next user signed in', async () => {
    vi.advanceTimersByTime(30 * MINUTE)
    fakeBackend(() => ({ code: '641001', msg: '登录已过期' }))
    const refreshing = ensureFreshToken()
    // Someone else signs in before the refusal arrives. The session is ended for the old refresh
    // token, which no longer matches.
    userStore.saveToken(tokens('next', 30))
    await expect(refreshing).rejects.toMatchObject({ code: '641001' })
    expect(await aMomentLater()).toEqual(signedIn)
  })

  test('a late refresh does not bring back the tokens that a registration has cleared', async () => {
    vi.advanceTimersByTime(30 * MINUTE)
    backend('')
    const refreshing = ensureFreshToken()
    // The refresh succeeds after the store was cleared. `refreshTokens` checks for a refresh token
    // before it saves; without that check `second` would be stored here.
    userStore.cleanToken()
    await refreshing
    expect(userStore.token).toBe('')
  })

  // `ensureFreshToken` returns early instead of throwing, so calls made before the log-in are not
  // held up.
  test('without a refresh token a call goes out as it is', async () => {
    userStore.cleanToken()
    const sent = backend('')
    await call('/a')
    expect(sent.map(({ path }) => path)).toEqual(['/a'])
  })
})
