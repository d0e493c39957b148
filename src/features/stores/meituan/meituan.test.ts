/*
 * Checks which way a Meituan page is opened, by platform and business type, and what the user
 * reads when opening fails. A stubbed native shell records each request and answers it at once.
 */
import { afterAll, expect, test, vi } from 'vitest'
import { feedback } from '@/platform/feedback'
import type { Answer } from '@/platform/native/contract'
import { system } from '@/platform/system'
import { openMeituanUrl } from './meituan'

const url = 'https://example.com/link'
afterAll(() => vi.unstubAllGlobals())

/** What the phone is asked to open, and by which way. */
function phone(platform: 'android' | 'ios', result = { code: 'success', msg: '' }) {
  const asked: unknown[] = []
  // Name and request are pushed side by side, so one call leaves two entries, as in `['outside', {
  // url, type }]`.
  const way = (name: string) => (request: object, answer: Answer) => (asked.push(name, request), answer(result))
  const plugins = {
    'qv-browser': { openInternalWeb: way('in the app'), openOutsideWeb: way('outside') },
    system: { openUrl: (address: string) => !!asked.push('system', address) },
  }
  vi.stubGlobal('nativeShell', { plugins })
  system.platform = platform
  return asked
}

const inApp = ['in the app', { url, title: '美团关联', showHeader: true }]
test.each([
  ['android', '1', ['system', url]],
  ['ios', '1', ['outside', { url, type: '跳转外部浏览器' }]],
  ['android', '2', inApp],
  ['ios', '2', inApp],
] as const)('where %s opens the page of business type %s', async (platform, type, expected) => {
  const asked = phone(platform)
  await openMeituanUrl(type, url)
  // Extra request fields are tolerated, but the array's length must match, so a second call would
  // fail the test.
  expect(asked).toMatchObject(expected)
})

test('an iPhone that does not open it says why', async () => {
  phone('ios', { code: 'fail', msg: '没有浏览器' })
  await openMeituanUrl('1', url)
  // The toast joins the shell's `msg` and the fixed ending 跳转失败.
  expect(JSON.stringify(feedback)).toContain('没有浏览器跳转失败')
})
