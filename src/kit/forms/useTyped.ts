import { nextTick, watch, type Ref } from 'vue'

/** What becomes of a typed text; `before` stood in the field until then. */
export type Clean = (text: string, before: string) => string
type Field = HTMLInputElement | HTMLTextAreaElement

interface Options {
  clean?: Clean
  /** texts that the page sets are cleaned too, all but the first */
  always?: boolean
  /** the most characters that fit in */
  most?: () => number | undefined
}

/**
 * Listeners for a field that edits `text`. What is typed is cleaned at once and the caret stays at its place, but
 * nothing is rewritten while an input method is still composing.
 */
export function useTyped(text: Ref<string>, { clean = (typed) => typed, always, most }: Options = {}) {
  /** the text before the composing began */
  let before: string | undefined

  function take(field: Field, previous: string) {
    const cleaned = clean(field.value, previous)
    const whole = cut(cleaned, caretIn(cleaned, field), Math.max(most?.() ?? Infinity, previous.length))
    // blanks alone would pass for an entry
    const fitting = whole.trim() && whole
    text.value = fitting
    if (fitting !== field.value) rewrite(field, fitting)
    // the page may have made something else of it
    void nextTick(() => before === undefined && field.value !== text.value && rewrite(field, text.value))
  }

  if (always) {
    watch(text, (now, last) => {
      if (before === undefined) text.value = clean(now, last)
    })
  }

  return {
    onCompositionstart: () => void (before = text.value),
    onCompositionend(event: Event) {
      take(event.target as Field, before ?? text.value)
      before = undefined
    },
    onInput(event: Event) {
      const field = event.target as Field
      if (before === undefined) take(field, text.value)
      else text.value = field.value
    },
  }
}

/** where the caret belongs in what has become of the field's text */
function caretIn(text: string, field: Field) {
  const caret = field.selectionStart ?? field.value.length
  const rest = field.value.slice(caret)
  return text.endsWith(rest) ? text.length - rest.length : Math.min(caret, text.length)
}

/** Leaves out what is too much of the new characters, which end at the caret. */
function cut(text: string, caret: number, most: number) {
  const excess = text.length - most
  if (excess <= 0) return text
  return (text.slice(0, Math.max(caret - excess, 0)) + text.slice(caret)).slice(0, most)
}

function rewrite(field: Field, text: string) {
  const caret = caretIn(text, field)
  field.value = text
  if (field.ownerDocument.activeElement === field) field.setSelectionRange(caret, caret)
}
