import { Api } from '@/core/api'
import { app } from '@/platform/pages'
import { homeRoute } from './startUp'

declare global {
  interface Window {
    /** For tests and pictures: signs in as the log-in page does. */
    __signIn: (account: string, password: string) => Promise<unknown>
  }
}

window.__signIn = async (account, password) => {
  await Api.request.reqLogin(account, password)
  await app.relaunch(homeRoute)
}
