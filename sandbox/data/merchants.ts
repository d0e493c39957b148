import type { Merchant, SettleAccount, User } from './types.ts'

/** The number of the owner's nth merchant, from 1. */
export const custIdOf = (bossId: string, n: number) => `826440358${bossId.slice(-2)}${String(n).padStart(4, '0')}`

const licenceOf = (custId: string) => `91440300MA5${custId.slice(-7)}`

const branches = (name: string, places: string, o: Partial<Merchant>) =>
  places
    .split(' ')
    .map((place) => ({ refName: `${name}${place}店`, busName: `深圳市${name}有限公司${place}分店`, ...o }))

const shops = (names: string, o: Partial<Merchant> = {}) =>
  names.split(' ').map((refName) => ({ refName, busName: `深圳市${refName}商贸有限公司`, ...o }))

const noodles = { chainCustId: 'L80010002', scTime: '03' }

/** Of the owner with many merchants, in list order. Lists have 20 rows a page: the second chain crosses the border. */
const many: Partial<Merchant>[] = [
  ...branches('拾光咖啡', '南山 福田 科技园 后海 华强北 罗湖 宝安 龙华 坂田 盐田 光明 大鹏', {
    chainCustId: 'L80010001',
    scTime: '05',
    busNo: licenceOf(custIdOf('U1001', 1)),
  }),
  ...shops('阿芳花艺 新桥五金 小满书屋 百味干货 青禾眼镜'),
  ...branches('老街牛肉面', '东门 水贝 布吉 横岗 平湖', { ...noodles, busNo: licenceOf(custIdOf('U1001', 18)) }),
  ...branches('老街牛肉面', '沙井 松岗 公明', { ...noodles, busNo: licenceOf(custIdOf('U1001', 23)) }),
  {
    refName: '100%鲜榨果汁&酸奶吧',
    busName: '深圳市福田区100%鲜榨果汁&酸奶吧',
    busNo: '',
  },
  {
    refName: '坂田街道五和大道老张家正宗重庆麻辣小面与手工抄手馆总店',
    busName: '深圳市龙岗区坂田街道五和大道南路老张家正宗重庆麻辣小面与手工抄手馆（个体工商户）',
    scTime: '23',
  },
  { refName: '深夜食堂 · 烤串', busName: '深圳市深夜食堂餐饮管理有限公司', scTime: '12' },
  ...shops('禾田超市 云上民宿 顺达汽修', { usrStatus: '1' }),
  ...shops('金手指美甲 老陈水产', { usrStatus: '3' }),
  ...branches('好邻居便利', '一 二 三 四 五 六 七 八 九 十', { chainCustId: 'L80010003', scTime: '06' }),
  ...shops(
    '橙子烘焙 南国茶行 星星幼教 大力健身 丽人服饰 海港渔具 知行文具 安心药房 春风理发 佳佳母婴 木子家具 朝阳洗衣 优速快印 田园果蔬 满堂火锅 蓝调琴行 童话影楼 西域馕坊 巷口小酒馆 江南丝绸 金源珠宝',
    { custPlatType: 'C' },
  ),
  ...shops('南海加油站 机场加油站', { isFuelStation: true }),
]

const few: Record<string, string[]> = {
  U1002: ['林记肠粉'],
  U1006: ['周末花店', '周末花店二部'],
  U1008: ['明月茶楼'],
  U1009: ['东篱酒庄'],
}

/** The owner's own card, as the recognition of photos reads it too. */
export const cardOf = ({ userId }: User) => `622202400012345${userId.slice(-4)}`

/** Chains are paid into their company's account, the others to their owner. */
function accountOf({ custId, chainCustId, busName }: Omit<Merchant, 'account'>, owner: User): SettleAccount {
  const bank = { bankName: '中国工商银行', branchname: '中国工商银行深圳科技园支行' }
  return chainCustId
    ? { accountType: '01', accountName: busName, accountNo: `4000023009200${custId.slice(-6)}`, ...bank }
    : { accountType: '02', accountName: owner.userName, accountNo: cardOf(owner), ...bank }
}

export function merchant(custId: string, owner: User, fields: Partial<Merchant>): Merchant {
  const row: Omit<Merchant, 'account'> = {
    custId,
    refName: '',
    busName: `深圳市${fields.refName}（个体工商户）`,
    busNo: licenceOf(custId),
    bossId: owner.userId,
    isBind: '1',
    chainCustId: '',
    usrStatus: '2',
    scTime: '00',
    custPlatType: 'B',
    ...fields,
  }
  return { account: accountOf(row, owner), ...row }
}

/** Those that trade from the start. One more here deals all trades anew: an area adds its own with `seeds`. */
export const merchants = (users: User[]) =>
  users.flatMap((owner) => {
    const rows = owner.userId === 'U1001' ? many : (few[owner.userId] ?? []).map((refName) => ({ refName }))
    return rows.map((fields, i) => merchant(custIdOf(owner.userId, i + 1), owner, fields))
  })
