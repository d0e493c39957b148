/** Only a restart helps, as where a new release has taken this one's place on the server. */
export class NeedsRestart extends Error {}

/** Into the browser's cache. A line that falls silent half-way is lost, too: a browser would wait for minutes. */
async function download(href: string, cache?: RequestCache) {
  const stop = new AbortController()
  let silence: ReturnType<typeof setTimeout> | undefined
  function listen() {
    clearTimeout(silence)
    silence = setTimeout(() => stop.abort(), 10_000)
  }
  listen()
  try {
    const { status, ok, headers, body } = await fetch(href, { cache, signal: stop.signal })
    // some servers answer with a page in place of what they lack
    const isPage = headers.get('content-type')?.startsWith('text/html')
    if (status === 404 || (ok && isPage)) throw new NeedsRestart(href)
    if (!ok) throw new Error(`${status} for ${href}`)
    for (const reader = body!.getReader(); !(await reader.read()).done;) listen()
  } finally {
    clearTimeout(silence)
  }
}

function applyStyles(href: string) {
  const link = Object.assign(document.createElement('link'), { rel: 'stylesheet', crossOrigin: '', href })
  return new Promise<unknown>((loaded, failed) => {
    link.onload = loaded
    link.onerror = () => {
      link.remove()
      failed(new Error(`Failed to load ${href}`))
    }
    document.head.append(link)
  })
}

async function bring(href: string) {
  const name = href.slice(href.lastIndexOf('/'))
  // it has come with index.html
  if (document.querySelector(`[src$="${name}"], [href$="${name}"]`)) return
  // what fails may have begun before the phone changed its network, or may be a wrong answer that the cache has kept
  await download(href).catch(() => download(href, 'reload'))
  if (name.endsWith('.css')) await applyStyles(href)
}

const brought = new Map<string, Promise<void>>()

/** For what somebody then loads who never asks twice: by that time it lies in the browser's cache. */
export function fetchOnce(href: string) {
  const fetching = () =>
    bring(href).catch((failure) => {
      brought.delete(href)
      throw failure
    })
  if (!brought.has(href)) brought.set(href, fetching())
  return brought.get(href)
}

/**
 * The build puts this around every `import()`, in place of Vite's own. Up to Chromium 131 a script whose import or
 * preloading has failed is never asked for again: after a short loss of the line, its pages would stay shut until the
 * app is restarted. So nothing is imported before all its files are there.
 */
export async function loadCode<Code>(code: () => Promise<Code>, files: string[] = [], importer?: string) {
  const hrefs = files.map((file) => new URL(file, importer).href)
  await Promise.all(hrefs.map(fetchOnce))
  return code().catch(async (failure) => {
    // the cache may have kept a file that was cut short, for the next start too
    await Promise.all(hrefs.map((href) => download(href, 'reload')))
    throw new NeedsRestart(String(failure))
  })
}
