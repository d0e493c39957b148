import { formatAmount, type Amount } from '@/core/money'
import { cardTypeNames } from '@/core/texts'
import { codeText } from '@/kit/rows'

/** An order as the old backend describes it: codes, all texts. */
export interface OrderCodes {
  /** pay channel */
  TAG?: string
  /** kind of trade */
  PAY_WAY?: string
  /** empty unless a terminal took the payment */
  TERNO?: string
  ORDER_STATUS?: string
  CARD_TYPE?: string
  DISCOUNT_FLAG?: string
  LSTDATE?: string
  TXNTIM?: string
  TXNTIME?: string
}

const channels = {
  1: '支付宝',
  2: '微信',
  3: '刷卡',
  4: '插卡',
  5: '挥卡',
  9: '银联',
  12: '数字人民币',
  13: '刷脸',
}
const legacyChannels = { ...channels, 9: '银联二维码', 13: '支付宝' }

export const payChannelText = (order?: OrderCodes) => codeText(channels, order?.TAG)
export const legacyPayChannelText = (order: OrderCodes) => codeText(legacyChannels, order.TAG)

/** of money that went back, in both backends */
const returns = {
  3: '退款失败',
  4: '退款成功',
  5: '退款成功',
  7: '撤销成功',
  8: '撤销失败',
  98: '撤销成功',
}
export const refundStatuses = { ...returns, f: '退款成功', g: '退款成功' }

const statuses = {
  0: '收款失败',
  1: '收款成功',
  2: '支付中',
  e: '收款成功',
  ...refundStatuses,
}
const legacyStatuses = {
  0: '交易失败',
  1: '交易成功',
  2: '支付中',
  11: '交易成功',
  12: '撤销成功',
  13: '撤销成功',
  14: '交易成功',
  ...returns,
}

export const orderStatusText = (order?: OrderCodes) => codeText(statuses, order?.ORDER_STATUS)
export const legacyOrderStatusText = (status?: string) => codeText(legacyStatuses, status)

/** No number for a code that begins with none. */
export const legacyStatusNumber = (status = '') => ({ e: 1, f: 5, g: 4 })[status] ?? Number.parseInt(status)

/** By `PAY_WAY`; the second name is for payments that a terminal took. Blanks and signs are part of the names. */
const payWays: Record<string, [name: string, atTerminal?: string]> = {
  '0': ['收款功能银联二维码支付', 'POS扫银联二维码'],
  '1': ['收款功能支付宝支付', 'POS扫支付宝支付'],
  '2': ['收款功能微信支付', 'POS扫微信支付'],
  '3': ['扫码牌银联二维码支付'],
  '4': ['扫码牌微信支付'],
  '5': ['扫码牌微信支付 '],
  '6': ['扫码牌支付宝支付'],
  '7': ['扫码牌支付宝支付'],
  '8': ['小程序普通交易'],
  '9': ['卡券购买'],
  '10': ['卡券核销'],
  '01': ['普通刷卡'],
  '02': ['退货'],
  '03': ['撤销'],
  '04': ['免签免密'],
  '05': ['闪付标准类'],
  '06': ['闪付优惠类'],
  '07': ['预授权'],
  '08': ['预授权完成'],
  '09': ['预授权撤销'],
  '15': ['预授权完成撤销'],
  '11': ['担保'],
  '12': ['担保完成'],
  '13': ['担保撤销'],
  '14': ['担保完成撤销'],
  '51': ['刷脸支付宝支付'],
  '60': ['收款功能数字人民币支付', '数字人民币支付'],
  '81': ['优惠买单'],
  '61': ['数字人民币支付(扫码牌)'],
}

/** Lists say these names in another way, and compare the whole text. */
const listed: Record<string, string> = {
  POS扫支付宝支付: '交易类型：支付宝支付',
  '扫码牌微信支付 ': '交易类型：扫码牌微信支付',
  数字人民币支付: '交易类型: 数字人民币支付',
  '数字人民币支付(扫码牌)': '交易类型: 数字人民币支付(扫码牌)',
}

export function legacyPayWayName({ PAY_WAY = '', TERNO }: OrderCodes) {
  const [name, atTerminal = name] = payWays[PAY_WAY] ?? ['']
  return TERNO ? atTerminal : name
}

export function payWayTypeText(order: OrderCodes = {}) {
  const name = legacyPayWayName(order)
  return name && (listed[name] ?? `交易类型：${name}`)
}

export const isScanPayWay = ({ PAY_WAY = '' }: OrderCodes) => /^[0-8]$/.test(PAY_WAY)
export const isCardPayWay = ({ PAY_WAY = '' }: OrderCodes) => /^0[1-8]$/.test(PAY_WAY)

export const legacyCardTypeText = ({ CARD_TYPE }: OrderCodes) => codeText(cardTypeNames, CARD_TYPE)

/** who paid part of the fee */
export const discountFlagText = ({ DISCOUNT_FLAG }: OrderCodes) =>
  codeText({ 0: '无', 1: '邮政补贴', 2: '公司补贴' }, DISCOUNT_FLAG)

export const yuanAmountText = (amount?: Amount) => `${formatAmount(amount)}元`

/** "09:30:05"; in a list of several days with the day before it: "31日 09:30" */
export function tradeTimeText({ LSTDATE, TXNTIM = '', TXNTIME = '' }: OrderCodes = {}) {
  const time = TXNTIME.match(/\d\d/g)?.join(':') ?? ''
  return LSTDATE?.includes('-') ? `${TXNTIM.slice(6, 8)}日 ${time}` : time
}
