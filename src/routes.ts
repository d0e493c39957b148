import type { Component } from 'vue'
import type { Route } from '@/platform/pages'
import type { RoutePath } from './routePaths'
import { settings } from './settings'

type PropsOf<C> = C extends new (...a: never[]) => { $props: infer P } ? Partial<P> : never

/** The pages of the tab bar, in its order. */
const tabPages: RoutePath[] = [
  'v2/pages/home/index',
  'v2/pages/workbenches/workbenchIndex',
  'pages/message/index_____',
  'v2/pages/mine/index',
]

/** One line a route; a misspelt route, or a preset that its page does not know, does not compile. */
const page = <C extends Component>(
  path: RoutePath,
  load: () => Promise<{ default: C }>,
  o: { preset?: PropsOf<C> } = {},
): Route => ({ path, load, preset: o.preset as object | undefined, tab: tabPages.includes(path) })

export const routes: Route[] = [
  page('v2/pages/index/index', () => import('./shell/EntryPage.vue')),
  page('v2/pages/home/index', () => import('./features/home/HomePage.vue')),
  page('v2/pages/login/index', () => import('./features/sign-in/LogInPage.vue')),
]

if (settings.mock || settings.development)
  routes.push(page('pages/index/test', () => import('./features/developer/DeveloperPage.vue')))
