/** The phone's plain key-value storage. A write that fails is logged and never reaches the caller. */
export const storage = {
  get: (key: string): string => localStorage.getItem(key) ?? '',
  set(key: string, value: string) {
    try {
      localStorage.setItem(key, value)
    } catch {
      console.error('storage is full:', value.length, 'characters not written')
    }
  },
  remove: (key: string) => localStorage.removeItem(key),
}
