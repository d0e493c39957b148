/*
 * Runs useReport against a mocked backend and a clock set by hand, to check which business day the
 * sums are asked for. The day comes from one mock and shows up as the start date in the call to
 * another. The cases cover a new day, a change of scope and a day that was not named.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { ref } from 'vue'
import { clock } from '@/core/clock'
import { toValidDate } from '@/core/dates'
import type { Scope } from '@/kit/choice'
import { useReport } from './useReport'

/**
 * Vitest lifts the mock below above the imports, so the functions it uses have to be hoisted too.
 */
const backend = vi.hoisted(() => ({ check: vi.fn(), sums: vi.fn(), trends: vi.fn() }))
vi.mock('@/core/api', () => ({
  Api: {
    request: {
      getCheckScCus: () => ({ runAsync: backend.check }),
      getMercReportSum: () => ({ runAsync: backend.sums }),
      getMercTradeReport: () => ({ runAsync: backend.trends }),
    },
  },
}))
afterEach(() => {
  clock.set()
  vi.unstubAllGlobals()
})

const at = (time: string) => clock.set(toValidDate(`2026-03-${time}`))
const scope = ref<Scope>({ kind: 'merchant', ids: [], title: '' })
/**
 * Both answers are empty but present, so the parts have data once the first read, which starts by
 * itself, has ended.
 */
async function open() {
  backend.sums.mockResolvedValue({})
  backend.trends.mockResolvedValue({})
  const report = useReport(scope)
  await vi.waitUntil(() => !report.sums.loading && !report.trends.loading)
  return report
}
const lastDay = () => backend.sums.mock.lastCall?.[0].orderTimeBegin

test('pulled down after the next day has begun, it shows that; a day that was picked stays', async () => {
  at('16 23:50')
  backend.check.mockResolvedValue({ data: { currentDate: '20260316' } })
  const { sums, trends, refresh, changeDate } = await open()
  expect(lastDay()).toBe('20260316')

  // The new hour makes a new question, so the day is asked for again. Only the sums are lost, and
  // the trends keep their data.
  at('17 00:10')
  backend.check.mockResolvedValue({ data: { currentDate: '20260317' } })
  backend.sums.mockRejectedValueOnce(new Error('lost'))
  await refresh()
  expect([lastDay(), sums.data, sums.failed]).toEqual(['20260317', undefined, true])
  expect(trends.data).toBeDefined()

  // A picked day is used without asking for today, so the later clock changes nothing.
  changeDate({ title: '9', start: toValidDate('20260309')!, end: toValidDate('20260309')!, off: false })
  at('18 09:00')
  await refresh()
  expect(lastDay()).toBe('20260309')
})

test("the day of each scope is its own, that of several the first one's, however late another is told", async () => {
  at('16 02:00')
  const days: Record<string, string> = { '': '20260316', slow: '20260314', quick: '20260315' }
  backend.check.mockImplementation(async ({ custIdList }) => {
    if (custIdList === 'slow') await new Promise((goOn) => setTimeout(goOn, 20))
    return { data: { currentDate: days[custIdList] } }
  })
  const { period, sums, reload } = await open()
  expect(lastDay()).toBe('20260316')
  const choose = (...ids: string[]) => {
    scope.value = { kind: 'merchant', ids, title: '' }
    return reload()
  }
  // The day of "slow" comes 20 ms late, when the scope is already another, so that read stops
  // before it sets today. The second choice goes by its first id, "quick".
  await Promise.all([choose('slow'), choose('quick', 'slow')])
  expect([lastDay(), period.value?.dateStart, sums.data]).toEqual(['20260315', '20260315', {}])
})

// Both answers leave the period unknown, so no figures are asked for and both parts fail.
test.each([
  ['is lost', () => Promise.reject(new Error('lost'))],
  ['is empty', () => Promise.resolve({ data: null })],
])("where the backend's word on the day %s, a retry goes by the phone's", async (_, answer) => {
  at('16 18:30')
  // The count of calls below must start from zero, without those of earlier tests.
  backend.sums.mockClear()
  backend.check.mockImplementation(answer)
  const { sums, trends, refresh } = await open()
  expect([sums.failed, trends.failed, backend.sums.mock.calls.length]).toEqual([true, true, 0])
  await trends.retry()
  expect([sums.failed, trends.failed, lastDay()]).toEqual([false, false, '20260316'])
  // The phone's date served that one retry, so even within the same hour the backend is asked
  // again, and its 15th replaces the 16th.
  backend.check.mockResolvedValue({ data: { currentDate: '20260315' } })
  await refresh()
  expect(lastDay()).toBe('20260315')
})
