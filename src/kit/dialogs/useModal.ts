import { computed, onWatcherCleanup, shallowReactive, useId, watch, type Ref } from 'vue'

/** The open dialogs of all pages, the newest last. */
const dialogs = shallowReactive<HTMLElement[]>([])

/**
 * While a dialog is open it is all there is of its page: it lies on top, has the focus, and what is behind it is inert.
 * `sheets` is the page's layer that it is drawn in.
 */
export function useModal(dialog: Readonly<Ref<HTMLElement | null>>, sheets: HTMLElement) {
  const ofPage = () => dialogs.filter((one) => sheets.contains(one))
  const nameId = useId()
  let opener: Element | null = null

  function arrange() {
    const open = ofPage()
    for (const part of sheets.parentElement?.children ?? []) {
      if (part !== sheets) part.toggleAttribute('inert', open.length > 0)
    }
    open.forEach((one, i) => {
      one.inert = i < open.length - 1
      one.style.zIndex = `calc(var(--z-sheet) + ${i})`
    })
  }

  function begin(element: HTMLElement) {
    opener = document.activeElement
    dialogs.push(element)
    arrange()
    // unless it was given one, its name is its title, or else its first words
    const name = element.querySelector('h1, h2, h3, header b, [role=tab], p')
    if (name && !element.ariaLabel) element.setAttribute('aria-labelledby', (name.id ||= nameId))
    // never a button: a key that is still held would press it
    const first = element.querySelector<HTMLElement>('[data-focus]') ?? element
    if (!element.contains(opener)) first.focus({ preventScroll: true })
  }

  function end(element: HTMLElement) {
    dialogs.splice(dialogs.indexOf(element), 1)
    arrange()
    // it fades: its veil still keeps the second of two taps from the page, but nothing on it answers
    for (const part of element.children) part.toggleAttribute('inert', true)
    // nor is it read out beside the dialog that follows it
    element.setAttribute('aria-hidden', 'true')
  }

  watch(
    dialog,
    (element) => {
      if (!element) return
      begin(element)
      onWatcherCleanup(() => end(element))
    },
    { flush: 'post' },
  )

  return {
    isOnTop: computed(() => ofPage().at(-1) === dialog.value),
    /** Once it is gone. Not to a text field, which would bring up the phone's keyboard. */
    returnFocus() {
      if (document.activeElement !== document.body || opener?.matches('input, textarea')) return
      if (opener instanceof HTMLElement) opener.focus({ preventScroll: true })
    },
  }
}
