import { useKeyValueStore } from '@/core/stores'
import { uiKitConfig } from '@/kit/controls/uiKitConfig'
import { onAppEvent } from '@/platform/pages'
import { EmitEvent, getRegistrationID, onNativeEvent, onNotificationTap } from '@/platform/push'
import { handleNativeEvent, parseNativePayload } from '@/shell/links/push'
import { accessButtonClick } from '@/shell/menus/access'
import { lifecycleMixin } from './lifecycle'
import { watchPictures } from './pictures'
import { checkSplashAd } from './splashAd'

/** The ids under which the push services know this phone: asked for until both are there. */
function keepPushIds() {
  const { getStore, setStore } = useKeyValueStore()
  if (getStore('JGCLIENTID') && getStore('ALIPUSHID')) return
  getRegistrationID({
    success({ registerID, aliPushId }) {
      if (registerID) setStore('JGCLIENTID', registerID)
      if (aliPushId) setStore('ALIPUSHID', aliPushId)
    },
    fail: (answer) => console.warn('no push ids:', answer),
  })
}

/** Once, before the first page. */
export function launch() {
  lifecycleMixin()
  watchPictures()
  uiKitConfig.accessButtonClick = accessButtonClick
  onNativeEvent((name, data) => handleNativeEvent(name, parseNativePayload(data)))
  onNotificationTap((tap) => handleNativeEvent(String(tap.event), tap))
  checkSplashAd()
  onAppEvent(EmitEvent.CONNECT_STATUS_CHANGE, keepPushIds)
}
