/*
 * Checks how web links and the links of messages are opened: which address reaches the in-app
 * browser or a page of the app, and what about the user goes with it. Both ways of opening are
 * spied on, so a test calls openWebView or openMessageLink and then reads the recorded call. The
 * user's data is set anew before each test, and an address on the app's own origin is compared
 * with one on another host.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { Api } from '@/core/api'
import { StoreUtils, useUserStore } from '@/core/stores'
import { deviceUtils } from '@/platform/device'
import * as feedback from '@/platform/feedback'
import { isTrusted } from '@/platform/links'
import { app } from '@/platform/pages'
import { sm4Cbc } from '../../../sandbox/protocols/ciphers'
import keys from '../../../sandbox/keys.json' with { type: 'json' }
import { openMessageLink } from './messageLinks'
import { appendQueryParams, openWebView, parseUrlToQVWebViewOption } from './webView'

const browser = vi.spyOn(deviceUtils, 'openInternalWeb').mockImplementation(() => {})
const pages = vi.spyOn(app, 'open').mockResolvedValue(true)
const ours = `${location.origin}/sandbox/pages/shown`
const others = 'https://shop.example.com/a'

// Clearing forgets the recorded calls but keeps the mocked behaviour, so `lastCall` belongs to the
// running test.
beforeEach(() => {
  vi.clearAllMocks()
  // What is saved as `refreshToken` is read back as `longToken`, the source of webRefreshToken=R1
  // below.
  StoreUtils.userStore.saveToken({ token: 'T1', tokenExpireTime: 1, refreshToken: 'R1' } as never)
  Object.assign(useUserStore(), { CUST_LOGIN: '13800000001', FREE_LOGIN_TOKEN: 'F1' })
})

// The last three contain our host without being on it: continued into a longer host name, placed
// before the "@", and behind another scheme. Comparing only the beginning, or searching the text,
// would let some of them pass.
test.each([
  [ours, true],
  [others, false],
  [`${location.origin}.example.com/`, false],
  [`https://${location.host}@example.com/`, false],
  [`javascript://${location.host}/%0aalert(1)`, false],
])('%s may learn who is signed in: %s', (url, expected) => expect(isTrusted(url)).toBe(expected))

// Only what follows the last "?" counts, and a second "=" cuts a value off, so webTitle is 标
// without the 2. `scheme` stays encoded, a piece without a key is dropped, and the later `flag`
// wins. The lone "%" of the last case cannot be decoded, which loses all options, isNeedToken too.
test.each([
  ['https://a.com/b', {}],
  ['https://a.com/?to=https://b.com/?isNeedToken=1&webTitle=%E6%A0%87=2', { isNeedToken: '1', webTitle: '标' }],
  ['https://a.com/?scheme=a%20b&=1&flag&flag=%20', { scheme: 'a%20b', flag: ' ' }],
  ['https://a.com/?isNeedToken=1&rate=100%', {}],
])('the options of %s', (url, expected) => expect(parseUrlToQVWebViewOption(url)).toEqual(expected))

// Zero is kept, while an empty text and null are left out. When nothing remains, the address does
// not even get a "?".
test.each([
  ['/a', { b: 0, c: '', d: null, 标: 'x&y' }, '/a?b=0&%E6%A0%87=x%26y'],
  ['/a?b=1', { c: 2 }, '/a?b=1&c=2'],
  ['/a?', { c: 2 }, '/a?c=2'],
  ['/a', { c: '' }, '/a'],
])('%s with %o', (url, params, expected) => expect(appendQueryParams(url, params)).toBe(expected))

test('a link gets what it asks for, but of the user only on our own hosts', () => {
  const flags = '?isNeedToken=1&isNeedUserId=1&isNewShowNav=0&webTitle=A'
  openWebView({ url: ours + flags })
  // The status bar height is 0 because the link does not ask for it. webUserId and
  // webRefreshTokenExpireTime are missing although their flags are set, since empty values are
  // left out.
  const given = 'statusBarHeight=0&webToken=T1&webRefreshToken=R1&webTokenExpireTime=1&platFormCode=10'
  expect(browser.mock.lastCall).toMatchObject([`${ours}${flags}&${given}`, 'A', { showHeader: false }])
  // The title passed in wins over the link's own webTitle=A. The flags are the same as before, so
  // the host alone makes the difference.
  openWebView({ url: others + flags, webTitle: 'B' })
  expect(browser.mock.lastCall).toMatchObject([`${others}${flags}&statusBarHeight=0&platFormCode=10`, 'B', {}])
})

// A link with `scheme` keeps its address as it is, even on our host and with isNeedToken=1. Its
// navbar shows only on isShowNav=1, whereas a webViewType=0 link has one unless something hides
// it.
test.each([
  ['?webViewType=0', `?webViewType=0&statusBarHeight=0&platFormCode=10`, 'true'],
  ['?scheme=shop&isNeedToken=1', '?scheme=shop&isNeedToken=1', 'false'],
  ['?scheme=shop&isShowNav=1', '?scheme=shop&isShowNav=1', 'true'],
])('%s opens in a page of the app', (query, address, showNavbar) => {
  openWebView({ url: ours + query, webTitle: 'A' })
  const given = { url: ours + address, title: 'A', showNavbar }
  expect(pages).toHaveBeenCalledWith('pages/web/index', expect.objectContaining({ query: given }))
})

test('a web page of a message signs the user in, if it is ours', () => {
  openMessageLink(ours, 'A', '', '', { flowId: '7' })
  // The order matters: the token is appended first, then the extras, and the "&" after the 7 shows
  // that openWebView's own parameters come last.
  const [, token] = /\?token=(\w+)&flowId=7&/.exec(browser.mock.lastCall![0])!
  const read = JSON.parse(sm4Cbc.decrypt(token!, keys.web.key, keys.web.iv))
  expect(read).toMatchObject({ a: 'mobz', c: '13800000001', f: expect.stringMatching(/^\d{14}$/), g: 'F1' })
  // This title is looked at before the form of the link, and on another host the address stays
  // bare. The next call goes through openWebView and so gains the two general parameters.
  openMessageLink(others, 'AI营销助手')
  openMessageLink(others, 'A')
  expect(browser.mock.calls.slice(1).map(([url]) => url)).toEqual([
    others,
    `${others}?statusBarHeight=0&platFormCode=10`,
  ])
})

test('a message leads to a page of the app', () => {
  openMessageLink('intent://pages/message/a?b=1', '', '', '', { flowId: '7&8' })
  // Cutting off "intent:/" leaves one slash before the route. The "&" within 7&8 is escaped, or it
  // would start a new parameter.
  expect(pages.mock.lastCall![0]).toBe('/pages/message/a?b=1&flowId=7%268')
  // With bigPage the extras travel as arguments, and the route stays without them.
  const extras = { bigPage: 'true', flowId: '7' }
  openMessageLink('intent://pages/message/a', '', '', '', extras)
  expect(pages.mock.lastCall).toMatchObject(['/pages/message/a', { args: extras }])
})

// A null in urlParam still gives "a=", unlike in appendQueryParams. With urlKey the link is found
// under that name inside `data`. An empty link counts as none, and a requestParam that is not JSON
// fails before the backend is asked.
test.each([
  [{ url: others }, { urlParam: '{"a":null,"b":"&"}', title: 'A' }, `${others}?a=&b=%26`],
  [{ data: { link: others } }, { urlKey: 'link' }, others],
  [{ data: { url: '' } }, { urlParam: '{"a":1}' }, undefined],
  [{ url: others }, { requestParam: 'no JSON' }, undefined],
])('the backend answers a link with %o, %o', async (answer, extras, expected) => {
  const said = vi.spyOn(feedback, 'showToast').mockImplementation(() => {})
  const ask = vi.spyOn(Api.request, 'reqMessagePushUrl').mockResolvedValue(answer as never)
  await openMessageLink('net2url://activity/url', '', '', '', extras)
  if (!expected) return expect(said).toHaveBeenCalledWith({ title: '跳转链接获取失败，请重试', duration: 1000 })
  expect(ask).toHaveBeenCalledWith('/activity/url', {})
  // A text given to toMatch need only be contained, so the parameters that openWebView adds do not
  // matter here.
  expect(browser.mock.lastCall![0]).toMatch(expected)
})

// %41 is "A", so the third case shows that the type is judged after decoding. A refused type must
// vanish from `otherDic` as well, while one that is no face check passes on any host.
test.each([
  [ours, 'faceAuth', 'faceAuth'],
  [others, 'faceAuth', undefined],
  [others, 'doubleFace%41uth', undefined],
  [others, 'typePDFUrl', 'typePDFUrl'],
])('%s that asks for the type %s gets %s', (url, asked, given) => {
  openWebView({ url: `${url}?type=${asked}` })
  const { type, otherDic } = browser.mock.lastCall![2]!
  expect({ type, otherDic }).toEqual({ type: given, otherDic: { type: given } })
})
