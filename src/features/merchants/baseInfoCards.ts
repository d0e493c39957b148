/*
 * Builds the cards of a merchant's base information from one MerchantInfo record. The basic card
 * comes first, and the legal person and the customer manager follow when the user may see them.
 * Rows that do not apply stay in the list with show set to false, so whoever renders them has to
 * respect that flag.
 */
import { copyText } from '@/kit/controls'
import { codeInfo, type Info } from '@/kit/rows'
import { app } from '@/platform/pages'
import { openRename } from './gates'
import { isSmall, merchantStatus, ownsMerchant, statuses } from './merchantInfo'
import type { MerchantInfo, MerchantShowFlags } from './merchantInfo'

export interface BaseCard {
  title: string
  rows: Info[]
  /** a red line under the rows */
  warning?: string
}

const copied = (label: string, value = ''): Info => ({
  label,
  value,
  end: 'copy',
  // Copies the value captured when the row was built, which is empty text if the number is
  // missing.
  tap: () => copyText(value, { title: '复制成功', duration: 2000 }),
})
/**
 * The row is hidden while the merchant has no number at this channel.
 */
const channelNumber = (name: string, value?: string): Info => ({ ...copied(`${name}子商户编号`, value), show: !!value })

/** `ofStore`: as a store's detail shows its merchant, without renaming and the bank's report, and in fixed words. */
function basics(info: MerchantInfo, ofStore: boolean): BaseCard {
  const { custId, busName, refName, busType, usrStatus, notThrowReason } = info.merCommonInfo ?? {}
  const { ylThirdMercid, wxThirdMercid, zfbThirdMercid, bankSelfReportInfo } = info.merchantBakInfo ?? {}
  // Left undefined for a store, which hides both rows of the bank's number and the warning.
  // Otherwise "01" shows the number, "04" shows a dash with the warning 审核中, and another status
  // shows the report's result as the warning.
  const report = ofStore ? undefined : bankSelfReportInfo
  // Undefined makes the row untappable. A small merchant is renamed through its name row, others
  // through the short name.
  const rename = ownsMerchant(info) && !ofStore ? () => openRename(info) : undefined
  const openReason = () => app.open('v2/pages/mine/mineMerchant/merStatusInfo', { query: { state: notThrowReason } })
  return {
    title: '商户基础信息',
    rows: [
      copied('商户编号', custId),
      { label: '商户名称', value: busName, tap: isSmall(busType) ? rename : undefined },
      { label: '商户简称', value: refName, tap: rename, show: !isSmall(busType) },
      {
        label: '商户状态',
        ...(ofStore ? codeInfo(statuses, usrStatus) : merchantStatus(usrStatus)),
        show: ownsMerchant(info),
        tap: usrStatus === '3' ? openReason : undefined,
      },
      { label: '经营地址', value: info.merMainInfo?.busAddr },
      { label: '商户类型', value: isSmall(busType) ? '小微商户' : '普通商户' },
      channelNumber('银联', ylThirdMercid),
      channelNumber('微信', wxThirdMercid),
      channelNumber('支付宝', zfbThirdMercid),
      { ...copied('银行商户编号', report?.thirdMercid), show: report?.status === '01' },
      { label: '银行商户编号', value: '-', show: report?.status === '04' },
    ],
    warning: report?.status === '01' ? undefined : report?.status === '04' ? '审核中' : report?.result,
  }
}

export function baseInfoCards(info: MerchantInfo, flags: MerchantShowFlags, ofStore: boolean): BaseCard[] {
  const { agentName, manName, manPhone } = info.merCommonInfo ?? {}
  const legalPerson = {
    title: '法人信息',
    rows: [
      { label: '法人姓名', value: info.merSettleInfo?.custName },
      { label: '手机号', value: info.merMainInfo?.phone },
      { label: '身份证号', value: info.merSettleInfo?.credNo },
    ],
  }
  const manager = {
    title: '客户经理信息',
    rows: [
      copied('所属机构', agentName),
      { label: '客户经理', value: manName },
      { label: '联系方式', value: manPhone },
    ],
  }
  // Anyone else gets the basic card alone, without the legal person's phone and identity number.
  if (!ownsMerchant(info)) return [basics(info, ofStore)]
  return [basics(info, ofStore), legalPerson, ...(flags.isManagerShow === '1' ? [manager] : [])]
}
