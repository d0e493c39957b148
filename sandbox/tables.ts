import type { Db } from './data/types.ts'
import type { Moment } from './time.ts'

const readers = new Map<string, (db: Db) => unknown>()

/**
 * Data of one area, declared beside its handlers: `const appeals = table<Appeal[]>('appeals', () => [])`, and then
 * `appeals(db)`. It is seeded when it is first asked for after a reset, with the moment of that reset.
 */
export function table<T>(name: string, seed: (db: Db, now: Moment) => T) {
  if (readers.has(name)) throw new Error(`Two tables are named ${name}`)
  const read = (db: Db) => {
    if (!db.tables.has(name)) db.tables.set(name, seed(db, db.seededAt))
    return db.tables.get(name) as T
  }
  readers.set(name, read)
  return Object.assign(read, { set: (db: Db, value: T) => void db.tables.set(name, value) })
}

/** For tests, which know data by its name only, be it shared or an area's own. */
export function named(db: Db, name: string) {
  const own = readers.get(name)
  if (own) return { get: () => own(db), set: (value: unknown) => db.tables.set(name, value) }
  if (!Object.hasOwn(db, name)) throw new Error(`No data ${name}`)
  return { get: () => db[name as keyof Db], set: (value: unknown) => Object.assign(db, { [name]: value }) }
}
