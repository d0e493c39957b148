/*
 * Sends addresses through `openLink` and `outsideAddress` with `window.open` under watch: first
 * those that must be refused, then those let through, then web pages that leave by a new tab.
 * Where a tap is needed first, the test answers the dialog itself, through the `views` list it
 * shares with the host.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { openLink, outsideAddress } from './links'
import { views } from './native/host'
// otherwise loaded on first use, for which a busy machine needs longer than the test waits
import './native/PhoneDialog.vue'

afterEach(() => vi.restoreAllMocks())

// Blanks, control and format characters are dropped before the scheme is compared, so
// "java\tscript:" counts as "javascript:". The last two name no refused scheme; they fail because
// `new URL` throws without a base.
test.each([
  'javascript:alert(1)',
  ' JavaScript:alert(1)',
  'java\tscript:alert(1)',
  'java\u0000script\n:alert(1)',
  '\u200bdata:text/html,<script>1</script>',
  'blob:http://localhost/1',
  'file:///data/data/app/token',
  'content://sms/inbox',
  'About:blank',
  'view-source:https://example.com',
  '',
  'no address',
])('%j opens nothing', async (url) => {
  const open = vi.spyOn(window, 'open')
  expect(await openLink(url)).toMatchObject({ code: 'fail' })
  expect(await openLink(url, { inApp: {} })).toMatchObject({ code: 'fail' })
  expect(open).not.toHaveBeenCalled()
  expect(views).toHaveLength(0)
})

test.each([
  ['https://example.com/a?next=javascript:1', 'https://example.com/a?next=javascript:1'],
  ['/sandbox/pages/privacy', `${location.origin}/sandbox/pages/privacy`],
  ['weixin://dl/business/?appid=wx1', 'weixin://dl/business/?appid=wx1'],
  ['alipays://platformapi/startapp?appId=2', 'alipays://platformapi/startapp?appId=2'],
])('%s is an address', (url, href) => expect(outsideAddress(url)?.href).toBe(href))

test('a page outside has no way back into the app', async () => {
  const page = { opener: window } as unknown as Window
  vi.spyOn(window, 'open').mockReturnValue(page)
  expect(await openLink('https://example.com/')).toMatchObject({ code: 'success' })
  expect(page.opener).toBeNull()
})

const page = {} as Window
// `tries` holds what successive calls of `window.open` return, so its length is also the number of
// calls expected. Declining counts as success: the user already knows that nothing opened.
test.each([
  ['long after the tap', false, true, [page], 'success'],
  ['long after the tap', false, false, [], 'success'],
  // Safari, after any request
  ['although the tap still counts', true, true, [null, page], 'success'],
  ['always', true, true, [null, null], 'fail'],
])('where nothing opens %s, the user is asked for another', async (_, isActive, accepted, tries, code) => {
  vi.stubGlobal('navigator', { userActivation: { isActive } })
  const open = vi.spyOn(window, 'open')
  for (const opened of tries) open.mockReturnValueOnce(opened)
  const answer = openLink('https://example.com/')
  // The dialog's component is imported asynchronously, so it is not in `views` as soon as
  // `openLink` returns.
  const dialog = await vi.waitUntil(() => views[0])
  expect(open).toHaveBeenCalledTimes(isActive ? 1 : 0)
  dialog.done(accepted)
  expect(await answer).toMatchObject({ code })
  expect(open).toHaveBeenCalledTimes(tries.length)
  vi.unstubAllGlobals()
})
