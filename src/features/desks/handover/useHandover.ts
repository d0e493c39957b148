import { shallowRef } from 'vue'
import { Api } from '@/core/api'
import type { DeskCandidate } from '@/features/trade-filter/candidates'
import { inTime, useSubmit } from '@/kit/submitting'
import { whileLoading } from '@/platform/feedback'
import { usePage } from '@/platform/pages'
import type { Owner } from '../desks'
import { fetchDesk, fetchPrinters } from '../requests'
import { agreesTo, isClosed, maySettle, noAgain, say, scopeQuery, settles } from './handover'
import { usePrint } from './usePrint'
import type { Settling } from './useSettling'

const handedOver = '该班次已交班，请查看交接班记录'

/** Closes the shift of the chosen desk, once, and leads on to its receipt. */
export function useHandover({ info, hasInfo }: Settling) {
  const page = usePage()
  const desk = shallowRef<DeskCandidate>()
  const forget = () => void (desk.value = undefined)
  const isChosen = (startTime?: string) => desk.value?.startTime === startTime
  const shift = Api.request.shift<{ batchId?: string } | undefined>({ hideToast: true })
  const printing = usePrint()

  function send({ custId, storeId }: Owner, { id }: DeskCandidate) {
    const isCheck = settles(info.data) && maySettle(info.data) ? '1' : '0'
    return shift.runAsync({ custId, storeId, cashNo: id, isCheck, isPrint: '1' })
  }

  /**
   * A colleague may have closed it since it was chosen, and the next one is not what is on screen. What comes late may no
   * longer be so: then the user decides.
   */
  async function isStillRunning(owner: Owner, { id, startTime }: DeskCandidate) {
    const now = await whileLoading(inTime(fetchDesk(owner, id)))
    if (!now) return agreesTo('未能确认该班次是否已被他人交班，是否继续？', { confirmText: '继续交班' })
    if (!isClosed(startTime, now.startTime)) return true
    forget()
    return say(handedOver).then(() => false)
  }

  async function agrees({ name = '' }: DeskCandidate) {
    if (!settles(info.data)) return true
    const content = maySettle(info.data)
      ? `确认对收银台-${name}进行交接班结算？`
      : '确认交班？商户状态异常，该商户下的所有收银台交易将按原到账模式进行结算'
    return agreesTo(content, { noAgain: noAgain('isShowChangeShifts') })
  }

  /** Whether a desk without a default printer is to get one now. The shift is closed: nothing here may fail. */
  async function wantsPrinter({ custId, storeId }: Owner, { id, printerId }: DeskCandidate) {
    const silenced = noAgain(`${id}_isShowConfigPrinter`)
    if (printerId || silenced.isSet()) return false
    const printers = await inTime(fetchPrinters({ custId, storeId }))
    if (!printers?.length || page.gone) return false
    return agreesTo('配置默认打印设备，以打印交接班小票', { confirmText: '去配置', noAgain: silenced })
  }

  async function leadOn(owner: Owner, closed: DeskCandidate, batchId = '') {
    const { custId, storeId } = owner
    const cashId = closed.id
    const openReceipt = () =>
      page.open('pages/workbenches/shift/recordsDetails', { query: { ...scopeQuery(owner), cashId, batchId } })

    function onResult({ defPrinterId }: { defPrinterId?: string }) {
      if (defPrinterId) void printing.submit({ custId, storeId, cashNo: cashId, batchId })
      void openReceipt()
    }
    const isChoosing =
      (await wantsPrinter(owner, closed)) &&
      (await page.open('pages/workbenches/shift/checkDefPrinter', { query: { custId, cashId }, onResult }))
    if (!isChoosing) await openReceipt()
  }

  const { submit } = useSubmit(send, {
    doubt: {
      subject: (_, { id }) => `shift ${id}`,
      note: ({ custId, storeId }, { id, startTime }) => ({ custId, storeId, cashId: id, startTime }),
      async read({ cashId, startTime, ...place }) {
        const now = await whileLoading(fetchDesk(place, cashId))
        if (!now) throw new Error(`No desk ${cashId}`)
        return isClosed(startTime, now.startTime)
      },
      mustRead: true,
      readsLater: true,
      // a desk that was chosen anew shows its next shift, which nobody must take for closed
      foundText: ({ startTime }) =>
        isChosen(startTime) ? handedOver : '上一班次已交班，请查看交接班记录。当前班次尚未交班',
      found: ({ startTime }) => isChosen(startTime) && forget(),
    },
    // Another merchant takes the desk away, and has information of its own. A question may stand for minutes, so the
    // shift is looked at after it.
    prepare: async (owner, chosen) =>
      (await hasInfo()) && (await agrees(chosen)) && (await isStillRunning(owner, chosen)) && chosen === desk.value,
    done({ data }, owner, closed) {
      forget()
      return leadOn(owner, closed, data?.batchId)
    },
    refused: ({ reason }) => say(reason || '交班失败'),
    unknown: '未收到交班结果，请查看交接班记录',
  })

  return { desk, forget, handOver: (owner: Owner) => desk.value && submit(owner, desk.value) }
}
