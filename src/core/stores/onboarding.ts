import { defineStore } from 'pinia'
import { ref } from 'vue'

const emptyDraft = () => ({})

/** The merchant application that the user is filling in. */
export const useOnboarding = defineStore('onboarding', () => {
  const cache = ref(emptyDraft())
  return { cache, cleanCache: () => void (cache.value = emptyDraft()) }
})
