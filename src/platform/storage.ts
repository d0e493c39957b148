/** A browser's keys and values. What it refuses, because it is full or closed, lasts as long as the app is open. */
function storageOver(browser: () => Storage) {
  const refused = new Map<string, string>()
  const store = {
    get(key: string): string {
      try {
        return refused.get(key) ?? browser().getItem(key) ?? ''
      } catch {
        return ''
      }
    },
    set(key: string, value: string) {
      try {
        browser().setItem(key, value)
        refused.delete(key)
      } catch {
        console.warn('storage refuses', value.length, 'characters')
        refused.set(key, value)
      }
    },
    /** Whether it will be there at the next start; what was refused is tried again. */
    lasts(key: string) {
      const value = refused.get(key)
      if (value !== undefined) store.set(key, value)
      return !refused.has(key)
    },
  }
  return store
}

/** the phone's */
export const storage = storageOver(() => localStorage)
/** of this browser tab, until it is closed */
export const tabStorage = storageOver(() => sessionStorage)
