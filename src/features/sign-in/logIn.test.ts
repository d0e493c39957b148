/*
 * Follows a log-in from the backend's answer to the page or message the user ends at. The
 * navigation, toast and dialog functions are spied on, so no page opens, and `went` gathers where
 * the user was led. The user store is real and shared: a row sets both the user type and the
 * merchant count before it logs in.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { StoreUtils } from '@/core/stores'
import * as dialogs from '@/kit/dialogs'
import * as feedback from '@/platform/feedback'
import { app } from '@/platform/pages'
import { applySpecialAnswer, logIn } from './logIn'

const toast = vi.spyOn(feedback, 'toast').mockImplementation(() => {})
const open = vi.spyOn(app, 'open').mockResolvedValue(true)
const relaunch = vi.spyOn(app, 'relaunch').mockResolvedValue(true)
const ask = vi.spyOn(dialogs, 'ask')
const askMore = vi.fn()
// Clears the recorded calls but keeps the mocked implementations, so `toHaveBeenCalledTimes` and
// `went` see one test's calls only.
beforeEach(() => void vi.clearAllMocks())

/**
 * Takes the first argument of each call: a route or a text. Calls are grouped by spy, not sorted
 * by time.
 */
const went = () => [...relaunch.mock.calls, ...open.mock.calls, ...toast.mock.calls].map(([where]) => where)
const application = 'v2/pages/onboarding/scanCodePage'

test.each([
  ['00', 3, 'v2/pages/home/index'],
  ['01', '1', 'v2/pages/home/index'],
  ['00', 0, application],
  ['00', undefined, application],
  ['01', 0, '登录账户下暂无可管理的商户'],
])('a user of type %s with %s merchants is led to %s', async (currentAdminType, avaCustNum, expected) => {
  StoreUtils.userStore.setUserInfo({ currentAdminType, avaCustNum })
  await logIn(Promise.resolve(), askMore)
  expect(went()).toEqual([expected])
  expect(askMore).not.toHaveBeenCalled()
})

/**
 * `msg` and `showMsg` differ so that the expected toast proves which of them is shown.
 */
const refused = (code: string) => ({ code, msg: '请验证', showMsg: '请验证-1a2b3c4d5', data: undefined })

test('only a special answer asks for more, and nobody is led on', async () => {
  await logIn(Promise.reject({ loginData: refused('120808') }), askMore)
  expect(askMore).toHaveBeenCalledWith(refused('120808'))
  // 120801 is no special code, so the failure is thrown on and the count stays at the one call
  // from 120808.
  await expect(logIn(Promise.reject({ loginData: refused('120801') }), askMore)).rejects.toBeDefined()
  expect(askMore).toHaveBeenCalledTimes(1)
  expect(went()).toEqual([])
})

// 120810 stands twice because only "confirm" leads to the password page; a closed dialog leads
// nowhere.
test.each([
  ['120807', 'closed', ['请验证-1a2b3c4d5']],
  ['120808', 'closed', ['v2/pages/login/verify-phone']],
  ['120809', 'closed', ['v2/pages/login/verify-phone']],
  ['120810', 'closed', []],
  ['120810', 'confirm', ['v2/pages/settings/safe/update-pwd']],
  ['641001', 'closed', ['请验证-1a2b3c4d5']],
] as const)('the special answer %s, its dialog %s', async (code, answer, expected) => {
  ask.mockResolvedValue(answer)
  await applySpecialAnswer(refused(code), '13800000006', 'Abc12345')
  expect(went()).toEqual(expected)
  // The password must not travel readable in the query. Where no page was opened, the fallback
  // makes this hold trivially.
  expect(JSON.stringify(open.mock.lastCall?.[1]?.query ?? '')).not.toContain('Abc12345')
})
