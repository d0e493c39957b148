/*
 * Describes the cash desks as a book and as the subject of a results page. `cashListHelper`
 * supplies the requests, totals and cards of the list, and `deskSubject` the settings for the
 * results. Both share the same head and begin with all desks, a scope whose id list is empty.
 */
import { Api } from '@/core/api'
import { formatAmount } from '@/core/money'
import { isStoreLogin } from '@/core/stores'
import { periodHint } from '@/features/statistics/period'
import type { TradeSums } from '@/features/transactions/transactions'
import type { Scope } from '@/kit/choice'
import { byPages, usePagedList } from '@/kit/lists'
import { pageFields, stampsOf, timeFields, tradeFigures, wholeDays } from './book'
import type { Book, BookSums, Question } from './book'
import MultiSelectCashPopup from './MultiSelectCashPopup.vue'
import type { Subject } from './results'

interface DeskRow extends BookSums {
  cashNo: string
  cashName?: string
}
interface DeskTotals extends TradeSums {
  cashCount?: string | number
}

const head = { title: '收银台交易', Popup: MultiSelectCashPopup }
/** its kind says whose devices the form offers */
const allDesks = (): Scope => ({ kind: isStoreLogin() ? 'store' : 'merchant', ids: [], title: '全部收银台' })

/**
 * Rows and totals build their fields with the same `fieldsOf`, so they cover the same desks and
 * days; only the rows are paged.
 */
function useList(question: () => Question) {
  const ofAll = Api.request.getCashReportSum<DeskTotals | undefined>()
  const ofEach = Api.request.getCashTradeSum<DeskRow[]>()
  const fieldsOf = ({ scope, days }: Question) => ({ cashNoList: scope.ids, ...timeFields(days) })
  return usePagedList<DeskRow, DeskTotals, Question>(
    (page, size, asked) => ofEach.runAsync({ ...fieldsOf(asked), ...pageFields(page, size) }).then(byPages()),
    {
      question,
      keyOf: (row) => row.cashNo,
      // An answer without data becomes an empty object, from which `totalsOf` shows counts of 0.
      totals: (asked) => ofAll.runAsync(fieldsOf(asked)).then(({ data = {} }) => data),
    },
  )
}

/**
 * A function, so that `allDesks` looks at the login on each call and not once at import.
 */
export const cashListHelper = (): Book<DeskRow, DeskTotals> => ({
  head,
  start: allDesks(),
  dialog: { hint: periodHint },
  useList,
  totalsOf: ({ totalTxAmt, totalCount, cashCount }) => [
    { label: '金额：', value: formatAmount(totalTxAmt) },
    { label: '笔数：', value: totalCount || 0 },
    { label: '收银台数：', value: cashCount || 0 },
  ],
  cardOf: (row) => ({
    id: row.cashNo,
    name: row.cashName ?? '',
    line: `收银台编号：${row.cashNo}`,
    figures: tradeFigures(row),
  }),
  results: 'pages/home/books/cash/cashFilterResult',
  // The hours are dropped: 2026031508 to 2026031620 opens results from 20260315000000 to
  // 20260316235959.
  argumentsOf: (_, { days }) => stampsOf(wholeDays(days)),
})

export const deskSubject = (): Subject => ({
  head,
  everyone: allDesks(),
  field: 'CASH_ID',
  calendarDays: true,
  end: '',
  form: 'pages/home/books/cash/cashFilter',
})
