import { computed, ref, shallowRef, type Ref } from 'vue'
import { Api } from '@/core/api'
import { clock } from '@/core/clock'
import { formatDate, toValidDate } from '@/core/dates'
import type { Scope } from '@/kit/choice'
import type { Period } from '@/kit/dates'
import { useRecord } from '@/kit/reading'
import { periodsOf, pickedPeriod, reportQuery, type ReportPeriod, type ReportPeriodType } from './periods'
import { reportOf, type SumsAnswer, type TrendsAnswer } from './report'

/** The report of a scope. Each tab shows the period of the business day, until the user picks another there. */
export function useReport(scope: Ref<Scope>) {
  const sums = Api.request.getMercReportSum<SumsAnswer | undefined>()
  const trends = Api.request.getMercTradeReport<TrendsAnswer | undefined>()
  const findToday = useToday(scope)

  const type = ref<ReportPeriodType>(0)
  const today = shallowRef<Date>()
  const picked = ref<Partial<Record<ReportPeriodType, ReportPeriod>>>({})
  const period = computed(() => picked.value[type.value] ?? (today.value && periodsOf(today.value)[type.value]))

  /** the beginning of the period that was asked for last */
  const asked = ref<string>()
  const read = useRecord(async () => {
    if (!picked.value[type.value]) today.value = await findToday()
    const [whose, when] = [scope.value, period.value]
    if (!when) return
    asked.value = when.dateStart
    const query = reportQuery(whose, when)
    const [{ data: summed = {} }, { data: trend = {} }] = await Promise.all([
      sums.runAsync(query),
      trends.runAsync(query),
    ])
    return { ...reportOf(summed, trend, when.type, whose.kind === 'store'), dateStart: when.dateStart }
  })

  function changeDate(chosen: Period) {
    picked.value[type.value] = pickedPeriod(type.value, chosen)
    void read.reload()
  }

  /** while another day's is on its way, none */
  const report = computed(() => (!read.failed && read.data?.dateStart === asked.value ? read.data : undefined))
  return { type, period, read, report, changeDate }
}

/** The backend names the business day, which changes at a full hour. Where it has not, the phone's date serves a retry. */
function useToday(scope: Ref<Scope>) {
  const { runAsync } = Api.request.getCheckScCus<{ currentDate?: string }>({ hideLoading: true })
  async function ask() {
    const { kind, ids } = scope.value
    const { data } = await runAsync({ [kind === 'store' ? 'storeIdList' : 'custIdList']: ids.join() })
    return data && (toValidDate(data.currentDate) ?? clock.now())
  }

  let told: { hour: string; day: Promise<Date | undefined> } | undefined
  return () => {
    const hour = formatDate(clock.now(), 'YYYYMMDDHH')
    if (told?.hour === hour) return told.day
    const asked = (told = { hour, day: ask() })
    void asked.day
      .catch(() => undefined)
      .then((day) => {
        if (!day) asked.day = Promise.resolve(clock.now())
      })
    return asked.day
  }
}
