import { formatDateOrEmpty } from '@/core/dates'
import { channelName } from '@/core/texts'
import type { Info } from '@/kit/rows'
import { known } from '../detail/detailRows'
import { isOneOf, type TradeDetail } from '../tradeDetail'

/** A card trade with what its terminal has printed. */
export interface Receipt extends TradeDetail {
  /** whose name the terminal prints: "01" the merchant's, "02" the business's; "03" and "04" those with the store's */
  posNamType?: string
  orderTerNo?: string
  payMethod?: string
  /** the acquiring and the issuing bank */
  sdNam?: string
  issNam?: string
  cBatNo?: string
  autCod?: string
  /** the card holder's signature: a JPEG in Base64 */
  signPic?: string
}

export const receiptNames = ({ posNamType, refName, busName = '', storeName = '' }: Receipt) => ({
  merchant: isOneOf(posNamType, '', '01', '03') ? refName || busName : busName,
  store: isOneOf(posNamType, '', '03', '04') ? storeName : '',
})

/** The first six and the last four, with as many stars between them whatever the card's length. */
export const maskCard = (cardNo = '', stars: number) =>
  cardNo.length < 10 ? cardNo : cardNo.slice(0, 6) + '*'.repeat(stars) + cardNo.slice(-4)
export const maskReceiptCard = (cardNo?: string) => maskCard(cardNo, 8)

export function saleRows(receipt: Receipt, amount?: string): Info[] {
  const { merchant, store } = receiptNames(receipt)
  return [
    { label: '商户名称', value: merchant },
    { label: '商户编号', value: receipt.custId },
    known('门店名称', store),
    { label: '终端编号', value: receipt.orderTerNo },
    { label: '支付方式', value: channelName(receipt.payMethod ?? '') },
    { label: '交易时间', value: formatDateOrEmpty(receipt.sucOrderTime, 'YYYY/MM/DD HH:mm:ss') },
    { label: '交易金额', value: amount },
  ]
}

export const cardRows = (receipt: Receipt): Info[] => [
  { label: '卡号', value: maskReceiptCard(receipt.openId) },
  { label: '收单行', value: receipt.sdNam },
  { label: '发卡行', value: receipt.issNam },
  { label: '交易类型', value: receipt.payWayName },
  { label: '批次号', value: receipt.cBatNo },
  { label: '凭证号', value: receipt.cseqNo },
  { label: '授权码', value: receipt.autCod },
  { label: '参考号', value: receipt.txnLogId },
]
