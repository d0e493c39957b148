import { page } from '@/platform/pages/route'

export default [page('v2/pages/mine/mineMerchant/changeAccount/selectBank', () => import('./card/SelectBankPage.vue'))]
