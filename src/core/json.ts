/** The record that a JSON text holds; an empty one for anything else. */
export function parseRecord<T extends object>(text: unknown): Partial<T> {
  try {
    const value = JSON.parse(String(text))
    return value && typeof value === 'object' ? value : {}
  } catch {
    return {}
  }
}
