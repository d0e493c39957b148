import { ref } from 'vue'

export const pauses = ref(0)

/** After a tap whose effect takes a moment to show: for as long as a double tap takes, or for longer, no page takes another. */
export function pauseTaps(ms = 400) {
  pauses.value++
  setTimeout(() => pauses.value--, ms)
}
