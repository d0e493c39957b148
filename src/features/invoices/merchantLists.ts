import { Api } from '@/core/api'
import { refuseOtherChains, type MrchRow, type PickList } from '@/kit/choice'
import { byPages } from '@/kit/lists'
import { limitOf } from './periods'

const bound = (fields: object) =>
  Api.request
    .useReqCurrentMerchantList<MrchRow[]>()
    .runAsync({ pageSize: '20', keyword: '', isBind: '1', storeStatus: '0', custType: '1', ...fields })
    .then(byPages())

/** The one that invoicing begins with, whichever is the user's current one; null: the user has none. */
export const firstMerchant = async () =>
  (await bound({ currentPage: 1, merchantStoreKeyword: '', sortType: '1' })).rows[0] ?? null

/** The merchants of one invoice, by their licence or by their chain: of one tax subject, and not too many. */
export function invoiceMerchantLists(): PickList<MrchRow>[] {
  const count = limitOf('merchants')
  const loader = (fields: object, custIdSortDirect: string) => (page: number, _size: number, keyword: string) =>
    bound({
      currentPage: String(page),
      keyword,
      ...(page === 1 && !keyword && { merchantStoreKeyword: '', custIdSortDirect }),
      ...fields,
    })
  const both = {
    idOf: (row: MrchRow) => row.custId,
    nameOf: (row: MrchRow) => row.refName,
    refuse: refuseOtherChains((row: MrchRow) => row.busNo, { canSwitch: true }),
    limit: count ? { count, text: `合并开票商户不能超过${count}家` } : undefined,
  }
  return [
    {
      ...both,
      title: '按营业执照',
      noun: '商户',
      hint: '请输入商户简称、商户名称、税号',
      load: loader({ sortType: '1' }, ''),
      groupOf: (row) => row.busNo,
      headOf: (row) => ({ tag: '企业', text: row.busName, line: row.busNo }),
      headAlways: true,
      oneMark: true,
    },
    {
      ...both,
      title: '按商户简称',
      noun: '门店',
      hint: '请输入商户简称或商户编号',
      load: loader({}, '0'),
      groupOf: (row) => row.chainCustId,
      headOf: (row) => ({ tag: '连锁', text: row.chainCustId }),
      loneTag: '单店',
    },
  ]
}
