import type { App } from 'vue'
import QuorelNavbar from '@/kit/chrome/QuorelNavbar.vue'
import QVquorelPage from '@/kit/chrome/QVquorelPage.vue'
import { pressByKey } from '@/kit/controls/pressByKey'
import QuorelBtn from '@/kit/controls/QuorelBtn.vue'
import QuorelModal from '@/kit/dialogs/QuorelModal.vue'

/** Every template may use these without importing them. */
const globals = { QVquorelPage, QuorelNavbar, QuorelBtn, QuorelModal }

type Globals = typeof globals
declare module 'vue' {
  interface GlobalComponents extends Globals {}
  /** a click on a component is one on its root element */
  interface ComponentCustomProps {
    onClick?: (event: MouseEvent) => unknown
  }
}

export function installGlobals(app: App) {
  for (const [name, component] of Object.entries(globals)) app.component(name, component)
  document.addEventListener('keydown', pressByKey)
}
