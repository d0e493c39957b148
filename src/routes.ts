import type { Route, RoutePath } from '@/platform/pages'

/** Every area keeps its own table, in the routes.ts of its folder. */
const tables = import.meta.glob<Route[]>(['./shell/routes.ts', './features/*/routes.ts'], {
  eager: true,
  import: 'default',
})

export const routes = Object.values(tables).flat()

/** The same tables for the compiler, which cannot search folders. Types only: none of this reaches the phone. */
type Table =
  | typeof import('./shell/routes')
  | typeof import('./features/account/routes')
  | typeof import('./features/books/routes')
  | typeof import('./features/collection/routes')
  | typeof import('./features/desks/routes')
  | typeof import('./features/developer/routes')
  | typeof import('./features/devices/routes')
  | typeof import('./features/home/routes')
  | typeof import('./features/invoices/routes')
  | typeof import('./features/merchants/routes')
  | typeof import('./features/messages/routes')
  | typeof import('./features/mine/routes')
  | typeof import('./features/notifications/routes')
  | typeof import('./features/onboarding/routes')
  | typeof import('./features/open-shop/routes')
  | typeof import('./features/partners/routes')
  | typeof import('./features/refunds/routes')
  | typeof import('./features/report/routes')
  | typeof import('./features/risk/routes')
  | typeof import('./features/settings/routes')
  | typeof import('./features/settlement/routes')
  | typeof import('./features/sign-in/routes')
  | typeof import('./features/staff/routes')
  | typeof import('./features/statistics/routes')
  | typeof import('./features/stores/routes')
  | typeof import('./features/super-collection/routes')
  | typeof import('./features/trade-filter/routes')
  | typeof import('./features/transactions/routes')
  | typeof import('./features/workbench/routes')

type None<Paths extends never> = Paths
/** Does not compile while a route has no page, and names it. */
export type RoutesWithoutPage = None<Exclude<RoutePath, Table['default'][number]['path']>>
