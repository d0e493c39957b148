import { clock } from '@/core/clock'
import { formatValidDate, startOf, toValidDate } from '@/core/dates'
import { askWith } from '@/kit/dialogs/ask'
import { toast } from '@/platform/feedback'
import AskedPicker from './AskedPicker.vue'
import type { DateRange } from './businessDay'
import type { DateLimits } from './periods'
import QuorelDatetimePicker from './QuorelDatetimePicker.vue'
import QuorelDatetimeRangepicker from './QuorelDatetimeRangepicker.vue'

/** the smallest part that is picked */
export type Precision = 'year' | 'month' | 'day' | 'hour' | 'minute' | 'second'
const modes: Record<Precision, object> = {
  year: { mode: 'year' },
  month: { mode: 'year-month' },
  day: { mode: 'date' },
  hour: { showHours: true },
  minute: {},
  second: { showSeconds: true },
}
/** how such a date is shown */
export const patterns: Record<Precision, string> = {
  year: 'YYYY',
  month: 'YYYY-MM',
  day: 'YYYY-MM-DD',
  hour: 'YYYY-MM-DD HH',
  minute: 'YYYY-MM-DD HH:mm',
  second: 'YYYY-MM-DD HH:mm:ss',
}
interface Options extends DateLimits {
  title: string
  precision?: Precision
}
const optionsOf = ({ title, min, max, precision = 'day' }: Options) => ({
  title,
  minDate: min,
  maxDate: max,
  ...modes[precision],
})

interface DateOptions extends Options {
  value?: unknown
  /** what is wrong with a date, in words; the picker says so and stays open */
  check?: (date: Date) => string | false
}

/** Asks for a date; undefined when the user cancels. It begins at `value`, a date in any form, else now. */
export const pickDate = ({ value = clock.now(), check, ...o }: DateOptions) =>
  askWith<Date>(AskedPicker, {
    picker: QuorelDatetimePicker,
    options: { ...optionsOf(o), value },
    take(picked: { value: number }) {
      const date = startOf(new Date(picked.value), o.precision ?? 'day')
      const problem = check?.(date)
      if (problem) toast(problem)
      else return date
    },
  })

/** the end of what never ends: "长期" */
export const longTerm = '22000101'

interface RangeOptions extends Options {
  /** dates in any form */
  start?: unknown
  end?: unknown
  /** offers "长期" too: then the range ends on that day */
  longTerm?: boolean
  /** where the end may lie, when `min` and `max` hold for the start alone */
  endLimits?: Required<DateLimits>
  /** how the two dates are written above the wheels */
  pattern?: string
  tips?: string
  /** what is wrong with a range, in words; the picker says so and stays open */
  check?: (range: DateRange) => string | false
}

/** Asks for a start and an end; undefined when the user cancels. */
export const pickRange = ({ start, end, endLimits, tips, check = wrongOrder, ...o }: RangeOptions) => {
  const wasLong = formatValidDate(end, 'YYYYMMDD') === longTerm
  return askWith<DateRange>(AskedPicker, {
    picker: QuorelDatetimeRangepicker,
    options: {
      ...optionsOf(o),
      tips,
      // unticked, it has no end yet
      value: [start, wasLong ? endLimits?.min : end],
      endLimits: endLimits && { minDate: endLimits.min, maxDate: endLimits.max },
      rangeTimeFormatter: o.pattern ?? patterns[o.precision ?? 'day'],
      rangeMode: o.longTerm ? 'range-longcheckable' : 'range',
      defaultLongChecked: wasLong,
    },
    take([first, last]: unknown[], isLong: boolean) {
      const range = { start: toValidDate(first), end: toValidDate(isLong ? longTerm : last) }
      const problem = isWhole(range) ? check(range) : isLong ? '请选择开始时间' : '请选择开始时间和结束时间'
      if (problem) toast(problem)
      else return range
    },
  })
}
const isWhole = (range: Partial<DateRange>): range is DateRange => !!range.start && !!range.end
export const wrongOrder = ({ start, end }: DateRange) => start > end && '开始时间不能大于结束时间'
