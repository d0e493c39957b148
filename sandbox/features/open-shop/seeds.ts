/*
 * Seeds the applications of the shop service so that the merchants between them show its states.
 * Rows are written as functions of a merchant id, listed by merchant name, and called once the
 * name has been matched to a merchant. Dates are relative to the clock, and stateOf derives each
 * state from them. Renewals are not seeded: shopOf adds them when a shop is looked up.
 */
import { firstNameOf, idOf } from '../../data/seeds.ts'
import type { Db } from '../../data/types.ts'
import { table } from '../../tables.ts'
import type { Moment } from '../../time.ts'
import { application, termFrom, trialId, type Application } from './applications.ts'

type More = Partial<Application>

/**
 * Above the limit of 200 in stateOf, so the application fails as soon as its audit time is past.
 */
const tooLarge = { form: { BUILDING_AREA: '260', AREA_ID: '440305' } }
const upgrade = { isUpgrade: true }

function seeded(db: Db, now: Moment) {
  const applied = (days: number, packageId: string, more?: More) => (custId: string) =>
    application(custId, packageId, now.subtract(days, 'day'), more)
  // With 0 the term begins this month, with -1 next month. On 2026-03-16, term(0) applies on
  // 02-15, is charged on 02-22 and starts on 03-01.
  const term = (monthsAgo: number, packageId: string, more?: More) => (custId: string) =>
    termFrom(custId, packageId, now.subtract(monthsAgo, 'month'), more)

  const running = term(0, '0002')
  /** its audit takes longer than the usual minute, so that there is time to look at it */
  const slow = { decidedAt: +now.add(1, 'day') }
  // Built for its two dates alone and never stored.
  const nextMonth = term(-1, '0004')('')
  // Dates left to application() would not hold on all days. On 2026-03-01 an application 8 days
  // old is charged on 02-28 and starts on 03-01, so it would already run; these dates keep it
  // waiting until 04-01.
  const waiting = { chargedAt: +now.subtract(1, 'day'), startsAt: nextMonth.startsAt, endsAt: nextMonth.endsAt }
  const terminated = { endsAt: +now.subtract(10, 'day'), terminatedFor: '经核实，门店实际经营地址与投保地址不符。' }

  const byMerchant = {
    拾光咖啡福田店: [term(15, '0002')],
    拾光咖啡科技园店: [applied(0, '0002', slow)],
    拾光咖啡后海店: [applied(5, '0003')],
    拾光咖啡华强北店: [applied(2, '0002', tooLarge)],
    拾光咖啡罗湖店: [applied(2, '0002', { ...tooLarge, isChecked: true })],
    拾光咖啡宝安店: [applied(5, trialId)],
    拾光咖啡龙华店: [applied(8, '0004', waiting)],
    拾光咖啡坂田店: [applied(3, '0002', { withdrawnAt: +now.subtract(2, 'day') })],
    拾光咖啡盐田店: [applied(5, '0007')],
    阿芳花艺: [term(0, trialId)],
    新桥五金: [running],
    小满书屋: [term(0, '0004', { renewal: '1' })],
    百味干货: [term(3, '0007', { renewal: '2' })],
    青禾眼镜: [term(2, trialId, { renewal: '0' })],
    老街牛肉面东门店: [term(3, '0005', terminated)],
    老街牛肉面水贝店: [running, applied(0, '0006', { ...upgrade, ...slow })],
    老街牛肉面布吉店: [running, applied(5, '0006', upgrade)],
    老街牛肉面横岗店: [running, applied(8, '0004', { ...upgrade, ...waiting })],
    老街牛肉面平湖店: [running, applied(2, '0006', { ...upgrade, ...tooLarge })],
    老街牛肉面沙井店: [running, applied(2, '0006', { ...upgrade, ...tooLarge, isChecked: true })],
    // it has renewed ever since
    金源珠宝: [applied(800, '0002', { withdrawnAt: +now.subtract(799, 'day') }), term(24, trialId)],
    长青茶餐厅总店: [applied(2, '0002')],
  }
  return Object.entries(byMerchant).flatMap(([name, rows]) => {
    const merchant = db.merchants.find((one) => firstNameOf(db, one) === name)
    // A name without a merchant adds no rows.
    return merchant ? rows.map((row) => ({ ...row(merchant.custId), isQuiet: merchant.bossId === 'U1001' })) : []
  })
}

export const applications = table<Application[]>('openShopApplications', seeded)

/** Those whose home page makes the offer, for as long as they are new. */
export const invited = table<string[]>('openShopInvited', (db) => [idOf(db, '万家灯火&小馆')])

/** Those whose region and position are not on record. */
export const unplaced = table<string[]>('openShopUnplaced', (db) => [idOf(db, '拾光咖啡光明店')])
