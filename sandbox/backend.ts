import { Answer, notices, refuse, type Fields } from './answers.ts'
import type { Session } from './data/types.ts'
import type { Asked, Fault } from './door.ts'
import { catchUps, handlers } from './handlers.ts'
import { reveal } from './masking.ts'
import { now, whileHeld, world, type Logged } from './world.ts'

/** What a door has found in a call: who speaks, and what is asked. */
export interface Call {
  params: Fields
  device: string
  session?: Session
  /** what a caller without a session hears, where one is needed */
  denied: Answer
}

/** A fault that is an answer: a code, notices, or a success without data. The others happen on the way. */
function faulty({ kind, msg = '测试：操作失败' }: Fault) {
  if (kind === 'empty') return new Answer({ data: null })
  if (kind === 'notices') return notices([msg])
  if (/^\d+$/.test(kind)) return refuse(kind, msg)
}

/** The sandbox's own fault, which the log tells from a refusal. */
function unanswered(logged: Logged, code: string, text: string) {
  logged.unanswered = true
  return refuse(code, text)
}

export async function carryOut({ path, base, headers, fault }: Asked, { params, device, session, denied }: Call) {
  const { host, opermenu } = headers
  const logged: Logged = { path, base, params, user: session?.user.loginName, opermenu: opermenu as string | undefined }
  world.log.push(logged)
  await whileHeld(path, false)
  const failure = fault && faulty(fault)
  if (failure) return failure

  const handler = handlers.get(path)
  if (!handler) return unanswered(logged, '999999', `沙箱还没有 ${path}`)
  try {
    const guest = { p: reveal(params), db: world.db, now: now(), device, origin: `http://${host}` }
    for (const catchUp of catchUps) catchUp(guest)
    const answer = await handler(guest, session, denied)
    return answer instanceof Answer ? answer : new Answer({ data: answer })
  } catch (e) {
    if (e instanceof Answer) return e
    console.error(path, e)
    return unanswered(logged, '999998', '系统繁忙，请稍后再试')
  }
}
