import { computed, ref, type Ref } from 'vue'
import { Api } from '@/core/api'
import { clock } from '@/core/clock'
import { toValidDate } from '@/core/dates'
import type { Scope } from '@/kit/choice'
import type { Period } from '@/kit/dates'
import { useRecord } from '@/kit/reading'
import { periodsOf, pickedPeriod, reportQuery, type ReportPeriodType } from './periods'
import { reportOf, type SumsAnswer, type TrendsAnswer } from './report'

/** The report of a scope. Each tab remembers its period, which at first is that of the business day. */
export function useReport(scope: Ref<Scope>) {
  const check = Api.request.getCheckScCus<{ currentDate?: string }>({ hideLoading: true })
  const sums = Api.request.getMercReportSum<SumsAnswer>()
  const trends = Api.request.getMercTradeReport<TrendsAnswer>()

  const type = ref<ReportPeriodType>(0)
  const periods = ref(periodsOf(clock.now()))
  /** until the backend has named the day, or the user goes on without it */
  const awaitsDay = ref(true)
  const period = computed(() => (awaitsDay.value ? undefined : periods.value[type.value]))

  async function askForDay() {
    const { kind, ids } = scope.value
    const { data } = await check.runAsync({ [kind === 'store' ? 'storeIdList' : 'custIdList']: ids.join() })
    if (!data || !awaitsDay.value) return
    periods.value = periodsOf(toValidDate(data.currentDate) ?? clock.now())
    awaitsDay.value = false
  }

  const read = useRecord(async () => {
    if (awaitsDay.value) await askForDay()
    const [whose, when] = [scope.value, period.value]
    if (!when) return
    const query = reportQuery(whose, when)
    const [{ data: summed = {} }, { data }] = await Promise.all([sums.runAsync(query), trends.runAsync(query)])
    return data && reportOf(summed, data, when.type, whose.kind === 'store')
  })

  /** after a tap on a tab, also on the one that is chosen */
  function showType() {
    if (read.failed) awaitsDay.value = false
    void read.reload()
  }

  function changeDate(picked: Period) {
    periods.value[type.value] = pickedPeriod(type.value, picked)
    awaitsDay.value = false
    void read.reload()
  }

  const report = computed(() => (read.failed ? undefined : read.data))
  return { type, period, read, report, showType, changeDate }
}
