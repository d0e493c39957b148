import { createPinia, setActivePinia } from 'pinia'
import type { App } from 'vue'
import { useBaseStore } from './baseStore'
import { biometricStoreOf } from './biometricStore'
import { useMultiSubLists, usePosSubLists } from './dictionaries'
import { useUserSession } from './userSession'

const pinia = createPinia()
// stores are used outside components too
setActivePinia(pinia)

export const installStores = (app: App) => app.use(pinia)

/** The stores of the session, each looked up at the moment it is asked for. */
export const StoreUtils = {
  get baseStore() {
    return useBaseStore()
  },
  get userStore() {
    return useUserSession()
  },
  /** of the login name that is the current one */
  get fingerFaceStore() {
    return biometricStoreOf(useUserSession().account)
  },
  get multiSubListsStore() {
    return useMultiSubLists()
  },
  get posSublistsStore() {
    return usePosSubLists()
  },
}

export { deviceId } from './baseStore'
export type { PosParam, SystemCodeEntry } from './dictionaries'
export { isV1PrivacyAgreed, useKeyValueStore, useTempStore } from './keyValueStores'
export { findMenuNode, getMenuNode, indexMenuTree, menuNodeAt, useAppMenuTree, type MenuNode } from './menuTree'
export { useAccountConfigStore, usePubConfigKeyStore, useUserStore } from './oldStores'
export { useOnboarding } from './onboarding'
export { useOpenShopStore, type OrderDetail, type ServiceRecord } from './openShop'
export { useSensitiveManager } from './sensitiveManager'
export {
  isOwnerLogin,
  isOwnerOrManagerLogin,
  isStoreLogin,
  leaveWindow,
  lostSession,
  type Workplace,
} from './userSession'
