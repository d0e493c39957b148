import { custIdOf } from './merchants.ts'
import type { Store } from './types.ts'

/** Stores of the first merchants of the owner with many; "-" marks one that is not bound. */
const names = [
  '一楼大堂 二楼包间 外卖窗口 -旧仓库',
  '主店 露台',
  '前台 咖啡角 自助机 地铁口 会展快闪店 大学城店 滨海长廊店 书城店 体育馆店 深圳湾公园店 人才公园店 -海上世界店',
  '主店',
  '候机楼A口 候机楼B口',
  '主店 -老街分店',
  '万象汇二楼面包与咖啡联名概念旗舰店',
]

export const storeIdOf = (merchant: number, n: number) => `MD${2600 + merchant}${String(n).padStart(3, '0')}`

export const stores = (): Store[] =>
  names.flatMap((line, i) =>
    line.split(' ').map((name, k) => ({
      storeId: storeIdOf(i + 1, k + 1),
      storeName: name.replace('-', ''),
      custId: custIdOf('U1001', i + 1),
      storeStatus: name.startsWith('-') ? '1' : '0',
    })),
  )
