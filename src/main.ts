/*
 * Brings the app up in a fixed order: routes are registered, stores and globals go into the root
 * before it is mounted, and neither the launch nor the first page comes before the consent prompt
 * has resolved.
 */
import './platform/oldPhones'
import { createApp } from 'vue'
import App from './App.vue'
import { installStores } from './core/stores'
import { installGlobals } from './kit/globals'
import { app, startPages } from './platform/pages'
import { askForPrivacyConsent } from './platform/privacyPrompt'
import { meetShell } from './platform/system'
import { routes } from './routes'
import { launch } from './shell/start/launch'

async function start() {
  if (__WORKSHOP__) await import('./workshop')
  meetShell()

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
