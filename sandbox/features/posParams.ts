import type { Db } from '../data/types.ts'
import { api } from '../handlers.ts'
import { table } from '../tables.ts'

const usual: Record<string, string> = { RATE_DETAILS_DISPLAY: '1' }

/** An area's own parameters, with their usual values. */
export const posParameters = (values: Record<string, string>) => void Object.assign(usual, values)

/** those that a test has set; the others stay as usual */
const posParams = table<Record<string, string>>('posParams', () => ({}))

const valueOf = (db: Db, code: string) => posParams(db)[code] ?? usual[code] ?? ''

api('/system/hyQuorxParainf/subLists', ({ p, db }) =>
  (p.posParaCode as string[]).map((posParaCode) => {
    const value = valueOf(db, posParaCode)
    return { posParaCode, posParaValue: value, posParaType: value }
  }),
)
