/** One trade with all that the backend tells about it; amounts and codes are texts. */
export interface TradeDetail {
  orderNo?: string
  orderStatus?: string
  /** pay channel: "3", "4" and "5" are cards */
  tag?: string
  /** kind of trade: "01" a card sale, "1" a scanned payment; the name comes with it */
  payWay?: string
  payWayName?: string
  accType?: string
  txAmt?: string
  oldTxAmt?: string
  lastRefund?: string
  canRefund?: string | number
  isPrint?: string

  custId?: string
  refName?: string
  busName?: string
  storeId?: string
  storeName?: string
  cashId?: string
  cashierName?: string
  tSaleName?: string
  codeNo?: string
  terNo?: string

  orderSubTime?: string
  orderDate?: string
  orderTime?: string
  sucOrderTime?: string

  /** the merchant's own number, the channel's number, the number of the payment that was refunded */
  mercOrderNo?: string
  tPayNo?: string
  oldOrderNo?: string
  /** voucher and reference number on the terminal's receipt */
  cseqNo?: string
  txnLogId?: string
  ordSource?: string
  isScanPay?: string
  isReserve?: string

  payBank?: string
  bankName?: string
  cardNo?: string
  cardType?: string

  realAmt?: string
  codeAmt?: string
  disTxAmt?: string
  tAllAmt?: string
  tWxAgeAmt?: string
  tWxCustAmt?: string
  codeAllAmt?: string
  codeBuyAmt?: string
  codeAgeAmt?: string
  codeCusAmt?: string
  fee?: string
  oldFee?: string
  discountFee?: string
  discountFlag?: string
  termFee?: string
  splitFee?: string
  txFee?: string
  custPlatType?: string
  serviceAmt?: string
  netrAmt?: string
  isOffMer?: string
  offMerMoney?: string
  intAmt?: string

  productDetails?: Product[]
  remark?: string
  customerId?: string
  customerName?: string
  /** the payer, and what they have paid here in the last month */
  openId?: string
  startDate?: string
  endDate?: string
  customerTotalCount?: string
  customerTotalTxAmt?: string
}

export interface Product {
  title?: string
  productId?: string
  /** of one */
  price?: string
  productCount?: string | number
}

export const isOneOf = (code: string | undefined, ...codes: string[]) => codes.includes(code ?? '')
export const isCard = ({ tag }: TradeDetail) => isOneOf(tag, '3', '4', '5')
export const isDigital = ({ payWay }: TradeDetail) => payWay === '60'

/** A refund or a cancellation; all else is a payment. */
export const isRefundView = ({ orderStatus, payWay }: TradeDetail) =>
  isOneOf(orderStatus, '3', '4', '5', 'f', 'g') || isOneOf(payWay, '03', '09', '13', '14', '15')
