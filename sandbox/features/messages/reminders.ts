/*
 * Registers three home page popups, for unread notices, missing positions and plates not yet
 * bound, and answers the calls that put the last two right. No reminder is ever cancelled by hand:
 * saving an address takes the merchant out of `misplaced`, and binding a plate adds a device that
 * `hasPlate` then finds. Importing the module is what registers all this.
 */
import { device } from '../../data/devices.ts'
import { missingRight } from '../../data/rights.ts'
import { merchantsOf } from '../../data/scope.ts'
import type { Db } from '../../data/types.ts'
import { api, gm, refuse, type SignedIn } from '../../handlers.ts'
import { table } from '../../tables.ts'
import { merchantOf } from '../merchants/profiles.ts'
import { inboxOf, isUnread, messageRow } from './messages.ts'
import { isNews, popup } from './popups.ts'

// An unread notice pops up once a day: the app keeps no marker for it.
popup((context) => {
  const today = context.now.format('YYYYMMDD')
  // `isNews` has to come last: asking it also records the key, such as "V1701 20260304", so it is
  // asked only about messages that are about to be shown.
  const due = inboxOf(context)
    .filter((message) => message.popsUp && isUnread(message) && isNews(context, `${message.flowId} ${today}`))
    .map((message) => messageRow(message, context.origin))
  const notice = due.filter(({ categoriesCode }) => categoriesCode === 'system_notice')
  return due.length > 0 && { popType: '01', data: { notice, message: due.filter((one) => !notice.includes(one)) } }
})

/** Merchants whose position is missing. */
export const misplaced = table<string[]>('misplaced', () => [])

popup(({ db, user }, merchant) => {
  // A merchant's own page looks at that merchant alone; the page of all looks at everyone in scope
  // and names those concerned in `mhtList`.
  const due = (merchant ? [merchant] : merchantsOf(db, user)).filter(({ custId }) => misplaced(db).includes(custId))
  const mhtList = due.map(({ custId, refName }) => ({ custId, mercName: refName }))
  return (
    due.length > 0 && { popType: '05', data: { positionShowUp: '1', ...(merchant ? { hlMark: '0' } : { mhtList }) } }
  )
})

const cityCodes: Record<string, string> = { 深圳市: '440300', 广州市: '440100' }

api('/system/area/getAreaDataByName', ({ p }) => {
  const cityCode = cityCodes[p.cityName]
  if (!cityCode) throw refuse('151702', '未查询到地区信息')
  return { provinceCode: '440000', cityCode }
})

// every merchant of the sandbox is at home in Shenzhen
api('/merchant/updatePositionAndAddress', (context) => {
  const { db, p } = context
  const { custId } = merchantOf(context)
  // Zero counts as missing too. Both checks come before the list is touched, so a refused call
  // leaves the reminder in place.
  if (!p.longitude || !p.latitude || !p.busAddr) throw refuse('150501', '未获取到位置信息')
  if (p.cityId !== cityCodes.深圳市) throw refuse('151703', '定位城市与商户归属地不一致')
  misplaced.set(
    db,
    misplaced(db).filter((id) => id !== custId),
  )
})

/** Merchants to whom a plate has been sent: they are reminded until they have one. */
export const platesSent = table<string[]>('platesSent', () => [])
const hasPlate = (db: Db, id: string) => db.devices.some(({ kind, custId }) => kind === 'plate' && custId === id)

popup(({ db, user }, merchant) => {
  // Without a merchant this is undefined, so the page of all merchants never shows it.
  const isDue = merchant && platesSent(db).includes(merchant.custId) && !hasPlate(db, merchant.custId)
  // 610022 is the call that binds a plate: who may not use it is not reminded.
  return isDue && !missingRight(user, '610022') && { popType: '11', data: { isBindCode: '0' } }
})

/** New plates, and how each is bound. */
const newPlates: Record<string, 'directly' | 'by SMS' | 'by the check'> = {
  MP17000001: 'directly',
  MP17000002: 'by SMS',
  MP17000003: 'by the check',
}

function wayToBind({ db }: SignedIn, code: string) {
  // Checked first, since a plate stays in `newPlates` after it is bound and would otherwise pass
  // as new.
  if (db.devices.some(({ equipSn }) => equipSn === code)) throw refuse('151704', '该码牌已被绑定')
  if (!newPlates[code]) throw refuse('151705', '未查询到该码牌')
  return newPlates[code]
}
function bindPlate(context: SignedIn, code: string) {
  const { custId } = merchantOf(context, context.p.CUST_ID)
  // MP17000001 becomes 17000001. The device made from it must carry the full code as its
  // `equipSn`, or `wayToBind` would take the plate for unbound.
  context.db.devices.push(device({ custId }, 'plate', Number(code.slice(2))))
}

gm('610029', ({ db, p }) => {
  // A new plate is not among the devices until it is bound, so `newPlates` is asked first.
  const kind = newPlates[p.SP_NO] ? 'plate' : db.devices.find(({ equipSn }) => equipSn === p.SP_NO)?.kind
  if (!kind) throw refuse('151705', '未查询到该码牌')
  return { SP_TYPE: kind === 'plate' ? '1' : '2' }
})

gm('610008', (context) => {
  const { CODE_NO } = context.p
  const way = wayToBind(context, CODE_NO)
  // For MP17000003 the check itself binds, so a second check is refused with 151704. The other two
  // are only described here and stay unbound.
  if (way === 'by the check') bindPlate(context, CODE_NO)
  return { CODE_NO, ISXW: way === 'by the check' ? '1' : '0', UPCODE_BAND_SENDMESSAGE: way === 'by SMS' ? '0' : '1' }
})

gm('610022', (context) => {
  if (wayToBind(context, context.p.qrCode) === 'by SMS') throw refuse('151706', '请输入短信验证码')
  bindPlate(context, context.p.qrCode)
})
