import { computed, reactive, shallowReactive } from 'vue'

/** The one tick of a list that is searched. A row that is not on the list is no choice, whoever has ticked it. */
export function useTick<Row>(rows: () => readonly Row[], idOf: (row: Row) => string | undefined, first = '') {
  // a set tells each row by itself: a tap draws two of them anew, not all
  const marked = shallowReactive(new Set<string | undefined>([first]))
  const id = computed({
    get: () => [...marked][0] ?? '',
    set(next) {
      marked.delete(id.value)
      marked.add(next)
    },
  })
  const row = computed(() => (id.value ? rows().find((one) => idOf(one) === id.value) : undefined))
  return reactive({
    id,
    /** what is chosen */
    row,
    isMarked: (one: Row) => marked.has(idOf(one)),
    set: (one?: Row) => void (id.value = (one && idOf(one)) ?? ''),
  })
}
