import { EncryptionUtils } from '@/core/crypto'
import { isV1PrivacyAgreed, StoreUtils, useKeyValueStore, useUserStore } from '@/core/stores'
import { deviceUtils, type OldNativeCache } from '@/platform/device'
import { isPrivacyPromptAccepted } from '@/platform/privacyPrompt'
import { isAndroid } from '@/platform/system'

const { localDec } = EncryptionUtils.sm4
/** damaged data of the older version count as missing */
const decipher = (text?: string) => {
  try {
    return localDec(text ?? '')
  } catch {
    return ''
  }
}

const oldNativeCache = () =>
  new Promise<OldNativeCache | undefined>((resolve) =>
    deviceUtils.getUserOldCacheData({ success: resolve, fail: () => resolve(undefined) }),
  )

export interface CarriedOver {
  /** the user has agreed to the privacy policy */
  agreed: boolean
  /** there was an older version of the app: its token signs the user in */
  migrated: boolean
}

/** Consent given in this version, in an older one, or in the phone's own first prompt. */
export async function findConsent(): Promise<CarriedOver> {
  const { userStore } = StoreUtils
  if (userStore.isAgreePriv) return { agreed: true, migrated: false }

  if (isV1PrivacyAgreed()) {
    const login = useUserStore().CUST_LOGIN
    if (login) userStore.setAccount(login)
    userStore.agreePriv(useKeyValueStore().getStore('PolicyAgreeTime') || undefined)
    return { agreed: true, migrated: true }
  }

  const old = await oldNativeCache()
  if (old) {
    const CUST_LOGIN = decipher(old.CUST_LOGIN)
    if (CUST_LOGIN) userStore.setAccount(CUST_LOGIN)
    userStore.saveOldUserParams({
      CUST_LOGIN,
      FREE_LOGIN_TOKEN: decipher(old.FREE_LOGIN_TOKEN),
      LOGIN_TYPE: isAndroid() ? decipher(old.LOGIN_TYPE) : (old.LOGIN_TYPE ?? ''),
    })
  }
  const migrated = !!old
  if (old?.POLOCY === 'true') {
    userStore.agreePriv(decipher(old.PolicyAgreeTime) || undefined)
    return { agreed: true, migrated }
  }
  if (isAndroid() && isPrivacyPromptAccepted()) {
    userStore.agreePriv()
    return { agreed: true, migrated }
  }
  return { agreed: false, migrated }
}
