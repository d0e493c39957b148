import { randomInt } from 'node:crypto'
import { done, refuse } from './answers.ts'
import type { Guest } from './handlers.ts'

/** The code is on the console, and among the accounts at /__sandbox/accounts. */
export function sendSmsCode({ db, now }: Guest, phone: string, type: string) {
  const code = String(randomInt(100_000, 1_000_000))
  db.smsCodes.push({ phone, code, type, sentAt: now.valueOf() })
  console.info(`SMS to ${phone}: ${code}`)
  return done('验证码已发送')
}

/** A code counts once, for what it was sent for, within ten minutes. */
export function useSmsCode({ db, now }: Guest, phone: string, type: string, code: string) {
  const at = db.smsCodes.findIndex(
    (sms) => sms.phone === phone && sms.type === type && sms.code === code && now.valueOf() - sms.sentAt < 600_000,
  )
  if (at < 0) throw refuse('120802', '验证码错误或已失效，请重新获取')
  db.smsCodes.splice(at, 1)
}
