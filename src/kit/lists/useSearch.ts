import { getCurrentScope, onScopeDispose, reactive, ref } from 'vue'
import { toast } from '@/platform/feedback'
import { usePagedList, type PagedList, type PageOf } from './usePagedList'

export interface Search<Row> {
  /** what was searched for last */
  text: string
  found: PagedList<Row>
  /** what stands in the field now */
  type: (text: string) => void
  submit: (text: string) => void
}

interface Options<Row> {
  /** half a second after the last change; otherwise when the user asks for it */
  whileTyping?: boolean
  /** what an empty text finds; any other word is a toast, and what was found before stays */
  empty?: 'all' | 'nothing' | (string & {})
  size?: number
  /** a row that a later page brings again is dropped */
  keyOf?: (row: Row) => string | undefined
}

/** Finds rows by a text. Nothing is searched for before the user has typed. */
export function useSearch<Row extends object>(
  find: (text: string, page: number, size: number) => PageOf<Row> | Promise<PageOf<Row>>,
  { whileTyping = false, empty = 'nothing', size, keyOf }: Options<Row> = {},
): Search<Row> {
  const text = ref('')
  const found = usePagedList((page, size) => find(text.value, page, size), { manual: true, size, keyOf })

  let waiting: ReturnType<typeof setTimeout> | undefined
  if (getCurrentScope()) onScopeDispose(() => clearTimeout(waiting))

  function submit(typed: string) {
    clearTimeout(waiting)
    if (!typed && empty !== 'all' && empty !== 'nothing') return toast(empty)
    text.value = typed
    if (typed || empty === 'all') void found.reload()
    else found.clear()
  }
  function type(typed: string) {
    if (!whileTyping) return
    clearTimeout(waiting)
    waiting = setTimeout(() => submit(typed), 500)
  }
  return reactive({ text, found, type, submit }) as Search<Row>
}
