/*
 * Makes up pages of shops for the gallery. `loadShops` reads the shared `backend`, so a change
 * there shows in the next answer.
 */
import { reactive } from 'vue'

export interface Shop {
  id: number
  name: string
  chain: string
}
/** how many rows there are, and whether asking for them fails */
export const backend = reactive({ total: 45, fails: false })

export async function loadShops(page: number, size: number) {
  await new Promise((answer) => setTimeout(answer, backend.total > 100 ? 50 : 500))
  // Read after the wait, so a switch made meanwhile still counts.
  if (backend.fails) throw new Error('no connection')
  const rows: Shop[] = []
  // Ids start at 1: page 3 of size 20 with a total of 45 gives 41 to 45, and a page past the end
  // gives no rows.
  for (let id = (page - 1) * size + 1; id <= Math.min(page * size, backend.total); id++)
    rows.push({ id, name: `拾光咖啡${id}号店`, chain: id % 7 < 4 ? `LS802601${Math.floor(id / 7) + 10}` : '' })
  return { rows, total: backend.total }
}
