import { parseRecord } from '@/core/json'
import { StoreUtils, useKeyValueStore } from '@/core/stores'
import type { OnboardingDraft } from '../draft'

const parts = ['main', 'settlement', 'other', 'aside'] as const

/**
 * An unfinished answer to one request, on the phone and for the account that is signed in. It holds only what differs
 * from the draft that the request began with, so the rest is always the merchant's record of today.
 */
export function keptAnswer(id: string) {
  const { getStore, setStore } = useKeyValueStore()
  const key = `rectification ${StoreUtils.userStore.account} ${id}`
  return {
    /** False: it is lost with the app. */
    keep(draft: OnboardingDraft, begun: OnboardingDraft) {
      const changes = parts.map((part) => {
        const before = new Map(Object.entries(begun[part]))
        const changed = Object.entries(draft[part]).filter(
          ([field, value]) => JSON.stringify(value) !== JSON.stringify(before.get(field)),
        )
        return [part, Object.fromEntries(changed)]
      })
      return setStore(key, JSON.stringify(Object.fromEntries(changes)))
    },
    restore(draft: OnboardingDraft) {
      const kept = parseRecord<Partial<OnboardingDraft>>(getStore(key))
      for (const part of parts) Object.assign(draft[part], kept[part])
    },
    drop: () => setStore(key, '{}'),
  }
}
