import { mount } from '@vue/test-utils'
import type { Component } from 'vue'
import { app, startPages, unchecked } from '@/platform/pages'
import PageHost from '@/platform/pages/PageHost.vue'
import { installGlobals } from './globals'

let shown: Component
let begun = false

/** For tests: shows a component as the only page. The page closes when the next one opens. */
export async function showPage(component: Component) {
  if (!begun) {
    mount(PageHost, { attachTo: document.body, global: { plugins: [installGlobals] } })
    startPages([{ path: 'test', load: async () => ({ default: shown }) }])
    begun = true
  }
  shown = component
  await app.relaunch(unchecked('test'))
}

/** what the user sees with this text; the text is the whole of it */
export function seen(text: string): HTMLElement | undefined {
  const all = [...document.querySelectorAll<HTMLElement>('[data-top] *')].reverse()
  return all.find((element) => element.textContent?.trim() === text)
}
