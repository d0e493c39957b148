import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import type { Asked, Door } from '../door.ts'
import type { Guest } from '../handlers.ts'
import keys from '../keys.json' with { type: 'json' }
import { sm4Cbc } from '../protocols/ciphers.ts'
import { now, world } from '../world.ts'
import { pdf } from './pdf.ts'

export const escaped = (text: string) => text.replace(/[&<>"]/g, (c) => `&#${c.charCodeAt(0)};`)

/** A page at web.localhost plays one of the acquirer's own servers; the app's script comes from the app's. */
const frame = (host: string, title: string, body: string) => `<!doctype html>
<html lang="zh-CN">
<meta charset="utf-8" />
<meta name="viewport" content="width=device-width, initial-scale=1" />
<title>${title}</title>
<script src="//${host.replace(/^web\./, '')}/hybrid/html/js/webView.js"></script>
<style>
  body { margin: 0; padding: 20px 16px 40px; color: #333; background: #fff; font: 15px/1.7 sans-serif }
  h1 { font-size: 19px; line-height: 1.4 } h2 { font-size: 16px; margin: 24px 0 4px } p { margin: 8px 0 }
  button { margin: 4px 8px 4px 0; padding: 8px 12px; border: 0; border-radius: 8px; background: #f2f2f2; font: inherit }
  dt { color: #666 } dd { margin: 0 0 12px; word-break: break-all }
</style>
<h1>${title}</h1>
${body}
</html>`

/** What the app has enciphered for its web pages is shown in the clear. */
function readable(key: string, value: string) {
  try {
    return ['data', 'token'].includes(key) ? sm4Cbc.decrypt(value, keys.web.key, keys.web.iv) : value
  } catch {
    return value
  }
}

type Write = (guest: Guest) => string
const answering = new Map<string, Write>()

/**
 * An area's page at /sandbox/pages/<name> that shows or changes the data: `p` is its query, so a button is a link to
 * the page itself. As in a written page, the first line is the title.
 */
export function livePage(name: string, write: Write) {
  if (answering.has(name)) throw new Error(`Two pages are named ${name}`)
  answering.set(name, write)
}

async function textOf(name: string, { query, headers }: Asked) {
  const write = answering.get(name)
  if (!write) return readFile(join(import.meta.dirname, `${name}.html`), 'utf8').catch(() => '')
  return write({ p: Object.fromEntries(query), db: world.db, now: now(), device: '', origin: `http://${headers.host}` })
}

/** Written pages lie beside this file; any other address, a PDF document too, shows what it was opened with. */
export const webPage: Door = async (asked) => {
  const { path, query, headers } = asked
  const host = headers.host ?? ''
  if (path.endsWith('.pdf')) {
    const rows = [...query].map(([key, value]) => `${key}：${value}`)
    return { type: 'application/pdf', body: pdf([['电子文件', ...rows], ['第二页']]) }
  }
  const type = 'text/html; charset=utf-8'
  // as docs/release.md asks for pages that are not the app's own, but on its server
  const policy = 'sandbox allow-scripts allow-forms allow-popups allow-modals allow-downloads'
  const guard = host.startsWith('web.') ? undefined : { 'content-security-policy': policy }
  const name = /^\/(\w+)$/.exec(path)?.[1]
  const written = name && (await textOf(name, asked))
  if (written) {
    const [title = '', ...body] = written.split('\n')
    return { type, headers: guard, body: frame(host, title, body.join('\n')) }
  }
  const rows = [...query].map(([key, value]) => `<dt>${escaped(key)}</dt><dd>${escaped(readable(key, value))}</dd>`)
  return { type, headers: guard, body: frame(host, '网页服务', `<p>${escaped(path)}</p><dl>${rows.join('')}</dl>`) }
}
