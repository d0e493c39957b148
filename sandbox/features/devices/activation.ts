/*
 * Decides whether a payment terminal must be activated and walks it through. The state is one
 * record per serial in `activations`: the demand, the attempts begun and the agreement; binding
 * adds records through demandActivation. An attempt opens a face check; once that has passed, a
 * "double" terminal is active at once, while a "single" one still needs its commitment agreed to.
 * Whether a terminal is active is worked out from the record at each request, so the list and the
 * popup agree.
 */
import { merchantsOf } from '../../data/scope.ts'
import { idOf } from '../../data/seeds.ts'
import type { Db, Device } from '../../data/types.ts'
import { beginFaceCheck, hasFacePassed } from '../../faceChecks.ts'
import { api, page, refuse, type SignedIn } from '../../handlers.ts'
import { table } from '../../tables.ts'
import type { Moment } from '../../time.ts'
import { popup } from '../messages/popups.ts'
import { deviceOf, devicesOf, speakingKind } from './records.ts'
import { deviceDetail } from './settings.ts'

/** "single": a face, then a commitment. "double": a face and answers. "spent": single, with no attempt allowed. */
export type Demand = 'single' | 'double' | 'spent'

interface Activation {
  demand: Demand
  agreed?: boolean
  /**
   * One entry per face check begun, passed or not, with the newest last: hasPassed reads the end
   * of the list.
   */
  attempts: { termId: string; day: string }[]
}

/** of the terminals that have a policy, by serial */
const activations = table<Record<string, Activation>>('activations', (db) => {
  const terminalsOf = (name: string) => {
    const custId = idOf(db, name)
    return db.devices.filter((device) => device.custId === custId && speakingKind(device) === 'terminal')
  }
  const demands: Demand[] = ['single', 'double', 'spent']
  return Object.fromEntries([
    ...terminalsOf('拾光咖啡南山店').map(({ equipSn }) => [equipSn, { demand: 'single', agreed: true, attempts: [] }]),
    ...terminalsOf('新开张便利店').map(({ equipSn }, i) => [equipSn, { demand: demands[i], attempts: [] }]),
  ])
})

export const demandActivation = (db: Db, equipSn: string, demand: Demand) =>
  void (activations(db)[equipSn] = { demand, attempts: [] })

/**
 * N91088000005 gives JH88000005.
 */
const recashNoOf = ({ equipSn }: Device) => `JH${equipSn.slice(-8)}`
/**
 * The latest attempt alone counts: beginning another one sets an earlier face check aside.
 */
const hasPassed = (db: Db, { attempts }: Activation) => hasFacePassed(db, attempts.at(-1)?.termId ?? '')
const isActive = (db: Db, own: Activation) => !!own.agreed || (own.demand === 'double' && hasPassed(db, own))

/**
 * Attempts are matched by calendar day, so the count is full again after midnight: two on 20260316
 * leave 1 that day and 3 on 20260317.
 */
function attemptsLeft({ demand, attempts }: Activation, now: Moment) {
  const today = attempts.filter(({ day }) => day === now.format('YYYYMMDD'))
  return demand === 'spent' ? 0 : 3 - today.length
}

/** Whether a device must be activated, and how. */
export function activationOf(db: Db, device: Device, now: Moment) {
  const own = activations(db)[device.equipSn]
  if (!own) return { needAuth: '0' }
  return {
    needAuth: isActive(db, own) ? '0' : '1',
    dayAuthTimes: String(attemptsLeft(own, now)),
    authType: own.demand === 'double' ? '1' : '0',
    recashNo: recashNoOf(device),
  }
}

deviceDetail((db, device) => activations(db)[device.equipSn] && { recashNo: recashNoOf(device) })

api('/equipMerc/queryPosAuthInfo', (context) => activationOf(context.db, deviceOf(context), context.now))

/** Those that wait come first. */
function terminalRows(context: SignedIn) {
  const { db } = context
  const rows = devicesOf(context).flatMap((device) => {
    const own = activations(db)[device.equipSn]
    if (!own) return []
    const { custId, equipSn, allinone } = device
    const { refName } = db.merchants.find((merchant) => merchant.custId === custId)!
    const authStatus = isActive(db, own) ? '1' : '0'
    // A device with an `allinone` serial is listed under that one, though its record is keyed by
    // `equipSn`.
    return { equipSn: allinone?.sn ?? equipSn, custId, refName, authStatus, recashNo: recashNoOf(device) }
  })
  return rows.sort((a, b) => a.authStatus.localeCompare(b.authStatus))
}

api('/equipMerc/queryAuthenticationList', (context) => {
  const asked: string[] = context.p.custId ?? []
  return page(
    terminalRows(context).filter(({ custId }) => !asked.length || asked.includes(custId)),
    context.p,
  )
})

// Without a given merchant it looks at all of the user's. A merchant is named once, however many
// of its terminals wait; with none waiting the result is false.
popup((context, merchant) => {
  const waiting = terminalRows(context).filter(({ authStatus }) => authStatus === '0')
  const data = (merchant ? [merchant] : merchantsOf(context.db, context.user))
    .filter(({ custId }) => waiting.some((row) => row.custId === custId))
    .map(({ refName }) => ({ mercname: refName }))
  return data.length > 0 && { popType: '02', data }
})

/**
 * Hands out the stored record itself, so what callers change on it is kept.
 */
function pendingOf(context: SignedIn) {
  const own = activations(context.db)[deviceOf(context).equipSn]
  if (!own || isActive(context.db, own)) throw refuse('151420', '该终端无需认证')
  return own
}

function beginAttempt(context: SignedIn) {
  const { db, now, origin } = context
  const own = pendingOf(context)
  // Checked before the face check begins, so a refused request neither opens one nor uses up an
  // attempt.
  if (!attemptsLeft(own, now)) throw refuse('151421', '今日认证次数已达上限，请明日再试')
  const { termId, url } = beginFaceCheck(db, origin)
  const day = now.format('YYYYMMDD')
  own.attempts.push({ termId, day })
  return { linkUrl: url, termId, txnDate: day }
}
api('/equipMerc/queryPosSingleAuthInfoXcx', beginAttempt)
api('/equipMerc/queryPosDoubleAuthInfo', beginAttempt)

api('/equipMerc/queryPosSingleAuthInfo', (context) => {
  const { db, p, now, origin } = context
  // pendingOf comes first: a terminal that is already active is refused as such, whatever `termId`
  // says.
  const dayAuthTimes = String(attemptsLeft(pendingOf(context), now))
  if (!hasFacePassed(db, p.termId)) throw refuse('000002', '人脸核验未通过')
  return { commitmentUrl: `${origin}/sandbox/images/commitment.svg`, dayAuthTimes }
})

api('/equipMerc/operPosSingleAuth', (context) => {
  const own = pendingOf(context)
  if (!hasPassed(context.db, own)) throw refuse('151422', '请先完成人脸核验')
  own.agreed = context.p.operType === '1'
})
