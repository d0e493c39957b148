/*
 * Turns a merchant's rates into cards of labelled rows, one card for each channel. `rate` makes a
 * plain row and `channel` the same row with an icon, which heads its card. WeChat's card depends
 * on whether there is a credit rate, and Douyin's appears only on request.
 */
import type { Info } from '@/kit/rows'
import icon_douyin from '@/theme/pictures/icon_douyin.svg'
import icon_yl from '@/theme/pictures/icon_yl.svg'
import wxIcon from '@/theme/pictures/wxIcon.svg'
import ysfIcon from '@/theme/pictures/ysfIcon.svg'
import zfbIcon from '@/theme/pictures/zfbIcon.svg'

type CardKind = 'Credit' | 'Debit'
/**
 * Spells out the field names: `yl` has four, such as `ylCreditNorRate` and `ylDebitMicroRate`, but
 * `bank` has no `Micro` ones.
 */
type Rate = `${'wx' | 'wxCredit' | 'ali' | 'dy' | `yl${CardKind}${'Nor' | 'Micro'}` | `bank${CardKind}Nor`}Rate`
/** Rates in percent, the cap in yuan. With a `wxCreditRate`, `wxRate` is that of debit cards. */
export type MerchantRateInfo = Partial<Record<Rate | 'bankDebitNorUpFee', string>>

/**
 * The number is text and is joined to its unit as it stands: "0.30" gives "0.30%" and "0" gives
 * "0%". Missing and empty both give an empty value.
 */
const rate = (label: string, number = '', unit = '%'): Info => ({
  label,
  value: number === '' ? '' : number + unit,
  placeholder: ' ',
})
/**
 * Without a number the row is a mere heading for the rates below it.
 */
const channel = (icon: string, name: string, number?: string): Info => ({ ...rate(name, number), icon })

/** A card for each channel: its name, with its one rate or above its several. */
export const rateCards = (rates: MerchantRateInfo, hasDouyin: boolean): Info[][] => [
  rates.wxCreditRate
    ? [channel(wxIcon, '微信'), rate('微信借记卡费率', rates.wxRate), rate('微信贷记卡费率', rates.wxCreditRate)]
    : [channel(wxIcon, '微信', rates.wxRate)],
  [channel(zfbIcon, '支付宝', rates.aliRate)],
  ...(hasDouyin ? [[channel(icon_douyin, '抖音', rates.dyRate)]] : []),
  [
    channel(ysfIcon, '云闪付'),
    rate('银联扫码贷记卡(>1000)', rates.ylCreditNorRate),
    rate('银联扫码贷记卡(<1000)', rates.ylCreditMicroRate),
    rate('银联扫码借记卡(>1000)', rates.ylDebitNorRate),
    rate('银联扫码借记卡(<1000)', rates.ylDebitMicroRate),
  ],
  [
    channel(icon_yl, '银行卡'),
    rate('借记卡标准类结算', rates.bankDebitNorRate),
    rate('贷记卡标准类结算', rates.bankCreditNorRate),
    rate('借记卡标准类消费封顶值', rates.bankDebitNorUpFee, '元'),
  ],
]
