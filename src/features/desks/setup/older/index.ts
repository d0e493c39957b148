/*
 * Gathers what the desk screens need to work over the older API: its port, the rules of the list
 * and the form, and the two pickers. The list's rules write page queries in upper-case keys, which
 * the form's rules, the port and the pickers read back.
 */
import { StoreUtils } from '@/core/stores'
import { ownerOf } from '../../desks'
import { olderListScope } from '../../firstScope'
import type { PageSet } from '../pageSet'
import { useCashierPicking, useDevicePicking, usePickers } from './picking'
import { port } from './port'

export const olderSet: PageSet = {
  port,
  list: {
    firstScope: olderListScope,
    hint: '请输入收银台名称或编号',
    linesOf: ({ cashId, merchantName = '', storeName }) => [
      `商户简称：${merchantName}`,
      storeName && `所属门店：${storeName}`,
      `收银台编号：${cashId}`,
    ],
    // `ownerIn` reads these four keys on the add page, so a key changed here must change there
    // too.
    add: ({ custId, refName, storeId, storeName }) => [
      'pages/workbenches/cashier/cashierAddPage',
      { CUST_ID: custId, REF_NAME: refName, STORE_ID: storeId, STORE_NAME: storeName },
    ],
    // `port.desk` takes the desk's name from CASH_NAME, as the detail it fetches has none, and
    // `usePickers` keeps it as the saved name.
    edit: (desk, { refName }) => [
      'pages/workbenches/cashier/cashierEditPage',
      {
        CUST_ID: desk.custId,
        BUS_NAME: desk.merchantName,
        REF_NAME: refName,
        STORE_ID: desk.storeId ?? '',
        CASH_ID: desk.cashId,
        CASH_NAME: desk.cashName,
      },
    ],
  },
  form: {
    ownerIn: ({ CUST_ID, REF_NAME, STORE_ID, STORE_NAME }) =>
      ownerOf({ custId: CUST_ID, refName: REF_NAME, storeId: STORE_ID, storeName: STORE_NAME }),
    ownerNoun: () => (['04', '07'].includes(StoreUtils.userStore.adminType) ? '门店' : '商户'),
    // New drafts start with status '1' and so need a device; a desk with '0' can be saved without
    // one.
    needsDevice: ({ status }) => status === '1',
    nameLimit: 30,
    factsOf: ({ custId, refName, storeId, storeName }) => [
      { label: '门店名称', value: storeName, show: !!storeName },
      { label: '门店编号', value: storeId, show: !!storeId },
      { label: '商户简称', value: refName },
      { label: '商户编号', value: custId },
    ],
    usePickers,
  },
  useDevicePicking,
  useCashierPicking,
}
