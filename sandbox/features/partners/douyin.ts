/*
 * Links merchants to stores at Douyin. A request first finds the stores behind an account or store
 * ID, then links one of them to a merchant; the list and the detail read the result back through
 * one function. The table holds a single attempt for each merchant, so a new attempt replaces the
 * last.
 */
import { merchantsOf } from '../../data/scope.ts'
import { idOf } from '../../data/seeds.ts'
import type { Db, Merchant } from '../../data/types.ts'
import { gm, refuse } from '../../handlers.ts'
import { oldPage } from '../../oldRows.ts'
import { table } from '../../tables.ts'
import { ownMerchant } from './merchants.ts'

const store = (n: number, place: string) => ({
  POI_ID: String(7280000 + n),
  POI_NAME: `拾光咖啡(${place}店)`,
  ADDR: `广东省深圳市${place}商业街${n}号`,
  LON: `113.9${n}4120`,
  LAT: `22.5${n}0350`,
})
const stores = [store(1, '福田'), store(2, '南山'), store(3, '科技园'), store(4, '后海')]

/** What stands behind the ID of an account at Douyin. */
const accounts = new Map([
  ['7001', stores],
  ['7002', []],
])

/** By merchant: "1" linked; from "3" on, why the last attempt has failed. */
const links = table<Record<string, { poiId: string; status: string }>>('douyinLinks', (db) => {
  // Seven shops, with the states "3" to "9" in this order, all failed on the same store.
  const failed = '科技园 后海 华强北 罗湖 宝安 龙华 坂田'
    .split(' ')
    .map((place, i) => [idOf(db, `拾光咖啡${place}店`), { poiId: '7280003', status: String(3 + i) }])
  return { [idOf(db, '拾光咖啡福田店')]: { poiId: '7280001', status: '1' }, ...Object.fromEntries(failed) }
})

/**
 * A merchant without any attempt gets state "0" and an empty store.
 */
function linkOf(db: Db, { custId, refName }: Merchant) {
  const { poiId = '', status = '0' } = links(db)[custId] ?? {}
  const POI_NAME = stores.find(({ POI_ID }) => POI_ID === poiId)?.POI_NAME ?? ''
  return { CUST_ID: custId, CUST_NAME: refName, POI_ID: poiId, POI_NAME, STATUS: status }
}

/** The list does not say why: every failure is "2". */
gm('677001', ({ db, user, p }) => {
  // Failures are folded into "2" before the filter on state runs, so asking for "2" finds all of
  // them. An empty search text matches every merchant.
  const rows = merchantsOf(db, user)
    .filter(({ custId, refName }) => [custId, refName].some((text) => text.includes(p.CUST_PRAMS ?? '')))
    .map((merchant) => linkOf(db, merchant))
    .map((link) => ({ ...link, STATUS: Number(link.STATUS) > 1 ? '2' : link.STATUS }))
    .filter(({ STATUS }) => !p.GL_STATUS || STATUS === p.GL_STATUS)
  return oldPage('DATA', rows, p)
})

gm('677002', (context) => linkOf(context.db, ownMerchant(context, context.p.CUST_ID)))

/** The ID of a single store finds that one. */
gm('677003', ({ p }) => {
  const one = stores.find(({ POI_ID }) => POI_ID === p.ACCOUNT_ID)
  // An account that is known but has no stores, such as 7002, gives an empty list and not a
  // refusal.
  const found = one ? [one] : accounts.get(p.ACCOUNT_ID)
  return found ? { DATA: found } : refuse('677101', '未查询到该抖音账号，请核对ID')
})

gm('677004', (context) => {
  const { db, p } = context
  const { custId } = ownMerchant(context, p.CUST_ID)
  // Only a successful link is final; after a failure the merchant may try again.
  if (links(db)[custId]?.status === '1') throw refuse('677102', '该商户已关联抖音门店')
  if (!stores.some(({ POI_ID }) => POI_ID === p.POI_ID)) throw refuse('677103', '抖音门店不存在')
  // Only state "1" holds a store, so the seeded failures on 7280003 do not block it. The
  // merchant's own entry cannot match here, as the check above has ruled out that it is linked.
  const isTaken = Object.values(links(db)).some(({ poiId, status }) => poiId === p.POI_ID && status === '1')
  // Saved before the refusal below, so that the detail can later tell why the attempt failed.
  links(db)[custId] = { poiId: p.POI_ID, status: isTaken ? '6' : '1' }
  if (isTaken) throw refuse('677104', '该抖音门店已被其他商户关联')
})
