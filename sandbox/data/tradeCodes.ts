import { dictionaryGroups } from './dictionary.ts'
import { isCard } from './payWays.ts'
import { isSuccessful } from './trades.ts'
import type { Trade } from './types.ts'

// What a filter asks for: other codes than those that a trade bears.
dictionaryGroups({
  MRCH_ORDER_STATUS: `
    1|交易成功
    2|交易失败
    4|交易中`,
  APP_MRCH_PAY_CHANNEL: `
    1|支付宝
    2|微信
    3|银行卡
    9|云闪付
    12|数字人民币`,
  MRCH_TRAN_TYPE: `
    1|消费
    2|撤销
    3|退货
    4|预授权
    5|预授权撤销
    6|预授权完成
    7|预授权完成撤销`,
})

export const stateOf = (trade: Trade) => (isSuccessful(trade) ? '1' : trade.orderStatus === '2' ? '4' : '2')

/** Paying by face is Alipay's. */
export const channelOf = ({ tag }: Trade) => (isCard(tag) ? '3' : tag === '13' ? '1' : tag)

/** By pay way; a guarantee counts as a pre-authorisation. */
const taken: Record<string, string> = { '07': '4', '11': '4', '08': '6', '12': '6' }
const returned: Record<string, string> = { '03': '2', '09': '5', '13': '5', '14': '7', '15': '7' }
export const typeOf = ({ amount, payWay }: Trade) => (amount < 0 ? (returned[payWay] ?? '3') : (taken[payWay] ?? '1'))
