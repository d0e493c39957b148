import { computed, shallowReactive, watch } from 'vue'
import type { PendingInvoicePeriod } from './periods'

/** The ticked ones of the listed periods. A tick outlasts a reload that brings its period again, and no other. */
export function usePeriodTicks(list: { rows: PendingInvoicePeriod[]; last: boolean }) {
  const keys = shallowReactive(new Set<string>())
  const has = ({ invoiceDate }: PendingInvoicePeriod) => keys.has(invoiceDate)
  const rows = computed(() => list.rows.filter(has))
  const isAll = computed(() => rows.value.length === list.rows.length)

  function set(periods: PendingInvoicePeriod[]) {
    keys.clear()
    for (const { invoiceDate } of periods) keys.add(invoiceDate)
  }
  watch(
    () => list.rows,
    () => list.last && set(rows.value),
  )

  return {
    rows,
    isAll,
    has,
    toggle: ({ invoiceDate }: PendingInvoicePeriod) => void (keys.delete(invoiceDate) || keys.add(invoiceDate)),
    toggleAll: () => set(isAll.value ? [] : list.rows),
    clear: () => keys.clear(),
  }
}
