import { computed, reactive, ref } from 'vue'

/** The one tick of a list that is searched. A row that is not on the list is no choice, whoever has ticked it. */
export function useTick<Row>(rows: () => readonly Row[], idOf: (row: Row) => string | undefined, first = '') {
  const id = ref(first)
  const row = computed(() => (id.value ? rows().find((one) => idOf(one) === id.value) : undefined))
  return reactive({
    id,
    /** what is chosen */
    row,
    isMarked: (one: Row) => idOf(one) === id.value,
    set: (one?: Row) => void (id.value = (one && idOf(one)) ?? ''),
  })
}
