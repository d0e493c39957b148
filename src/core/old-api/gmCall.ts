import { KeyConstants, sm4CbcDecrypt } from '@/core/crypto'
import { parseAnswer } from '@/core/json'
import { NotSent, noWords, signInAgain } from '@/core/refusal'
import { endSessionOf, inSession, sessionOver } from '@/core/session'
import { useUserStore } from '@/core/stores'
import { makeTraceId } from '@/core/traceId'
import { hideLoading, isQuiet, showLoading, showToast, toast } from '@/platform/feedback'
import { http, type HttpResponse } from '@/platform/http'
import { settings } from '@/settings'
import { gmBuildBody } from './requestBody'
import type { GmAnswer, GmCallOptions, GmParams } from './types'

/** The log-in on a PC has a gateway of its own. */
const addressOf = (path: string) => (path.endsWith('.gmtmr') ? settings.pcApi : settings.oldApi) + path

async function send(path: string, params: GmParams, method: GmCallOptions['method']) {
  const body = new URLSearchParams(await gmBuildBody(params, path))
  if (method !== 'POST') return http.get(`${addressOf(path)}?${body}`)
  return http.post(`${addressOf(path)}?traceId=${makeTraceId()}`, { body })
}

function decryptAnswer(body: string): GmAnswer {
  try {
    const answer = parseAnswer(sm4CbcDecrypt(body, KeyConstants.HBVO_3, KeyConstants.HBVO_3_IV))
    if (answer) return answer
  } catch {
    // damaged on its way, which is no fault of the code
  }
  throw { error: '数据解析失败' }
}

/** The answer, if it is a success. `token` is the one that the request carried. */
export function gmHandleAnswer(response: HttpResponse, token: string): GmAnswer {
  if (response.status < 200 || response.status >= 300) throw response
  const answer = decryptAnswer(response.text)
  if (answer.RSPCOD === '000000') return answer
  if (['099990', '02166'].includes(answer.RSPCOD)) {
    // however quiet the call is: the log-in page comes
    toast((answer.RSPMSG ||= signInAgain))
    endSessionOf(token)
    throw new NotSent(answer)
  }
  throw answer
}

/** The record that an answer is; undefined for one that says only that all is well. */
export const recordOf = <Answer extends object>(answer: Answer): Answer | undefined =>
  Object.keys(answer).some((name) => !name.startsWith('RSP')) ? answer : undefined

const messageOf = (failure: unknown) => {
  const { RSPCOD, RSPMSG } = failure as Partial<GmAnswer>
  return RSPCOD ? RSPMSG || noWords : '网络连接异常，请检查网络'
}

/** Resolves with a successful answer only. */
export async function gmCall(path: string, options: GmCallOptions): Promise<GmAnswer> {
  const { method, errToast } = options
  const loading = !isQuiet() && options.loading
  const params = { ...options.data } as GmParams
  const token = String(params.FREE_LOGIN_TOKEN ?? useUserStore().FREE_LOGIN_TOKEN)
  if (loading) showLoading(loading === true ? {} : loading)
  try {
    // a name such as "/635001.gm" has two parts; what may follow is not sent
    const shortPath = path.split('.', 2).join('.')
    return gmHandleAnswer(await inSession(send(shortPath, params, method)), token)
  } catch (failure) {
    if (typeof errToast === 'object' && failure !== sessionOver)
      showToast({ ...errToast, title: messageOf(failure), icon: 'none' })
    throw failure
  } finally {
    if (loading) hideLoading()
  }
}
