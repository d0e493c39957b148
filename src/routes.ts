import type { Route } from '@/platform/pages'

/** Every area keeps its own table, in the routes.ts of its folder. */
const tables = import.meta.glob<Route[]>(['./shell/routes.ts', './features/*/routes.ts'], {
  eager: true,
  import: 'default',
})

export const routes = Object.values(tables).flat()
