import { custIdOf } from './merchants.ts'
import type { Db, Desk, Place, User } from './types.ts'

export const desk = ({ custId, storeId = '' }: Place, n: number, fields: Partial<Desk>): Desk => ({
  cashId: `SY${String(n).padStart(6, '0')}`,
  cashName: '收银台',
  custId,
  storeId,
  status: '1',
  equipSns: [],
  printerId: '',
  clerkIds: [],
  ...fields,
})

/** A desk at every counter, with its plate and its terminal; 林记肠粉 has one for each of the two. */
export function desks({ merchants, stores, devices }: Pick<Db, 'merchants' | 'stores' | 'devices'>): Desk[] {
  const rows = devices
    .filter(({ kind }) => kind === 'terminal')
    .flatMap(({ custId, storeId, equipSn }): (Place & Partial<Desk>)[] => {
      const plate = devices.find((d) => d.kind === 'plate' && d.custId === custId && d.storeId === storeId)!.equipSn
      if (custId === custIdOf('U1002', 1)) {
        return [
          { custId, cashName: '堂食收银台', equipSns: [equipSn], printerId: equipSn },
          { custId, cashName: '外带窗口', equipSns: [plate] },
        ]
      }
      const name = stores.find((s) => s.storeId === storeId)?.storeName
      const cashName = `${name ?? merchants.find((m) => m.custId === custId)!.refName.slice(0, 10)}收银台`
      return [{ custId, storeId, cashName, equipSns: [plate, equipSn], printerId: equipSn }]
    })
  // the clerk 13800000004 stands at the very first
  return rows.map((row, i) => desk(row, i + 1, { ...row, clerkIds: i ? [] : ['U1004'] }))
}

/** Who works at a desk: the managers of its store or its merchant always, and the clerks who were put there. */
export function cashiersOf(
  { users }: Db,
  { custId, storeId, clerkIds }: Pick<Desk, 'custId' | 'storeId' | 'clerkIds'>,
): User[] {
  const manages = ({ adminType, custIds, storeIds }: User) =>
    storeId
      ? ['04', '07'].includes(adminType) && storeIds.includes(storeId)
      : adminType === '02' && custIds.includes(custId)
  return users.filter((user) => manages(user) || clerkIds.includes(user.userId))
}
