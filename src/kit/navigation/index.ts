import { onBeforeMount, onMounted, ref, type Ref } from 'vue'
import { app, usePage, type Address, type Query } from '@/platform/pages'
import { writeQuery } from '@/platform/pages/address'
import { currentPage } from '@/platform/pages/page'

interface Destination<Result = never> {
  url: Address
  args?: object
  onResult?: (result: Result) => unknown
}

export function urlWithQuery(url: string, args: object = {}) {
  const query = writeQuery(args)
  return query ? `${url}?${query}` : url
}

/** For short texts and numbers; the page reads them with `usePageQuery`. */
export const navigateWithQuery = ({ url, args, onResult }: Destination) => app.open(url, { query: args, onResult })

/** For records and lists; the page reads them with `useBigParams`. */
export const navigateWithBigParams = ({ url, args = {}, onResult }: Destination) => app.open(url, { args, onResult })

/** Filled, and the callback called, once the page has mounted; never when it was opened without them. */
export function useBigParams<T extends object>(got?: (args: T) => unknown) {
  const { args } = usePage<T | undefined>()
  const params = ref({}) as Ref<T>
  onMounted(() => {
    if (!args) return
    params.value = args
    got?.(args)
  })
  return { params }
}

/** The last result goes to the opener when the page closes. */
export function useBigResult(autoBack = false) {
  const page = usePage()
  const setResult = (value: unknown) => {
    page.setResult(value)
    if (autoBack) page.back()
  }
  return { setResult }
}

export function usePageQuery(got?: (query: Query) => unknown) {
  const { query } = usePage()
  onBeforeMount(() => got?.(query))
  return ref(query)
}

/** To the lowest page of this route; one page back when there is none. A write that ends hands over its page. */
export function navigateBackTo(route?: Address, from: typeof app = app) {
  if (!route || !from.backTo(route)) from.back()
}

/** For passwords and the like: the page takes them with `takePageArgs`, and nothing is stored. */
export const navigateWithArgs = ({ url, args, onResult }: Destination<{ data: unknown }>) =>
  app.open(url, { args, onResult: (data) => onResult?.({ data }) })

/** Once: afterwards nothing holds them any more. */
export function takePageArgs<T>(): T | undefined {
  const page = currentPage()
  const args = page.args as T | undefined
  page.args = undefined
  return args
}
