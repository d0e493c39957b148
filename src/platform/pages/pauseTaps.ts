import { ref } from 'vue'

export const pauses = ref(0)

/** After a tap whose effect takes a moment to show: for as long as a double tap takes, no page takes another. */
export function pauseTaps() {
  pauses.value++
  setTimeout(() => pauses.value--, 400)
}
