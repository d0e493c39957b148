import { setTimeout as pause } from 'node:timers/promises'
import type { BrowserContext, Request } from '@playwright/test'

/**
 * What the app has asked the backend. A journey steers the sandbox, or reads its log, only once that is answered: else
 * a request of the step before could meet a failure that is meant for the next, or be missing from the count.
 */
export function watchRequests(context: BrowserContext) {
  const underWay = new Set<Request>()
  const hanging: string[] = []
  context.on('request', (request) => request.method() === 'POST' && underWay.add(request))
  context.on('requestfinished', (request) => underWay.delete(request))
  context.on('requestfailed', (request) => underWay.delete(request))

  async function isBusy() {
    // what a page has sent by now is known once it has answered
    await Promise.allSettled(context.pages().map((page) => page.evaluate(() => undefined)))
    return [...underWay].some((request) => !hanging.some((path) => request.url().includes(path)))
  }

  return {
    mayHang: (path: string) => void hanging.push(path),
    /** A request whose page has gone may never end: it is given up after three seconds. */
    async answered() {
      const end = performance.now() + 3000
      while ((await isBusy()) && performance.now() < end) await pause(20)
      if (performance.now() >= end) underWay.clear()
    },
  }
}
