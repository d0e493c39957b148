/*
 * Shows a calendar behind a button that opens it, taps texts as a user would and compares what the
 * last confirm handed over. The clock stands at 15 March 2025, 10:30, which decides what can be
 * chosen and where the current week ends. The properties are reactive, so a test can also change
 * them while the calendar is there.
 */
import { afterEach, expect, test } from 'vitest'
import { defineComponent, h, nextTick, reactive, useTemplateRef } from 'vue'
import { clock } from '@/core/clock'
import { toValidDate } from '@/core/dates'
import { seen, showPage } from '../testPage'
import type { CalendarProps } from './periods'
import QuorelCalendarCommon from './QuorelCalendarCommon.vue'

afterEach(() => clock.set())

/** what the calendar hands back on a confirm, after taps on these periods */
async function openCalendar(given: CalendarProps) {
  clock.set(toValidDate('2025-03-15 10:30'))
  const props = reactive(given)
  // Stays undefined until a confirm, so a calendar that hands over nothing cannot pass for one
  // that hands over an empty list.
  let handed: unknown
  await showPage(
    defineComponent(() => {
      const calendar = useTemplateRef<{ open: () => void }>('calendar')
      const onConfirm = (choice: unknown) => (handed = choice)
      return () => [
        h('button', { onClick: () => calendar.value!.open() }, '打开'),
        h(QuorelCalendarCommon, { ref: 'calendar', minDate: '20240701', ...props, onConfirm }),
      ]
    }),
  )
  async function tap(...texts: string[]) {
    for (const text of texts) {
      seen(text)!.click()
      // The next text may appear only once this tap has been rendered.
      await nextTick()
    }
    return handed
  }
  return { props, tap }
}

// A tap on a day already among `dates` takes it out, hence the empty list. The untouched week runs
// from Monday the 10th to today, the 15th, not to Sunday. A month range confirmed with its start
// alone can still be completed and confirmed again.
test.each<[CalendarProps, string[], unknown]>([
  [{ type: 'daterange' }, [], []],
  [{ type: 'daterange' }, ['3'], ['20250303', '']],
  [{ type: 'monthrange' }, ['2月', '3月'], ['202502', '202503']],
  [{ type: 'monthrange' }, ['2月', '确认', '3月'], ['202502', '202503']],
  [{ type: 'monthrange', curDateList: ['202407', '202501'] }, [], ['202407', '202501']],
  [{ type: 'date', curDate: '20250301' }, ['3'], '20250303'],
  [{ type: 'dates', curDateList: ['20250303'] }, ['3'], []],
  [{ type: 'week' }, [], ['20250310', '20250315']],
])('%j with taps on %j hands back %j', async (given, taps, choice) => {
  const { tap } = await openCalendar(given)
  expect(await tap('打开', ...taps, '确认')).toEqual(choice)
})

test('another type begins without a choice', async () => {
  const { props, tap } = await openCalendar({ type: 'monthrange', curDateList: ['202407', '202501'] })
  await tap('打开')
  // The months chosen before mean nothing as days, so the confirm must hand back an empty list.
  props.type = 'daterange'
  await nextTick()
  expect(await tap('确认')).toEqual([])
})
