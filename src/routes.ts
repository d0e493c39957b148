import type { Component } from 'vue'
import type { Route } from '@/platform/pages'
import type { RoutePath } from './routePaths'
import { settings } from './settings'
import EntryPage from './shell/EntryPage.vue'

type PropsOf<C> = C extends new (...a: never[]) => { $props: infer P } ? Partial<P> : never

/** The pages of the tab bar, in its order. */
const tabPages: RoutePath[] = [
  'v2/pages/home/index',
  'v2/pages/workbenches/workbenchIndex',
  'pages/message/index_____',
  'v2/pages/mine/index',
]

/** One line a route; a misspelt route, or a preset that its page does not know, does not compile. */
const page = <C extends Component>(
  path: RoutePath,
  load: () => Promise<{ default: C }>,
  o: { preset?: PropsOf<C> } = {},
): Route => ({ path, load, preset: o.preset as object | undefined, tab: tabPages.includes(path) })

export const routes: Route[] = [
  // every start begins with it, so it comes with the app
  page('v2/pages/index/index', async () => ({ default: EntryPage })),
  page('pages/web/index', () => import('./shell/WebPage.vue'), { preset: { opensApps: true } }),
  page('pages/web/kindex', () => import('./shell/WebPage.vue'), { preset: { resizes: true } }),
  page('v2/pages/home/index', () => import('./features/home/HomePage.vue')),
  page('v2/pages/workbenches/workbenchIndex', () => import('./features/workbench/WorkbenchPage.vue')),
  page('pages/message/index_____', () => import('./features/messages/MessagesPage.vue')),
  page('v2/pages/mine/index', () => import('./features/mine/MinePage.vue')),
  page('v2/pages/home/PCLogin', () => import('./features/home/PCLogin.vue')),
  page('v2/pages/workbenches/tran/TransactionList', () => import('./features/transactions/TransactionListPage.vue')),
  page('v2/pages/login/index', () => import('./features/sign-in/LogInPage.vue')),
  page('v2/pages/login/verify-phone', () => import('./features/sign-in/VerifyPhonePage.vue')),
  page('v2/pages/settings/safe/index', () => import('./features/sign-in/SafePage.vue')),
  page('v2/pages/settings/safe/forget-pwd', () => import('./features/sign-in/PasswordPage.vue'), {
    preset: { kind: 'forget-pwd' },
  }),
  page('v2/pages/settings/safe/update-pwd', () => import('./features/sign-in/PasswordPage.vue'), {
    preset: { kind: 'update-pwd' },
  }),
  page('v2/pages/settings/safe/reset-pwd', () => import('./features/sign-in/PasswordPage.vue'), {
    preset: { kind: 'reset-pwd' },
  }),
  page('v2/pages/settings/safe/update-manager-pwd', () => import('./features/sign-in/PasswordPage.vue'), {
    preset: { kind: 'update-manager-pwd' },
  }),
  page(
    'v2/pages/workbenches/tran/TransactionDetail',
    () => import('./features/transactions/TransactionDetailPage.vue'),
  ),
  page(
    'v2/pages/workbenches/tran/refundActionPage/refundActionPage',
    () => import('./features/refunds/RefundActionPage.vue'),
  ),
  page('pages/workbenches/refund/refundRecord/refundRecord', () => import('./features/refunds/RefundRecordPage.vue')),
  page(
    'pages/workbenches/refund/refundDescriptPage/refundDescriptPage',
    () => import('./features/refunds/RefundDescriptPage.vue'),
  ),
  page(
    'pages/workbenches/refund/refundDetailConsumerInfoPage/refundDetailConsumerInfoPage',
    () => import('./features/transactions/RefundDetailConsumerInfoPage.vue'),
  ),
  page(
    'v2/pages/selectMrchStroe/V3_MultiSelectMrchStore',
    () => import('./features/merchants/SelectMrchStorePage.vue'),
  ),
]

if (settings.mock || settings.development)
  routes.push(page('pages/index/test', () => import('./features/developer/DeveloperPage.vue')))
