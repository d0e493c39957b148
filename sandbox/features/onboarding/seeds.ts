/*
 * Fills the sandbox with owners, their merchants and the data-update requests that the handlers in
 * rectification.ts serve. The callback adds a user, then a merchant, amends its dossier where the
 * case needs it, and pushes the request into the rectRequests table. Due dates are counted from
 * the sandbox clock, so an overdue request is overdue on whatever day the seeds are made. Order
 * matters within a merchant, because the home page popup takes the first request it finds in
 * status "00" or "03".
 */
import { seeds } from '../../data/seeds.ts'
import type { Merchant } from '../../data/types.ts'
import { profileOf } from '../merchants/profiles.ts'
import { demands } from './demands.ts'
import { amendDossier, type Dossier } from './dossiers.ts'
import { rectRequests, type RectRequest } from './rectification.ts'

const shareholder = {
  ...{ beneficiary: '郑海生', staff: '执行董事', percent: '60', beneficiarAddr: '广东省深圳市南山区桃园路7号' },
  ...{ beneficiarCertType: '0', beneficiarCardNo: '440301197703152217' },
  ...{ beneficiarCredFront: 'cret/icon_epd_idcard1.png', beneficiarCredBack: 'cret/icon_epd_idcard2.png' },
  ...{ beneficiarStartTime: '20200101', beneficiarEndTime: '22000101' },
}
/**
 * The measure for after the deadline is named without executeStatusExp; the overdue card request
 * adds that status itself.
 */
const restricted = { measuresImm: '01', executeStatusImm: '01', measuresExp: '02' }

seeds(22, ({ db, now, add, shop }) => {
  // The caller's fields are spread last and win: the school passes busType "3" in place of "2",
  // yet keeps the account number given here.
  const company = (merchant: Merchant, busName: string, fields?: Dossier) =>
    amendDossier(db, merchant, {
      ...{ busType: '2', busName, accountType: '01', accountName: busName, accountNo: '4000023009200220001' },
      ...{ authPic: 'cret/icon_epd_opening_license.png', ...fields },
    })
  const dueIn = (days: number) => now.add(days, 'day').format('YYYY-MM-DD')
  // Later spreads win: these defaults, then the kind of demand, then the caller's own values. Ids
  // count on from the table's length, 22001 for an empty table, so they stay distinct as long as
  // no row is removed.
  function demand({ custId }: Merchant, what: keyof typeof demands, more?: Partial<RectRequest>) {
    const id = String(22001 + rectRequests(db).length)
    rectRequests(db).push({ id, custId, rectStatus: '01', dueDate: dueIn(15), ...demands[what], ...more })
  }

  add.user(1, '李春晓', '00')

  const refused = add.merchant(add.user(2, '宋知秋', '00'), '知秋书吧南山店', { usrStatus: '3' })
  company(refused, '深圳市知秋文化传播有限公司', { beneficiarType: '01', beneficiaryExtraList: [shareholder] })
  profileOf(db, refused).notThrowReason = '店内照片未体现经营内容，请重新拍摄'

  // the one request of this owner reminds him on his home page
  demand(add.merchant(add.user(3, '韩冬青', '00'), '冬青水果铺子'), 'licence', { rectStatus: '00', ...restricted })

  const owner = add.user(4, '唐百川', '00')
  const grocer = add.merchant(owner, '百川杂货铺子')
  demand(grocer, 'retake', { rectStatus: '00' })
  demand(grocer, 'card', { dueDate: dueIn(-3), ...restricted, executeStatusExp: '01' })
  demand(grocer, 'move', { rectStatus: '03', auditReason: '门头照片中的门牌号与填写的地址不一致，请核对后重新提交' })
  // No answer is stored with this one, so the detail handler falls back to an empty payload.
  demand(grocer, 'premises', { rectStatus: '02' })
  demand(grocer, 'identity', { rectStatus: '04', dueDate: dueIn(-40), measuresImm: '02', executeStatusImm: '02' })
  demand(grocer, 'licence', { rectStatus: '05', dueDate: dueIn(-90) })

  demand(add.merchant(owner, '百川早点摊子', { busName: '百川早点摊子', busNo: '' }), 'smallCard')
  const trader = company(add.merchant(owner, '远航贸易商行'), '深圳市远航贸易有限公司')
  demand(trader, 'branch')
  demand(trader, 'beneficiaries')
  const florist = add.merchant(owner, '百川鲜花小店')
  Object.assign(florist.account, { accountType: '03', accountName: '陈小满' })
  demand(amendDossier(db, florist, { accCredNo: '440301199204163526' }), 'settler')
  const pictures = { addPic1: 'cret/icon_epd_store_indoor.png', addPic4: 'cret/certificate.png' }
  const unit = { busType: '3', cretType: '1', busmccId2: 'M8211', busPhotoFront: 'cret/certificate.png', ...pictures }
  demand(company(add.merchant(owner, '百川实验学校'), '深圳市南山区百川实验学校', unit), 'letter')
  const passport = { certType: '1', credNo: 'K1234567E', legalNationality: 'SGP', legalGender: '0' }
  demand(amendDossier(db, add.merchant(owner, '狮城肉骨茶馆'), { ...passport, legalBirthDate: '19800215' }), 'identity')

  demand(shop('万家灯火&小馆'), 'premises', { rectStatus: '00' })
  demand(shop('新桥五金'), 'licence', restricted)
  demand(shop('拾光咖啡福田店'), 'premises', { rectStatus: '04', dueDate: dueIn(-20) })
})
