import { toValue, type MaybeRefOrGetter } from 'vue'
import { addDays, addYears, dayEnd, dayStart } from '@/core/dates'
import { businessDay, type DateRange } from './businessDay'
import type { DateLimits } from './periods'
import type { Precision } from './pickDate'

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

/** A window as it is held. A quick choice is a rule, not its result: what it means now is `currentWindow`. */
export interface ChosenWindow extends DateRange {
  /** 0 today, 1 the last 7 days, 2 the last 30, -1 picked by hand */
  quick: number
}

export const quickTexts = ['今日', '近7天', '近30天']
const quickDays = [0, 6, 29]

export function quickWindow(quick: number, rules: WindowRules, now: Date): DateRange {
  const first = addDays(now, -quickDays[quick]!)
  if (rules.untilNow) return { start: quick ? first : dayStart(now), end: now }
  return businessDay(toValue(rules.cut), now).shift({ start: dayStart(first), end: dayEnd(now) })
}

/** The window of a quick choice always holds the present moment: counted on an earlier day, it moves on by whole days. */
export function currentWindow(held: ChosenWindow, now: Date, rules: WindowRules = {}): ChosenWindow {
  const { start, end, quick } = held
  if (quick < 0) return held
  if (rules.untilNow) return { ...quickWindow(quick, rules, now), quick }
  let days = 0
  while (+addDays(end, days) + 1000 <= +now) days++
  return days ? { start: addDays(start, days), end: addDays(end, days), quick } : held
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
/** Where the window ends when only its start has been picked: a week later, but not after today if that has begun. */
export function endAfter(start: Date, rules: WindowRules, now: Date) {
  const week = addDays(start, 6)
  const cap = [rules.untilNow ? now : dayEnd(now), lastMoment(now, rules, now)].find((last) => last >= start)
  return cap ? earlier(week, cap) : week
}

const earlier = (a: Date, b: Date) => (a < b ? a : b)
const lastMoment = (day: Date, rules: WindowRules, now: Date) =>
  rules.untilNow ? day : businessDay(toValue(rules.cut), now).endOf(day)
