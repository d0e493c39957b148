import { retryPictures } from './retryPictures'

/** What arrived, whatever its status. */
export interface HttpResponse {
  status: number
  text: string
  /** the result in words, for the user */
  message: string
  headers: Headers
  url: string
}

/** Nothing arrived: the connection failed or was lost, or time ran out. */
export class HttpFailure extends Error {}

interface Sent {
  headers?: Record<string, string>
  body?: BodyInit
  /** milliseconds */
  timeout?: number
}

/** The last request had no answer: the phone may not notice a gap by itself. */
let isCutOff = false

async function send(method: string, url: string, { headers, body, timeout = 60_000 }: Sent): Promise<HttpResponse> {
  const patience = new AbortController()
  const end = setTimeout(() => patience.abort(), timeout)
  try {
    const answer = await fetch(url, { method, headers, body, signal: patience.signal })
    const text = await answer.text()
    if (isCutOff) retryPictures()
    isCutOff = false
    return { status: answer.status, text, message: `网络异常(${answer.status})`, headers: answer.headers, url }
  } catch (cause) {
    isCutOff = true
    throw new HttpFailure('network error', { cause })
  } finally {
    clearTimeout(end)
  }
}

export const http = {
  get: (url: string, o: Omit<Sent, 'body'> = {}) => send('GET', url, o),
  post: (url: string, o: Sent = {}) => send('POST', url, o),
}
