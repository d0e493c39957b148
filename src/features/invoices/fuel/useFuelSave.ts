import type { V2Answer } from '@/core/api'
import { noResult, useSubmit } from '@/kit/submitting'
import { toast } from '@/platform/feedback'
import { usePage } from '@/platform/pages'
import { allFuelRows, fuelLists, type FuelKind, type FuelRow } from './fuelLists'

interface Form {
  send: () => Promise<V2Answer>
  check: () => string | false | undefined
  /** the row that it adds; none for a change, which can be sent again */
  added?: () => FuelRow
}

/** Saves a form, and leaves it for its list. */
export function useFuelSave(kind: FuelKind, custId: string, { send, check, added }: Form) {
  const page = usePage()
  const { nameOf, key } = fuelLists[kind]
  return useSubmit(send, {
    check,
    doubt: added && {
      subject: () => `fuel ${kind} ${custId}`,
      form: added,
      note: () => ({ name: nameOf(added()) }),
      lookalikes: async ({ name }) =>
        (await allFuelRows(kind, custId)).filter((row) => nameOf(row) === name).map((row) => row[key]),
      foundText: ({ name }) => `${name}已添加`,
      found: (_, isSame) => isSame && page.back(),
    },
    done: ({ msg }) => toast(msg || '操作成功'),
    wait: 300,
    leave: () => page.back(),
    unknown: noResult,
  })
}
