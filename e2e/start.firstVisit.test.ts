import { gzipSync } from 'node:zlib'
import { expect, test } from './app'
import { startApp } from './phone'

const LIMIT = 170

test('a first visit loads little until the log-in page stands', async ({ page }) => {
  const files: Promise<[path: string, size: number]>[] = []
  page.on('response', (answer) => {
    const { pathname } = new URL(answer.url())
    if (/\.(js|css)$/.test(pathname)) files.push(answer.body().then((body) => [pathname, gzipSync(body).length / 1024]))
  })
  await startApp(page, '/')
  const loaded = await Promise.all(files)
  const total = loaded.reduce((sum, [, size]) => sum + size, 0)
  console.info(`first visit: ${total.toFixed(0)} KB of ${LIMIT}`)
  expect(total, loaded.map(([path, size]) => `${path} ${size.toFixed(1)}`).join('\n')).toBeLessThan(LIMIT)
})
