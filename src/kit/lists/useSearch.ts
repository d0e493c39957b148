import { getCurrentScope, onScopeDispose, reactive, ref } from 'vue'
import { soughtText } from '@/core/texts'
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
  /**
   * What an empty text finds. For "nothing" the page stays blank; for "none" it says that there is nothing, also before
   * the user has typed. Any other word is a toast, and what was found before stays.
   */
  empty?: 'all' | 'none' | 'nothing' | 'as before' | (string & {})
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
  const load = (page: number, size: number) =>
    text.value || empty !== 'none' ? find(text.value, page, size) : { rows: [], last: true }
  const found = usePagedList(load, { manual: !allAtFirst && empty !== 'none', size, keyOf })

  let waiting: ReturnType<typeof setTimeout> | undefined
  if (getCurrentScope()) onScopeDispose(() => clearTimeout(waiting))

  function clear() {
    clearTimeout(waiting)
    text.value = ''
    found.clear()
  }
  function search(typed: string) {
    clearTimeout(waiting)
    text.value = typed
    void found.reload()
  }
  const restart = () => (empty === 'all' || empty === 'none' ? search('') : clear())
  function submit(typed: string) {
    const sought = soughtText(typed)
    if (sought) search(sought)
    else if (['all', 'none', 'nothing'].includes(empty)) restart()
    else if (empty !== 'as before') toast(empty)
  }
  function type(typed: string) {
    clearTimeout(waiting)
    // nothing found stays under an empty field
    if (!soughtText(typed) && empty !== 'all') restart()
    else if (whileTyping) waiting = setTimeout(() => submit(typed), delay)
  }

  return reactive({ text, found, type, submit, clear, restart }) as Search<Row>
}
