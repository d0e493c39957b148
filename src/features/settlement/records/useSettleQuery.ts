import { shallowRef } from 'vue'
import type { Scope } from '@/kit/choice'
import { currentQuery, queryOf, type Days, type SettleQuery } from './source'

/** A page's merchants and query with their list. They change only together, so no figure stands under another's name. */
export function useSettleQuery<List extends { reload: () => unknown }>(
  useList: (query: () => SettleQuery) => List,
  start: Scope,
  days?: Partial<Days>,
) {
  const scope = shallowRef(start)
  const query = shallowRef(queryOf(start.ids, days?.begin, days?.end))
  const list = useList(() => currentQuery(query.value))

  function change(changes: Partial<SettleQuery>) {
    query.value = { ...query.value, ...changes, ids: scope.value.ids }
    void list.reload()
  }
  function changeScope(chosen: Scope) {
    scope.value = chosen
    change({})
  }
  return { scope, query, list, change, changeScope }
}
