import { Api, ensureFreshToken, Services } from '@/core/api'
import { refusalOf } from '@/core/refusal'
import { endSession } from '@/core/session'
import { StoreUtils } from '@/core/stores'
import { tell } from '@/kit/submitting'

/** These answers say nothing about the request: the backend no longer knows the sign-in. */
const endsSignIn = (code = '') => ['641001', '640001', '649997'].includes(code)

/** A closed account takes its sign-ins with it. Rejects when no answer comes. */
export async function isSignInGone() {
  try {
    await ensureFreshToken()
    // no second try with a new token: its refusal would end the session before the user has heard why
    await Services.request({ url: Api.url.getUserDetail, hideToast: true }, false)
    return false
  } catch (failure) {
    if (endsSignIn(refusalOf(failure)?.code)) return true
    throw failure
  }
}

/** The tokens go before the dialog, for the app may end while it stands; the rest goes however it closes. */
export async function leaveClosedAccount(words: string) {
  StoreUtils.userStore.cleanToken()
  StoreUtils.fingerFaceStore.setOpen(false)
  await tell(words)
  endSession()
}
