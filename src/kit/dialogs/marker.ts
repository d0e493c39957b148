import { clock } from '@/core/clock'
import { formatDate } from '@/core/dates'
import { useKeyValueStore } from '@/core/stores'

const dayForms = ['YYYYMMDD', 'YYYY-MM-DD', 'YYYY-M-D'] as const

/**
 * Remembers, across restarts and log-outs, that something need not be shown. With the form of a day it holds today's
 * date, and is set until midnight; with any other text it holds that text, and is set for good.
 */
export function marker(key: string, form: (typeof dayForms)[number] | (string & {}) = 'true') {
  const { getStore, setStore } = useKeyValueStore()
  const mark = () => (dayForms.some((day) => day === form) ? formatDate(clock.now(), form) : form)
  return {
    /** what was stored last; empty when nothing was */
    read: () => getStore(key),
    isSet: () => !!form && getStore(key) === mark(),
    set: () => setStore(key, mark()),
    clear: () => setStore(key, ''),
  }
}
export type Marker = ReturnType<typeof marker>
