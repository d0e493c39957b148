import type { Db } from './data/types.ts'

/** One attempt on `pages/faceCheck.html`. */
export interface FaceCheck {
  termId: string
  returnUrl: string
  /** absent until it has ended */
  passed?: boolean
}

/** A new attempt, and the address of its page. Unless the app names a return page, it is the app's own. */
export function beginFaceCheck(db: Db, origin: string, returnUrl = `${origin}/hybrid/html/faceReturn.html`) {
  const termId = `F${String(db.faceChecks.length + 1).padStart(11, '0')}`
  db.faceChecks.push({ termId, returnUrl })
  return { termId, url: `${origin}/sandbox/pages/faceCheck?termId=${termId}` }
}

/** Keeps the verdict; the page goes on to the address that comes back. */
export function endFaceCheck(db: Db, termId: string, passed: boolean) {
  const check = db.faceChecks.find((one) => one.termId === termId)
  if (!check) throw new Error(`No face check ${termId}`)
  check.passed = passed
  const address = new URL(check.returnUrl)
  address.searchParams.set('isSuccess', String(passed))
  return address.href
}

export const hasFacePassed = (db: Db, termId: string) => db.faceChecks.some((c) => c.termId === termId && c.passed)
