import { createApp } from 'vue'
import App from './App.vue'
import { installStores } from './core/stores'
import { installGlobals } from './kit/globals'
import { app, startPages } from './platform/pages'
import { askForPrivacyConsent } from './platform/privacyPrompt'
import { routes } from './routes'
import { settings } from './settings'
import { launch } from './shell/start/launch'

async function start() {
  // under the app lies a simulated phone, and tests have their handles
  if (settings.mock) await Promise.all([import('./platform/native/simulated'), import('./shell/start/handles')])

  startPages(routes)
  const root = createApp(App)
  installStores(root)
  installGlobals(root)
  root.mount('#app')

  await askForPrivacyConsent()
  launch()
  await app.relaunch('v2/pages/index/index')
}
void start()
