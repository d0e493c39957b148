import type { HookResult } from '@/core/api'
import { mergeOptions, useRequestHook } from '@/core/api/requestHook'
import { gmCall } from './gmCall'
import type { GmAnswer, GmCallOptions, GmHookOptions } from './types'

export const gmDefaultOptions: GmCallOptions = {
  method: 'POST',
  loading: { mask: true, title: '' },
  errToast: { title: '请求失败', icon: 'none' },
}

/** An operation that is called without a hook. */
function gmEndpoint(code: string, suffix: string, options?: GmCallOptions) {
  const path = `/${code}${suffix}`
  return {
    request: <Fields = object>(params?: object, callOptions?: GmCallOptions) =>
      gmCall(path, mergeOptions({ data: params }, gmDefaultOptions, options, callOptions)) as Promise<GmAnswer<Fields>>,
  }
}

export const gmApi = (code: string, options?: GmCallOptions) => gmEndpoint(code, '.gm', options)

/** The same for a code that is known at run time only. */
export const gmApiByCode = gmApi

/** For pages that chain several calls. Like every hook of this API it runs at once unless `manual`. */
export const useGMRequest = useRequestHook

const defineHook =
  (suffix: string) =>
  (code: string, options: { manual?: boolean; errToast?: false } = {}) =>
  <Fields = object, Result = GmAnswer<Fields>>(
    pageOptions?: GmHookOptions<GmAnswer<Fields>, Result>,
  ): HookResult<Result> => {
    const merged = mergeOptions<GmHookOptions<GmAnswer<Fields>, Result>>(options, pageOptions)
    const { request } = gmEndpoint(code, suffix, merged)
    return useGMRequest((params) => request<Fields>(params), merged)
  }

export const defineGMHook = defineHook('.gm')
export const definePcHook = defineHook('.gmtmr')
