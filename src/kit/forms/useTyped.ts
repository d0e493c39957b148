import { computed, nextTick, ref, watch, type Ref } from 'vue'

/**
 * What becomes of a typed text; `before` stood in the field until then, and what is new ends at the caret. `isBack`: the
 * user has left the field since that was typed.
 */
export type Clean = (text: string, before: string, caret: number, isBack: boolean) => string
type Field = HTMLInputElement | HTMLTextAreaElement

interface Options {
  clean?: Clean
  /** what the page gets of it: another spelling of the same, which the field takes over when it is left */
  settle?: (text: string) => string
  /** texts that the page sets are cleaned too, all but the first */
  always?: boolean
  /** the most characters that fit in */
  most?: () => number | undefined
}

const same = (text: string) => text

/**
 * What a field shows that edits `given`, and its listeners. What is typed is cleaned at once and the caret stays at its
 * place, but nothing is rewritten while an input method is still composing.
 */
export function useTyped(given: Ref<string>, { clean = same, settle = same, always, most }: Options = {}) {
  /** the text before the composing began */
  const before = ref<string>()
  /** as it was typed, until the field is left or the page sets something else */
  const typed = ref<string>()
  const text = computed({
    get() {
      const mine = typed.value
      const stands = mine !== undefined && (before.value !== undefined || settle(mine) === settle(given.value))
      return stands ? mine : given.value
    },
    set(now) {
      typed.value = now
      given.value = settle(now)
    },
  })

  let isBack = false

  function take(field: Field, previous: string) {
    const cleaned = clean(field.value, previous, field.selectionStart ?? field.value.length, isBack)
    isBack = false
    const whole = cut(cleaned, caretIn(cleaned, field), Math.max(most?.() ?? Infinity, previous.length))
    // blanks alone would pass for an entry
    const fitting = whole.trim() && whole
    text.value = fitting
    if (fitting !== field.value) rewrite(field, fitting)
    // the page may have made something else of it
    void nextTick(() => before.value === undefined && field.value !== text.value && rewrite(field, text.value))
  }

  if (always) {
    watch(given, (now, last) => {
      if (before.value === undefined) given.value = clean(now, last, now.length, false)
    })
  }

  const listeners = {
    onCompositionstart: () => void (before.value = typed.value = text.value),
    onCompositionend(event: Event) {
      take(event.target as Field, before.value ?? text.value)
      before.value = undefined
    },
    onInput(event: Event) {
      const field = event.target as Field
      if (before.value === undefined) take(field, text.value)
      else text.value = field.value
    },
    onBlur({ target }: Event) {
      before.value = undefined
      isBack = true
      // who only looks into another app comes back to what was half typed
      if (document.activeElement !== target) typed.value = undefined
    },
  }
  return { text, listeners }
}

/** where the caret belongs in what has become of the field's text */
function caretIn(text: string, field: Field) {
  const caret = field.selectionStart ?? field.value.length
  const rest = field.value.slice(caret)
  return text.endsWith(rest) ? text.length - rest.length : Math.min(caret, text.length)
}

/** Leaves out what is too much of the new characters, which end at the caret. */
function cut(text: string, caret: number, most: number) {
  if (text.length <= most) return text
  const rest = text.slice(caret)
  return firstOf(firstOf(text.slice(0, caret), most - rest.length) + rest, most)
}

/** As many characters as have room: one that takes several places, as an emoji does, fits whole or not at all. */
function firstOf(text: string, room: number) {
  let fitting = ''
  for (const { segment } of new Intl.Segmenter().segment(text)) {
    if (fitting.length + segment.length > room) break
    fitting += segment
  }
  return fitting
}

function rewrite(field: Field, text: string) {
  const caret = caretIn(text, field)
  field.value = text
  if (field.ownerDocument.activeElement === field) field.setSelectionRange(caret, caret)
}
