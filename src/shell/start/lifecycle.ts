import { analytics } from '@/core/analytics'
import { StoreUtils, useOnboarding, useSensitiveManager } from '@/core/stores'
import { deviceUtils } from '@/platform/device'
import { onPageEvent, type Page, type RoutePath } from '@/platform/pages'

/** pages with a password on them: the screen is not to be recorded */
const recordingGuardRoutes: string[] = [
  'v2/pages/login/index',
  'v2/pages/settings/safe/forget-pwd',
  'v2/pages/settings/safe/reset-pwd',
  'v2/pages/settings/safe/update-pwd',
] satisfies RoutePath[]
const stageNames = { load: 'onLoad', show: 'onShow', hide: 'onHide', unload: 'onUnload' }

function shown({ route, path, tab }: Page) {
  deviceUtils.disableRecording(String(recordingGuardRoutes.includes(route)))
  StoreUtils.userStore.saveOnshowPage(path)
  if (!tab) return
  // whoever returns to a tab has left the form behind
  useSensitiveManager().clearConfig()
  useOnboarding().cleanCache()
}

/** What every page does without knowing of it. */
export const lifecycleMixin = () =>
  onPageEvent((stage, page) => {
    analytics.pageEvent(stageNames[stage], page.path)
    if (stage === 'show') shown(page)
  })
