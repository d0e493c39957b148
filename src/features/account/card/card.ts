import { StoreUtils } from '@/core/stores'
import { accountText, readMerchant, type MerchantInfo } from '@/features/merchants/merchantInfo'
import { firstProblem } from '@/kit/forms'
import type { Photo } from '@/kit/media'
import type { Info } from '@/kit/rows'

export const readAccount = (custId: string) => readMerchant(custId, { type: ['1', '3', '8'] })

export const holderRows = ({ merSettleInfo: { accountType = '', accountName } = {} }: MerchantInfo): Info[] => [
  { label: '账户类型', value: StoreUtils.multiSubListsStore.getText('ACCOUNT_TYPE', accountType) },
  { label: '账户名称', value: accountName },
]

/** Why this merchant's card cannot be changed now. */
export function changeProblem({ merSettleInfo, merCommonInfo: { usrStatus } = {}, merchantBakInfo }: MerchantInfo) {
  const channels = usrStatus === '2' && merchantBakInfo?.bbStatus
  return firstProblem([
    [!merSettleInfo, '商户信息获取异常，请返回上一页后重试'],
    [usrStatus === '0', '商户未进件，请先进件'],
    [usrStatus === '1' || usrStatus === '3', '商户资料审核中'],
    [channels === '0', '支付渠道开通失败'],
    [channels === '3', '支付渠道开通中'],
  ])
}

/** Whether the account is no longer as `before`, and ends as the number that was sent, as far as its mask shows. */
export function hasChangedTo(tail: string, before: MerchantInfo, now: MerchantInfo = {}) {
  const shownTail = /\d{0,4}$/.exec(now.merSettleInfo?.accountNo ?? '')![0]
  return ![accountText(before), ''].includes(accountText(now)) && tail.endsWith(shownTail)
}

export interface CardForm {
  /** "01" the company's, "02" the legal person's, "03" another person's */
  accountType: string
  /** of the card, or of the account's licence */
  photo?: Photo
  /** by which the legal person lets the money go to another */
  letter?: Photo
  accountNo: string
  bankCode: string
  bankName: string
  /** the clearing number: of the branch for a company, else of the bank */
  bankNo: string
  provinceCode: string
  cityCode: string
  areaText: string
  branchName: string
}

export const noBranch = { branchName: '', bankNo: '' }
export const noBank = { bankCode: '', bankName: '', ...noBranch }
export const emptyForm = (accountType: string): CardForm => ({
  accountType,
  accountNo: '',
  provinceCode: '',
  cityCode: '',
  areaText: '',
  ...noBank,
})

export function formProblem(form: CardForm) {
  const isCompany = form.accountType === '01'
  return firstProblem([
    [!form.photo, isCompany ? '请上传开户许可证/印鉴卡' : '请上传结算卡正面照'],
    [form.accountType === '03' && !form.letter, '请上传授权书'],
    [!form.accountNo, '请输入结算卡号'],
    [!form.bankCode, '请选择开户银行'],
    [isCompany && !form.cityCode, '请选择开户省市'],
    [isCompany && !form.bankNo, '请选择开户支行'],
  ])
}

export const cardPayload = ({ accountType, accountNo, bankNo, photo, letter }: CardForm) => ({
  accountNo,
  bankNo,
  authPic: photo?.filePath ?? '',
  ...(accountType === '03' && { authCert: letter?.filePath ?? '' }),
})
