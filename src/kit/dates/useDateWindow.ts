import { reactive, ref, toValue, type Ref } from 'vue'
import { clock } from '@/core/clock'
import { dayEnd, dayStart, formatDate, toValidDate } from '@/core/dates'
import type { DateRange } from './businessDay'
import type { DateLimits } from './periods'
import { pickDate, wrongOrder, type Precision } from './pickDate'
import { useNow } from './useNow'
import {
  currentWindow,
  endAfter,
  endLimits,
  quickWindow,
  startLimits,
  type ChosenWindow,
  type WindowRules,
} from './windows'

/**
 * From when to when a list reaches: a quick choice, or picked by hand. `<DateWindowFields :dates>` shows it. A page that
 * keeps it among other choices hands it in as `held`.
 */
export function useDateWindow(
  rules: WindowRules = {},
  held: Ref<ChosenWindow> = ref({ ...quickWindow(0, rules, clock.now()), quick: rules.optional ? -1 : 0 }),
) {
  const now = useNow()
  const current = () => currentWindow(held.value, now.value, rules)
  const dates = reactive({
    get start() {
      return current().start
    },
    get end() {
      return current().end
    },
    /** the quick choice that it is, or -1 */
    get quick() {
      return held.value.quick
    },
    optional: !!rules.optional,
    empty: { start: !!rules.optional, end: !!rules.optional },
    get precision(): Precision {
      return toValue(rules.precision) ?? 'day'
    },
    text: (which: keyof DateRange, pattern: string): string =>
      dates.empty[which] ? '' : formatDate(dates[which], pattern),
    pickQuick(quick: number) {
      held.value = { ...quickWindow(quick, rules, clock.now()), quick }
    },
    async pickStart() {
      const now = clock.now()
      const start = await pick('选择开始时间', dates.start, startLimits(rules, now))
      if (!start) return
      put(start, rules.keepsEnd ? dates.end : endAfter(start, rules, now))
      dates.empty = { start: false, end: false }
    },
    async pickEnd() {
      const isWrong = (end: Date) => !dates.empty.start && wrongOrder({ start: dates.start, end: whole(end) })
      const end = await pick('选择结束时间', dates.end, endLimits(dates.start, rules, clock.now()), isWrong)
      if (!end) return
      put(dates.start, end)
      dates.empty.end = false
    },
    /** What a page holds, as dates or texts; a text that is no date changes nothing, or empties an optional end. */
    set(start: unknown, end: unknown, quick = -1) {
      put(toValidDate(start) ?? dates.start, toValidDate(end) ?? dates.end, quick)
      if (rules.optional) dates.empty = { start: !toValidDate(start), end: !toValidDate(end) }
    },
    /** for when hours are no longer, or not yet, part of the choice */
    wholeDays() {
      held.value = { start: dayStart(dates.start), end: dayEnd(dates.end), quick: dates.quick }
    },
  })

  const pick = (title: string, value: Date, limits: DateLimits, check?: (date: Date) => string | false) =>
    pickDate({ title, value, ...(rules.optional ? {} : limits), precision: dates.precision, check })

  const whole = (end: Date) => (dates.precision === 'day' ? dayEnd(end) : end)
  function put(start: Date, end: Date, quick = -1) {
    held.value = { start, end: whole(end), quick }
  }
  return dates
}
export type DateWindow = ReturnType<typeof useDateWindow>
