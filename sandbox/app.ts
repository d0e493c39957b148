/*
 * Answers requests for the web app in one of two ways behind the same signature: a build is read
 * from disk anew for each request, while the sources run through a Vite server in middleware mode.
 * serveApp chooses between them, and with the sources its promise settles only once Vite has been
 * created on the given HTTP server.
 */
import { readFile } from 'node:fs/promises'
import type { IncomingMessage, Server, ServerResponse } from 'node:http'
import { extname, join, normalize, resolve } from 'node:path'

type Serve = (request: IncomingMessage, response: ServerResponse) => void

const root = join(import.meta.dirname, '..')
/** each run of the tests names a build of its own */
const dist = resolve(root, process.env.DIST ?? 'dist')
const types: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript',
  '.mjs': 'text/javascript',
  '.css': 'text/css',
  '.json': 'application/json',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.woff2': 'font/woff2',
  '.wasm': 'application/wasm',
}

const built: Serve = async (request, response) => {
  try {
    const { pathname } = new URL(request.url ?? '/', 'http://app')
    // Decoding comes first, so that ".." segments written with %2F are collapsed too; in a path
    // that begins with "/", normalize drops those that would lead above it.
    const path = normalize(decodeURIComponent(pathname === '/' ? '/index.html' : pathname))
    const file = await readFile(join(dist, path))
    response.writeHead(200, {
      'content-type': types[extname(path)] ?? 'application/octet-stream',
      // their names change with what is in them
      'cache-control': path.startsWith('/assets/') ? 'max-age=31536000, immutable' : 'no-cache',
    })
    response.end(file)
  } catch {
    // A malformed escape or the path of a folder ends here as well, not just a missing file.
    response.writeHead(404).end()
  }
}

async function sources(server: Server, port: number): Promise<Serve> {
  const { createServer } = await import('vite')
  const vite = await createServer({
    root,
    mode: 'mock',
    // servers that run side by side must not renew each other's packages
    cacheDir: join(root, '.cache', `vite-${port}`),
    server: { middlewareMode: { server }, hmr: { server }, watch: { ignored: ['**/.cache/**', '**/dist/**'] } },
  })
  return vite.middlewares
}

export const serveApp = async (server: Server, fromDist: boolean, port: number) =>
  fromDist ? built : sources(server, port)
