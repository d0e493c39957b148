/*
 * Builds the rules from a merchant's settings, drops those that do not apply and only then numbers
 * the rest, so that no number is skipped.
 */
import { decimal, formatAmount } from '@/core/money'
import type { Block } from '@/kit/rows'
import type { SettleConfig } from '../modes/settleConfig'

/**
 * "0900" becomes "09:00"; a shorter text such as "930" is passed on unchanged, and a missing one
 * gives "".
 */
const time = (text = '') => (text.length < 4 ? text : `${text.slice(0, 2)}:${text.slice(2, 4)}`)

/** The numbered rules of withdrawal; without a configuration, those that hold for every merchant. */
export function explanation(config: SettleConfig = {}): Block[] {
  const { stlType, t0d0, d0TxRate = '', accessTip } = config
  const isC = config.custPlatType?.toUpperCase() === 'C'
  // For "C" the rate is divided by 100 and shown as an amount: "123456.5" gives 1,234.57元/笔.
  // Otherwise it is printed as it came, so "0.10" keeps its last zero.
  const fee = isC ? `${formatAmount(decimal(d0TxRate).div(100))}元/笔` : `${d0TxRate}%`
  const lines = [
    '账户余额一般于次日自动批次提现至您的银行卡(T1提现方式遇节假日将顺延至工作日批次提现)如需当天提现，可开通D0提现，每日手动提现或每日自动提现；',
    '开通提现功能后，当日未提现的资金将在下个工作日结算。',
    (stlType === '0' || t0d0 === '0') && `提现手续费为提现金额的${fee}，将从提现金额中自动扣除。`,
    `每日提现服务时间为${time(config.handWorkOnTime)}至${time(config.handWorkAftTime)}`,
    '每日T1/D1微信、支付宝的结算时间为24点；银联扫码、银联刷卡的结算时间为23点；',
    isC
      ? '已认证的磁条卡当天实时到账，未认证的磁条卡关注下个半点到账。磁条卡认证可以至经营工具-磁条卡认证菜单操作。'
      : config.stripeCardTip,
    config.debitCardTip,
  ]
    .filter(Boolean)
    .map((line, i) => `${i + 1}.${line}`)
  return accessTip ? [...lines, [{ text: `${lines.length + 1}.${accessTip}`, tone: 'bad' }]] : lines
}
