import { endSessionAfter } from '@/core/session'
import { ApiEndpoints } from './endpoints'
import { ApiHooks } from './hooks'

export { ensureFreshToken } from './request'
export { Services } from './services'
export type * from './types'

/** The current API: pages take a call by its name from `request`. */
export const Api = { url: ApiEndpoints, request: ApiHooks }

/** The session ends here even when the backend cannot be told, or takes its time to hear it. */
export const signOut = () =>
  endSessionAfter(Promise.race([ApiHooks.reqLogout().catch(() => {}), new Promise((goOn) => setTimeout(goOn, 5000))]))
