import { hideLoading } from '@/platform/feedback'
import { app } from '@/platform/pages'
import { analytics } from './analytics'
import { StoreUtils, useAccountConfigStore, usePubConfigKeyStore, useUserStore } from './stores'

/** Forgets the user, but for his login name and his consent, and shows the log-in page. */
export function endSession() {
  useUserStore().$reset()
  useAccountConfigStore().$reset()
  usePubConfigKeyStore().$reset()
  StoreUtils.userStore.$reset()
  analytics.logout()
  hideLoading()
  void app.relaunch('/v2/pages/login/index')
}

let pending: ReturnType<typeof setTimeout> | undefined

/**
 * Ends the session that this token, of either API, belongs to: once, however many calls report it, and never that of
 * whoever has signed in since.
 */
export function endSessionOf(token: string, wait = 0) {
  const isCurrent = () => [StoreUtils.userStore.token, useUserStore().FREE_LOGIN_TOKEN].includes(token)
  if (!isCurrent()) return
  pending ??= setTimeout(() => {
    pending = undefined
    if (isCurrent()) endSession()
  }, wait)
}
