/*
 * Builds the sections of a refund or cancellation: the sums that went back, the trade, the
 * customer and the payer. `isCancel` picks the wording of the amount and time labels.
 */
import { known, moment, yuan } from '../detail/detailRows'
import type { DetailActions, Item, Section } from '../detail/sections'
import { legacyStatusNumber } from '../orderTexts'
import { isOneOf } from '../tradeDetail'
import type { OldOrder } from './oldOrder'
import { bars, channel, copied, customer, desk, head, isByCard, ownNumber, payer, terminal } from './orderRows'

/** What is told about a refund or a cancellation. */
export const buildRefundSections = (order: OldOrder, actions: DetailActions): Section[] => [
  [
    ...head(order),
    yuan('原交易金额', order.OLD_TXAMT),
    yuan(isCancel(order) ? '撤销金额' : '退款金额', order.TXAMT),
    yuan('退回激励金', order.INTAMT),
    yuan('退回手续费', order.FEE),
  ],
  tradeItems(order),
  customer(order, actions),
  ...payer(order, actions),
]

/**
 * Either code is enough: way "13" in state "0" is still worded as a cancellation.
 */
const isCancel = ({ ORDER_STATUS, PAY_WAY }: OldOrder) =>
  isOneOf(ORDER_STATUS, '7', '8') || isOneOf(PAY_WAY, '09', '13', '14', '15')

function tradeItems(order: OldOrder): Item[] {
  // Letters are turned into numbers first, so "g" counts as 4. A code without a number gives NaN,
  // which matches nothing here.
  const isDone = [4, 5, 7, 98].includes(legacyStatusNumber(order.ORDER_STATUS))
  // a pre-authorisation or a guarantee, at any stage
  const isHold = isOneOf(order.PAY_WAY, '07', '08', '09', '15', '11', '12', '13', '14')
  const atTerminal = isHold || isByCard(order)
  const { label, text } = ownNumber(order)
  // The bars carry the refund's own number; the original payment's number is only copied.
  return [
    known('操作员', order.T_SALE_NAME),
    { ...moment(isCancel(order) ? '撤销时间' : '退款时间', order.TXNTIM), show: isDone || isHold },
    ...channel(order, atTerminal),
    ...terminal(order, atTerminal),
    copied('退款单号', order.ORDER_NO),
    ...bars(order.ORDER_NO),
    copied(`原${label}`, text),
    ...desk(order),
  ]
}
