/*
 * Turns stored applications into the fields the app reads. shopOf comes first: it stores the
 * renewals that are due and gathers one merchant's applications, the running one and whether it is
 * new. The other functions take that shop, or an application with the clock, and write nothing
 * themselves. The state from stateOf goes through one table of codes, so record, term list and
 * order detail agree with each other.
 */
import { regionsOf } from '../../data/regions.ts'
import type { Db, Merchant } from '../../data/types.ts'
import { china, dayOf, type Moment } from '../../time.ts'
import { profileOf } from '../merchants/profiles.ts'
import { canWithdraw, termsOf } from '../settlement/terms.ts'
import { catchUp, isIn, isOpen, isPaid, packageOf, stateOf, type Application, type State } from './applications.ts'
import { applications, unplaced } from './seeds.ts'

/** A merchant with its applications as they stand now, the newest first. */
export function shopOf(db: Db, merchant: Merchant, now: Moment) {
  // A function, because the list is read again after the renewals have been pushed.
  const own = () => applications(db).filter(({ custId }) => custId === merchant.custId)
  applications(db).push(...catchUp(own(), now))
  // filter has made a new array, so sorting it in place leaves the table's own order alone.
  const all = own().sort((a, b) => b.appliedAt - a.appliedAt)
  // A failed application, or one withdrawn before its charge, leaves the merchant new; a charge
  // ends that, even before the term begins.
  return { db, merchant, now, all, running: all.find(isIn(now, 'valid')), isNew: !all.some(isPaid(now)) }
}
export type Shop = ReturnType<typeof shopOf>

/**
 * The first three carry no service code, as no term has come of them yet. A withdrawn application
 * does have one, "4", and shares mode "4" with real terms.
 */
const codes: Record<State, [mode: string, audit: string, service?: string]> = {
  auditing: ['1', '0'],
  failed: ['2', '2'],
  passed: ['3', '1'],
  valid: ['4', '1', '1'],
  waiting: ['4', '1', '2'],
  expired: ['4', '1', '3'],
  withdrawn: ['4', '1', '4'],
  terminated: ['4', '1', '5'],
}
const flag = (isSo: unknown) => (isSo ? '1' : '0')

/** One term, as the records list it. */
export function termRow(one: Application, now: Moment) {
  const { edition, billing, price } = packageOf(one)
  // endsAt is the first moment after the term, so one millisecond less gives the last day: an end
  // at 2026-04-01 00:00 reads 2026-03-31. A withdrawn application shows when it was made and when
  // it was withdrawn instead of its term and charge.
  return {
    CUST_ID: one.custId,
    DETAIL_ID: one.detailId,
    PACKAGE_VERSION: String(edition),
    BILLING_MODEL: billing,
    SERVICE_STATUS: codes[stateOf(one, now)][2],
    OPEN_TIME: dayOf(one.withdrawnAt ? one.appliedAt : one.startsAt),
    SERVICE_DEADLINE_TIME: dayOf(one.endsAt - 1),
    CHARGE_TIME: dayOf(one.withdrawnAt ?? one.chargedAt),
    CHARGE_TXAMT: price,
    REMARK: one.terminatedFor,
  }
}

function identity({ db, merchant }: Shop) {
  const { credNo, busAddr, phone } = profileOf(db, merchant)
  const { custId, refName, busName, busNo } = merchant
  return {
    CUST_ID: custId,
    REF_NAME: refName,
    BUS_NAME: busName,
    BUS_NO: busNo,
    CRED_NO: credNo,
    BUS_ADDR: busAddr,
    PHONE: phone,
  }
}

function region(areaId = '') {
  const [province, city, area] = regionsOf(areaId)
  return {
    ...{ PROV_ID: province?.value, CITY_ID: city?.value, AREA_ID: area?.value },
    ...{ PROV_NAME: province?.label, CITY_NAME: city?.label, AREA_NAME: area?.label },
  }
}

const isD0 = ({ db, merchant }: Shop) => flag(canWithdraw(termsOf(db, merchant.custId)))

/** What runs, else what is on its way, else the last thing that has happened; after a year that is forgotten. */
function currentOf({ all, running, now }: Shop) {
  // An upgrade that failed or was withdrawn must not stand in for the merchant's own last term.
  const counts = (one: Application) => !one.isUpgrade || isPaid(now)(one)
  const current = running ?? all.find(isOpen(now)) ?? all.find(counts)
  // The year runs from endsAt even where no term began, as with a failed application, whose
  // planned end is used.
  return current && china(current.endsAt).add(1, 'year').isAfter(now) ? current : undefined
}

export function serviceRecord(shop: Shop) {
  const { db, merchant, now, isNew } = shop
  const current = currentOf(shop)
  return {
    ...identity(shop),
    ...(!unplaced(db).includes(merchant.custId) && { ...region('440305'), LONGITUDE: '113.9431', LATITUDE: '22.5405' }),
    IS_NEW_CUST: flag(isNew),
    IS_D0: isD0(shop),
    MODE_STATUS: current ? codes[stateOf(current, now)][0] : '0',
    ...(current && { ...termRow(current, now), PACKAGE_ID: current.packageId, IS_CHK: flag(current.isChecked) }),
  }
}

function upgradeFields({ all, now }: Shop) {
  // An upgrade that has begun is the running package itself, so a start in the future is asked
  // for. A failed one stays visible until its planned start.
  const one = all.find(({ isUpgrade, startsAt }) => isUpgrade && startsAt > +now)
  if (!one || one.withdrawnAt) return
  return {
    DETAIL_ID_SJ: one.detailId,
    AUDIT_STATUS_SJ: codes[stateOf(one, now)][1],
    BILLING_STATUS_SJ: flag(isPaid(now)(one)),
    IS_CHK_SJ: flag(one.isChecked),
    CHARGE_TIME_SJ: dayOf(one.chargedAt),
    CHARGE_TXAMT_SJ: packageOf(one).price,
  }
}

/** Each month's trades of at most 100 yuan, as far as the edition's allowance goes. */
function waivedFields({ db, now }: Shop, one: Application) {
  // By edition, from 1 to 4. The cap applies within each month before the months are added up: for
  // edition 2, 45 trades in March and 12 in April give 30 + 12 = 42.
  const allowance = [10, 30, 50, 80][packageOf(one).edition - 1]!
  // For an ended term this is its last moment, so the "month" figures are those of its final month
  // and not of today.
  const last = Math.min(+now, one.endsAt - 1)
  const monthOf = (moment: number) => dayOf(moment).slice(0, 7)
  const counts = new Map<string, number>()
  // Amounts are in cents, so 100_00 is the limit of 100 yuan. Zero and negative amounts do not
  // count.
  for (const { custId, time, amount } of db.trades)
    if (custId === one.custId && time >= one.startsAt && time <= last && amount > 0 && amount <= 100_00)
      counts.set(monthOf(time), Math.min((counts.get(monthOf(time)) ?? 0) + 1, allowance))
  return {
    SUB_MONTH_DATE: dayOf(last),
    SUB_MONTH_NUM: String(counts.get(monthOf(last)) ?? 0),
    SUB_YEAR_DATE_START: dayOf(one.startsAt),
    SUB_YEAR_DATE_END: dayOf(one.endsAt - 1),
    SUB_YEAR_NUM: String([...counts.values()].reduce((sum, count) => sum + count, 0)),
  }
}

export function orderDetail(shop: Shop, one: Application) {
  const { name, billingName } = packageOf(one)
  const hasBegun = isIn(shop.now, 'valid', 'expired', 'terminated')(one)
  // The order of the spreads decides: the address and phone given in the form replace those of the
  // profile, and region() then replaces the form's AREA_ID with the one it found. The policy
  // number takes the date after "SV" in the order id, so SV20260316… gives BX20260316 and the last
  // six signs of the merchant id.
  return {
    ...identity(shop),
    ...one.form,
    ...region(one.form.AREA_ID),
    ...termRow(one, shop.now),
    PACKAGE_VERSION_STR: name,
    BILLING_MODEL_STR: billingName,
    AUDIT_STATUS: codes[stateOf(one, shop.now)][1],
    AUTO_RENEWAL: one.renewal,
    ...(hasBegun && {
      POLICY_NUMBER: `BX${one.detailId.slice(2, 10)}${one.custId.slice(-6)}`,
      ...waivedFields(shop, one),
    }),
    ...(one === shop.running && upgradeFields(shop)),
  }
}

export function feeNotice(shop: Shop, one: Application) {
  // Taken from termRow, so the notice names the same day and price as the list of terms.
  const { CHARGE_TIME, CHARGE_TXAMT } = termRow(one, shop.now)
  return { REF_NAME: shop.merchant.refName, CHARGE_TIME, CHARGE_TXAMT, IS_D0: isD0(shop) }
}
