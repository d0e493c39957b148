/*
 * Puts the account features' tables into a known state for one sandbox, with each shop looked up
 * by its name. It sets card terms, payment channels, quotas and day cuts directly, and enters
 * limit applications through `enterApplication`. Quotas are set before any application is entered,
 * since what an application asks for is built from the shop's limits at that moment. Times are
 * counted back from the sandbox's `now`, so the entries keep their age whenever it is opened.
 */
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { seeds } from '../../data/seeds.ts'
import { profileOf } from '../merchants/profiles.ts'
import { cardTerms } from './card.ts'
import { gatewayTokens } from './channels.ts'
import { dayCuts } from './dailyCut.ts'
import { doubled, enterApplication, limitsOf, quotas, threeOf, type LimitApplication, type Limits } from './quotas.ts'

/**
 * Read once when the module loads; every picture stored below shares these bytes.
 */
const paper = readFileSync(join(import.meta.dirname, '../../pictures/account/paper.svg'))

seeds(20, ({ db, now, shop }) => {
  const id = (name: string) => shop(name).custId

  cardTerms.set(db, {
    upgradable: [id('阿芳花艺'), id('禾田超市')],
    fixed: [id('好邻居便利十店')],
    located: [id('百味干货')],
  })
  shop('云上民宿').usrStatus = '0'
  profileOf(db, shop('好邻居便利八店')).channels.bbStatus = '0'
  profileOf(db, shop('好邻居便利九店')).channels.bbStatus = '3'
  const applyStates = { 一: '01', 二: '02', 三: '03', 四: '05', 五: '06', 六: '07', 七: '00' }
  // One branch for each state, the same for both wallets: branch 四 gets "05" for `wxApplyStatus`
  // and `zfbApplyStatus` alike.
  for (const [branch, state] of Object.entries(applyStates)) {
    const { channels } = profileOf(db, shop(`好邻居便利${branch}店`))
    Object.assign(channels, { wxApplyStatus: state, wxAuthStatus: '0', zfbApplyStatus: state, zfbAuthStatus: '0' })
  }
  gatewayTokens.set(db, [{ DATA: 'neighbour-7', custId: id('好邻居便利七店') }])

  quotas.set(db, [
    { custId: id('拾光咖啡南山店'), limits: { ...threeOf('tDj', 5000), aDjLimit: '3000', aDjDayLimit: '0.00' } },
    { custId: id('拾光咖啡福田店'), limits: { uMonthLimit: '' } },
    { custId: id('阿芳花艺'), open: ['scan', 'card'] },
    { custId: id('百味干货'), open: ['scan'] },
    { custId: id('青禾眼镜'), open: [] },
    { custId: id('金源珠宝'), limits: { ...threeOf('t', 150000), qrTotalMonth: '9999999.99' } },
  ])

  const daysAgo = (days: number) => now.subtract(days, 'day').valueOf()
  const coffee = shop('拾光咖啡福田店')
  // `limits` comes last, so an application differs from the limits in force only in the fields
  // named.
  const change = (days: number, auditStatus: LimitApplication['auditStatus'], limits: Limits) =>
    enterApplication(db, coffee, { time: daysAgo(days), auditStatus, after: { ...limitsOf(db, coffee), ...limits } })
  // Oldest first: n = 1 asks for 101000 at 220 days ago, n = 21 for 121000 at 20 days ago. The two
  // changes below are younger still, which keeps the history in order of time.
  for (let n = 1; n <= 21; n++) change(230 - 10 * n, '1', { aDayLimit: String(100000 + 1000 * n) })
  change(6, '2', { tLimit: '30000', uMonthLimit: '1500000', inDebitLimit: '80000.5', dayMaxTxamt: '300000' })
  change(1, '0', { tMonthLimit: '1800000' })

  // `fields` is spread last and may replace the time or the doubled limits; without an
  // `auditStatus` the choice is left to `enterApplication`.
  const raise = (name: string, days: number, fields: Partial<LimitApplication>) =>
    enterApplication(db, shop(name), { time: daysAgo(days), after: doubled(db, shop(name)), ...fields })
  // The path returned is what a proof refers to, so the file has to be in `db.files` under that
  // same path.
  function stored(name: string) {
    db.files.push({ path: `merchant/seeds/${name}.svg`, name, type: 'image/svg+xml', bytes: paper })
    return db.files.at(-1)!.path
  }
  const cardAuthDto = { cCardNo: '6225750012345678', cBankPhone: '13900001357' }
  raise('南国茶行', 9, { auditStatus: '2', proof: { cardAuthDto } })
  raise('南国茶行', 3, {
    auditStatus: '2',
    auditReason: '手持照中的证件信息不清晰，且替代材料已过有效期，请在光线充足处重新拍摄后提交',
    proof: {
      attachmentAuthDto: { cTdPhoto1: stored('paper1'), cTdPhoto2: stored('paper2'), cHandPhoto: stored('inHand') },
    },
  })
  raise('星星幼教', 1, { proof: { cardAuthDto } })
  raise('橙子烘焙', 30, { auditStatus: '1', proof: { faceAuthDto: {} } })

  dayCuts.set(db, [
    { custId: id('老街牛肉面东门店'), asked: { at: now.valueOf(), scTime: '04' } },
    { custId: id('老街牛肉面水贝店'), asked: { at: now.valueOf() } },
  ])
})
