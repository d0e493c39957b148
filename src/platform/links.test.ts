import { afterEach, expect, test, vi } from 'vitest'
import { openLink, outsideAddress } from './links'
import { views } from './native/host'
// otherwise loaded on first use, for which a busy machine needs longer than the test waits
import './native/PhoneDialog.vue'

afterEach(() => vi.restoreAllMocks())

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

test('a browser that blocks the new page is a failure', async () => {
  vi.spyOn(window, 'open').mockReturnValue(null)
  expect(await openLink('https://example.com/')).toMatchObject({ code: 'fail' })
})

test.each([
  [true, 1],
  [false, 0],
])('a link that comes long after the tap is asked about; accepted: %j', async (accepted, times) => {
  vi.stubGlobal('navigator', { userActivation: { isActive: false } })
  const open = vi.spyOn(window, 'open').mockReturnValue({} as Window)
  const opened = openLink('https://example.com/')
  const dialog = await vi.waitUntil(() => views[0])
  expect(open).not.toHaveBeenCalled()
  dialog.done(accepted)
  expect(await opened).toMatchObject({ code: 'success' })
  expect(open).toHaveBeenCalledTimes(times)
  vi.unstubAllGlobals()
})
