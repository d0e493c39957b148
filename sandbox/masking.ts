/*
 * Masks chosen fields of a record and seals their real values beside it, so that a later request
 * can send a mask back and have it replaced. Nothing is stored between the two calls: `hide` files
 * each value under its path inside `secretValue`, and `reveal` looks it up by that path. Both must
 * therefore spell a path alike, a leading "#" included.
 */
import { sm4Ecb } from './protocols/ciphers.ts'

type Row = Record<string, unknown>

const sealKey = '6d61736b65642076616c756573206f66'

/** 138****0001, 3101**********1234, 张** */
export function mask(text: string) {
  // Eleven characters keep 3 and 4 around 4 stars; a name of two keeps 1 and still gets 2 stars.
  const [head, tail] = text.length > 14 ? [4, 4] : text.length > 7 ? [3, 4] : [1, 0]
  return text.slice(0, head) + '*'.repeat(Math.max(text.length - head - tail, 2)) + text.slice(text.length - tail)
}

/** The record that holds the field of a dotted path, and the field's name in it. */
function place(row: unknown, path: string): [Row, string] | undefined {
  const steps = path.replace('#', '').split('.')
  const name = steps.pop()!
  const holder = steps.reduce((at: unknown, step) => (at as Row | undefined)?.[step], row) as Row | undefined
  // A missing field gives undefined, so neither caller ever adds one to a record.
  return holder && typeof holder === 'object' && name in holder ? [holder, name] : undefined
}

export function hide(real: object, names: string[]) {
  // The masks are written in place, so a copy keeps the caller's record whole.
  const data = structuredClone(real)
  const values: Row = {}
  for (const path of names) {
    const [holder, name] = place(data, path) ?? []
    if (!holder || !name || !holder[name]) continue
    values[path] = holder[name]
    holder[name] = mask(String(holder[name]))
  }
  const secretValue = sm4Ecb.encrypt(JSON.stringify(values), sealKey)
  return { data, sensitiveData: { sensitiveName: names.join(','), secretValue } }
}

/** What a request's parameters mean: where they hold an untouched mask, the real value. */
export function reveal({ secretValue, unmodifyField, ...params }: Row) {
  if (!secretValue || !unmodifyField) return params
  const values = JSON.parse(sm4Ecb.decrypt(String(secretValue), sealKey)) as Row
  const revealed = structuredClone(params)
  for (const path of String(unmodifyField).split(',')) {
    const [holder, name] = place(revealed, path) ?? []
    if (holder && name && path in values) holder[name] = values[path]
  }
  return revealed
}
