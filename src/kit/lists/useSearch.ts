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
  /** as before anything was searched for */
  clear: () => void
  /** for a field that is empty again: the same, or everything where an empty text finds that */
  restart: () => void
}

interface Options<Row> {
  /** after each change; otherwise when the user asks for it */
  whileTyping?: boolean
  /** how long the typing must rest, in milliseconds */
  delay?: number
  /** everything is listed before the user has typed, and again for an empty text */
  allAtFirst?: boolean
  /** what an empty text finds; any other word is a toast, and what was found before stays */
  empty?: 'all' | 'nothing' | 'as before' | (string & {})
  size?: number
  /** a row that a later page brings again is dropped */
  keyOf?: (row: Row) => string | undefined
}

/** Finds rows by a text. */
export function useSearch<Row extends object>(
  find: (text: string, page: number, size: number) => PageOf<Row> | Promise<PageOf<Row>>,
  {
    whileTyping = false,
    delay = 500,
    allAtFirst = false,
    empty = allAtFirst ? 'all' : 'nothing',
    size,
    keyOf,
  }: Options<Row> = {},
): Search<Row> {
  const text = ref('')
  const found = usePagedList((page, size) => find(text.value, page, size), { manual: !allAtFirst, size, keyOf })

  let waiting: ReturnType<typeof setTimeout> | undefined
  if (getCurrentScope()) onScopeDispose(() => clearTimeout(waiting))

  function clear() {
    clearTimeout(waiting)
    text.value = ''
    found.clear()
  }
  function submit(typed: string) {
    clearTimeout(waiting)
    if (!typed && empty === 'as before') return
    if (!typed && empty !== 'all') return empty === 'nothing' ? clear() : toast(empty)
    text.value = typed
    void found.reload()
  }
  function type(typed: string) {
    if (!whileTyping) return
    clearTimeout(waiting)
    waiting = setTimeout(() => submit(typed), delay)
  }
  const restart = () => (empty === 'all' ? submit('') : clear())

  return reactive({ text, found, type, submit, clear, restart }) as Search<Row>
}
