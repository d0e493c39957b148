/*
 * Turns a refund or a cancellation into the sections of its detail page, amounts first, then the
 * trade, the customer and any note. Both kinds share the same rows; isRelease and isCancel choose
 * the wording, the state and which numbers can be copied.
 */
import { formatAmount } from '@/core/money'
import { isOwnerLogin } from '@/core/stores'
import { maskRange } from '@/core/texts'
import { codeText } from '@/kit/rows'
import { refundStatuses } from '../orderTexts'
import { isCard, isOneOf, type TradeDetail } from '../tradeDetail'
import { bank, channel, customer, desk, known, moment, notes, number, place, yuan } from './detailRows'
import type { DetailActions, Item, Section } from './sections'

/** A pre-authorisation, a guarantee or the completion of one has been cancelled. */
const isRelease = ({ payWay }: TradeDetail) => isOneOf(payWay, '09', '13', '14', '15')
/**
 * A release counts as cancelled whatever its status; other trades need one of these codes.
 */
const isCancel = (detail: TradeDetail) => isRelease(detail) || isOneOf(detail.orderStatus, '7', '8', '98')

/** What is told about a refund or a cancellation. */
export const refundSections = (detail: TradeDetail, actions: DetailActions): Section[] => [
  amountItems(detail),
  tradeItems(detail),
  customer(detail, isOwnerLogin(), actions),
  ...notes(detail),
]

function amountItems(detail: TradeDetail): Item[] {
  const shown = formatAmount(detail.txAmt)
  // For '09' and '13' a txAmt of '-12.50' reads '12.50', while '14' with '-3' keeps '-3.00'. The
  // heading and the amount row share this text.
  const amount = isOneOf(detail.payWay, '09', '13') ? shown.replace('-', '') : shown
  return [
    {
      amount,
      value: codeText(refundStatuses, isRelease(detail) ? '7' : detail.orderStatus),
      tone: 'bad',
      isReserve: detail.isReserve === '1',
    },
    ...place(detail),
    yuan('原交易金额', detail.oldTxAmt),
    { label: isCancel(detail) ? '撤销金额' : '退款金额', value: `${amount}元` },
    yuan('退回激励金', detail.intAmt),
    yuan('退回手续费', detail.fee),
  ]
}

function tradeItems(detail: TradeDetail): Item[] {
  const { orderStatus, orderNo = '', oldOrderNo, tPayNo } = detail
  // The time is hidden until the refund is over, so status '3' has no such row.
  const isOver = isCancel(detail) || isOneOf(orderStatus, '4', '5', 'f', 'g')
  const hasKind = isCard(detail) || isRelease(detail)
  // These statuses show tPayNo, or oldOrderNo without one; the others, such as 'g', show
  // oldOrderNo under another label.
  const byMerchantNo = isOneOf(orderStatus, '3', '4', '5')
  // The mask covers four digits: 6222021234564471 becomes 6222****34564471.
  return [
    known('操作人', detail.tSaleName),
    { ...moment(isCancel(detail) ? '撤销时间' : '退款时间', detail.orderTime), show: isOver },
    ...channel(detail, hasKind),
    { label: '交易终端号', value: detail.terNo, show: hasKind },
    ...bank(detail, maskRange(detail.cardNo, '*', 4, 8)),
    number('退款单号', orderNo, isRelease(detail)),
    ...(orderNo ? [{ barCode: orderNo }] : []),
    byMerchantNo
      ? number('原商家单号', tPayNo || oldOrderNo, isRelease(detail))
      : number('原交易单号', oldOrderNo, isRelease(detail)),
    ...desk(detail),
  ]
}
