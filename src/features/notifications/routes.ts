/*
 * Ties the paths of the notification settings, and of the guides to locking the app, to components
 * that load on demand.
 */
import { page } from '@/platform/pages/route'

/**
 * Paths and file names are independent, as `tradePushBindWX` and `BindingGuidePage.vue` show: a
 * renamed component needs a new import here, while its path can stay as it is.
 */
export default [
  page('pages/workbenches/tradeNotificationSetting/index', () => import('./NotificationsPage.vue')),
  page('pages/workbenches/tradeNotificationSetting/tradeNotificationSubscribe', () => import('./SubscriptionPage.vue')),
  page('pages/workbenches/tradeNotificationSetting/tradePushBindWX', () => import('./BindingGuidePage.vue')),
  page(
    'pages/workbenches/tradeNotificationSetting/tradeNotificationPushTemplate',
    () => import('./PushTemplatePage.vue'),
  ),
  page('pages/workbenches/tradeNotificationSetting/SpeechBroadcastSetting', () => import('./SpeechPage.vue')),
  page('pages/workbenches/tradeNotificationSetting/backstageLockSetting/index', () => import('./LockGuidePage.vue')),
  page('pages/workbenches/tradeNotificationSetting/moreLockSetting/index', () => import('./BrandsPage.vue')),
  page('pages/workbenches/tradeNotificationSetting/moreLockSettingSwipe/index', () => import('./BrandGuidePage.vue')),
]
