import { hideLoading } from '@/platform/feedback'
import { closeViews } from '@/platform/native/host'
import { app } from '@/platform/pages'
import { analytics } from './analytics'
import {
  leaveWindow,
  StoreUtils,
  useAccountConfigStore,
  useAppMenuTree,
  useOnboarding,
  useOpenShopStore,
  usePubConfigKeyStore,
  useSensitiveManager,
  useTempStore,
  useUserStore,
} from './stores'

/** How a call fails whose session ends meanwhile. Nobody needs to be told. */
export const sessionOver = { error: '会话已结束' }

const waiting = new Set<(failure: object) => void>()

/** What a user has asked for must never reach the next one: it fails as soon as his session ends. */
export const inSession = <T>(call: Promise<T>) =>
  new Promise<T>((resolve, reject) => {
    waiting.add(reject)
    void call.then(resolve, reject).finally(() => waiting.delete(reject))
  })

/**
 * Forgets the user, but for his login name and his consent. What stays is the phone's (its session key, the tables of
 * codes and parameters, the file service's token, the writes in doubt), or has its own user or merchant in its name (the
 * log-in by finger, single values) or in its content (the kept application).
 */
function forgetUser() {
  for (const fail of waiting) fail(sessionOver)
  useUserStore().$reset()
  useAccountConfigStore().$reset()
  usePubConfigKeyStore().$reset()
  StoreUtils.userStore.$reset()
  useAppMenuTree().$reset()
  useSensitiveManager().clearConfig()
  useOnboarding().cleanCache()
  useOpenShopStore().$reset()
  analytics.logout()
}

/** Before anything of this user is stored: another one's day cut and errand at a bank have waited for his return. */
export function changeUser(loginName = '') {
  const { userStore } = StoreUtils
  if (loginName === userStore.account) return
  forgetUser()
  userStore.setCurrentScTime('')
  useTempStore().$reset()
}

/** Forgets the user, and shows the log-in page. */
export function endSession() {
  forgetUser()
  leaveWindow()
  hideLoading()
  closeViews()
  void app.relaunch('v2/pages/login/index')
}

/** However many ask for it, a session ends once, and never that of whoever has signed in since. */
export const endSessionAfter = (event: Promise<unknown>) => inSession(event).then(endSession, () => {})

/**
 * The backend has ended the session of this token, of whichever kind. One that is no longer the current one, or none, ends
 * nothing; another window may have renewed it, and its tokens come only after the refusal.
 */
export function endSessionOf(token: string, wait = 0) {
  const { userStore } = StoreUtils
  function end() {
    userStore.takeNewerTokens()
    const isCurrent = [userStore.token, userStore.longToken, useUserStore().FREE_LOGIN_TOKEN].includes(token)
    if (token && isCurrent) endSession()
  }
  void inSession(new Promise((goOn) => setTimeout(goOn, wait))).then(end, () => {})
}
