/*
 * Builds the trade book of merchants and stores, and the subject for its result page. The chosen
 * scope and days become request fields, which bring one answer with sums for the whole choice and
 * further answers with pages of rows. A row in turn becomes a card and the arguments of the result
 * page. There `selectType` is read back to restore the kind of scope, so `argumentsOf` and
 * `merchantSubject` must agree that '2' means stores.
 */
import { Api } from '@/core/api'
import { clock } from '@/core/clock'
import { isStoreLogin } from '@/core/stores'
import { offeredTypes, periodHint } from '@/features/statistics/period'
import { chainOf, shopKey } from '@/features/statistics/shopSums'
import { sumFigures, type TradeSums } from '@/features/transactions/transactions'
import { kindsOf, scopeOf, type MrchRow } from '@/kit/choice'
import { businessDay } from '@/kit/dates'
import { byPages, usePagedList } from '@/kit/lists'
import type { Query } from '@/platform/pages'
import { pageFields, stampsOf, timeFields, tradeFigures, wholeDays } from './book'
import type { Book, BookSums, Question } from './book'
import type { Subject } from './results'
import ShopPopup from './ShopPopup.vue'

interface ShopRow extends MrchRow, BookSums {
  /** "1": no longer bound */
  isUnbind?: string
  /** "0": its day begins at the hour `scTime` */
  isScCust?: string
  scTime?: string
}

/**
 * A function, so that `kindsOf()` is asked whenever a head is built and not once at import.
 */
const headNow = () => ({ title: '商户交易', Popup: ShopPopup, kinds: kindsOf() })

function useList(question: () => Question) {
  const ofAll = Api.request.getMercTradeSum<TradeSums | undefined>()
  const ofEach = Api.request.getMercTradeSumRecord<ShopRow[]>()
  // At most one id list is filled: stores ['7'] give an empty `custIdList`, `storeIdList` ['7']
  // and `searchType` 2. With no ids both lists are empty, and `searchType` alone tells the two
  // kinds apart.
  function fieldsOf({ scope, days }: Question) {
    const isStore = scope.kind === 'store'
    return {
      custIdList: isStore ? [] : scope.ids,
      storeIdList: isStore ? scope.ids : [],
      searchType: isStore ? 2 : 1,
      scType: days.SC_TYPE || '1',
      ...timeFields(days),
    }
  }
  // Rows and totals get the same `fieldsOf`, so the sums belong to the listed choice; only the
  // rows are paged. An answer without `data` gives empty sums.
  return usePagedList<ShopRow, TradeSums, Question>(
    (page, size, asked) => ofEach.runAsync({ ...fieldsOf(asked), ...pageFields(page, size) }).then(byPages()),
    { question, keyOf: shopKey, totals: (asked) => ofAll.runAsync(fieldsOf(asked)).then(({ data = {} }) => data) },
  )
}

export const merListHelper = (): Book<ShopRow, TradeSums> => ({
  head: headNow(),
  start: scopeOf([], true, isStoreLogin()),
  dialog: { hint: periodHint, types: offeredTypes() },
  tellsOfCut: true,
  useList,
  totalsOf: (totals) => sumFigures(totals, ['金额：', '笔数：', '手续费：']),
  cardOf(row, { kind }) {
    const { ids, title: name } = scopeOf([row], false, kind === 'store')
    const marks = { dayCut: row.isScCust === '0', unbound: row.isUnbind === '1' }
    return { id: ids[0]!, name, line: ids[0]!, figures: tradeFigures(row), ...marks }
  },
  chainOf,
  results: 'pages/home/books/merchant/merchantFilterResult',
  // The stamps are reckoned from this row's own `scTime`, so two shops in one list can open with
  // different times for the same days.
  argumentsOf: ({ scTime = '' }, { scope, days }) => ({
    ...stampsOf(businessDay(scTime, clock.now()).shift(wholeDays(days))),
    selectType: scope.kind === 'store' ? '2' : '1',
    scTime,
  }),
})

export const merchantSubject = ({ selectType }: Query): Subject => ({
  head: headNow(),
  everyone: scopeOf([], true, selectType === '2'),
  field: 'CUST_ID',
  form: 'pages/home/books/merchant/merchantFilter',
})
