import { StoreUtils } from '@/core/stores'
import { isQuiet, whileLoading } from '@/platform/feedback'
import { ensureFreshToken, request, SP_CODE } from './request'
import { mergeOptions, useRequestHook } from './requestHook'
import type { HookOptions, HookResult, Params, V2Answer } from './types'

/** What the table of hooks may set; the page sets the rest. */
type CallOptions = Pick<HookOptions<never>, 'hideLoading' | 'hideToast' | 'noRefreshToken' | 'cleanToken'>
type Service = (url: string, params: Params, options: CallOptions) => Promise<V2Answer>

/**
 * Made by a page for itself. Type the answer's data, `getSettleList<Row[]>()`; with `formatResult` type its argument
 * instead, and the result follows from it.
 */
export type HookMaker = <Data = unknown, Result = V2Answer<Data>>(
  options?: HookOptions<V2Answer<Data>, Result>,
) => HookResult<Result>

const defaultHookOptions = { manual: true, hideLoading: false, cleanToken: false }

function useServiceRequest(service: Service, url = '', tableOptions: CallOptions = {}): HookMaker {
  return <Data, Result>(pageOptions?: HookOptions<V2Answer<Data>, Result>) => {
    const options = mergeOptions<HookOptions<V2Answer<Data>, Result>>(defaultHookOptions, tableOptions, pageOptions)
    if (options.cleanToken) StoreUtils.userStore.cleanToken()
    return useRequestHook((params) => service(url, params, options) as Promise<V2Answer<Data>>, options)
  }
}

async function serviceWithTokenCheck(url: string, params: Params, options: CallOptions) {
  // what `quietly` starts is known at once only
  const hideLoading = options.hideLoading || isQuiet()
  // from the tap on, or the user leaves, and what he has confirmed goes out behind his back
  if (!options.noRefreshToken) await (hideLoading ? ensureFreshToken() : whileLoading(ensureFreshToken()))
  return request({ url, params, hideLoading, hideToast: options.hideToast })
}

const useMRequest = (url: string, tableOptions?: CallOptions) =>
  useServiceRequest(serviceWithTokenCheck, url, tableOptions)

export const Services = { request, useMRequest, useServiceRequest, SP_CODE }
