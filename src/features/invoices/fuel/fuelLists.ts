import { Api } from '@/core/api'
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
  },
  guns: {
    title: '油枪管理',
    empty: '暂无油枪信息',
    route: 'h5_project/oilgun/gun/gunMgr',
    form: 'h5_project/oilgun/gun/addGun',
    list: Api.request.oilgunGunInfo,
    remove: Api.request.oilgunGunInfoDelete,
    key: 'oilNo',
  },
} satisfies Record<string, FuelList>
