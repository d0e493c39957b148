import type { Component } from 'vue'
import type { Route } from './open'
import type { RoutePath } from './routePaths'

type PropsOf<C> = C extends new (...a: never[]) => { $props: infer P } ? Partial<P> : never

/** The pages of the tab bar. */
const tabPages: RoutePath[] = [
  'v2/pages/home/index',
  'v2/pages/workbenches/workbenchIndex',
  'pages/message/index_____',
  'v2/pages/mine/index',
]

/** An entry of an area's routes.ts; a misspelt route, or a preset that its page does not know, does not compile. */
export const page = <P extends RoutePath, C extends Component>(
  path: P,
  load: () => Promise<{ default: C }>,
  o: { preset?: PropsOf<C> } = {},
): Route & { path: P } => ({ path, load, preset: o.preset as object | undefined, tab: tabPages.includes(path) })
