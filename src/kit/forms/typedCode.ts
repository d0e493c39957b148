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
 * what stood there: that was refused. So does the next digit, once the user has left a whole one; in its middle it is a
 * correction.
 */
export function typedCode(text: string, before: string, caret: number, isBack = false, length = 6) {
  const added = addedTo(before, text, caret)
  const numbers = plainSigns(added).match(/\d+/g)
  const isNext = isBack && numbers && before.length === length && [before + added, added + before].includes(text)
  return numbers?.find((number) => number.length === length) ?? plainSigns(isNext ? added : text)
}
