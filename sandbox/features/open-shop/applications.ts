import { china, type Moment } from '../../time.ts'

const editionNames = ['体验版', '标准版', '升级版', '尊享版']

/** By id: the edition, "1" by month or "2" by year, and the price in yuan. */
export const packages: Record<string, [edition: number, billing: '1' | '2', price: string]> = {
  '0001': [1, '1', '0'],
  '0002': [2, '1', '25'],
  '0003': [2, '2', '288'],
  '0004': [3, '1', '35'],
  '0005': [3, '2', '388'],
  '0006': [4, '1', '45'],
  '0007': [4, '2', '488'],
}
export const trialId = '0001'

export function packageOf({ packageId }: Application) {
  const [edition, billing, price] = packages[packageId]!
  const billingName = edition === 1 ? '单月' : billing === '2' ? '包年' : '包月'
  return { edition, billing, price, name: editionNames[edition - 1]!, billingName }
}

/** What a merchant says of its shop, in the backend's words. */
export type Form = Partial<Record<'BUILDING_AREA' | 'AREA_ID' | 'BUS_ADDR' | 'PHONE', string>>

/** An application and the term that comes of it. Only what has happened is stored: its state follows the clock. */
export interface Application {
  detailId: string
  custId: string
  packageId: string
  isUpgrade: boolean
  form: Form
  appliedAt: number
  decidedAt: number
  chargedAt: number
  startsAt: number
  /** the first moment after the term */
  endsAt: number
  /** "0" off, "1" by month, "2" by year */
  renewal: string
  /** the merchant has been told that the audit has failed */
  isChecked?: boolean
  /** the message about its fee has been sent */
  isAnnounced?: boolean
  /** on the everyday account, whose home stays quiet: its message is read already, and nothing pops up */
  isQuiet?: boolean
  withdrawnAt?: number
  /** why it was ended early, at `endsAt` */
  terminatedFor?: string
}

const firstOfMonth = (moment: Moment) => china(`${moment.format('YYYY-MM')}-01T00:00:00+08:00`)

/** A minute for the audit, a week until the charge, and the term from the first of the month after that. */
export function application(custId: string, packageId: string, at: Moment, more?: Partial<Application>): Application {
  const charged = china(`${at.add(7, 'day').format('YYYY-MM-DD')}T00:00:00+08:00`)
  const starts = firstOfMonth(charged).add(1, 'month')
  return {
    detailId: `SV${at.format('YYYYMMDDHHmmssSSS')}${custId.slice(-6)}`,
    custId,
    packageId,
    isUpgrade: false,
    form: { BUILDING_AREA: '86', AREA_ID: '440305' },
    appliedAt: +at,
    decidedAt: +at.add(1, 'minute'),
    chargedAt: +charged,
    startsAt: +starts,
    endsAt: +starts.add(1, packages[packageId]![1] === '2' ? 'year' : 'month'),
    renewal: packageId === trialId ? '1' : '0',
    ...more,
  }
}

/** The application for a term that begins in the month of `starts`: charged on the 22nd before. */
export const termFrom = (custId: string, packageId: string, starts: Moment, more?: Partial<Application>) =>
  application(custId, packageId, firstOfMonth(starts).subtract(1, 'month').add(14, 'day'), more)

export type State = 'withdrawn' | 'auditing' | 'failed' | 'passed' | 'waiting' | 'valid' | 'expired' | 'terminated'

export function stateOf(one: Application, now: Moment): State {
  if (one.withdrawnAt) return 'withdrawn'
  if (+now < one.decidedAt) return 'auditing'
  if (Number(one.form.BUILDING_AREA) > 200) return 'failed'
  if (+now < one.chargedAt) return 'passed'
  if (+now < one.startsAt) return 'waiting'
  if (+now < one.endsAt) return 'valid'
  return one.terminatedFor ? 'terminated' : 'expired'
}

export const isIn =
  (now: Moment, ...states: State[]) =>
  (one: Application) =>
    states.includes(stateOf(one, now))

export const isOpen = (now: Moment) => isIn(now, 'auditing', 'passed', 'waiting')
export const isPaid = (now: Moment) => isIn(now, 'waiting', 'valid', 'expired', 'terminated')

/** Of one merchant's applications: an upgrade ends the term before it, and a term that has ended renews. Gives the renewals. */
export function catchUp(own: Application[], now: Moment): Application[] {
  const terms = own.filter(isPaid(now))
  for (const term of terms) {
    const next = terms.find(({ startsAt }) => startsAt > term.startsAt)
    if (next) {
      if (next.startsAt <= +now) term.endsAt = Math.min(term.endsAt, next.startsAt)
      if (next.startsAt <= term.endsAt) continue
    }
    if (stateOf(term, now) !== 'expired' || term.renewal === '0') continue
    const edition = Math.max(packageOf(term).edition, 2)
    const packageId = Object.keys(packages).find(
      (id) => packages[id]![0] === edition && packages[id]![1] === term.renewal,
    )!
    const renewed = termFrom(term.custId, packageId, china(term.endsAt), { form: term.form, renewal: term.renewal })
    return [renewed, ...catchUp([...own, renewed], now)]
  }
  return []
}
