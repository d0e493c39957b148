import { cardOfNumber } from '../../data/banks.ts'
import { regionsOf } from '../../data/regions.ts'
import { api, notices, type Fields } from '../../handlers.ts'
import type { Dossier } from './dossiers.ts'

/** 罗湖区 takes no new merchants. */
const isOpen = (areaCode: string) => areaCode !== '440303'

/** Without data: the district is unknown, or not open. */
api('/area/checkAreaIsOpen', ({ p }) => {
  const [province, city, county] = regionsOf(p.areaCode)
  if (!province || !city || !county || !isOpen(county.value)) return
  return {
    ...{ provinceCode: province.value, provinceName: province.label, cityCode: city.value, cityName: city.label },
    ...{ countyCode: county.value, countyName: county.label },
  }
})

/** `asked`: each field with its name, such as "busName商户名称" */
const lacking = (dossier: Fields, asked: string) =>
  asked.split(' ').flatMap((one) => {
    const [, field = '', name] = /^(\w+)(.+)$/.exec(one) ?? []
    return dossier[field] ? [] : [`请补充${name}`]
  })

/** What each step finds wrong. */
const steps: ((d: Dossier) => (string | string[] | false)[])[] = [
  (d) => [
    lacking(d, 'busType主体类型 busName商户名称 busmccId2经营类目 areaId所在地区 busAddr详细地址'),
    d.busType !== '4' && lacking(d, 'busPhotoFront证照照片 busNo证照编号 busEndDate证照有效期 refName商户简称'),
    ['3', '5'].includes(d.busType) && lacking(d, 'cretType证书类型'),
    d.busType === '3' && lacking(d, 'addPic4单位证明函'),
    !isOpen(d.areaId) && '所在地区暂未开放进件',
  ],
  (d) => [
    lacking(d, 'credPhotoFront证件正面照 credPhotoBack证件反面照 custName姓名 credNo证件号 credEndDate证件有效期'),
    lacking(d, 'authPic结算账户照片 accountName结算户名 accountNo结算账号 bankName开户银行'),
    d.certType !== '0' && lacking(d, 'legalNationality国籍 legalGender性别 legalBirthDate出生日期'),
    d.accountType === '01' && lacking(d, 'branchname开户支行'),
    d.accountType === '03' && lacking(d, 'credPicF结算人证件正面照 accCredNo结算人证件号 authCert授权书'),
    d.accountType !== '01' && cardOfNumber(d.accountNo)?.isDebit === false && '请使用借记卡作为结算卡',
  ],
  (d) => [
    lacking(d, 'doorHeaderPhoto门头照 indoorScenePhoto店内照 cashierPhoto收银台照'),
    d.busType === '2' && d.beneficiarType === '01' && lacking(d.beneficiaryExtraList[0] ?? {}, 'beneficiary受益人'),
  ],
]

/** Refuses with notices what the steps up to this one lack, and a mask that was taken for a value. */
export function check(dossier: Dossier, upTo = 3) {
  const problems = steps.slice(0, upTo).flatMap((step) => step(dossier).flatMap((found) => found || []))
  if (JSON.stringify(dossier).includes('*')) problems.push('资料中含有“*”，请重新填写完整')
  if (problems.length) throw notices(problems.map((noticeText) => ({ noticeText, noticeType: '1' })))
}
