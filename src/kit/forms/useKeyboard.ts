import { onMounted, onUnmounted, ref, type Ref } from 'vue'
import { feedback } from '@/platform/feedback'

const names: Partial<Record<string, string>> = { Backspace: 'backspace', Delete: 'clear', Enter: 'confirm' }

/** A real keyboard works a keypad whenever a finger could. `press` says whether the keypad has such a key. */
export function useKeyboard(keypad: Readonly<Ref<HTMLElement | null>>, press: (key: string) => boolean) {
  const isInReach = () =>
    keypad.value?.closest('[data-top]') && !keypad.value.closest('[inert]') && !feedback.$showLoadingIcon

  function hear(event: KeyboardEvent) {
    if (event.defaultPrevented || event.ctrlKey || event.metaKey || event.altKey || !isInReach()) return
    // a field keeps all its keys, a button its Enter
    const owners = event.key === 'Enter' ? 'input, textarea, button, [role=button]' : 'input, textarea'
    if (document.activeElement?.matches(owners) || (event.repeat && event.key === 'Enter')) return
    if (press(names[event.key] ?? event.key)) event.preventDefault()
  }
  onMounted(() => document.addEventListener('keydown', hear))
  onUnmounted(() => document.removeEventListener('keydown', hear))
}

/** Whether a field has the focus, and with it the phone's own keyboard. */
export function useTyping() {
  const isTyping = ref(false)
  const look = () => (isTyping.value = !!document.activeElement?.matches(':is(input, textarea):not([readonly])'))
  // a field that goes away says nothing, but the keyboard goes with it
  const signs = ['focusin', 'focusout', 'resize']
  onMounted(() => signs.forEach((sign) => window.addEventListener(sign, look)))
  onUnmounted(() => signs.forEach((sign) => window.removeEventListener(sign, look)))
  return isTyping
}
