import type { App } from 'vue'
import QuorelBtn from './QuorelBtn.vue'
import QuorelModal from './QuorelModal.vue'
import QuorelNavbar from './QuorelNavbar.vue'
import QVquorelPage from './QVquorelPage.vue'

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
}
