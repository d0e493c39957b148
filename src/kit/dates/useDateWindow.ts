import { reactive, toValue, type MaybeRefOrGetter } from 'vue'
import { clock } from '@/core/clock'
import { addDays, addYears, dayEnd, dayStart, formatDate, toValidDate } from '@/core/dates'
import { businessDay, type DateRange } from './businessDay'
import type { DateLimits } from './periods'
import { pickDate, type Precision } from './pickDate'

export interface WindowRules {
  /** the most days from the first to the last, counting both; 32 when left out */
  span?: number
  /** the earliest day to begin with; a year back when left out */
  earliest?: (now: Date) => Date
  precision?: MaybeRefOrGetter<Precision>
  /** the hour at which the business day begins */
  cut?: MaybeRefOrGetter<string | undefined>
  /** the window ends at this very moment, not with today */
  untilNow?: boolean
  /** a picked start leaves the end where it is, be that before it */
  keepsEnd?: boolean
  /** either end may stay empty, and may be any day; there are no quick choices */
  optional?: boolean
}

export const quickTexts = ['今日', '近7天', '近30天']
const quickDays = [0, 6, 29]

export function quickWindow(quick: number, rules: WindowRules, now: Date): DateRange {
  const first = addDays(now, -quickDays[quick]!)
  if (rules.untilNow) return { start: quick ? first : dayStart(now), end: now }
  return businessDay(toValue(rules.cut), now).shift({ start: dayStart(first), end: dayEnd(now) })
}

/** The quick choice whose window this is, or -1. */
export const quickOf = ({ start, end }: DateRange, rules: WindowRules, now: Date) =>
  quickDays.findIndex((_, quick) => {
    const own = quickWindow(quick, rules, now)
    return +own.start === +start && +own.end === +end
  })

export const startLimits = (rules: WindowRules, now: Date): DateLimits => ({
  min: dayStart(rules.earliest?.(now) ?? addYears(now, -1)),
  max: lastMoment(now, rules, now),
})
export const endLimits = (start: Date, rules: WindowRules, now: Date): DateLimits => ({
  min: rules.untilNow ? start : dayStart(start),
  max: lastMoment(earlier(addDays(start, (rules.span ?? 32) - 1), now), rules, now),
})
/** Where the window ends when only its start has been picked: a week later, but not after today. */
export const endAfter = (start: Date, rules: WindowRules, now: Date) =>
  earlier(addDays(start, 6), rules.untilNow ? now : dayEnd(now))

const earlier = (a: Date, b: Date) => (a < b ? a : b)
const lastMoment = (day: Date, rules: WindowRules, now: Date) =>
  rules.untilNow ? day : businessDay(toValue(rules.cut), now).endOf(day)

/** From when to when a list reaches: a quick choice, or picked by hand. `<DateWindowFields :dates>` shows it. */
export function useDateWindow(rules: WindowRules = {}) {
  const dates = reactive({
    ...quickWindow(0, rules, clock.now()),
    /** the quick choice that it is, or -1 */
    quick: rules.optional ? -1 : 0,
    optional: !!rules.optional,
    empty: { start: !!rules.optional, end: !!rules.optional },
    get precision(): Precision {
      return toValue(rules.precision) ?? 'day'
    },
    text: (which: keyof DateRange, pattern: string): string =>
      dates.empty[which] ? '' : formatDate(dates[which], pattern),
    pickQuick(quick: number) {
      Object.assign(dates, quickWindow(quick, rules, clock.now()), { quick })
    },
    async pickStart() {
      const now = clock.now()
      const start = await pick('选择开始时间', dates.start, startLimits(rules, now))
      if (!start) return
      put(start, rules.keepsEnd ? dates.end : endAfter(start, rules, now))
      dates.empty = { start: false, end: false }
    },
    async pickEnd() {
      const end = await pick('选择结束时间', dates.end, endLimits(dates.start, rules, clock.now()))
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
    wholeDays: () => void Object.assign(dates, { start: dayStart(dates.start), end: dayEnd(dates.end) }),
  })

  const pick = (title: string, value: Date, limits: DateLimits) =>
    pickDate({ title, value, ...(rules.optional ? {} : limits), precision: dates.precision })

  function put(start: Date, end: Date, quick = -1) {
    Object.assign(dates, { start, end: dates.precision === 'day' ? dayEnd(end) : end, quick })
  }
  return dates
}
export type DateWindow = ReturnType<typeof useDateWindow>
