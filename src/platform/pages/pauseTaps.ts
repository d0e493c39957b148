import { ref } from 'vue'

export const pauses = ref(0)

/** After a tap that may bring something else under the finger: for as long as a double tap takes, no page takes another. */
export function pauseTaps() {
  pauses.value++
  setTimeout(() => pauses.value--, 400)
}
