import { useAccountConfigStore, useUserStore } from '@/core/stores'
import { splitCodes } from '@/core/texts'
import type { TradeScope } from '@/features/transactions/tradeQuery'
import { clerkList, deskList, deviceList, merchantList, type Candidates, type DeviceTypes } from './candidates'
import type { FilterChip } from './chipCheck'
import { oldClerkList, oldDeskList, oldDeviceList, oldMerchants } from './oldCandidates'

/** What the opener of a picker tells it; ids are joined by ",". */
export interface PickerArgs {
  /** whose desks, devices or staff; in a picker of merchants, the chosen ones */
  merchantId?: string
  isStore?: boolean
  cashierId?: string
  deviceId?: string
  clerkId?: string
  /** the chips of the devices' types, as JSON */
  TER_CODE_NAME_LIST?: string
}

interface Picker {
  list: Candidates
  /** the ids that are chosen at first, and the field that they go back in */
  held?: string
  field: 'CASH_ID' | 'TER_SNS' | 'WAITER_LOGIN' | 'CUST_ID'
  /** what stands for all, coming and going; without it they are named one by one */
  all?: string
}

const scopeIn = ({ merchantId = '', isStore }: PickerArgs): TradeScope => ({
  kind: isStore ? 'store' : 'merchant',
  ids: splitCodes(merchantId),
})

/** A clerk may not ask for all merchants, unless he was given all. */
const isRestricted = () => useUserStore().ROLE_TYPE === '01' && useAccountConfigStore().CUST_ALL_FLAG !== '1'

const pickers = {
  desks: (args) => ({ list: deskList(() => scopeIn(args)), held: args.cashierId, field: 'CASH_ID' }),
  devices(args, types) {
    types.names = (JSON.parse(args.TER_CODE_NAME_LIST || '[]') as FilterChip[]).map((chip) => chip.content)
    const chosenType = () => types.chosen
    return { list: deviceList(() => scopeIn(args), chosenType), held: args.deviceId, field: 'TER_SNS' }
  },
  clerks: (args) => ({ list: clerkList(scopeIn(args).ids), held: args.clerkId, field: 'WAITER_LOGIN' }),
  merchants: (args) => ({ list: merchantList(), held: args.merchantId, field: 'CUST_ID', all: '' }),

  oldDesks: ({ merchantId = '', cashierId }) => ({ list: oldDeskList(merchantId), held: cashierId, field: 'CASH_ID' }),
  oldDevices: ({ merchantId = '', deviceId }, types) => ({
    list: oldDeviceList(merchantId, types),
    held: deviceId,
    field: 'TER_SNS',
  }),
  oldClerks: ({ merchantId = '', clerkId }) => ({
    list: oldClerkList(merchantId),
    held: clerkId,
    field: 'WAITER_LOGIN',
  }),
  oldMerchants: ({ merchantId }) => ({
    list: oldMerchants(),
    held: merchantId,
    field: 'CUST_ID',
    all: isRestricted() ? undefined : 'ALL',
  }),
} satisfies Record<string, (args: PickerArgs, types: DeviceTypes) => Picker>

export type PickerName = keyof typeof pickers
export const pickerOf = (name: PickerName, args: PickerArgs, types: DeviceTypes): Picker => pickers[name](args, types)
