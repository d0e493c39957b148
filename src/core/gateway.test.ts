/*
 * Runs the gateway calls against a replaced `http.post`, with answers sealed by the sandbox's side
 * of the protocol. What was sent is unsealed again, so the tests see the payload and not just some
 * cipher text. Success resolves with the record, a refusal rejects with it, and every failure
 * listed here ends in the same message without a code.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { feedback } from '@/platform/feedback'
import { http, HttpFailure } from '@/platform/http'
import { system } from '@/platform/system'
import { settings } from '@/settings'
import { seal, unseal } from '../../sandbox/protocols/gateway'
import { clock } from './clock'
import { webModuleRequest } from './gateway'
import { refusalOf } from './refusal'

// `seal` and `unseal` use Node's own SM4.
const post = vi.spyOn(http, 'post')
const answers = (text: string, status = 200) =>
  post.mockResolvedValue({ status, text, message: '', headers: new Headers(), url: '' })
afterEach(() => void vi.useRealTimers())

// five letters fill the last block, so that the padding is a block of its own
test.each(['', '好邻居𠮷', 'abcde'])('the token "%s" travels with the time', async (DATA) => {
  vi.spyOn(clock, 'stamp').mockReturnValue(1773657000000)
  answers(seal({ RSPCOD: '000000', MAGER_NAME: '陈志远' }))
  expect(await webModuleRequest({ DATA }, '634014')).toEqual({ RSPCOD: '000000', MAGER_NAME: '陈志远' })
  const [url, sent] = post.mock.lastCall!
  // Compared as text, which also pins the order: the time follows the caller's fields.
  expect(JSON.stringify(unseal(url.split('/634014.joutf?TOKENS=')[1]!))).toBe(
    `{"DATA":"${DATA}","ACCESS_DEATTIME":1773657000000}`,
  )
  expect(sent).toMatchObject({ body: '', timeout: 30_000 })
})

test.each([
  ['ios', 'https://i.example/mobmPay'],
  ['android', 'https://a.example/mobmPay'],
  ['web', 'https://a.example/mobmPay'],
])('%s calls %s', async (platform, base) => {
  // The address is chosen by whether the phone is an iPhone or not, so the web takes the Android
  // one.
  Object.assign(settings, { gatewayIos: 'https://i.example/mobmPay', gatewayAndroid: 'https://a.example/mobmPay' })
  Object.assign(system, { platform })
  answers(seal({ RSPCOD: '000000' }))
  await webModuleRequest({}, '634013')
  expect(post.mock.lastCall![0]).toContain(`${base}/634013.joutf?`)
})

test('a refusal rejects with the answer', async () => {
  answers(seal({ RSPCOD: '150001', RSPMSG: '商户不存在' }))
  // Had the call resolved, the raw answer with its `RSPCOD` would fail this comparison.
  expect(await webModuleRequest({}, '634013').catch(refusalOf)).toEqual({ code: '150001', reason: '商户不存在' })
})

// The status 201 is turned away before its body is read; the other three throw on the way and are
// caught.
test.each([
  ['no connection', () => post.mockRejectedValue(new HttpFailure())],
  ['another status', () => answers(seal({ RSPCOD: '000000' }), 201)],
  ['no cipher', () => answers('<html>')],
  ['no record', () => answers(seal([]))],
])('%s is no refusal, has words for the user, and ends the indicator', async (_, arrange) => {
  vi.useFakeTimers()
  arrange()
  const call = webModuleRequest({}, '634013')
  // True before anything is awaited, as the indicator starts in the synchronous part of the call.
  expect(feedback.$showLoadingIcon).toBe(true)
  await expect(call).rejects.toEqual({ RSPMSG: '网络连接异常，请检查网络' })
  // Lets pending timers finish before the flag is read.
  vi.runAllTimers()
  expect(feedback.$showLoadingIcon).toBe(false)
})
