import { ref } from 'vue'
import { useGMScanCollect } from '@/core/old-api'
import { StoreUtils } from '@/core/stores'
import { tradesChanged } from '@/features/transactions/transactions'
import { firstBound, mrchPicker, nameOfRow, usePageMerchant } from '@/kit/choice'
import { keyedSum, useKeypad } from '@/kit/forms'
import { scanText } from '@/kit/media'
import { endOfWrite, inTime, oneAtATime, useSubmit } from '@/kit/submitting'
import { toastShort } from '@/platform/device'
import { quietly, toast, whileLoading } from '@/platform/feedback'
import { emit, preload, usePage } from '@/platform/pages'
import {
  checkFirst,
  paymentOf,
  statusOf,
  sumOf,
  unlessPaying,
  type Order,
  type Payment,
  type PayStatus,
} from './payment'
import { useOrderQuery } from './useOrderQuery'

const resultPage = 'pages/workbenches/pay/PayResult'

/** All is known at the tap but the payer's code; for whom, too, unless the user has a single merchant. */
interface Request {
  TXAMT: string
  REMARK: string
  CUST_ID?: string
  STORE_ID?: string
  DATA?: string
}

/** What finds a collection again. */
type Collected = { amount: string; CUST_ID?: string; ORDER_NO?: string; TAG?: string }

export function useCollection() {
  const page = usePage()
  /** whom the money is for */
  const payee = quietly(() => usePageMerchant({ lists: mrchPicker({}).lists, first: firstBound }))
  const payeeFields = () => payee.data && { CUST_ID: payee.data.custId, STORE_ID: payee.data.storeId ?? '' }
  const findPayee = oneAtATime(payee.refresh)
  const amount = useKeypad(keyedSum)
  const remark = ref('')
  let hasSucceeded = false

  async function prepare(request: Request) {
    amount.value = request.TXAMT
    if (request.CUST_ID === undefined) {
      // while that takes long, the cashier can choose one himself, or leave
      if (!payee.data) await whileLoading(inTime(findPayee()))
      if (!payee.data && payee.loading) return refuse('正在确认收款商户，请稍候')
      if (!payee.data) return refuse(payee.failed ? payee.reason : '无可用商户')
      // at the tap the page did not say yet whom it collects for
      if (!StoreUtils.userStore.isSingleMer) return refuse(`请核对收款商户：${nameOfRow(payee.data)}`)
      Object.assign(request, payeeFields())
    }
    // once the payer has paid, nothing may keep the result from the cashier
    if (!(await preload(resultPage))) return refuse('页面加载失败，请重试')
    const code = await scanText()
    if (!code) return false
    // the signed text has no escapes
    if (/[&=]/.test(code)) return refuse('扫码失败')
    request.DATA = code
  }
  function refuse(why: string) {
    toast(why)
    return false
  }

  const show = (payment: Payment, { CUST_ID, TXAMT }: Request) =>
    page.open(resultPage, {
      args: { ...payment, merchantId: CUST_ID },
      onResult(status: PayStatus) {
        const isOver = status === 'success' || status === 'error'
        // a refused one has no number, and neither has an earlier one without an answer, which stays in doubt
        if (isOver && payment.ORDER_NO)
          endOfWrite(subjectOf(TXAMT), ({ ORDER_NO }) => ORDER_NO === payment.ORDER_NO, status === 'success')
        hasSucceeded ||= status === 'success'
        if (hasSucceeded) amount.clear()
      },
    })

  const subjectOf = (amount: string) => `collect ${amount}`
  const askFor = useOrderQuery()
  const { runAsync } = useGMScanCollect<Order>()
  const { submit, busy } = useSubmit((request: Request) => runAsync(request).catch(unlessPaying<Order>), {
    // A payer shows a new code each time, so the backend takes a repeat for another payment. A trade of this amount
    // may be another customer's: only the cashier can tell.
    doubt: {
      subject: ({ TXAMT }) => subjectOf(TXAMT),
      note: ({ TXAMT, CUST_ID }): Collected => ({ amount: TXAMT, CUST_ID }),
      // the payer is still confirming
      leavesOpen: ({ ORDER_NO, PAYMENTCHANNEL: TAG, ...answer }) =>
        statusOf(answer) === 'loading' ? { ORDER_NO, TAG } : undefined,
      sign: ({ ORDER_NO }) => ORDER_NO,
      async read({ amount: _, ...order }) {
        // only an order that was answered can be asked for
        const { payStatus } = order.ORDER_NO ? await askFor(order) : {}
        return payStatus === 'error' ? 'failed' : payStatus === 'success'
      },
      warning: `有一笔相同金额的收款结果未知，${checkFirst}`,
      // one with a number is an earlier payer's, and this one must not leave unpaid
      foundText: ({ ORDER_NO }) => (ORDER_NO ? '上一笔相同金额的收款已成功，本次尚未收款' : '收款成功'),
    },
    prepare,
    changed: () => emit(tradesChanged),
    done: (answer, request) => show(paymentOf(answer, request.TXAMT), request),
    refused: ({ reason }, request) => show({ payStatus: 'error', RSPMSG: reason }, request),
    unknown: (request) => show({ payStatus: 'unknown' }, request),
  })

  function collect() {
    const sum = sumOf(amount.value)
    if (sum) void submit({ TXAMT: sum, REMARK: remark.value, ...payeeFields() })
    else toastShort('请输入大于0的金额')
  }

  return { payee, amount, remark, busy, collect }
}
