import { onScopeDispose } from 'vue'
import { attempt, onUnload } from './page'

type Handler = (data: never) => unknown

const handlers = new Map<string, Set<Handler>>()

/** Returns what ends it. */
export function onAppEvent(name: string, handler: Handler): () => void {
  const mine: Handler = (data) => handler(data)
  handlers.set(name, (handlers.get(name) ?? new Set()).add(mine))
  return () => void handlers.get(name)?.delete(mine)
}

/** As `onAppEvent`, and ends with its page. */
export function useAppEvent(name: string, handler: Handler) {
  const stop = onAppEvent(name, handler)
  onUnload(stop)
  onScopeDispose(stop)
}

/** How many have heard it. */
export function emit(name: string, data?: unknown): number {
  const hearing = [...(handlers.get(name) ?? [])]
  for (const handler of hearing) attempt(handler, data as never)
  return hearing.length
}
