import { getCurrentScope, onScopeDispose, ref, shallowRef } from 'vue'
import { attempt } from '@/platform/pages'
import type { HookOptions, HookResult, Params } from './types'

/** Later sources win for every field that they give; one that is there but undefined gives nothing. */
export function mergeOptions<Options extends object>(...sources: (Options | undefined)[]): Options {
  const given = sources.flatMap((source) => Object.entries(source ?? {})).filter(([, value]) => value !== undefined)
  return Object.fromEntries(given) as Options
}

/**
 * Wraps a request for a page: keeps its last result and calls the page back. Of several runs only the latest does so,
 * and none once the page is gone; each `runAsync` still settles with its own outcome. Runs at once unless `manual`.
 */
export function useRequestHook<Answer, Result = Answer>(
  service: (params: Params) => Promise<Answer>,
  options: HookOptions<Answer, Result> = {},
): HookResult<Result> {
  const data = shallowRef<Result>()
  const loading = ref(false)
  let latest = 0
  if (getCurrentScope()) onScopeDispose(() => latest++)

  async function runAsync(params?: Params) {
    const mine = ++latest
    loading.value = true
    try {
      const answer = await service(params ?? {})
      const result = options.formatResult ? options.formatResult(answer) : (answer as unknown as Result)
      if (mine === latest) {
        loading.value = false
        data.value = result
        attempt(options.onSuccess, result, [params])
        attempt(options.onFinally, [params], result)
      }
      return result
    } catch (failure) {
      if (mine === latest) {
        loading.value = false
        attempt(options.onError, failure, [params])
        attempt(options.onFinally, [params], undefined, failure)
      }
      throw failure
    }
  }
  const run = (params?: Params) => void runAsync(params).catch(() => {})

  if (!options.manual) run({ ...[options.defaultParams].flat()[0] })
  return { run, runAsync, data, loading }
}
