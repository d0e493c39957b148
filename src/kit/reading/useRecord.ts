import { getCurrentScope, onScopeDispose, shallowReactive } from 'vue'
import { failedRead, tryLater } from './failedRead'

export interface Read<Data> {
  /** undefined until it is there; to change it, assign a new one */
  data?: Data
  loading: boolean
  /** the newest load; what was there before it still is */
  failed: boolean
  /** why it has failed, for the user */
  reason: string
  /** another question: what is shown goes at once */
  reload: () => Promise<void>
  /** the same question again: what is shown stays until the answer, and if none comes */
  refresh: () => Promise<void>
  /** as before the first load; an answer on its way is dropped */
  clear: () => void
}

interface Options<Data> {
  /** nothing is asked before `reload` */
  manual?: boolean
  /** fills a form: once for each question, so that a refresh never overwrites what was typed */
  fill?: (data: Data) => void
}

/**
 * One record, for `<LoadState>`. A newer load supersedes an older one, whose answer is dropped. An answer without
 * the record is a failure; where none is a state of its own, let `load` bring `data ?? {}`.
 */
export function useRecord<Data>(
  load: () => Data | undefined | Promise<Data | undefined>,
  { manual = false, fill }: Options<Data> = {},
): Read<Data> {
  let newest = 0
  if (getCurrentScope()) onScopeDispose(() => newest++)

  const fail = (reason: string) => void Object.assign(read, { loading: false, failed: true, reason })

  async function refresh() {
    const mine = ++newest
    Object.assign(read, { loading: true, failed: false })
    try {
      const data = await load()
      if (mine !== newest) return
      if (data === undefined) return fail(tryLater)
      if (read.data === undefined) fill?.(data)
      Object.assign(read, { data, loading: false })
    } catch (failure) {
      const reason = failedRead(failure)
      if (mine === newest) fail(reason)
    }
  }

  const read: Read<Data> = shallowReactive<Read<Data>>({
    data: undefined,
    loading: false,
    failed: false,
    reason: '',
    reload() {
      read.clear()
      return refresh()
    },
    refresh,
    clear() {
      newest++
      Object.assign(read, { data: undefined, loading: false, failed: false })
    },
  })
  if (!manual) void refresh()
  return read
}
