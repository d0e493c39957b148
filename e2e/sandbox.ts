import { testStart } from '../sandbox/time.ts'

/** The sandbox's control doors. */
export interface Failure {
  path: string
  /** an answer code, or one of these; "lost": it is carried out, its answer never arrives; "empty": a success without data */
  kind: 'network' | 'lost' | 'timeout' | 'status' | 'notices' | 'broken' | 'empty' | (string & {})
  times?: number
  /** the backend's words, with an answer code */
  msg?: string
}

export interface Logged {
  path: string
  base: string
  params: Record<string, unknown>
  user?: string
  opermenu?: string
  /** it has no handler, or its handler threw */
  unanswered?: true
}

/** `before` is waited for at every door. */
export function sandboxAt(address: string, before?: () => Promise<void>) {
  async function ask<T>(door: string, body?: object): Promise<T> {
    await before?.()
    const answer = await fetch(`${address}/__sandbox/${door}`, body && { method: 'POST', body: JSON.stringify(body) })
    if (!answer.ok) throw new Error(`${door}: ${answer.status} ${await answer.text()}`)
    return answer.json()
  }
  return {
    /** all data as at the start, with dates that follow `now` */
    reset: (now = testStart) => ask('reset', { now }),
    clock: (now: Date | string) => ask('clock', { now }),
    fail: (failure: Failure) => ask('fail', failure),
    /** calls of this path fail no more */
    mend: (path: string) => ask('mend', { path }),
    /** calls of this path wait before they are carried out */
    hold: (path: string) => ask('hold', { path }),
    /** they are carried out at once, and their answers wait: what happens meanwhile is not in them */
    holdAnswer: (path: string) => ask('hold', { path, answered: true }),
    release: (path: string) => ask('release', { path }),
    /** the account's session was ended elsewhere */
    end: (account: string) => ask('end', { account }),
    /** the account's access tokens run out now */
    expire: (account: string) => ask('expire', { account }),
    /** any part of the sandbox's data */
    set: (changes: object) => ask('set', changes),
    /** the rows of a list that have the values of `where` */
    change: (table: string, where: object, to: object) => ask('change', { table, where, to }),
    /** an area's own control */
    steer: (name: string, body: object) => ask<Record<string, unknown>>(name, body),
    log: () => ask<Logged[]>('log'),
    /** the last code by SMS that this phone has got */
    async smsCode(phone: string) {
      const codes = await ask<{ phone: string; code: string }[]>('smsCodes')
      return codes.findLast((sms) => sms.phone === phone)!.code
    },
  }
}
export type Sandbox = ReturnType<typeof sandboxAt>
