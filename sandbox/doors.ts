import type { IncomingMessage, ServerResponse } from 'node:http'
import { buffer } from 'node:stream/consumers'
import './areas.ts'
import { control } from './control.ts'
import type { Door, Fault, Given, Outcome } from './door.ts'
import { files } from './pages/files.ts'
import { map } from './pages/map.ts'
import { picture } from './pages/pictures.ts'
import { sound } from './pages/sounds.ts'
import { speakerBox } from './pages/speakerBox.ts'
import { webPage } from './pages/webPages.ts'
import { currentApi } from './protocols/currentApi.ts'
import { gateway } from './protocols/gateway.ts'
import { oldApi } from './protocols/oldApi.ts'
import { onlyOnce, takeFault, whileHeld, world } from './world.ts'

const analytics: Door = ({ body }) => {
  world.events.push(...[JSON.parse(body.toString())].flat())
  return { status: 204 }
}

const doors: Record<string, Door> = {
  api: currentApi,
  backup: currentApi,
  mobzPay: oldApi,
  mer: oldApi,
  mobmPay: gateway,
  images: picture,
  files,
  pages: webPage,
  map,
  analytics,
  sounds: sound,
  speaker: speakerBox,
}

/** Answers what is the sandbox's; false: it is the app's. */
export async function serveSandbox(request: IncomingMessage, response: ServerResponse) {
  const { pathname, searchParams: query } = new URL(request.url ?? '/', 'http://sandbox')
  const [, root, base = '', rest = ''] = /^\/(sandbox|__sandbox)\/([^/]*)(.*)$/.exec(pathname) ?? []
  if (!root) return false
  // whether there is a connection
  if (request.method === 'HEAD' && base === 'api') {
    response.end()
    return true
  }

  const path = rest.replace(/^\/(\w+)\.(gm|gmtmr|joutf)$/, '$1')
  const door = root === 'sandbox' ? doors[base] : control
  const answer = await onlyOnce(query.get('traceId'), async () => {
    const fault = root === 'sandbox' ? takeFault(path) : undefined
    const asked = { base, path, query, headers: request.headers, body: await buffer(request), fault }
    return broken(fault, () => door?.(asked) ?? { status: 404 })
  })
  await whileHeld(path, true)
  if (answer === 'silence') return true
  if (answer === 'cut') {
    // once an answer has begun, no browser sends the request again by itself
    response.writeHead(200, { 'content-length': 1 }).flushHeaders()
    response.destroy()
  } else {
    const { status = 200, type = 'text/plain; charset=utf-8', headers, body } = answer
    // as from any picture server: else each start asks for all icons again, in the way of its requests
    if (base === 'images' && status === 200) response.setHeader('cache-control', 'max-age=3600')
    response.writeHead(status, { ...headers, 'content-type': type }).end(body)
  }
  return true
}

/** The faults that happen on the way; "lost" is carried out, but its answer never arrives. */
async function broken(fault: Fault | undefined, answer: () => Given | Promise<Given>): Promise<Outcome> {
  switch (fault?.kind) {
    case 'network':
      return 'cut'
    case 'timeout':
      return 'silence'
    case 'status':
      return { status: 502, body: 'Bad Gateway' }
    case 'broken':
      return { body: 'neither answer nor cipher' }
    case 'lost':
      await answer()
      return 'cut'
    default:
      return answer()
  }
}
