import { pages, pauseTaps } from '@/platform/pages'

let isAsking = false

/**
 * Asks the backend what lies behind a row, and goes on with the answer. Further taps do nothing meanwhile; after a
 * failure, which the request tells, or when the user has gone elsewhere, nothing opens.
 */
export async function gate<Data>(ask: () => Promise<{ data: Data }>, goOn: (data: Data) => unknown) {
  if (isAsking) return
  isAsking = true
  pauseTaps()
  const from = pages().at(-1)?.id
  try {
    const answer = await ask().catch(() => undefined)
    if (answer && pages().at(-1)?.id === from) await goOn(answer.data)
  } finally {
    isAsking = false
  }
}
