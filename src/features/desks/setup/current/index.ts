/*
 * Gathers what the desk setup pages need into one PageSet: the requests of port, the first scope,
 * the texts and targets of the list, the rules of the form and the two pickers. The targets are
 * the v2 paths.
 */
import { StoreUtils } from '@/core/stores'
import { ownerOf } from '../../desks'
import { listScope } from '../../firstScope'
import type { PageSet } from '../pageSet'
import { useCashierPicking, useDevicePicking, usePickers } from './picking'
import { port } from './port'

export const currentSet: PageSet = {
  port,
  list: {
    firstScope: listScope,
    hint: '请输入收银台名称或者编号',
    // A desk without a store yields a falsy first entry instead of a line, and its merchant is
    // then labelled 所属商户 rather than 关联商户.
    linesOf: ({ cashId, merchantName = '', storeName }) => [
      storeName && `所属门店：${storeName}`,
      `${storeName ? '关联商户' : '所属商户'}：${merchantName}`,
      `收银台编号： ${cashId}`,
    ],
    add: (owner) => ['v2/pages/workbenches/cashier/add', owner],
    edit: ({ cashId, custId, merchantName, storeId = '', storeName = '' }) => [
      'v2/pages/workbenches/cashier/edit',
      { custId, merchantName, storeId, storeName, cashId },
    ],
  },
  form: {
    ownerIn: ownerOf,
    // A store account reads 门店 even while the owner has no store id.
    ownerNoun: ({ storeId }) => (storeId || StoreUtils.userStore.isStoreAccount ? '门店' : '商户'),
    needsDevice: () => true,
    factsOf: ({ custId, refName, storeId, storeName }) => [
      { label: '商户简称', value: refName },
      { label: '商户编号', value: custId },
      { label: '所属门店', value: storeName, show: !!storeName },
      { label: '门店编号', value: storeId, show: !!storeId },
    ],
    tellsSaving: true,
    usePickers,
  },
  useDevicePicking,
  useCashierPicking,
}
