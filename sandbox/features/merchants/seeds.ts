/*
 * Fills the sandbox with merchants in the states that the app has to tell apart: unbound, refused,
 * with certificates that end, and with payment channels or a bank registration at different
 * stages. Accounts and shops are looked up by phone number or name, so they must exist before this
 * runs. Changes go through `profileOf`, which hands out the stored profile, so writing to it is
 * enough.
 */
import { seeds } from '../../data/seeds.ts'
import type { Merchant } from '../../data/types.ts'
import { profileOf, type CertKind, type Profile } from './profiles.ts'

const toBind =
  '山岚小馆 晴禾面包 半山书局 北岸渔村 蜜语甜品 简装家居 云朵洗护 乐活宠物 三味豆腐 青藤画室 海盐冰室 麦田琴房'

seeds(15, ({ db, now, add, account, shop }) => {
  const owner = account('13800000001')
  // A nested field such as `rates` is replaced whole, not merged.
  const give = (name: string, fields: Partial<Profile>) => Object.assign(profileOf(db, shop(name)), fields)
  // Days count from the seeding time and may be negative: from 2026-03-16, 45 gives 20260430 and
  // -3 gives 20260313.
  function expire(merchant: Merchant, days: number, ...kinds: CertKind[]) {
    for (const kind of kinds) profileOf(db, merchant).ends[kind] = now.add(days, 'day').format('YYYYMMDD')
  }

  // binding it brings back its plate, its terminal and its trades
  const unbound = add.merchant(owner, '湖畔轻食', { isBind: '0' })
  add.device(unbound, 'plate')
  add.device(unbound, 'terminal')
  add.trades(unbound)
  for (const name of toBind.split(' ')) add.merchant(owner, name, { isBind: '0' })
  for (const place of '蛇口 前海 西丽 民治 观澜 福永 石岩 南澳 坪山 葵涌 梅林 莲塘'.split(' '))
    add.merchant(owner, `岭南凉茶${place}店`, { isBind: '0', chainCustId: 'L80150001' })
  add.merchant(account('13800000002'), '林记肠粉二店', { isBind: '0' })
  for (const place of '欢乐海岸 大冲 高新园 深大北门 软件基地 科苑南路'.split(' '))
    add.store(shop('拾光咖啡科技园店'), `${place}店`, { storeStatus: '1' })

  give('拾光咖啡南山店', {
    bankSelfReportInfo: { status: '01', thirdMercid: '102440358120017' },
    rates: { wxRate: '0.30', wxCreditRate: '0.38', dyRate: '0.45' },
  })
  give('拾光咖啡福田店', { bankSelfReportInfo: { status: '04' } })
  give('拾光咖啡科技园店', { bankSelfReportInfo: { status: '02', result: '结算账户户名与营业执照不一致，报备未通过' } })
  give('新桥五金', { custStatus: '1' })
  give('金手指美甲', { notThrowReason: '门头照片&收银台照片须100%清晰，请重新拍摄' })
  const { channels } = profileOf(db, shop('阿芳花艺'))
  // Changes these four alone, so `zfbApplyStatus` and `wxThirdMercid` keep their usual values.
  Object.assign(channels, { wxAuthStatus: '0', wxApplyStatus: '00', zfbAuthStatus: '0', zfbThirdMercid: '' })

  // too far ahead for the home page's reminder
  Object.assign(shop('小满书屋').account, { accountType: '03', accountName: '周明霞' })
  give('小满书屋', { accCredNo: '44030119880923552X' })
  expire(shop('小满书屋'), 45, '00', '01', '02')
  expire(shop('百味干货'), 45, '00')
  expire(shop('青禾眼镜'), 45, '01')

  add.merchant(add.user(1, '许安然', '00'), '安然小厨', { usrStatus: '3' })
  const late = add.user(2, '高远山', '00')
  expire(add.merchant(late, '远山茶铺'), -3, '00')
  expire(add.merchant(late, '远山山货行'), 10, '01')
})
