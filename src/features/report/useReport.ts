import { computed, ref, shallowRef, type Ref } from 'vue'
import { Api } from '@/core/api'
import { clock } from '@/core/clock'
import { formatDate, toValidDate } from '@/core/dates'
import type { Scope } from '@/kit/choice'
import type { Period } from '@/kit/dates'
import { useRecord } from '@/kit/reading'
import { periodsOf, pickedPeriod, reportQuery, type ReportPeriod, type ReportPeriodType } from './periods'
import { trendsOf, type Part, type SumsAnswer, type TrendsAnswer } from './report'

/** The report of a scope. Each tab shows the period of the business day, until the user picks another there. */
export function useReport(scope: Ref<Scope>) {
  const findToday = useToday(scope)

  const type = ref<ReportPeriodType>(0)
  const today = shallowRef<Date>()
  const picked = ref<Partial<Record<ReportPeriodType, ReportPeriod>>>({})
  const period = computed(() => picked.value[type.value] ?? (today.value && periodsOf(today.value)[type.value]))

  /** the beginning of the period that was asked for last */
  const asked = ref<string>()
  function usePart<Data>(load: (whose: Scope, when: ReportPeriod) => Promise<Data>) {
    const read = useRecord(async () => {
      const whose = scope.value
      if (!picked.value[type.value]) {
        const day = await findToday()
        // the next scope has been chosen, and has a day of its own
        if (scope.value !== whose) return
        today.value = day
      }
      const when = period.value
      if (!when) return
      asked.value = when.dateStart
      return { part: await load(whose, when), dateStart: when.dateStart }
    })
    const part: Part<Data> = {
      get data() {
        return !read.failed && read.data?.dateStart === asked.value ? read.data?.part : undefined
      },
      get loading() {
        return read.loading
      },
      get failed() {
        return read.failed
      },
      retry: () => refresh(),
    }
    return { read, part }
  }

  const ofSums = Api.request.getMercReportSum<SumsAnswer | undefined>()
  const ofTrends = Api.request.getMercTradeReport<TrendsAnswer | undefined>()
  const sums = usePart(async (...question) => (await ofSums.runAsync(reportQuery(...question))).data ?? {})
  const trends = usePart(async (whose, when) => {
    const { data = {} } = await ofTrends.runAsync(reportQuery(whose, when))
    return trendsOf(data, when.type, whose.kind === 'store')
  })
  async function ask(step: 'reload' | 'refresh') {
    await Promise.all([sums.read[step](), trends.read[step]()])
  }
  const reload = () => ask('reload')
  const refresh = () => ask('refresh')

  function changeDate(chosen: Period) {
    picked.value[type.value] = pickedPeriod(type.value, chosen)
    void reload()
  }

  return { type, period, sums: sums.part, trends: trends.part, reload, refresh, changeDate }
}

/**
 * The backend names the business day of one merchant or store, or of all; several have that of the first. It changes at a
 * full hour. Where it was not named, it is asked for again, and the phone's date serves that retry alone.
 */
function useToday(scope: Ref<Scope>) {
  const { runAsync } = Api.request.getCheckScCus<{ currentDate?: string }>({ hideLoading: true })
  async function ask(whose: object) {
    const { data } = await runAsync(whose)
    return data && (toValidDate(data.currentDate) ?? clock.now())
  }

  let told: { question: string; day: Promise<Date | undefined>; isLost: boolean } | undefined
  return () => {
    const { kind, ids } = scope.value
    const whose = { [kind === 'store' ? 'storeIdList' : 'custIdList']: ids[0] ?? '' }
    const question = JSON.stringify([whose, formatDate(clock.now(), 'YYYYMMDDHH')])
    const before = told?.question === question ? told : undefined
    if (before && !before.isLost) return before.day

    const day = ask(whose)
    const answered = day.catch(() => undefined)
    told = { question, day: before ? answered.then((day) => day ?? clock.now()) : day, isLost: false }
    const asked = told
    void answered.then((day) => (asked.isLost = !day))
    return asked.day
  }
}
