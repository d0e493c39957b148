/*
 * Turns a scanned code into the page that fits it. A code that was noted as in doubt opens the
 * order page with its noted arguments, without asking the backend. For another code the backend is
 * asked on behalf of the current merchant, and its answer leads to the order page, its one special
 * refusal to the result page.
 */
import { parseRecord } from '@/core/json'
import { useGMWriteOffCheck } from '@/core/old-api'
import { useUserStore } from '@/core/stores'
import { unknownWorkplace } from '@/core/userDetail'
import { scanText } from '@/kit/media/scanText'
import { navigateWithQuery } from '@/kit/navigation'
import { noteInDoubt } from '@/kit/submitting/doubts'
import { showToast, whileLoading } from '@/platform/feedback'

const openOrder = (args: object) => navigateWithQuery({ url: 'pages/workbenches/merWriteOff/index', args })

/** Scans the code of a mall order that is to be written off. */
export async function scanWriteOff() {
  const scanCode = await scanText()
  if (!scanCode) return
  // to the backend it may be a used code, which says nothing about when and by whom
  const doubted = noteInDoubt<{ scanCode?: string }>((note) => note.scanCode === scanCode)
  if (doubted) return openOrder(doubted)
  const unknown = unknownWorkplace()
  // Has to be over before the store is read, for the merchant's id is taken once and used for both
  // the check and the order page.
  if (unknown) await whileLoading(unknown)
  const { CUST_LOGIN, currentMerchant } = useUserStore()
  const custId = currentMerchant.id
  const check = useGMWriteOffCheck<{ SHOW_TYPE?: string; NEW_MARKET_RESULT?: string }>({
    errToast: { title: '', duration: 2000 },
  })
  try {
    const { SHOW_TYPE, NEW_MARKET_RESULT } = await check.runAsync({
      CUST_ID: custId,
      BASE_STR: scanCode,
      VERIFY_TYPE: '02',
      APP_VER: '1',
      CUST_LOGIN,
      VERIFICATION_USER_ID: CUST_LOGIN,
    })
    if (SHOW_TYPE !== '002') return
    // The order comes as JSON text: {"order_no":"M1","order_type":"2"} gives the orderId M1 and
    // the orderType 2. Without a number no page opens.
    const { order_no: orderId, order_type: orderType } = parseRecord<Record<string, string>>(NEW_MARKET_RESULT)
    if (!orderId) return showToast({ title: '数据解析失败', duration: 2000 })
    await openOrder({ scanCode, custId, orderId, orderType })
  } catch (failure) {
    const { RSPCOD, RSPMSG, SHOW_TYPE } = failure as Record<string, string>
    // Both fields must match. Anything else goes on to the caller, also a failure of opening the
    // order page, which is awaited inside the `try`.
    if (RSPCOD !== '123987' || SHOW_TYPE !== '002') throw failure
    await navigateWithQuery({ url: 'pages/workbenches/merWriteOff/result', args: { reason: RSPMSG } })
  }
}
