/** What arrived, whatever its status. */
export interface HttpResponse {
  status: number
  text: string
  /** the result in words, for the user */
  message: string
  headers: Headers
  url: string
}

/** Nothing arrived: `message` holds "network" when the connection failed or was lost, "fail" when time ran out. */
export class HttpFailure extends Error {}

interface Sent {
  headers?: Record<string, string>
  body?: BodyInit
  /** milliseconds */
  timeout?: number
}

async function send(method: string, url: string, { headers, body, timeout = 60_000 }: Sent): Promise<HttpResponse> {
  try {
    const answer = await fetch(url, { method, headers, body, signal: AbortSignal.timeout(timeout) })
    const text = await answer.text()
    return { status: answer.status, text, message: `请求失败(${answer.status})`, headers: answer.headers, url }
  } catch (e) {
    const late = e instanceof DOMException && e.name === 'TimeoutError'
    throw new HttpFailure(late ? 'request fail: timeout' : 'network error', { cause: e })
  }
}

export const http = {
  get: (url: string, o: Omit<Sent, 'body'> = {}) => send('GET', url, o),
  post: (url: string, o: Sent = {}) => send('POST', url, o),
}
