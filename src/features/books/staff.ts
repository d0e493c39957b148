/*
 * Builds the trade book of staff, and the subject for its result page. The numbers of staff in the
 * query decide which side is shown first and what the popup offers; scope and days then become the
 * request for a page of rows. The arguments of a tapped row carry `popSelectType` and
 * `chooseStore`, from which `staffSubject` restores the popup and the kind of scope.
 */
import { Api } from '@/core/api'
import { clock } from '@/core/clock'
import { addDays } from '@/core/dates'
import { roleTypeName } from '@/features/staff/roles/roles'
import { periodHint } from '@/features/statistics/period'
import { businessDay } from '@/kit/dates'
import { byPages, usePagedList } from '@/kit/lists'
import type { Query } from '@/platform/pages'
import { pageFields, stampsOf, timeFields, tradeFigures, wholeDays } from './book'
import type { Book, BookSums, Question } from './book'
import type { Subject } from './results'
import { allStaff, sidesOf, staffFields } from './staffSides'
import V2_MultiSelectStaffPopup from './V2_MultiSelectStaffPopup.vue'

interface WaiterRow extends BookSums {
  /** the login name */
  waiterId: string
  waiterName?: string
  roleType?: string
  /** the hour at which the day begins where she works */
  SC_TIME?: string
}
interface StaffTotals {
  count?: number
}

const title = '员工交易'

function useList(question: () => Question) {
  const { runAsync } = Api.request.getWaiterTradeSumRecord<WaiterRow[]>()
  async function load(page: number, size: number, { scope, days }: Question) {
    const each = await runAsync({ ...staffFields(scope), ...timeFields(days), ...pageFields(page, size) }).then(
      byPages(),
    )
    // The total number of rows comes with each page, so the only figure in the totals needs no
    // request of its own.
    return { ...each, totals: { count: each.total } }
  }
  return usePagedList<WaiterRow, StaffTotals, Question>(load, { question, keyOf: (row) => row.waiterId })
}

/** It is opened with how many staff the user has on each side. */
export function staffListHelper({ avaCustUserNum, avaStoreUserNum }: Query): Book<WaiterRow, StaffTotals> {
  // With 3 and 2 the popup offers 'all' and merchants come first; with 0 and 2 both values are
  // 'store'. A missing number becomes NaN, which is not above zero and so counts as nobody. With
  // nobody on either side the head has no popup.
  const { hasStaff, selectType, first } = sidesOf(Number(avaCustUserNum), Number(avaStoreUserNum))
  return {
    head: { title, Popup: hasStaff ? V2_MultiSelectStaffPopup : undefined, options: { selectType } },
    start: allStaff(first),
    dialog: { hint: periodHint, earliest: (now) => addDays(now, -40) },
    useList,
    totalsOf: ({ count }) => [{ label: '员工数：', value: count || 0 }],
    cardOf: (row) => ({
      id: row.waiterId,
      name: row.waiterName ?? '',
      line: `登录账户：${row.waiterId}`,
      figures: tradeFigures(row),
      role: { name: roleTypeName(row.roleType ?? ''), adminType: row.roleType },
    }),
    results: 'pages/home/books/staff/staffFilterResult',
    // `popSelectType` keeps what the popup may offer, `chooseStore` the side that was showing: a
    // user with staff on both sides who looks at stores passes on 'all' and '1'.
    argumentsOf: ({ roleType, SC_TIME }, { scope, days }) => ({
      ...stampsOf(businessDay(SC_TIME, clock.now()).shift(wholeDays(days), false)),
      roleType,
      popSelectType: selectType,
      chooseStore: scope.kind === 'store' ? '1' : '0',
    }),
  }
}

/**
 * A missing `chooseStore` reads as the merchant side. The popup is in single mode here, unlike in
 * the book.
 */
export const staffSubject = ({ popSelectType, chooseStore }: Query): Subject => ({
  head: { title, Popup: V2_MultiSelectStaffPopup, options: { selectType: popSelectType, mode: 'single' } },
  everyone: { kind: chooseStore === '1' ? 'store' : 'merchant', ids: [], title: '全部店员' },
  field: 'WAITER_LOGIN',
  calendarDays: true,
  form: 'pages/home/books/staff/staffFilter',
})
