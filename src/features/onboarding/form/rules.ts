/*
 * Judges the draft's texts field by field: each rule set returns an object keyed by field, with a
 * message where something is wrong and a falsy value where nothing is. The messages are worked out
 * at once from the values and the `now` passed in, and nothing is written back, so a changed draft
 * needs a new call. An empty field is reported first; only a filled one gets to the message about
 * its content, which usually begins with the field's label.
 */
import { addDays, toValidDate } from '@/core/dates'
import { StoreUtils } from '@/core/stores'
import { identityCard, isMasked, isUnit, type BeneficiaryEntry, type OnboardingDraft } from '../draft'
import type { Problem } from './form'
import type { Person } from './person'

const lineBreak = /[\n\r\t]/
/**
 * A falsy problem passes through unchanged, so the label does not turn into a message of its own.
 */
const about = (subject: string, problem: Problem) => problem && subject + problem
/**
 * `further` is worked out before the call, so its check also runs on an empty value; the result is
 * then dropped in favour of `missing`.
 */
const needs = (value: string, missing: string, further?: Problem) => (value ? further : missing)

export function checkChineseLength(text: string, min: number, max: number): Problem {
  if (text.length < min || text.length > max) return `长度限${min}-${max}个字`
  // Masking hides what the text really holds, so a masked one is judged by its length alone.
  if (isMasked(text)) return undefined
  if (!/[\u4e00-\u9fa5]/.test(text)) return '需包含中文'
  return lineBreak.test(text) ? '不支持换行符' : undefined
}
const tooLong = (text: string, max: number) => text.length > max && `长度在1-${max}个字符之间`
const notOneLine = (text: string) => !isMasked(text) && lineBreak.test(text) && '不能包含换行符、制表符、分隔符'

/** Of 18 or 15 places, around a birthday that the calendar has. The check digit is the backend's matter. */
export function checkIdCardNo(text: string) {
  // Six digits, the birthday, then three or two digits and the check character: 6+8+3+1 makes 18
  // places, 6+6+2+1 makes 15. Without a match both parts are undefined and no date comes of them.
  const [, long, short] = /^\d{6}(?:((?:19|20)\d{6})\d{3}|(\d{6})\d{2})[\dXx]$/.exec(text) ?? []
  // of two digits, every fourth year is a leap year, as from 2000 on
  return isMasked(text) || !!toValidDate(long ?? (short && `20${short}`))
}

/** for how many days a certificate must stay valid */
export function certExpiryDays() {
  const days = StoreUtils.multiSubListsStore.getModel('MERCHANT_GLOBAL_CONFIG', 'CERT_EXPIRY_CONFIG').valueOne
  // A blank setting must be caught before the conversion, since +' ' is 0 and would ask for no
  // days at all. The text "0" is not blank and does count as 0.
  return days?.trim() && Number.isFinite(+days) ? +days : 60
}

/** `words` say whose: "证书有效期不能小于" */
export function endsTooSoon(end: string, words: string, now: Date): Problem {
  const day = toValidDate(end)
  // The limit day itself is still too soon, and so is an end that is missing or no date. With 30
  // days on 1 June, 1 July fails and 2 July passes.
  return (!day || day <= addDays(now, certExpiryDays())) && `${words}${certExpiryDays()}天`
}

export function mainInfoRules({ main }: OnboardingDraft, now: Date) {
  const { busName, busNo, refName, busAddr } = main
  const [paper, number, validity] = isUnit(main.busType)
    ? ['登记证书', '证书编号', '证书有效期']
    : ['营业执照', '营业执照号', '营业执照有效期']
  // Type 4 needs a Chinese character and 5 to 20 places; the other types may use up to 50 on a
  // single line.
  const badName =
    main.busType === '4' ? checkChineseLength(busName, 5, 20) : tooLong(busName, 50) || notOneLine(busName)
  // The messages do not depend on which rows the page shows: a field that this merchant is not
  // asked for still gets one while it is empty.
  return {
    busType: needs(main.busType, '请选择主体类型'),
    busName: needs(busName, '请输入商户名称', about('商户名称', badName)),
    busmccId2: needs(main.busmccId2, '请选择经营类目'),
    areaId: needs(main.areaId, '请选择所在地区'),
    businessLicensePhoto: needs(main.businessLicensePhoto, `请上传${paper}`),
    accountPermitPhoto: needs(main.accountPermitPhoto, '开户许可证/印鉴卡'),
    busNo: needs(busNo, '请输入营业执照号', about(number, tooLong(busNo, 50))),
    _busValidity_: needs(
      main._busValidity_,
      '请选择营业执照有效期',
      endsTooSoon(main.busEndDate, `${validity}不能小于`, now),
    ),
    refName: needs(refName, '请输入商户简称', about('商户简称', checkChineseLength(refName, 5, 20))),
    busAddr: needs(busAddr, '请输入详细地址', about('详细地址', checkChineseLength(busAddr, 5, 30))),
    cretType: needs(main.cretType, '请选择证书类型'),
    unitCertificationPhoto: needs(main.unitCertificationPhoto, '请上传单位证明函'),
  }
}

/**
 * Only an identity card has a number whose shape is known here; for other certificates any number
 * passes.
 */
const hasBadNumber = ({ certType, number }: Person) => certType === identityCard && !checkIdCardNo(number)

/** Of the legal person, the operator and the settler; the settler's name is the holder's. */
export function personRules(person: Person, now: Date) {
  const { word } = person
  return {
    certType: needs(person.certType, '请选择证件类型'),
    front: needs(person.front, `请上传${word}证件正面`),
    back: needs(person.back, `请上传${word}证件反面`),
    name: needs(person.name, `请输入${word}姓名`, about(word, tooLong(person.name, 30))),
    number: needs(person.number, `请输入${word}证件号`, hasBadNumber(person) && `请输入正确的${word}证件号`),
    nationality: needs(person.nationality, `请选择${word}国籍`),
    gender: needs(person.gender, `请选择${word}性别`),
    birthDate: needs(person.birthDate, `请选择${word}出生日期`),
    validity: needs(person.validity, '请选择证件有效期', endsTooSoon(person.end, person.tooShort, now)),
  }
}

/** Of the account, and of the legal person's address. */
export function settleInfoRules({ settlement }: OnboardingDraft) {
  const { accountName, accountNo, accountType, legAddr } = settlement
  const isCorporate = accountType === '01'
  // A masked number is exempt, because its stars would count as forbidden signs.
  const badSigns = isCorporate && !isMasked(accountNo) && /[^\d-]/.test(accountNo) && '只允许输入数字和字符-'
  return {
    accountType: needs(accountType, '请选择结算模式'),
    legAddr: needs(legAddr, '请输入法人居住地址', about('法人居住地址', checkChineseLength(legAddr, 5, 30))),
    authPic: needs(settlement.authPic, isCorporate ? '请上传开户许可证/印鉴卡' : '请上传结算卡正面照'),
    jsrcPhoto: needs(settlement.jsrcPhoto, '请上传结算人站收银台照'),
    authCert: needs(settlement.authCert, '请上传授权书'),
    credPicAccredit: needs(settlement.credPicAccredit, '请上传授权证明'),
    accountName: needs(
      accountName,
      '请输入结算人姓名',
      about('结算人姓名', tooLong(accountName, 40) || notOneLine(accountName)),
    ),
    accountNo: needs(accountNo, '请输入结算银行卡', about('结算银行卡', tooLong(accountNo, 50) || badSigns)),
    bankName: needs(settlement.bankName, '请输入开户银行'),
    _bankCityName_: needs(settlement._bankCityName_, '请选择开户省市'),
    bankBranchName: needs(settlement.bankBranchName, '请选择开户支行'),
  }
}

function badShare(percent: string): Problem {
  // The share is optional, so an empty one is no problem.
  if (!percent) return undefined
  // Takes 25, 25%, 0.5 and .5, but refuses 05, "1." and 12.345.
  if (!/^((0|[1-9]\d*)(\.\d{1,2})?|\.\d{1,2})%?$/.test(percent)) return '只能是含两位小数的数字'
  // parseFloat stops at the percent sign: 100% gives 100 and passes, 100.01 is refused.
  return parseFloat(percent) > 100 && '不能超过100'
}

export function beneficiaryRules(person: Person, { staff, percent, beneficiarAddr }: BeneficiaryEntry, now: Date) {
  const { word } = person
  // `staff` and `percent` go without `needs` because they may stay empty; the other fields here
  // are mandatory.
  return {
    front: needs(person.front, `请上传${word}证件正面照`),
    back: needs(person.back, `请上传${word}证件反面照`),
    name: needs(person.name, `请输入${word}姓名`, about(`${word}姓名`, checkChineseLength(person.name, 1, 10))),
    staff: staff.length > 10 && `${word}职务名称最多10个字符`,
    percent: about(`${word}持股比例`, badShare(percent)),
    number: needs(person.number, `请填写${word}证件号`, hasBadNumber(person) && `请填写正确的${word}证件号`),
    nationality: needs(person.nationality, `请填写${word}国籍`),
    gender: needs(person.gender, `请填写${word}性别`),
    birthDate: needs(person.birthDate, `请填写${word}出生日期`),
    beneficiarAddr: needs(
      beneficiarAddr,
      `请填写${word}地址`,
      about(`${word}地址`, checkChineseLength(beneficiarAddr, 5, 30)),
    ),
    validity: needs(person.validity, `请选择${word}证件有效期`, endsTooSoon(person.end, person.tooShort, now)),
  }
}
