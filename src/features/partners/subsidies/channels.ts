/*
 * Turns the flat subsidy detail, where every channel has its own seven field names, into rows for
 * two tables. The text table maps each channel to those names, and `channelsOf` looks them up to
 * give records of one shape. `rateRows` keeps all channels, while `limitRows` filters them. Rows
 * come in the order of the table.
 */
import { formatAmount } from '@/core/money'

/** Seven fields for each channel, named as below. */
export type SubsidyDetail = Record<string, string | undefined>

/**
 * One row of either table: range and rate, or the three limits.
 */
export interface ChannelRow {
  name: string
  /** "(借记卡)", "(贷记卡)", or empty */
  card: string
  cells: string[]
}

/** name | card | least and most of a trade | rate | switch | most trades for a payer, for the merchant, in all */
const channels = `
微信|(借记卡)|qcodeMin|qcodeMax|subsidyRateQrcode|wxStatus|openIdQcodeMax|wxMaxCustNum|wxActIdMax
微信|(贷记卡)|qcodeMind|qcodeMaxd|subsidyRateQrcoded|wxStatusd|openIdQcodeMaxd|wxMaxCustNumd|wxActIdMaxd
支付宝|(借记卡)|zfbMin|zfbMax|subsidyRateZfb|zfbStatus|openIdZfbMax|zfbMaxCustNum|zfbActIdMax
支付宝|(贷记卡)|zfbMind|zfbMaxd|subsidyRateZfbd|zfbStatusd|openIdZfbMaxd|zfbMaxCustNumd|zfbActIdMaxd
银联>1000|(借记卡)|un1Min|un1Max|subsidyRateUn1|un1Status|openIdUn1Max|un1MaxCustNum|un1ActIdMax
银联>1000|(贷记卡)|un1Mind|un1Maxd|subsidyRateUn1d|un1Statusd|openIdUn1Maxd|un1MaxCustNumd|un1ActIdMaxd
银联≤1000|(借记卡)|un2Min|un2Max|subsidyRateUn2|un2Status|openIdUn2Max|un2MaxCustNum|un2ActIdMax
银联≤1000|(贷记卡)|un2Mind|un2Maxd|subsidyRateUn2d|un2Statusd|openIdUn2Maxd|un2MaxCustNumd|un2ActIdMaxd
刷卡交易|(借记卡)|posMin|posMax|posSubsidyRate|posStatus|posOpenIdMax|posMaxCustNum|posActIdMax
刷卡交易|(贷记卡)|posMind|posMaxd|posSubsidyRated|posStatusd|posOpenIdMaxd|posMaxCustNumd|posActIdMaxd
刷卡交易优惠||posyMin|posyMax|posySubsidyRate|posyStatus|posyOpenIdMax|posyMaxCustNum|posyActIdMax
笔笔到账||d0Min|d0Max|subsidyRateD0|d0Status|openIdD0Max|d0MaxCustNum|d0ActIdMax
D1||d1Min|d1Max|subsidyRateD1|d1Status|openIdD1Max|d1MaxCustNum|d1ActIdMax`
  .trim()
  .split('\n')
  .map((line) => line.split('|'))

/**
 * The first two columns are the labels and the rest are field names, so the order of the columns
 * decides what each value means.
 */
const channelsOf = (detail: SubsidyDetail) =>
  channels.map(([name = '', card = '', ...fields]) => {
    // An absent field becomes '', so later steps deal with strings only. Four values are named,
    // and the last three remain as the limits.
    const [min, max, rate, status, ...limits] = fields.map((field) => String(detail[field] ?? ''))
    return { name, card, min, max, rate, status, limits }
  })

/**
 * Both '' and "0" mean that nothing is set. As a type guard it also lets the rate stand as a plain
 * string.
 */
const isSet = (value?: string): value is string => !!value && value !== '0'

/**
 * The switch is not looked at here. A rate of "60" is shown as it is; "0" or none gives way to the
 * words for a fee subsidy.
 */
export const rateRows = (detail: SubsidyDetail): ChannelRow[] =>
  channelsOf(detail).map(({ name, card, min, max, rate }) => ({
    name,
    card,
    cells: [`${formatAmount(min)}-${formatAmount(max)}`, isSet(rate) ? rate : '手续费补贴'],
  }))

/** The channels that are switched on, and have all three limits. */
export const limitRows = (detail: SubsidyDetail): ChannelRow[] =>
  channelsOf(detail)
    .filter(({ status, limits }) => status === '0' && limits.every(isSet))
    .map(({ name, card, limits }) => ({ name: name.replace('≤', '<='), card, cells: limits }))
