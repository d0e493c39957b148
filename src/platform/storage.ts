/** A browser's keys and values. What it refuses, because it is full or closed, lasts as long as the app is open. */
function storageOver(browser: () => Storage) {
  const refused = new Map<string, string>()
  return {
    get(key: string): string {
      try {
        return refused.get(key) ?? browser().getItem(key) ?? ''
      } catch {
        return ''
      }
    },
    /** Whether it will be there at the next start. */
    set(key: string, value: string) {
      try {
        browser().setItem(key, value)
        refused.delete(key)
        return true
      } catch {
        console.warn('storage refuses', value.length, 'characters')
        refused.set(key, value)
        return false
      }
    },
  }
}

/** the phone's */
export const storage = storageOver(() => localStorage)
/** of this browser tab, until it is closed */
export const tabStorage = storageOver(() => sessionStorage)
