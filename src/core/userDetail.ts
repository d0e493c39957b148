import { Api, type V2Answer } from './api'
import { parseRecord } from './json'
import { NotSent, refusalOf } from './refusal'
import { StoreUtils, type Workplace } from './stores'

interface UserDetail extends Workplace {
  currentAdminType: string
  /** the account flags of the older API */
  oldJsonString?: string
  userPower?: object
}

function saveUser(detail: UserDetail) {
  const { userStore } = StoreUtils
  userStore.setUserInfo(detail)
  userStore.workIn(detail)

  const LOGIN_TYPE = detail.currentAdminType === '00' ? '0' : '1'
  userStore.saveOldUserParams({ LOGIN_TYPE, ROLE_TYPE: detail.currentAdminType })
  if (detail.oldJsonString) userStore.saveOldAccountParams(parseRecord(detail.oldJsonString))
  // a right that the answer no longer names is withdrawn
  if (detail.userPower) userStore.saveOldUserParams({ ...detail.userPower, ...userStore.userPower })
}

// made once, for of several loads only the latest counts
const user = Api.request.useReqgetUserDetail<UserDetail | undefined>({
  hideLoading: true,
  // without any, those of the sign-in stay
  onSuccess: ({ data }) => data && saveUser(data),
})
let newest: Promise<V2Answer<UserDetail | undefined>> | undefined

/** Who the user is and what he may do, with his flags. Rejects when that does not come. */
export const loadUserDetail = () => (newest = user.runAsync())

/** Call it after a change of what they tell: an answer on its way is of before, so they are asked for once more. */
export const userChanged = () => user.loading.value && void loadUserDetail().catch(() => {})

let switching: Promise<unknown> | undefined

/**
 * From the switch's own success on, the user works in `place`: his details can be late, or lost. Without an answer only
 * they can tell where he works.
 */
export async function switchWorkplace<Answer>(place: Workplace, call: Promise<Answer>) {
  const { userStore } = StoreUtils
  switching = call
    .then(
      () => userStore.workIn(place),
      (failure) => void (userStore.isWorkplaceSure &&= !!refusalOf(failure) || failure instanceof NotSent),
    )
    .finally(() => (switching = undefined))
  await switching
  return call
}

/**
 * To be waited for before anything is done for the merchant or store that the user works in; undefined: it is known.
 * Rejects when nobody can tell.
 */
export const unknownWorkplace = () => (switching || !StoreUtils.userStore.isWorkplaceSure ? findWorkplace() : undefined)

async function findWorkplace() {
  await switching
  while (!StoreUtils.userStore.isWorkplaceSure) {
    const asked = (user.loading.value && newest) || loadUserDetail()
    const failure = await asked.then(
      ({ data }) => !data && { error: '未收到用户信息' },
      (failure: unknown) => failure,
    )
    // a newer question takes over
    if (failure && asked === newest) throw failure
  }
}
