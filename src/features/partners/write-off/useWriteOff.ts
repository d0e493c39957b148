import { parseRecord } from '@/core/json'
import { useGMWriteOffOrder, useGMWriteOffResult, useGMWriteOffSubmit } from '@/core/old-api'
import { refusalOf, stillProcessing } from '@/core/refusal'
import { sessionOver } from '@/core/session'
import { useUserStore } from '@/core/stores'
import { useRecord } from '@/kit/reading'
import { useSubmit } from '@/kit/submitting'
import { usePage } from '@/platform/pages'
import { stateOf, type MallAnswer, type WriteOffOrder } from './orders'

/** The order that the page was opened with, and the way from its button to the result. */
export function useWriteOff() {
  const page = usePage()
  const { scanCode = '', custId, orderId, orderType } = page.query
  const VERIFICATION_USER_ID = useUserStore().CUST_LOGIN

  const { runAsync: readOrder } = useGMWriteOffOrder<MallAnswer>({ manual: true })
  const order = useRecord(async () => {
    const answer = await readOrder({
      MCH_ID: custId,
      VERIFICATION_USER_ID,
      ORDER_NUMBER: orderId,
      ORDER_TYPE: orderType,
    })
    const record: WriteOffOrder = parseRecord(answer.NEW_MARKET_RESULT)
    return record.order_no ? record : undefined
  })
  const state = () => order.data && stateOf(order.data)

  const scan = { CUST_ID: custId, VERIFICATION_USER_ID, BASE_STR: scanCode }
  const { runAsync: writeOff } = useGMWriteOffSubmit<{ TXAMT?: string }>()
  const { runAsync: readResult } = useGMWriteOffResult<{ TXAMT?: string }>({ manual: true })

  const send = ({ total_price, subsidy_amount, order_no, num }: WriteOffOrder) =>
    writeOff({
      ...scan,
      ACTUAL_AMOUNT_PAID: total_price,
      SUBSIDY_AMOUNT: subsidy_amount,
      VERIFICATION_NUMBER: order_no,
      TOTAL_PRICE: total_price,
      NUM: num,
    }).catch((failure) => {
      if (refusalOf(failure)?.code !== stillProcessing) throw failure
      return followUp(failure.SP_ORDER_NO)
    })

  /** Its refusal is none of the write-off: only the order can tell what has become of that. */
  const followUp = (SP_ORDER_NO?: string) =>
    readResult({ ...scan, SP_ORDER_NO }).catch((failure) => {
      throw failure === sessionOver ? failure : new Error('The write-off is undecided')
    })

  const showResult = (query: object) => page.redirect('pages/workbenches/merWriteOff/result', { query })
  const succeed = (txamt?: string) => showResult({ type: '1', txamt })
  const fail = (reason: string) => showResult({ type: '0', reason })

  const { submit } = useSubmit(send, {
    doubt: {
      subject: () => `write-off ${orderId}`,
      // a scan of the same code finds the order by it
      note: () => page.query,
      async read() {
        await order.reload()
        if (!order.data) throw new Error(order.reason)
        return state() === 'done'
      },
      mustRead: true,
      found: () => succeed(order.data?.settlement_amount),
    },
    // the read about an earlier attempt may have found that one under way
    prepare: async () => state() === 'awaiting',
    leave: ({ TXAMT }) => succeed(TXAMT),
    // The code may have been used just before, here or at another counter: the order then says when and by whom. That
    // is no failure, and no second success for which goods are handed out.
    async refused({ reason }) {
      await order.reload()
      if (state() === 'awaiting') return fail(reason)
    },
    unknown: '未收到核销结果，请核对订单状态后再操作，避免重复收款',
  })

  return { order, submit }
}
