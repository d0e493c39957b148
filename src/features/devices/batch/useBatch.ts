/*
 * Holds the state of one batch page: the devices in the batch, the backend's summary of them, and
 * whether it can still be confirmed. Adding devices replaces list and summary together, and
 * confirming sends that list with the summary's times. When it is in doubt whether a confirmation
 * arrived, the history is searched for it.
 */
import { ref } from 'vue'
import { useRecord } from '@/kit/reading'
import { useSubmit } from '@/kit/submitting'
import { showToast } from '@/platform/feedback'
import { usePage } from '@/platform/pages'
import { DeviceRequest } from '../deviceRequest'
import {
  filled,
  isSameBatch,
  isSamePeriod,
  type Batch,
  type BatchDevice,
  type BatchDevices,
  type Enlarged,
} from './batch'

const historyOf = async (custId = '') =>
  (await DeviceRequest.batchHistoryList<Batch[] | undefined>({ currentPage: 1, pageSize: 20, custId })).data ?? []

/** The batch that the page was opened for: a past one, or one that can still be enlarged and confirmed. */
export function useBatch() {
  const page = usePage()
  const { serialNo = '', equipType = '', custId = '', batchId = '', lookDetail } = page.query
  const isPast = lookDetail === '1'

  const isOpen = ref(!isPast)
  // Not reactive, as it is not returned; the requests read it when they are called and so get the
  // enlarged list.
  let equipList: BatchDevice[] = [{ equipSn: serialNo, equipType }]
  const summary = useRecord(async () =>
    filled(
      await (isPast
        ? DeviceRequest.batchDetail<Batch>({ batchId, custId })
        : DeviceRequest.batchPreAdd<Batch>({ equipList, custId })),
    ),
  )

  const addDevices = () =>
    page.open('v2/pages/workbenches/deviceManagement/batch/batchDeviceSelect', {
      args: { equipList, custId } satisfies BatchDevices,
      onResult(enlarged: Enlarged) {
        // Both must change together, or a reload or a confirmation would go out for the old
        // devices.
        equipList = enlarged.equipList
        summary.setNewer(enlarged.data)
      },
    })

  function settle() {
    isOpen.value = false
    // another button lies under the thumb now
    showToast({ title: '结算成功', mask: true })
  }

  const { submit: confirm } = useSubmit(
    ({ settleStartTime = '', settleEndTime = '' }: Batch) =>
      DeviceRequest.batchAddConfirm({ equipList, custId, settleStartTime, settleEndTime }),
    {
      doubt: {
        subject: (batch) => `batch ${batch.custId}`,
        // Holds what is needed later: custId to ask for the history, the times and equipSnList to
        // compare with the sheet on screen.
        note: ({ totalAmount, custId, equipSnList, settleStartTime, settleEndTime }) => ({
          amount: totalAmount,
          custId,
          equipSnList,
          settleStartTime,
          settleEndTime,
        }),
        // Matches by period alone within the first 20 entries of the history; the devices are
        // compared in `found`.
        read: async (sent) => (await historyOf(sent.custId)).some((batch) => isSamePeriod(sent, batch)),
        mustRead: true,
        // it may have been sent from an earlier sheet, which this one may overlap
        found: (sent) => (isSameBatch(sent, summary.data) ? settle() : summary.reload()),
        foundText: (sent) => (isSameBatch(sent, summary.data) ? '' : '上一次批结算已成功，可在历史结算记录中查看'),
      },
      done: settle,
      unknown: '未收到结算结果，请在历史结算记录中核对后再操作',
    },
  )

  return { summary, isPast, isOpen, addDevices, confirm }
}
