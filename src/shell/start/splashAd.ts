import { clock } from '@/core/clock'
import { formatDate, toValidDate } from '@/core/dates'
import { useKeyValueStore } from '@/core/stores'
import { setSplashAdvert } from '@/platform/system'

/** When the splash advert may show. Times of day are written HH:mm:ss or HHmmss. */
export interface SplashAdvertConfig {
  intervalMin?: string
  showCoutDaily?: string
  timePeriodList?: { timePeriodStart: string; timePeriodEnd: string }[]
}

const number = (text: unknown) => Number.parseInt(String(text ?? '')) || 0
const day = (date: Date) => formatDate(date, 'YYYYMMDD')

function within({ timePeriodList: periods }: SplashAdvertConfig, now: Date) {
  const at = (time: string) => toValidDate(day(now) + time)
  return !periods?.length || periods.some((p) => at(p.timePeriodStart)! < now && now < at(p.timePeriodEnd)!)
}

/** How many launches of today have shown the advert once this one has; undefined: this one must not. */
export function splashAdvertCount(config: SplashAdvertConfig | undefined, last: string, count: string, now: Date) {
  if (!config) return undefined
  const before = toValidDate(last)
  if (!before) return number(count) + 1
  if (!within(config, now)) return undefined
  const today = day(before) === day(now) ? number(count) : 0
  const most = number(config.showCoutDaily)
  if (most > 0 && today > most) return undefined
  const minutes = Math.floor((+now - +before) / 60_000)
  return minutes >= number(config.intervalMin) ? today + 1 : undefined
}

function storedConfig(text: string): SplashAdvertConfig | undefined {
  try {
    return JSON.parse(text).data[0]
  } catch {
    return undefined
  }
}

/** Decides whether the phone may show its splash advert at the next start. */
export function checkSplashAd() {
  const { getStore, setStore } = useKeyValueStore()
  const now = clock.now()
  const config = storedConfig(getStore('splash-ad'))
  const count = splashAdvertCount(config, getStore('splash-ad-last-time'), getStore('splash-ad-times-today'), now)
  if (count !== undefined) {
    setStore('splash-ad-last-time', formatDate(now, 'YYYYMMDDHHmmss'))
    setStore('splash-ad-times-today', String(count))
  }
  setSplashAdvert(count !== undefined)
}
