/*
 * Keeps in one table the words, role types, row fields, request keys and page paths that differ
 * between merchant and store accounts, so that callers look up a level instead of branching. An
 * account's type leads to its level through levelOf, and the level to its entry.
 */
import { StoreUtils } from '@/core/stores'
import type { Changes } from '@/kit/choice'

/** An account works for whole merchants or for stores: its places. This is all that the two levels differ in. */
export const levels = {
  merchant: {
    word: '商户',
    clerkType: '01',
    managerType: '02',
    idField: 'custId',
    nameField: 'busName',
    /** the backend's names for changes to the places */
    pair: ({ added, removed }: Changes) => ({ addCustIds: added, delCustIds: removed }),
    searchHint: '请输入商户简称或商户编号',
    addPage: 'v2/pages/workbenches/staffManage/addStaff',
    editPage: 'v2/pages/workbenches/staffManage/editStaff',
    chooser: 'v2/pages/workbenches/staffManage/chooseManageCust/index',
    reviewPage: 'v2/pages/workbenches/staffManage/choosedManageCust/index',
    devicePage: 'v2/pages/workbenches/staffManage/chooseAssociationTer/index',
  },
  store: {
    word: '门店',
    clerkType: '08',
    managerType: '07',
    idField: 'storeId',
    nameField: 'storeName',
    // These keys must differ from the merchant's: pairsOf spreads both pairs into one record, and
    // equal keys would overwrite each other.
    pair: ({ added, removed }: Changes) => ({ addStoreIds: added, delStoreIds: removed }),
    searchHint: '请输入门店名称、门店编号、商户简称',
    addPage: 'v2/pages/workbenches/staffManage/addStoreStaff',
    editPage: 'v2/pages/workbenches/staffManage/editStoreStaff',
    chooser: 'v2/pages/workbenches/staffManage/chooseStore/chooseStore',
    reviewPage: 'v2/pages/workbenches/staffManage/chooseStore/choosedStore',
    devicePage: 'v2/pages/workbenches/staffManage/chooseStore/chooseStoreTer',
  },
} as const
/**
 * Follows the table's keys, so a level added there is allowed here at once.
 */
export type Level = keyof typeof levels

export const codePair = ({ added, removed }: Changes) => ({ addCodeIds: added, delCodeIds: removed })

export const levelOf = (adminType: string): Level =>
  StoreUtils.userStore.isStoreAccountWithRoleType(adminType) ? 'store' : 'merchant'

/**
 * True for '01' and '08', false for the manager types '02' and '07'.
 */
export const isClerk = (adminType: string) => Object.values(levels).some(({ clerkType }) => clerkType === adminType)
