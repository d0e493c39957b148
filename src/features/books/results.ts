import { tradeQuery, type TradeFilter } from '@/features/transactions/tradeQuery'
import type { Scope } from '@/kit/choice'
import type { RoutePath } from '@/platform/pages'
import type { Head } from './book'

/** The field of a filter that holds whose trades they are. */
export type SubjectField = 'CUST_ID' | 'CASH_ID' | 'WAITER_LOGIN'

/** All that tells the results of one book of trades from those of another. */
export interface Subject {
  head: Head
  /** what the page begins with: the kind of its scope, and the title of one that names nobody */
  everyone: Scope
  field: SubjectField
  /** the answer's cut hour is not read */
  calendarDays?: boolean
  /** under the last day, in place of the usual line */
  end?: string
  form: RoutePath
}

/** Merchants and stores are the scope of a query; desks and staff only narrow it. */
export function resultQuery(field: SubjectField, filter: TradeFilter, scope: Scope) {
  if (field === 'CUST_ID') return tradeQuery(filter, scope)
  const mayLeaveStoresOut = field === 'WAITER_LOGIN' && scope.kind === 'merchant'
  return tradeQuery({
    ...filter,
    [field]: scope.ids.join(','),
    includeStore: mayLeaveStoresOut ? filter.includeStore : undefined,
  })
}
