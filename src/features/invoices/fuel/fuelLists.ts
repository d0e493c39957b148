import { Api } from '@/core/api'
import { formatAmount } from '@/core/money'
import type { RoutePath } from '@/platform/pages'
import type { InvoiceGoods } from './goods'

export interface FuelGun {
  oilNo?: string
  /** its number, as the station writes it */
  oilName?: string
}
export type FuelRow = Partial<InvoiceGoods> & FuelGun

/** What tells the goods of a station from its guns. */
interface FuelList {
  title: string
  empty: string
  route: RoutePath
  form: RoutePath
  /** the requests for a page, and to delete a row by its `key` */
  list: typeof Api.request.oilgunInvoice
  remove: typeof Api.request.oilgunInvoiceDelete
  key: 'id' | 'oilNo'
  /** what the user knows a row by, also before it has a key */
  nameOf: (row: FuelRow) => string
}

export const fuelLists = {
  goods: {
    title: '开票商品管理',
    empty: '暂无开票商品信息',
    route: 'h5_project/oilgun/goods/goodsMgr',
    form: 'h5_project/oilgun/goods/addGoods',
    list: Api.request.oilgunInvoice,
    remove: Api.request.oilgunInvoiceDelete,
    key: 'id',
    nameOf: ({ itemName, amount }) => `商品“${itemName}”（单价${formatAmount(amount)}元）`,
  },
  guns: {
    title: '油枪管理',
    empty: '暂无油枪信息',
    route: 'h5_project/oilgun/gun/gunMgr',
    form: 'h5_project/oilgun/gun/addGun',
    list: Api.request.oilgunGunInfo,
    remove: Api.request.oilgunGunInfoDelete,
    key: 'oilNo',
    nameOf: ({ oilName }) => `油枪“${oilName}”`,
  },
} satisfies Record<string, FuelList>
export type FuelKind = keyof typeof fuelLists

/** A page that is not full is the last. */
export async function allFuelRows(kind: FuelKind, custId: string, currentPage = 1): Promise<FuelRow[]> {
  const pageSize = 20
  const { data = [] } = await fuelLists[kind].list<FuelRow[] | undefined>().runAsync({ custId, currentPage, pageSize })
  return data.length < pageSize ? data : [...data, ...(await allFuelRows(kind, custId, currentPage + 1))]
}
