import { page } from '@/platform/pages/route'

const folder = 'v2/pages/workbenches/staffManage'
const account = () => import('./account/StaffPage.vue')
const association = () => import('./associations/AssociationPage.vue')
const devices = () => import('./associations/DevicePage.vue')
const role = () => import('./roles/RolePage.vue')

export default [
  page(`${folder}/index`, () => import('./list/StaffListPage.vue')),
  page(`${folder}/staffListSearch`, () => import('./list/StaffSearchPage.vue')),

  page(`${folder}/addStaff`, account, { preset: { level: 'merchant', isNew: true } }),
  page(`${folder}/editStaff`, account, { preset: { level: 'merchant' } }),
  page(`${folder}/chooseManageCust/index`, association, { preset: { level: 'merchant' } }),
  page(`${folder}/choosedManageCust/index`, association, { preset: { level: 'merchant', isReview: true } }),
  page(`${folder}/chooseAssociationTer/index`, devices, { preset: { level: 'merchant' } }),

  page(`${folder}/addStoreStaff`, account, { preset: { level: 'store', isNew: true } }),
  page(`${folder}/editStoreStaff`, account, { preset: { level: 'store' } }),
  page(`${folder}/chooseStore/chooseStore`, association, { preset: { level: 'store' } }),
  page(`${folder}/chooseStore/choosedStore`, association, { preset: { level: 'store', isReview: true } }),
  page(`${folder}/chooseStore/chooseStoreTer`, devices, { preset: { level: 'store' } }),

  page(`${folder}/roleManager/roleManagerList`, () => import('./roles/RoleListPage.vue')),
  page(`${folder}/roleManager/addRole`, role, { preset: { isNew: true } }),
  page(`${folder}/roleManager/editRole`, role),
  page(`${folder}/roleManager/authManager`, () => import('./roles/AuthManagerPage.vue')),
]
