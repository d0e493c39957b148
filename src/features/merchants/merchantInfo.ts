import { Api } from '@/core/api'
import { StoreUtils } from '@/core/stores'
import { codeInfo, type CodeTable, type Info } from '@/kit/rows'

type Texts<Names extends string> = Partial<Record<Names, string>>

/** A merchant's record: the sections that were asked for. Private values come masked. */
export interface MerchantInfo {
  /** section "1" */
  merCommonInfo?: Texts<'custId' | 'busName' | 'refName' | 'notThrowReason' | 'storeInfo'> &
    Texts<'agentName' | 'manName' | 'manPhone'> & {
      /** "4" is a small merchant */
      busType?: string
      /** "1" under review, "2" approved, "3" not approved */
      usrStatus?: string
      /** "1": funds may be frozen */
      custStatus?: string
      /** what the user is to this merchant */
      currentAdminType?: string
      /** "C", or the B line */
      prodLineId?: string
    }
  /** section "2" */
  merMainInfo?: Texts<'busName' | 'busNo' | 'busAddr' | 'phone' | 'pmName'>
  /** section "3": the legal person, and the account with its holder */
  merSettleInfo?: Texts<'custName' | 'credNo' | 'accountName' | 'accCredNo' | 'accountType' | 'accountNo' | 'bankName'>
  /** section "8": the payment channels; one that is not open has no number */
  merchantBakInfo?: Texts<`${'wx' | 'zfb'}${'Auth' | 'Apply'}Status` | `${'wx' | 'zfb' | 'yl'}ThirdMercid`> & {
    /** "0": they could not be opened; "3": they are being opened */
    bbStatus?: string
    bankSelfReportInfo?: Texts<'status' | 'thirdMercid' | 'result'>
  }
}

export interface MerchantShowFlags {
  /** group "2": "00" the licence, "01" the legal person's card, "02" the settlement person's */
  isCertExpireTypeList?: string[]
  /** group "4" */
  isManagerShow?: string
  /** groups "3", "6" and "7": the card can be upgraded; it may be changed; the location is logged before that */
  isCardUpLevelButtonShow?: string
  isUpDtCardButtonShow?: string
  isCollectionLocation?: string
}

/** Some pages name the sections under `type`, others under `types`. */
export const readMerchant = (custId: string, sections: { type: string[] } | { types: string[] }) =>
  Api.request
    .useReqQueryMerchantInfoSecret<MerchantInfo | undefined>()
    .runAsync({ custId, ...sections })
    .then(({ data }) => data)

export const readShowFlags = (custId: string, types: string[]) =>
  Api.request
    .useReqQueryMerUserShowByTypes<MerchantShowFlags | undefined>()
    .runAsync({ custId, types })
    .then(({ data = {} }) => data)

export const ownsMerchant = ({ merCommonInfo }: MerchantInfo) => merCommonInfo?.currentAdminType === '00'

export const isSmall = (busType?: string) => busType === '4'

/** What the name that payers see is called: a small merchant has no other. */
export const nameLabel = (busType?: string) => (isSmall(busType) ? '商户名称' : '商户简称')

export const statuses: CodeTable = { 1: ['审核中', 'wait'], 2: ['审核通过', 'good'], 3: ['审核未通过', 'bad'] }

/** In the words of the backend's dictionary. */
export const merchantStatus = (usrStatus = '') => ({
  value: StoreUtils.multiSubListsStore.getText('USR_STATUS', usrStatus),
  tone: codeInfo(statuses, usrStatus).tone,
})

export function accountText({ merSettleInfo: { bankName, accountNo } = {} }: MerchantInfo) {
  if (!accountNo || bankName === undefined) return ''
  return bankName ? `${bankName}(${accountNo})` : accountNo
}

/** Whether WeChat or Alipay has authenticated the merchant. */
export const authState = (status?: string): Info =>
  status === '1' ? { value: '已认证', tone: 'good' } : { value: '待认证', tone: 'wait' }
