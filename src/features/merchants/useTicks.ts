import { useChoice } from '@/kit/choice'
import { quietly } from '@/platform/feedback'

/** What the user has ticked to bind. */
export function useTicks<Row>(idOf: (row: Row) => string) {
  const choice = useChoice({ idOf })
  const has = (row: Row) => choice.isChecked(idOf(row))
  return {
    has,
    turn: (row: Row) => choice.setChecked(row),
    clear: () => choice.start(),
    /** in the order of the taps */
    ids: () => choice.selectedArray.map(idOf),
    idsIn: (rows: Row[]) => rows.filter(has).map(idOf),
    /** After a binding without an answer: what has been bound leaves the list, and its tick with it. */
    async recheck(list: { rows: Row[]; failed: boolean; renew: () => Promise<void> }) {
      await quietly(list.renew)
      if (!list.failed) choice.start(list.rows.filter(has))
    },
  }
}
