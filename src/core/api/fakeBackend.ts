import { vi } from 'vitest'
import { http, type HttpResponse } from '@/platform/http'
import { openSessionKey, sm4Ecb } from '../../../sandbox/protocols/ciphers'

interface Sent {
  address: string
  path: string
  headers: Record<string, string>
  envelope: Record<string, unknown>
  params: Record<string, unknown>
}

/** an answer, and what of the response around it is unusual */
type Reply = object & { http?: Partial<HttpResponse> }

/** For tests: reads each request and enciphers its answer as the backend does. */
export function fakeBackend(reply: (request: Sent) => Reply | Promise<Reply>) {
  const sent: Sent[] = []
  vi.spyOn(http, 'post').mockImplementation(async (address, { headers = {}, body } = {}) => {
    const key = openSessionKey(headers.key!)
    const envelope = JSON.parse(sm4Ecb.decrypt(JSON.parse(String(body)).data, key))
    const path = new URL(address).pathname.replace(/^\/sandbox\/\w+/, '')
    const request = { address, path, headers, envelope, params: envelope.reqObject }
    sent.push(request)
    const answer = await reply(request)
    const text = sm4Ecb.encrypt(JSON.stringify(answer), key)
    return { status: 200, text, message: '', headers: new Headers(), url: address, ...answer.http }
  })
  return sent
}
