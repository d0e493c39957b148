/*
 * Ties the paths of staff, role and association pages to components that a dynamic import loads on
 * demand. Four loaders serve more than one path, and the preset handed to `page` tells those uses
 * apart: `level` separates merchant from store, while `isNew` and `isReview` mark adding and
 * reviewing.
 */
import { page } from '@/platform/pages/route'

/**
 * Serves four paths. Only the two add paths set `isNew`; the edit paths leave the key out, so a
 * missing `isNew` has to mean an existing account.
 */
const account = () => import('./account/StaffPage.vue')
const association = () => import('./associations/AssociationPage.vue')
const devices = () => import('./associations/DevicePage.vue')
/**
 * Editing a role comes with no preset at all, so the page can't count on one being there.
 */
const role = () => import('./roles/RolePage.vue')

/**
 * The store paths repeat the merchant ones with `level: 'store'`; a preset key added to one side
 * usually concerns its twin.
 */
export default [
  page('v2/pages/workbenches/staffManage/index', () => import('./list/StaffListPage.vue')),
  page('v2/pages/workbenches/staffManage/staffListSearch', () => import('./list/StaffSearchPage.vue')),

  page('v2/pages/workbenches/staffManage/addStaff', account, { preset: { level: 'merchant', isNew: true } }),
  page('v2/pages/workbenches/staffManage/editStaff', account, { preset: { level: 'merchant' } }),
  page('v2/pages/workbenches/staffManage/chooseManageCust/index', association, { preset: { level: 'merchant' } }),
  page('v2/pages/workbenches/staffManage/choosedManageCust/index', association, {
    preset: { level: 'merchant', isReview: true },
  }),
  page('v2/pages/workbenches/staffManage/chooseAssociationTer/index', devices, { preset: { level: 'merchant' } }),

  page('v2/pages/workbenches/staffManage/addStoreStaff', account, { preset: { level: 'store', isNew: true } }),
  page('v2/pages/workbenches/staffManage/editStoreStaff', account, { preset: { level: 'store' } }),
  page('v2/pages/workbenches/staffManage/chooseStore/chooseStore', association, { preset: { level: 'store' } }),
  page('v2/pages/workbenches/staffManage/chooseStore/choosedStore', association, {
    preset: { level: 'store', isReview: true },
  }),
  page('v2/pages/workbenches/staffManage/chooseStore/chooseStoreTer', devices, { preset: { level: 'store' } }),

  page('v2/pages/workbenches/staffManage/roleManager/roleManagerList', () => import('./roles/RoleListPage.vue')),
  page('v2/pages/workbenches/staffManage/roleManager/addRole', role, { preset: { isNew: true } }),
  page('v2/pages/workbenches/staffManage/roleManager/editRole', role),
  page('v2/pages/workbenches/staffManage/roleManager/authManager', () => import('./roles/AuthManagerPage.vue')),
]
