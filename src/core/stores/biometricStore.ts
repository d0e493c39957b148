import { defineStore } from 'pinia'
import { reactive, toRefs } from 'vue'
import { localEncryptedStorage, persist } from './persist'

/** Each login name on the phone has its own settings. Pages reach the user's as `StoreUtils.fingerFaceStore`. */
export const biometricStoreOf = (account: string) =>
  defineStore(`biometric-${account}`, () => {
    const state = reactive({
      /** the offer to sign in so has been shown */
      isShowed: false,
      isOpen: false,
      errorTimes: 0,
      /** "0" fingerprint, else the face */
      biometricType: '',
    })
    persist(`biometric-${account}`, state, localEncryptedStorage)
    return {
      ...toRefs(state),
      setShowed: (value: boolean) => void (state.isShowed = value),
      setOpen: (value: boolean) => void (state.isOpen = value),
      addErrorTimes: () => void state.errorTimes++,
      isErrorLimit: (limit = 5) => state.errorTimes >= limit,
      clearErrorTimes: () => void (state.errorTimes = 0),
      setBiometricType: (value: string) => void (state.biometricType = value),
    }
  })()
