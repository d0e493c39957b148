/*
 * Decides which buttons a trade's detail page shows and carries out what they do. The buttons
 * follow from the trade's codes and the signed-in user's powers. A refund passes several gates in
 * turn: a manager password, enough quota and balance, then an estimate, and only after these does
 * the refund page open. The record is passed as a function, so each action reads the order as it
 * is when it runs.
 */
import { Api } from '@/core/api'
import { useGMReceiptReprint } from '@/core/old-api'
import { StoreUtils, useUserStore } from '@/core/stores'
import { ask } from '@/kit/dialogs'
import { tryLater } from '@/kit/reading'
import { useSubmit } from '@/kit/submitting'
import { toast } from '@/platform/feedback'
import { usePage } from '@/platform/pages'
import type { OrderRecord } from '../orderRecord'
import { isOneOf, isRefundView, type TradeDetail } from '../tradeDetail'

/**
 * LOGIN_TYPE '0' is enough by itself; any other login needs one of the two powers to be exactly
 * '1'.
 */
function mayRefund() {
  const { REF_POWER, DAY_REF_POWER } = StoreUtils.userStore.userPower
  return useUserStore().LOGIN_TYPE === '0' || REF_POWER === '1' || DAY_REF_POWER === '1'
}

/** What can be done about a trade. */
export function detailButtons(detail: TradeDetail, isFromRefund: boolean) {
  const { orderStatus, payWay, canRefund, isPrint } = detail
  const isPayment = !isRefundView(detail)
  // These ways to pay rule out a refund only. With '08', status '1' and isPrint '0', both reprint
  // and receipt still show.
  const isHold = isOneOf(payWay, '07', '08', '11', '12')
  const buttons = {
    refundBtn:
      isPayment &&
      !isHold &&
      !isOneOf(orderStatus, '0', '2', '7', '8', '98') &&
      String(canRefund) === '1' &&
      mayRefund(),
    reprintBtn: isPayment && isPrint === '0' && !isOneOf(orderStatus, '2', '7', '8', '98'),
    seeReceiptBtn:
      isOneOf(orderStatus, '1', '4', '5', '7', '98') && isOneOf(payWay, '01', '02', '03', '04', '08', '15'),
    backBtn: isFromRefund,
  }
  // The back button counts too, so hasShown is true for a page opened from a refund even when
  // nothing else can be done.
  return { ...buttons, hasShown: Object.values(buttons).includes(true) }
}

/** What a merchant may still refund. */
interface RefundFunds {
  remainRefundAmt?: string
  remainRefundAmtMonth?: string
  /** with the reserve fund */
  refundableAmtWithSpare?: string
}

/** Why nothing can be refunded now. */
export function refundShortage({ remainRefundAmt, remainRefundAmtMonth, refundableAmtWithSpare }: RefundFunds) {
  // A missing amount or a '-' parses to NaN, which is not above 0, so it counts as nothing left.
  const isLeft = (amount = '') => Number.parseFloat(amount) > 0
  // The quotas come before the balance: when both are used up, the quota is what gets reported.
  if (!isLeft(remainRefundAmtMonth) || !isLeft(remainRefundAmt)) return '退款额度不足'
  return isLeft(refundableAmtWithSpare) ? '' : '账户余额不足'
}

/** What the buttons do. */
export function detailActions(record: () => OrderRecord) {
  const page = usePage()
  const { getIsSetPassWord, getBalanceQuery, getAmountEstimate } = Api.request
  const { runAsync: askPassword } = getIsSetPassWord<{ isSet?: string } | undefined>()
  const { runAsync: askFunds } = getBalanceQuery<RefundFunds | undefined>()
  const { runAsync: estimate } = getAmountEstimate()
  const { runAsync: print } = useGMReceiptReprint()

  const title = '温馨提示'
  const { submit: refund } = useSubmit(async () => {
    const order = record()
    const custId = order.CUST_ID
    // Anything but '1', a missing answer included, stops the refund here. Setting the password
    // does not resume it.
    if ((await askPassword()).data?.isSet !== '1') {
      const answer = await ask({ title, content: '请设置好管理员密码后再进行退款', confirmText: '设置' })
      if (answer === 'confirm') await page.open('v2/pages/settings/safe/update-manager-pwd')
      return
    }
    // what the reserve fund has paid comes out of it
    if (order.orderStatus !== 'e') {
      const { data: funds } = await askFunds({ custId })
      // Without this stop, an empty answer could not be told from a lack of funds.
      if (!funds) return toast(tryLater)
      const content = refundShortage(funds)
      if (content) return ask({ title, content, showCancel: false })
    }
    // The result is not used, but the page waits for it, and a rejected call keeps the page from
    // opening.
    await estimate({ custId, orderNo: order.ORDER_NO })
    // not in the query, which the analytics record
    return page.open('v2/pages/workbenches/tran/refundActionPage/refundActionPage', { args: order })
  })

  const { submit: reprint } = useSubmit(
    () => {
      const { CUST_ID, ORDER_NO, TAG, REMARK } = record()
      return print({ CUST_ID, ORDER_NO, TAG, REMARK })
    },
    { done: ({ RSPMSG }) => toast(RSPMSG || '打印成功'), unknown: '未收到打印结果，请先查看终端是否已出票' },
  )

  function seeReceipt() {
    const { custId: merchantId, orderNo: orderId, tag, txAmt: txamt, ...days } = record()
    const query = { merchantId, orderId, tag, startDate: days.orderTimeBegin, endDate: days.orderTimeEnd, txamt }
    return page.open('v2/pages/workbenches/tran/ReceiptInfo', { query })
  }

  return { refund, reprint, seeReceipt, back: () => page.back() }
}
