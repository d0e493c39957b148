/*
 * Reads whether a merchant's shifts settle at handover, and switches it. load picks the merchant
 * and starts the read, hasInfo waits until there is something to decide by, and toggle asks, sends
 * the opposite of what was read and patches the record on success. They share custId, the merchant
 * loaded last, by which late answers for another one are told apart.
 */
import { Api } from '@/core/api'
import { setSettleRefs } from '@/features/settlement/settleRefs'
import type { MrchRow } from '@/kit/choice'
import { useRecord } from '@/kit/reading'
import { noResult, useSubmit } from '@/kit/submitting'
import { quietly, toast } from '@/platform/feedback'
import { usePage } from '@/platform/pages'
import { maySettle, question, say, settles, type HandoverInfo } from './handover'

const notAllowed = '商户异常，暂不支持开通。若是日切商户，请联系代理或者管理员，删除日切商户配置'
const switchingOn = '确认开通交接班结算功能？开通后，自当前班次起，该商户下的所有收银台按此功能结算'
const switchingOff = '确认关闭交接班结算功能？关闭后，自当前班次起，结算方式恢复为原到账模式'

/** Whether a merchant's shifts are paid out when they are handed over, and the switch that says so. */
export function useSettling() {
  let custId = ''
  const page = usePage()
  const reading = Api.request.useReqHandoverInfo<HandoverInfo | undefined>()
  const switching = Api.request.handoverAndSettle({ hideToast: true })

  /** without any, settlement is off */
  const info = useRecord(() => reading.runAsync({ custId }).then(({ data = {} }) => data), { manual: true })

  function load(merchant: MrchRow) {
    // Set before the reload, for the request takes custId from the shared variable when it starts.
    custId = merchant.custId
    void info.reload()
  }

  /** Nothing is decided without it: while it is missing, it is asked for again. */
  async function hasInfo() {
    if (!info.data) await info.refresh()
    return !!info.data
  }

  async function send(merchant: MrchRow) {
    // Derived from the record at hand: "1" becomes "0", anything else becomes "1". A missing
    // record would count as off, so prepare has to succeed first.
    const settleStatus = settles(info.data) ? '0' : '1'
    const { msg } = await switching.runAsync({ custId: merchant.custId, settleStatus, sourceType: '3' })
    return { msg, settleStatus }
  }

  function authenticate({ refName, busName }: MrchRow) {
    setSettleRefs({ custId, name: refName || busName, accountName: info.data?.accountName }, true)
    return page.open('v2/pages/workbenches/settle/withDrawAuth')
  }

  const { submit } = useSubmit(send, {
    async prepare(merchant) {
      // The user may have moved to another merchant during the wait; the record would then be
      // about that one, and nothing is sent.
      if (!(await hasInfo()) || merchant.custId !== custId) return false
      return maySettle(info.data) || say(notAllowed).then(() => false)
    },
    ask: () => question(settles(info.data) ? switchingOff : switchingOn),
    done({ msg, settleStatus }, merchant) {
      toast(msg || '操作成功')
      if (merchant.custId === custId) info.setNewer({ ...info.data, settleStatus })
    },
    refused: ({ code, reason }, merchant) =>
      code === '001003' ? authenticate(merchant) : say(code === '001001' ? notAllowed : reason || '操作失败'),
    unknown() {
      // Without an answer the switch may or may not have taken effect, so the state is read again.
      void quietly(info.reload)
      return say(noResult)
    },
  })

  return { info, load, hasInfo, toggle: submit }
}
export type Settling = ReturnType<typeof useSettling>
