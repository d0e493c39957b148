/*
 * Adds one merchant with its staff, two devices, trades and two desks, one of them disabled.
 */
import { seeds } from '../../data/seeds.ts'

/** A tea house where nothing prints. */
seeds(24, ({ add }) => {
  const owner = add.user(1, '唐一茶', '00')
  const teaHouse = add.merchant(owner, '山间茶舍')
  const staff = { bossId: owner.userId, custIds: [teaHouse.custId] }
  add.user(2, '许掌柜', '02', staff)
  const clerk = add.user(3, '苏小满', '01', staff)
  add.user(4, '方晴', '01', staff)

  // Made before the desk, as the clerk is, because the desk refers to both by serial number and
  // id.
  const plate = add.device(teaHouse, 'plate', { equipName: '吧台码牌' })
  add.device(teaHouse, 'scanBox', { equipName: '' })
  add.desk(teaHouse, '吧台', { equipSns: [plate.equipSn], clerkIds: [clerk.userId] })
  add.desk(teaHouse, '露台100%&夏季', { status: '0' })
  add.trades(teaHouse, 14)
})
