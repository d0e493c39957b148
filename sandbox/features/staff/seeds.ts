import { presetOf } from '../../data/authorities.ts'
import { within } from '../../data/scope.ts'
import { seeds } from '../../data/seeds.ts'
import { storeIdOf } from '../../data/stores.ts'
import type { AdminType, Place, User } from '../../data/types.ts'

const families = '李张黄杨吴徐马朱胡郭罗梁宋唐许'
const givens = ['晓彤', '子轩', '雨桐', '浩然', '欣怡', '俊杰', '思琪', '嘉豪', '梦瑶', '文静', '天佑']
const nameOf = (n: number) => `${families[n % families.length]}${givens[n % givens.length]}`

seeds(16, ({ db, add, account, shop }) => {
  /** A clerk gets the first device where she works. */
  function hire(n: number, type: AdminType, places: Place[], fields?: Partial<User>) {
    const storeIds = places.flatMap(({ storeId }) => storeId ?? [])
    const custIds = storeIds.length ? [] : places.map(({ custId }) => custId)
    const staff = add.user(n, nameOf(n), type, {
      custIds,
      storeIds,
      switchFlag: storeIds.length ? '1' : '0',
      ...fields,
    })
    const device = db.devices.find(({ custId, storeId }) => custIds.includes(custId) || storeIds.includes(storeId))
    if (['01', '08'].includes(type) && device) staff.equipSns = [device.equipSn]
    return staff
  }

  // the everyday owner: more than a page of staff, and two roles of his own
  const bossId = account('13800000001').userId
  db.roles.push(
    { roleGroupId: 'R1601', roleGroupName: '值班店长', roleType: '02', remark: '夜班代管', bossId, ...presetOf('02') },
    { roleGroupId: 'R1602', roleGroupName: '周末兼职', roleType: '08', remark: '只能收款', bossId, ...presetOf('08') },
  )
  const clerk = account('13800000004')
  clerk.managerId = account('13800000003').userId
  clerk.equipSns = within(db, clerk, db.devices)
    .slice(0, 2)
    .map(({ equipSn }) => equipSn)

  const park = shop('拾光咖啡科技园店')
  const { userId: managerId } = hire(2, '02', [park, shop('拾光咖啡后海店')], { roleGroupId: 'R1601' })
  for (const n of [3, 4]) hire(n, '01', [park], { managerId })
  hire(5, '07', [{ ...park, storeId: storeIdOf(3, 3) }])
  for (const n of [6, 7]) hire(n, '08', [{ ...park, storeId: storeIdOf(3, n - 5) }])
  const others = db.merchants.filter((merchant) => merchant.bossId === bossId).slice(17, 33)
  others.forEach((merchant, i) => hire(10 + i, i % 4 ? '01' : '02', [merchant]))

  // an owner with a great many of everything
  const large = { bossId: add.user(1, '高远航', '00').userId }
  const [canteen, stalls] = ['远航食堂', '远航小吃', '远航筹备处'].map((name) =>
    add.merchant(account('13800016001'), name),
  )
  const stores = Array.from({ length: 25 }, (_, i) => add.store(i < 22 ? canteen! : stalls!, `${i + 1}号档口`))
  for (let n = 1; n <= 60; n++) add.device(stores[0]!, 'plate', { equipName: `${n}号桌` })
  for (const store of stores.slice(2)) add.device(store, 'terminal')
  hire(100, '07', stores, large)
  hire(101, '08', stores.slice(0, 3), large)
  const chief = hire(102, '02', [canteen!, stalls!], large)
  for (let n = 200; n < 350; n++) hire(n, '01', [canteen!], { ...large, managerId: chief.userId })
})
