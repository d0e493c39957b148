import { Api } from '@/core/api'
import { StoreUtils } from '@/core/stores'
import { app } from '@/platform/pages'
import { homeRoute } from './startUp'

declare global {
  interface Window {
    /** For tests and pictures: signs in as the log-in page does, but is not offered the log-in by finger. */
    __signIn: (account: string, password: string) => Promise<unknown>
  }
}

window.__signIn = async (account, password) => {
  await Api.request.reqLogin(account, password)
  StoreUtils.fingerFaceStore.setShowed(true)
  await app.relaunch(homeRoute)
}
