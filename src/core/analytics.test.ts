/*
 * Follows one user from before the consent until after signing out, and reads from the replaced
 * `http.post` which events were sent, for whom and with what.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { http } from '@/platform/http'
import { analytics } from './analytics'
import { useUserStore } from './stores'

/**
 * The rejection also shows that a lost batch is swallowed: left unhandled, it would fail the run.
 */
const post = vi.spyOn(http, 'post').mockRejectedValue(new Error('no network'))
// The batch waits on a timer, which here runs only when the test says so.
beforeEach(() => void vi.useFakeTimers())

const sent = () =>
  post.mock.calls.flatMap(([, o]) => JSON.parse(String(o!.body))) as {
    event: string
    user: string
    properties: object
  }[]

test('nothing is told before the user has agreed; then events go in one batch, and no failure shows', async () => {
  analytics.pageEvent('onShow', '/v2/pages/login/index')
  analytics.init()
  analytics.init()
  useUserStore().setAllStore({ CUST_LOGIN: '138', FREE_LOGIN_TOKEN: 'secret', LOGIN_TYPE: '1', ROLE_TYPE: '01' })
  analytics.login()
  analytics.pageEvent('onShow', '/v2/pages/home/index?a=1')
  analytics.clickAccessView({ menukey: '' })
  analytics.logout()
  analytics.pageEvent('onHide', '/v2/pages/home/index')
  await vi.runAllTimersAsync()

  expect(post).toHaveBeenCalledOnce()
  // The event before `init`, the second `init` and the empty `menukey` leave no trace. The last
  // event has no user because `logout` came before it.
  expect(sent().map(({ event, user }) => [event, user])).toEqual([
    ['APP_INSTALL', ''],
    ['USER', '138'],
    ['PAGE_EVENT', '138'],
    ['PAGE_EVENT', ''],
  ])
  expect(sent()[1]!.properties).toMatchObject({ username: '138', ROLE_TYPE: '01', API_ENV: 'mock' })
  expect(sent()[2]!.properties).toMatchObject({ name: 'onShow', route: '/v2/pages/home/index' })
  expect(JSON.stringify(sent())).not.toContain('secret')
})
