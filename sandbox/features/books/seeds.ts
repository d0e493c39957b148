import { seeds } from '../../data/seeds.ts'

const threeDays = 3 * 24 * 3_600_000

/** An owner whose staff all work for stores, and who gave up a store three days ago. */
seeds(23, ({ db, add }) => {
  const owner = add.user(1, '沈听澜', '00')
  const teahouse = add.merchant(owner, '听澜茶舍', { scTime: '04' })
  const kept = add.store(teahouse, '湖滨店')
  const givenUp = add.store(teahouse, '古城店', { storeStatus: '1', keepsTrades: true })
  const clerk = add.user(2, '叶青', '08', { bossId: owner.userId, storeIds: [kept.storeId], switchFlag: '1' })
  add.desk(kept, '湖滨前台', { equipSns: [add.device(kept, 'plate').equipSn], clerkIds: [clerk.userId] })
  add.device(givenUp, 'plate')
  add.trades(teahouse)
  for (const trade of db.trades) if (trade.storeId === givenUp.storeId) trade.time -= threeDays
})
