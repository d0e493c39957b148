/*
 * Ties the sign-in and password routes to their pages, each imported only when its loader is
 * called. Four routes share `PasswordPage.vue` and differ in the preset `kind`, whose values match
 * the keys of `passwordForms`; rename one and the other has to follow.
 */
import { page } from '@/platform/pages/route'

export default [
  page('v2/pages/login/index', () => import('./LogInPage.vue')),
  page('v2/pages/login/verify-phone', () => import('./VerifyPhonePage.vue')),
  page('v2/pages/login/biometricLogin', () => import('./BiometricLogInPage.vue')),
  page('v2/pages/login/register', () => import('./RegisterPage.vue')),
  page('v2/pages/settings/safe/index', () => import('./SafePage.vue')),
  page('v2/pages/settings/safe/forget-pwd', () => import('./PasswordPage.vue'), {
    preset: { kind: 'forget-pwd' },
  }),
  page('v2/pages/settings/safe/update-pwd', () => import('./PasswordPage.vue'), {
    preset: { kind: 'update-pwd' },
  }),
  page('v2/pages/settings/safe/reset-pwd', () => import('./PasswordPage.vue'), {
    preset: { kind: 'reset-pwd' },
  }),
  page('v2/pages/settings/safe/update-manager-pwd', () => import('./PasswordPage.vue'), {
    preset: { kind: 'update-manager-pwd' },
  }),
]
