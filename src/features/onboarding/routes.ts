/*
 * Binds the page paths of onboarding and rectification to their components, each behind a dynamic
 * import so that listing the routes loads no page. The paths do not mirror the folders: some begin
 * with `v2/pages/mine` or `h5_project`. Other code opens pages by these strings, as
 * `useSubmission` does with the success page, so both must change together.
 */
import { page } from '@/platform/pages/route'

export default [
  page('v2/pages/onboarding/scanCodePage', () => import('./ScanCodePage.vue')),
  page('v2/pages/onboarding/mainInfoPage', () => import('./steps/MainInfoPage.vue')),
  page('v2/pages/onboarding/settlementInfoPage', () => import('./steps/SettlementInfoPage.vue')),
  page('v2/pages/onboarding/otherInfoPage', () => import('./steps/OtherInfoPage.vue')),
  page('v2/pages/onboarding/mccSelector', () => import('./MccSelectorPage.vue')),
  page('v2/pages/onboarding/authorizationExample', () => import('./AuthorizationExamplePage.vue')),
  page('v2/pages/onboarding/anxinSignInfo', () => import('./SigningPage.vue')),
  page('v2/pages/onboarding/onboardingSuccess', () => import('./SuccessPage.vue')),
  page('v2/pages/mine/mineMerchant/merDetailNoSuc', () => import('./PendingMerchantPage.vue')),
  page(
    'h5_project/MerchantInfoUpdate/pages/merchantInfoUpdate/updateList',
    () => import('./rectification/UpdateListPage.vue'),
  ),
  page('v2/pages/onboarding/merchantInfoUpdate/updateMainInfo', () => import('./rectification/UpdateMainInfoPage.vue')),
]
