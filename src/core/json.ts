function withoutNull(this: unknown, _name: string, value: unknown) {
  return value === null && !Array.isArray(this) ? undefined : value
}

/** Reads what a backend has written. A field that is null is absent, so that no page meets one; lists keep their places. */
export const parseAnswer = (text: string) => JSON.parse(text, text.includes('null') ? withoutNull : undefined)

/** The record that a JSON text holds; an empty one for anything else. */
export function parseRecord<T extends object>(text: unknown): Partial<T> {
  try {
    const value = parseAnswer(String(text))
    return value && typeof value === 'object' ? value : {}
  } catch {
    return {}
  }
}
