import { defineStore } from 'pinia'
import { reactive, toRefs } from 'vue'
import { localEncryptedStorage, persist } from './persist'

/**
 * The merchant application that the user is filling in, and the one copy that he has kept, as JSON text. What a draft
 * holds is known to `features/onboarding/draft.ts`, which begins one when there is none: the start need not load that.
 */
export const useOnboarding = defineStore('onboarding', () => {
  const state = reactive({ cache: undefined as object | undefined, storage: '{}' })
  const save = persist('onboarding', state, localEncryptedStorage, ['storage'])
  return {
    ...toRefs(state),
    save,
    cleanCache: () => void (state.cache = undefined),
    cleanStorage: () => void (state.storage = '{}'),
  }
})
