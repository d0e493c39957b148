/*
 * Ties the settings paths, among them the two steps of closing an account, to page components that
 * are imported when their function is called.
 */
import { page } from '@/platform/pages/route'

export default [
  page('v2/pages/settings/index', () => import('./SettingsPage.vue')),
  page('v2/pages/settings/PermissionSettings', () => import('./PermissionsPage.vue')),
  page('v2/pages/settings/about/index', () => import('./AboutPage.vue')),
  page('v2/pages/settings/logoff/index', () => import('./ClosingNoticePage.vue')),
  page('v2/pages/settings/logoff/LogoffVerify', () => import('./ClosingVerifyPage.vue')),
  page('v2/pages/settings/books/BookSettings', () => import('./BookSettingsPage.vue')),
]
