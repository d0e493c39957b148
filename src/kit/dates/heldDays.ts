import { dayEnd, formatDate, toValidDate } from '@/core/dates'
import { currentWindow, type ChosenWindow, type WindowRules } from './windows'

/** A window in a record of texts: "YYYYMMDD", and as many digits more as it is exact to. */
interface Held {
  fastDate: number
  ORDER_TIME_S: string
  ORDER_TIME_E: string
}
export const heldWindow = ({ fastDate, ORDER_TIME_S, ORDER_TIME_E }: Held): ChosenWindow => {
  const end = toValidDate(ORDER_TIME_E)!
  return { start: toValidDate(ORDER_TIME_S)!, end: ORDER_TIME_E.length < 14 ? dayEnd(end) : end, quick: fastDate }
}
/** What such a record asks for now. */
export function currentDays<Filter extends Held>(filter: Filter, now: Date, rules?: WindowRules): Filter {
  if (filter.fastDate < 0) return filter
  const { start, end } = currentWindow(heldWindow(filter), now, rules)
  const pattern = 'YYYYMMDDHHmmss'.slice(0, filter.ORDER_TIME_S.length)
  return { ...filter, ORDER_TIME_S: formatDate(start, pattern), ORDER_TIME_E: formatDate(end, pattern) }
}
