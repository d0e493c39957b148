import { formatDate, toValidDate } from '@/core/dates'

export type DateMode = 'datetime' | 'date' | 'year-month' | 'year' | 'time'
/** "HH:mm" or "HH:mm:ss" in "time" mode, else milliseconds */
export type WheelValue = string | number

const units = { year: '年', month: '月', day: '日', hour: '时', minute: '分', second: '秒' }
export type WheelType = keyof typeof units
const types = Object.keys(units) as WheelType[]
export const withUnit = (type: WheelType, value: string) => value + units[type]

export interface WheelRules {
  mode: DateMode
  /** milliseconds */
  minDate: number
  maxDate: number
  minHour: number
  maxHour: number
  minMinute: number
  maxMinute: number
  minSecond: number
  maxSecond: number
  /** of the time only the hour */
  showHours?: boolean
  showSeconds?: boolean
  /** picks the values to offer */
  filter?: (type: WheelType, values: string[]) => string[]
  /** what a value is shown as; the only digits in it are the value's */
  formatter: (type: WheelType, value: string) => string
}

/** What a page gives to the pickers. */
export interface DatePickerProps extends Partial<Omit<WheelRules, 'minDate' | 'maxDate'>> {
  /** a text, milliseconds or a date; wins over `modelValue` */
  value?: unknown
  modelValue?: unknown
  /** the same; fifty years around now when left out */
  minDate?: unknown
  maxDate?: unknown
  /** a confirmed value is not written back */
  clearDate?: boolean
}

const two = (n: number) => String(n).padStart(2, '0')
const clamp = (n: number, min: number, max: number) => Math.min(Math.max(n, min), max)
const partsOf = (moment: number) => formatDate(new Date(moment), 'YYYY-M-D-H-m-s').split('-').map(Number)

function wheelTypes({ mode, showHours, showSeconds }: WheelRules) {
  const dateOnly = { year: 1, 'year-month': 2, date: 3, datetime: 0, time: 0 }[mode]
  return types.slice(mode === 'time' ? 3 : 0, dateOnly || (showHours ? 4 : showSeconds ? 6 : 5))
}

/** Brings a value within the bounds; what is no date becomes the earliest one. */
export function correct(value: unknown, rules: WheelRules): WheelValue {
  if (rules.mode !== 'time') return clamp(+(toValidDate(value) ?? rules.minDate), rules.minDate, rules.maxDate)
  const text = String(value ?? '')
  if (text && !text.includes(':')) console.warn('时间错误，请传递如12:24的格式')
  const given = text.includes(':') ? text.split(':').map(Number) : []
  const parts = timeBounds(rules).map(([min, max], i) => clamp(given[i] || 0, min, max))
  return parts
    .slice(0, rules.showSeconds ? 3 : 2)
    .map(two)
    .join(':')
}

type Bounds = [min: number, max: number]
const timeBounds = (rules: WheelRules): Bounds[] => [
  [rules.minHour, rules.maxHour],
  [rules.minMinute, rules.maxMinute],
  [rules.minSecond, rules.maxSecond],
]

/** A wheel stops at the earliest and the latest date only where all wheels before it stand there. */
function dateBounds(at: number[], rules: WheelRules): Bounds[] {
  const min = partsOf(rules.minDate)
  const max = partsOf(rules.maxDate)
  const days = new Date(at[0]!, at[1]!, 0).getDate()
  const open: Bounds[] = [
    [min[0]!, max[0]!],
    [1, 12],
    [1, days],
    [0, 23],
    [0, 59],
  ]
  const stands = (edge: number[], i: number) => edge.slice(0, i).every((part, n) => part === at[n])
  return [
    ...open.map(([from, to], i): Bounds => [stands(min, i) ? min[i]! : from, stands(max, i) ? max[i]! : to]),
    [rules.minSecond, rules.maxSecond],
  ]
}

/** The texts on the wheels, and where each stands, for a corrected value. */
export function wheelsFor(value: WheelValue, rules: WheelRules) {
  const isTime = typeof value === 'string'
  const at = isTime ? value.split(':').map(Number) : partsOf(value)
  const bounds = isTime ? timeBounds(rules) : dateBounds(at, rules)
  const wheels = wheelTypes(rules).map((type, i) => {
    const write = (n: number) => (type === 'year' ? String(n) : two(n))
    const [from, to] = bounds[i]!
    const values = Array.from({ length: to - from + 1 }, (_, n) => write(from + n))
    const texts = (rules.filter?.(type, values) ?? values).map((text) => rules.formatter(type, text))
    return { texts, index: Math.max(texts.indexOf(rules.formatter(type, write(at[i]!))), 0) }
  })
  return { columns: wheels.map(({ texts }) => texts), indexs: wheels.map(({ index }) => index) }
}

/** The value that stands on the wheels, not yet corrected. */
export function readWheels(columns: string[][], indexs: number[], rules: WheelRules): WheelValue {
  const parts = wheelTypes(rules).map((type, i) => readText(type, columns[i]?.[indexs[i]!] ?? ''))
  if (rules.mode === 'time') return [...parts, 0].slice(0, 3).join(':')
  const [year, month = 1, day = 1, hour = 0, minute = 0, second = 0] = parts
  const days = new Date(year!, month, 0).getDate()
  return +new Date(year!, month - 1, Math.min(day, days), hour, minute, second)
}

function readText(type: WheelType, text: string) {
  const digits = text.match(/\d+/g) ?? []
  if (digits.length === 1 && (type === 'year' || digits[0]!.length <= 2)) return +digits[0]!
  console.warn('请勿在过滤或格式化函数时添加数字')
  return 0
}
