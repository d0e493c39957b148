/*
 * Fills the sandbox with devices for one account and with three terminals for a new merchant. The
 * stores are looked up first, because each device is added to a store or, when it stands in none,
 * to the merchant itself. The differing kinds, battery levels and online states let the voice,
 * print and detail calls reach their different answers.
 */
import { storesOf } from '../../data/scope.ts'
import { seeds } from '../../data/seeds.ts'
import { settingsOf } from './settings.ts'

const online = (electricity: number, signalLevel: number) => ({ state: { isOnline: true, electricity, signalLevel } })

/** 拾光咖啡南山店 has every kind of device, and more than a page of them. */
seeds(14, ({ db, add, account, shop }) => {
  const merchant = shop('拾光咖啡南山店')
  // Takes the first three stores in the order that storesOf gives them; the check below stops the
  // seeding if one is absent.
  const [hall, upstairs, window] = storesOf(db, account('13800000001'))
  if (!hall || !upstairs || !window) throw new Error('拾光咖啡南山店 needs three stores')

  for (const kind of ['counterPos', 'mobilePos', 'scanBox', 'register', 'facePad'] as const) add.device(hall, kind)
  add.device(merchant, 'phonePos', { equipName: '手机扫码收款' })
  add.device(merchant, 'plate', { equipName: '备用码牌' })

  const tables = Array.from({ length: 18 }, (_, i) => add.device(upstairs, 'plate', { equipName: `${i + 1}号桌` }))
  Object.assign(settingsOf(db, tables[0]!), { codeAmts: '18;38.50', remarkStatus: '0', remarkInfo: '请填写取餐人姓名' })
  // The first three tables' serials link their plates to the kitchen printer and, as a separate
  // array, to the sound box upstairs.
  const plateSns = tables.slice(0, 3).map((plate) => plate.equipSn)
  add.device(upstairs, 'printer', { equipName: '后厨打印机', plateSns, ...online(100, 4) })
  add.device(hall, 'printer', { equipName: '前台打印机', ...online(64, 5) })

  add.device(hall, 'soundBox', { equipName: '大堂音箱', ...online(92, 5) })
  add.device(upstairs, 'soundBox', { equipName: '包间音箱', plateSns: [...plateSns], ...online(55, 3) })
  // At 12 its battery is below the 20 that a voice change needs, so a pushed change ends in result
  // "1".
  add.device(window, 'soundBox', { equipName: '外卖音箱', ...online(12, 1) })
  add.device(merchant, 'soundBox', {
    equipName: '备用音箱',
    state: { isOnline: false, electricity: 0, signalLevel: 0 },
  })

  // Type "1" makes speakingKind answer soundBox, so this plate takes voice settings; the type "2"
  // plate below counts as a terminal.
  add.device(hall, 'plate', { equipName: '音箱台牌', allinone: { type: '1', sn: 'YX30149001' }, ...online(78, 4) })
  add.device(window, 'plate', { equipName: 'POS台牌', allinone: { type: '2', sn: 'N91030149002' } })

  add.store(shop('拾光咖啡福田店'), '筹备中的新店')

  // an account of its own, since its home page reminds it of these terminals
  const newShop = add.merchant(add.user(101, '沈开业', '00'), '新开张便利店')
  for (const equipName of ['一号机', '二号机', '三号机']) add.device(newShop, 'terminal', { equipName })
})
