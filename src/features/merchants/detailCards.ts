/*
 * Builds the rows of a merchant's detail page in three groups: its own data, its duties, and the
 * data update. The merchant record must be there, while the parts of Standing may still be absent
 * and then hide or blank the rows that depend on them. detailCards joins the groups, removes rows
 * whose show is false and drops groups left empty. Taps open other pages directly or go through
 * the helpers in gates.
 */
import { isOwnerOrManagerLogin, StoreUtils } from '@/core/stores'
import { codeInfo, type Info } from '@/kit/rows'
import { toast } from '@/platform/feedback'
import { app } from '@/platform/pages'
import { openDailyCut, openLimitPages, openRename, openRenewal } from './gates'
import { accountText, authState, nameLabel, ownsMerchant } from './merchantInfo'
import type { MerchantInfo, MerchantShowFlags } from './merchantInfo'

export interface Rectification {
  /** "01": the merchant was asked to update its data */
  rectSwitch?: string
  rectShowFlag?: string
}
/** of the violations: all, those to answer, and those whose answer was rejected */
export type RiskCounts = Partial<Record<'sum' | 'replyNum' | 'rejectNum', string>>

/** What has requests of its own; each is absent until it has come. */
export interface Standing {
  /**
   * Without flags the reminder of expiring certificates stays in the list for an owner, with an
   * empty value.
   */
  flags?: MerchantShowFlags
  rectification?: Rectification
  risks?: RiskCounts
}

const here = 'v2/pages/mine/mineMerchant'
/**
 * Counts come as text. A missing or empty one parses to NaN, which is not above zero, so it counts
 * as none.
 */
const isPositive = (count = '') => parseInt(count) > 0

function ownData(custId: string, info: MerchantInfo): Info[] {
  const { busType, refName = '', storeInfo, prodLineId } = info.merCommonInfo ?? {}
  const isOwner = ownsMerchant(info)
  // A merchant without a product line is treated like the others that are not "C".
  const isB = prodLineId !== 'C'
  const query = { custId }
  return [
    { label: '商户编号', value: custId, end: 'copy' },
    { label: nameLabel(busType), value: refName, tap: isOwner ? () => openRename(info) : undefined },
    { label: '基本资料', tap: () => app.open(`${here}/merBaseInfo`, { query }) },
    {
      label: '门店信息',
      value: storeInfo,
      show: isB && isOwnerOrManagerLogin(),
      // Passes the short name along with the id; it is empty text when the merchant has none.
      tap: () => app.open(`${here}/merStoreInfos/storeInfoList`, { query: { custId, refName } }),
    },
    {
      label: '结算账户',
      value: accountText(info),
      tap: isOwner ? () => app.open(`${here}/changeAccount/index`, { query: { CUST_ID: custId } }) : undefined,
    },
    {
      label: '费率信息',
      show: isB || StoreUtils.posSublistsStore.getText('RATE_DETAILS_DISPLAY') !== '0',
      tap: () => app.open(`${here}/merRate`, { query }),
    },
    { label: '收款额度', show: isOwner, tap: () => openLimitPages(custId, { prodLineId }) },
    { label: '经营对账周期', show: isOwner && isB, tap: () => openDailyCut(custId) },
  ]
}

function duties(custId: string, info: MerchantInfo, { flags, risks }: Standing): Info[] {
  const { wxAuthStatus, wxThirdMercid, zfbAuthStatus, zfbThirdMercid } = info.merchantBakInfo ?? {}
  // The state comes from the authentication status, but whether the row leads anywhere depends on
  // the channel's number.
  const channel = (name: string, type: string, status?: string, number?: string): Info => ({
    label: `${name}认证`,
    ...authState(status),
    // Without a number there is nothing to authenticate yet, so the tap explains that the channel
    // is not open.
    tap: () =>
      number
        ? app.open('h5_project/authentication/pages/index', { query: { custId, type } })
        : toast(`${name}通道尚未开通`),
  })
  // Offered while an answer is due or was rejected. With sum "3", replyNum "0" and rejectNum "1"
  // the row says 待处理 and can be tapped; with both at "0" it says 已处理 and cannot.
  const openRisks = () => app.open(`${here}/merRiskList`, { query: { custId, refName: info.merCommonInfo?.refName } })
  return [
    channel('微信', '1', wxAuthStatus, wxThirdMercid),
    channel('支付宝', '2', zfbAuthStatus, zfbThirdMercid),
    {
      label: '商户违规记录',
      show: isPositive(risks?.sum),
      ...(isPositive(risks?.replyNum) || isPositive(risks?.rejectNum)
        ? { value: '待处理', tone: 'wait', tap: openRisks }
        : { value: '已处理', tone: 'good' }),
    },
    {
      label: '证件到期提醒',
      value: flags?.isCertExpireTypeList?.length ? '存在到期证件' : '',
      tone: 'bad',
      show: ownsMerchant(info),
      // Open to the owner even when no certificate is reported as expiring.
      tap: () => openRenewal(custId),
    },
  ]
}

/**
 * Until the rectification has come, the default leaves rectSwitch undefined, so the row is hidden
 * and its card disappears with it. Once the switch is "01", rectShowFlag picks the text: "01"
 * gives 已更新 and "02" gives 待认证.
 */
const dataUpdate = (custId: string, { rectSwitch, rectShowFlag }: Rectification = {}): Info => ({
  label: '商户资料更新',
  ...codeInfo({ '01': ['已更新', 'good'], '02': ['待认证', 'wait'] }, rectShowFlag),
  show: rectSwitch === '01',
  tap: () => app.open('h5_project/MerchantInfoUpdate/pages/merchantInfoUpdate/updateList', { query: { custId } }),
})

/** The cards of a merchant's detail, with the rows that this user sees. */
export const detailCards = (custId: string, info: MerchantInfo, standing: Standing): Info[][] =>
  [ownData(custId, info), duties(custId, info, standing), [dataUpdate(custId, standing.rectification)]]
    .map((rows) => rows.filter(({ show = true }) => show))
    .filter((rows) => rows.length)
