import { getCurrentScope, onScopeDispose, shallowReactive, shallowRef } from 'vue'
import { changes } from './changes'
import { failedRead, tryLater } from './failedRead'

export interface Read<Data> {
  /** undefined until it is there */
  readonly data?: Data
  /** what the page knows better than any answer that is under way: that one is dropped, and asked for again */
  setNewer(data: Data | undefined): void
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
  /** why an answer without the record has failed */
  missing?: string
}

/**
 * One record, for `<LoadState>`. A newer load supersedes an older one, whose answer is dropped. An answer without
 * the record is a failure; where none is a state of its own, let `load` bring `data ?? {}`.
 */
export function useRecord<Data>(
  load: () => Data | undefined | Promise<Data | undefined>,
  { manual = false, fill, missing = tryLater }: Options<Data> = {},
): Read<Data> {
  let newest = 0
  const shown = shallowRef<Data>()
  const changed = changes()
  if (getCurrentScope()) onScopeDispose(() => newest++)

  const fail = (reason: string) => void Object.assign(read, { loading: false, failed: true, reason })

  async function refresh() {
    const mine = ++newest
    Object.assign(read, { loading: true, failed: false })
    try {
      const data = await changed.upToDate(load, () => mine === newest)
      if (mine !== newest) return
      if (data === undefined) return fail(missing)
      if (shown.value === undefined) fill?.(data)
      shown.value = data
      read.loading = false
    } catch (failure) {
      const reason = failedRead(failure)
      if (mine === newest) fail(reason)
    }
  }

  const read: Read<Data> = shallowReactive<Read<Data>>({
    get data() {
      return shown.value
    },
    setNewer(data) {
      shown.value = data
      changed.note()
    },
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
      shown.value = undefined
      Object.assign(read, { loading: false, failed: false })
    },
  })
  if (!manual) void refresh()
  return read
}
