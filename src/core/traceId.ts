import { clock } from './clock'
import { formatDate } from './dates'

/** Names one request in the backend's logs: the time, then a random number of six digits. */
export const makeTraceId = () =>
  formatDate(clock.now(), 'YYYYMMDDHHmmssSSS') + Math.floor(100_000 + Math.random() * 900_000)
