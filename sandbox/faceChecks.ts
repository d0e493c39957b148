import type { Db } from './data/types.ts'
import { table } from './tables.ts'

/** One attempt on the page `faceCheck`. */
interface FaceCheck {
  termId: string
  returnUrl: string
  /** whose settlement person shows his face */
  custId?: string
  /** absent until it has ended */
  passed?: boolean
}

const faceChecks = table<FaceCheck[]>('faceChecks', () => [])

/** A new attempt, and the address of its page. Unless the app names a return page, it is the app's own. */
export function beginFaceCheck(
  db: Db,
  origin: string,
  returnUrl = `${origin}/hybrid/html/faceReturn.html`,
  custId?: string,
) {
  const termId = `F${String(faceChecks(db).length + 1).padStart(11, '0')}`
  faceChecks(db).push({ termId, returnUrl, custId })
  return { termId, url: `${origin}/sandbox/pages/faceCheck?termId=${termId}` }
}

/** Keeps the verdict; the page goes on to the address that comes back. */
export function endFaceCheck(db: Db, termId: string, passed: boolean) {
  const check = faceChecks(db).find((one) => one.termId === termId)
  if (!check) throw new Error(`No face check ${termId}`)
  check.passed = passed
  const address = new URL(check.returnUrl)
  address.searchParams.set('isSuccess', String(passed))
  return address.href
}

export const isFaceKnown = (db: Db, custId: string) => faceChecks(db).some((c) => c.custId === custId && c.passed)
export const hasFacePassed = (db: Db, termId: string) => faceChecks(db).some((c) => c.termId === termId && c.passed)
