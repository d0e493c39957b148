import { expect, test } from 'vitest'
import { splashAdvertCount as count, type SplashAdvertConfig } from './splashAd'

const at = (time: string, day = '2026-12-26') => new Date(`${day}T${time}`)
const last = '20261226120000'
const day: SplashAdvertConfig = { timePeriodList: [{ timePeriodStart: '08:00:00', timePeriodEnd: '200000' }] }

test.each<[string, SplashAdvertConfig | undefined, string, string, Date, number | undefined]>([
  ['nothing is configured', undefined, '', '', at('12:00:00'), undefined],
  ['the first launch ever', { intervalMin: '30' }, '', '', at('12:00:00'), 1],
  ['a second before the interval is over', { intervalMin: '30' }, last, '1', at('12:29:59'), undefined],
  ['when the interval is over', { intervalMin: '30' }, last, '1', at('12:30:00'), 2],
  ['the second launch of one a day', { showCoutDaily: '1' }, last, '1', at('12:30:00'), 2],
  ['the third launch of one a day', { showCoutDaily: '1' }, last, '2', at('12:30:00'), undefined],
  ['the count starts anew the next day', { showCoutDaily: '1' }, last, '2', at('08:00:00', '2026-12-27'), 1],
  ['before the period', day, '20261225120000', '1', at('07:59:59'), undefined],
  ['in the period', day, '20261225120000', '1', at('08:00:01'), 1],
  ['at the end of the period', day, '20261225120000', '1', at('20:00:00'), undefined],
])('%s', (_, config, before, times, now, expected) => {
  expect(count(config, before, times, now)).toBe(expected)
})
