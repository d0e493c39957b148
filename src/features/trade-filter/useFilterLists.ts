/*
 * Loads the choices that the blocks of a filter form offer and returns them as one reactive
 * object. Each list is a record made by `read`, which also collects it in `reads` so that failure
 * and retry can be handled together. Lists of desks, devices and the merchants' stores are loaded
 * again when the scope changes. `blocks` is looked at once, during setup, while `scope` is a
 * getter and is read anew.
 */
import { computed, reactive, watch } from 'vue'
import { Api } from '@/core/api'
import { isOwnerOrManagerLogin, isStoreLogin, type SystemCodeEntry } from '@/core/stores'
import type { TradeScope } from '@/features/transactions/tradeQuery'
import type { MrchRow } from '@/kit/choice'
import { useRecord, type Read } from '@/kit/reading'
import { quietly } from '@/platform/feedback'
import { deskList, deviceList, merchantList, type Candidate, type Candidates } from './candidates'

/** "status" is one state and always one, "statuses" any of them */
export type Block =
  | 'time'
  | 'merchant'
  | 'status'
  | 'statuses'
  | 'channel'
  | 'type'
  | 'desk'
  | 'device'
  | 'customer'
  | 'termFee'
  | 'includeStore'

type Dictionary = Record<string, Record<string, SystemCodeEntry> | undefined>
const keys = ['MRCH_TRAN_TYPE', 'MRCH_ORDER_STATUS', 'APP_MRCH_PAY_CHANNEL', 'TER_CODE_NAME', 'MER_RECT_TYPES']

/**
 * Takes the first 30 rows of an empty search; further pages are not asked for here.
 */
const firstPage = (list: Candidates) => () => quietly(() => list.load(1, 30, '')).then(({ rows }) => rows)

/** What the blocks of a form offer. Only what one of them needs is asked for; what belongs to the scope follows it. */
export function useFilterLists(blocks: readonly Block[], scope: () => TradeScope) {
  const dictionary = Api.request.getMultiSubLists<Dictionary | undefined>()
  const terTypes = Api.request.queryEquipTerTypeList<{ terType: string; terTypeName: string }[] | undefined>({
    hideLoading: true,
  })
  const storeList = Api.request.useQueryStoreList<MrchRow[] | undefined>({ hideLoading: true })
  // Without `custIds` the request names no merchants. `stores` uses it that way, as `read` calls
  // its loader with no arguments.
  async function storesOf(custIds?: string[]) {
    const { data = [] } = await storeList.runAsync({ currentPage: 1, pageSize: '20', custIds })
    return data.map(({ storeId = '', storeName }): Candidate => ({ id: storeId, name: storeName }))
  }
  async function typeChips() {
    // a list, or a map of them
    const { data = [] } = await terTypes.runAsync({ pageSize: '200', currentPage: '1' })
    // `Object.values` gives the entries of a list as well as those of a map, so both shapes end as
    // chips.
    return Object.values(data).map(({ terType, terTypeName }) => ({ content: terTypeName, value: terType }))
  }

  const reads: Read<unknown>[] = []
  // A list that isn't needed still gets a record, with no rows and no request, so the code below
  // can treat them alike.
  function read<Row>(isNeeded: boolean, load: () => Promise<Row[]> | Row[]) {
    const rows = useRecord(() => (isNeeded ? load() : []))
    reads.push(rows)
    return rows
  }
  // Made without `read`, because it holds a map and not rows; it therefore has to be added by hand
  // where failures are gathered.
  const codes = useRecord(() => dictionary.runAsync({ keys }).then(({ data = {} }) => data))
  const types = read(blocks.includes('device'), typeChips)
  const merchants = read(true, firstPage(merchantList()))
  const stores = read(blocks.includes('merchant') && isStoreLogin(), storesOf)

  const desks = read(blocks.includes('desk'), firstPage(deskList(scope)))
  const devices = read(blocks.includes('device'), firstPage(deviceList(scope)))
  // A scope of kind "store" gives no rows, which also turns `hasStores` off.
  const theirStores = read(blocks.includes('includeStore') && isOwnerOrManagerLogin(), () =>
    scope().kind === 'merchant' ? storesOf(scope().ids) : [],
  )
  // The scope is flattened to a string such as "merchant,7,9", so a new object with the same kind
  // and ids causes no reload.
  watch(
    () => [scope().kind, ...scope().ids].join(),
    () => [desks, devices, theirStores].forEach((rows) => void rows.reload()),
  )

  const failed = computed(() => [codes, ...reads].filter((one) => one.failed))
  return reactive({
    codesOf: (group: string) => Object.values(codes.data?.[group] ?? {}),
    types: computed(() => types.data ?? []),
    merchants: computed(() => merchants.data ?? []),
    stores: computed(() => stores.data ?? []),
    desks: computed(() => desks.data ?? []),
    devices: computed(() => devices.data ?? []),
    isSingleMerchant: computed(() => merchants.data?.length === 1),
    hasStores: computed(() => !!theirStores.data?.length),
    hasFailed: computed(() => failed.value.length > 0),
    // Refreshes just the records that failed; those that have their data are left alone.
    retry: () => failed.value.forEach((one) => void one.refresh()),
  })
}
