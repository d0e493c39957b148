import type { Db, Device } from './types.ts'

/** A code plate and a terminal at every counter: in each store, or where a merchant has none, at the merchant. */
export function devices({ merchants, stores }: Pick<Db, 'merchants' | 'stores'>): Device[] {
  const counters = merchants.flatMap(({ custId }) => {
    const own = stores.filter((store) => store.custId === custId && store.storeStatus === '0')
    return own.length ? own : [{ custId, storeId: '' }]
  })
  return counters.flatMap(({ custId, storeId }, i) => [
    { equipSn: `MP${20260417 + i}`, equipName: '前台音箱', terCode: '', custId, storeId },
    { equipSn: `N910${7300512 + i}`, equipName: '收银一号机', terCode: String(80113456 + i), custId, storeId },
  ])
}
