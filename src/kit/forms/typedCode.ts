import { plainSigns } from '@/core/texts'

/** What has come into a text at once: it ends at the caret. */
export function addedTo(before: string, text: string, caret: number) {
  const kept = before.length - (text.length - caret)
  let start = 0
  while (start < Math.min(kept, caret) && text[start] === before[start]) start++
  return text.slice(start, caret)
}

/**
 * A code by SMS while it is typed. A whole one that comes at once, filled in or pasted, alone or in its message, replaces
 * what stood there: that was refused.
 */
export function typedCode(text: string, before: string, caret: number, length = 6) {
  const numbers = plainSigns(addedTo(before, text, caret)).match(/\d+/g)
  return numbers?.find((number) => number.length === length) ?? plainSigns(text)
}
