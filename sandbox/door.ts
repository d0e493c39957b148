import type { IncomingHttpHeaders, OutgoingHttpHeaders } from 'node:http'

/** What a test wants to go wrong with the next calls of a path. */
export interface Fault {
  path: string
  kind: string
  times: number
  msg?: string
}

export interface Asked {
  /** the door's name in the address, and what follows it */
  base: string
  path: string
  query: URLSearchParams
  headers: IncomingHttpHeaders
  body: Buffer
  fault?: Fault
}

export interface Given {
  status?: number
  type?: string
  headers?: OutgoingHttpHeaders
  body?: string | Buffer
}

/** What becomes of a request; the last two: its connection breaks, or nothing ever comes. */
export type Outcome = Given | 'cut' | 'silence'

/** One way into the sandbox; doors.ts has them all. */
export type Door = (asked: Asked) => Given | Promise<Given>
