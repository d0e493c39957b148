import { inject, onScopeDispose, shallowReactive, type Component, type InjectionKey } from 'vue'

export type Query = Readonly<Record<string, string>>
export type Stage = 'load' | 'show' | 'hide' | 'unload'
export type Task = () => unknown

/** A page as others see it. */
export interface Page {
  readonly id: number
  /** as registered: no leading "/", no query */
  readonly route: string
  /** "/", the route, and "?" with the query when there is one */
  readonly path: string
  readonly query: Query
  /** one of the pages of the tab bar */
  readonly tab: boolean
}

interface Beginning extends Omit<Page, 'id'> {
  component: Component
  preset?: object
  args?: unknown
  onResult?: (value: never) => unknown
  /** it came unasked: a page below that leaves does not take it along */
  isGuest?: boolean
}

/** A page as the framework keeps it. */
export interface LivePage extends Beginning, Pick<Page, 'id'> {
  shown: boolean
  gone: boolean
  result?: unknown
  handlers: {
    show: Set<Task>
    hide: Set<Task>
    unload: Set<Task>
    backKey: Set<() => boolean>
    /** hears the phone's back key in place of the page's way back */
    blocked?: Task
  }
  /** what dialogs and sheets are drawn in, above the page's own content */
  sheets: HTMLElement
}

let count = 0
export function createPage(beginning: Beginning): LivePage {
  const sheets = document.createElement('div')
  sheets.className = 'sheets'
  const backKey = shallowReactive(new Set<() => boolean>())
  const handlers = shallowReactive({ show: new Set<Task>(), hide: new Set<Task>(), unload: new Set<Task>(), backKey })
  return { ...beginning, id: ++count, shown: false, gone: false, handlers, sheets }
}

export const pageKey: InjectionKey<LivePage> = Symbol('page')

export function currentPage(): LivePage {
  const page = inject(pageKey, undefined)
  if (!page) throw new Error('called outside the setup of a page')
  return page
}

function listen<T>(handlers: Set<T>, handler: T) {
  handlers.add(handler)
  onScopeDispose(() => handlers.delete(handler))
}
export const onShow = (handler: Task) => listen(currentPage().handlers.show, handler)
export const onHide = (handler: Task) => listen(currentPage().handlers.hide, handler)
export const onUnload = (handler: Task) => listen(currentPage().handlers.unload, handler)
/** The phone's back key; true: the handler has dealt with it, and the page stays. */
export const onBackKey = (handler: () => boolean) => listen(currentPage().handlers.backKey, handler)

/** Calls a handler whose fault must not keep the others, or the navigation, from going on. */
export function attempt<A extends unknown[], R>(handler: ((...args: A) => R) | undefined, ...args: A): R | undefined {
  try {
    return handler?.(...args)
  } catch (fault) {
    reportError(fault)
  }
}
