const asked = new Map<string, Promise<unknown>>()

function fetchFile(href: string) {
  const isStyle = href.endsWith('.css')
  if (document.querySelector(`link[href$="${href.slice(href.lastIndexOf('/'))}"]`)) return Promise.resolve()
  const link = document.createElement('link')
  Object.assign(link, { rel: isStyle ? 'stylesheet' : 'modulepreload', crossOrigin: '', href })
  document.head.append(link)
  return new Promise((loaded, failed) => {
    // a script is waited for by its import
    if (!isStyle) return loaded(undefined)
    link.onload = loaded
    link.onerror = () => {
      link.remove()
      asked.delete(href)
      failed(new Error(`Failed to load ${href}`))
    }
  })
}

/**
 * The build puts this around every `import()`, in place of Vite's own, which asks for a style sheet once only: after a
 * lost connection, or while the sheet is still being fetched ahead, a page would open without its looks.
 */
export async function loadCode<Code>(code: () => Promise<Code>, files: string[] = [], importer?: string) {
  const fetchOnce = (href: string) => asked.get(href) ?? asked.set(href, fetchFile(href)).get(href)
  await Promise.all(files.map((file) => fetchOnce(new URL(file, importer).href)))
  return code()
}
