/*
 * Carries rows between the desk form and its device and cashier pickers. On the form's side,
 * usePickers opens a picker with the rows on offer and the present choice, and turns its result
 * into a change of the draft. On the picker's side, usePicking starts from those args, keeps the
 * choice in held and returns it through handBack; searching filters the given rows without a
 * request.
 */
import { shallowReactive } from 'vue'
import { usePage } from '@/platform/pages'
import { cashiersWith, devicesWith, type DeskCashier, type DeskDevice } from '../../desks'
import type { FormRules, Picking } from '../pageSet'

// The form hands a picker all its rows, and gets the chosen ones as the page's result.

interface Given<Row> {
  allList?: Row[]
  chosen?: Row[]
  defDeviceId?: string
}
interface Chosen<Row> {
  data: Row[]
  defDeviceId: string
}

export const usePickers: FormRules['usePickers'] = (change) => {
  const page = usePage()
  return {
    devices: (draft, offer) =>
      page.open('v2/pages/workbenches/cashier/collectionDevice', {
        args: { allList: offer.devices, chosen: draft.devices, defDeviceId: draft.printerId },
        // terNum is passed as undefined on purpose: a change that is merged then overwrites the
        // earlier value, which leaving the key out would not.
        onResult: ({ data, defDeviceId }: Chosen<DeskDevice>) =>
          change({ devices: data, printerId: defDeviceId, terNum: undefined }),
      }),
    cashiers: (draft, offer) =>
      page.open('v2/pages/workbenches/cashier/cashierPeople', {
        args: { allList: offer.cashiers, chosen: draft.cashiers },
        onResult: ({ data }: Chosen<DeskCashier>) => change({ cashiers: data, cashierNum: undefined }),
      }),
  }
}

function usePicking<Row>(
  found: (text: string, rows: Row[]) => Row[],
  isSame: (a: Row, b: Row) => boolean,
): Picking<Row> {
  const page = usePage<Given<Row> | undefined>()
  const { allList = [], chosen = [], defDeviceId = '' } = page.args ?? {}
  // Shallow, so only the fields themselves are tracked: assign a new array to rows, as pushing
  // into the old one triggers nothing.
  const held = shallowReactive({ rows: chosen, isAll: false, printerId: defDeviceId })
  return {
    held,
    find: (text) => found(text, allList),
    handBack(listed) {
      // The result follows the order of listed, and a held row that is not listed drops out: with
      // A, B, C listed and C, A held, it is A, C.
      const data = listed.filter((row) => held.rows.some((one) => isSame(row, one)))
      page.setResult({ data, defDeviceId: held.printerId })
    },
  }
}

export const useDevicePicking = () => usePicking(devicesWith, (a, b) => a.equipSn === b.equipSn)

/** Fixed cashiers are never handed back. */
export const useCashierPicking = () =>
  usePicking(cashiersWith, (a, b) => a.editFlag === '1' && a.loginName === b.loginName)
