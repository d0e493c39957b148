/*
 * Holds the detail of one device and the writes that change it. Once the detail has loaded, the
 * activation is read separately where `terminalOf` finds a terminal, and `shown` joins the two for
 * the page. Each setter describes its write as a `Change` and hands it to the one shared `submit`,
 * which lays the new values over the detail when it is done. Events from elsewhere and writes
 * without an answer go through `catchUp` instead, which reads the detail again.
 */
import { computed, watch } from 'vue'
import { notice } from '@/kit/dialogs'
import { useRecord } from '@/kit/reading'
import { useReloadAfter, useSubmit } from '@/kit/submitting'
import { quietly, toast } from '@/platform/feedback'
import { emit } from '@/platform/pages'
import { LivingCommit, pageRefresh, RefreshDeviceDetail } from '../device'
import { DeviceRequest } from '../deviceRequest'
import {
  identityOf,
  loadDetail,
  receiptChoice,
  terminalOf,
  terminalSerial,
  type DeviceDetail,
  type SetupArgs,
} from './deviceDetail'

/** One write, and what the detail says once the backend has agreed. */
interface Change {
  send: () => Promise<unknown>
  /**
   * Laid over the detail as it stands, so it must use the detail's field names, which can differ
   * from those sent: `equipName` becomes `equipNm`.
   */
  to: Partial<DeviceDetail>
  /** the device list reads again */
  isListed?: boolean
  after?: () => unknown
}

const storeNameChosen = '您已选择小票打印「门店名称」\n此设置仅对本终端生效\n需在本终端签到后生效'

/** A device's detail and all that changes it, one write at a time. */
export function useDeviceSettings(args: SetupArgs) {
  const detail = useRecord(() => loadDetail(args))

  const terminal = computed(() => detail.data && terminalOf(detail.data, args))
  // Manual, because the terminal is known only from the loaded detail.
  const activation = useRecord(async () => terminal.value && DeviceRequest.queryPosAuthInfo(terminal.value, true), {
    manual: true,
  })
  // only its own row waits for it
  watch(
    () => detail.loading,
    (isLoading) => !isLoading && terminal.value && quietly(activation.refresh),
  )
  // Without a terminal `activation` is undefined and the row stays away; "due" keeps the row in
  // place until there is an answer.
  const shown = computed(
    () => detail.data && { ...detail.data, activation: terminal.value && (activation.data ?? ('due' as const)) },
  )

  /** After a change elsewhere, or one without an answer. What is outdated does not stay: a switch would send it back. */
  async function catchUp() {
    await detail.refresh()
    if (detail.failed) detail.setNewer(undefined)
  }
  useReloadAfter(RefreshDeviceDetail, catchUp)
  useReloadAfter(LivingCommit, catchUp)

  const { submit } = useSubmit((change: Change) => change.send(), {
    changed: ({ isListed }) => isListed && emit(pageRefresh),
    done(_, { to, after }) {
      // `catchUp` may have emptied the detail, and then there is nothing to lay the change over.
      if (detail.data) detail.setNewer({ ...detail.data, ...to })
      return after?.()
    },
    unknown: catchUp,
  })

  const rename = (equipName: string) =>
    submit({
      send: () => DeviceRequest.setDeviceName({ ...identityOf(args), equipName }),
      to: { equipNm: equipName },
      isListed: true,
      after: () => toast('修改设备名称成功'),
    })

  /** without a text, payers need not write one */
  function setRemark(remarkInfo: string) {
    // "0" means required. Without a text only the status is sent, and the old `remarkInfo` stays
    // in the detail until the refresh below.
    const to = remarkInfo ? { remarkStatus: '0', remarkInfo } : { remarkStatus: '1' }
    return submit({
      send: () => DeviceRequest.updateRemarkInfo({ equipSn: args.serialNo, ...to }),
      to,
      after: () => detail.refresh().then(() => toast('设置成功')),
    })
  }

  function switchOwnAmount({ equipSn, codeAmts = '', isInputAmt }: DeviceDetail) {
    // An absent value counts as off, so the first switch sends "1".
    const to = { isInputAmt: isInputAmt === '1' ? '0' : '1' }
    // The amounts go along unchanged.
    return submit({ send: () => DeviceRequest.updateCodeAmts({ equipSn, codeAmts, isCodeAmts: '1', ...to }), to })
  }

  const setPrinting = ({ equipSn }: DeviceDetail, isPrint: string, printNum: number) =>
    submit({
      // The count is sent as a number, but the detail keeps it as a string.
      send: () => DeviceRequest.doPrintConfigOper({ equipSn, isPrint, printNum }),
      to: { isPrint, printNum: String(printNum) },
    })

  function setReceiptNames(device: DeviceDetail, posNameType: string) {
    // From "01" to "03" the store's name is new and the notice appears; from "03" to "04" it was
    // there already.
    const addsStore = receiptChoice(posNameType).withStore && !receiptChoice(device.posNameType).withStore
    return submit({
      send: () => DeviceRequest.updatePosName({ equipSn: terminalSerial(device, args), posNameType }),
      to: { posNameType },
      isListed: true,
      after: () => addsStore && notice(storeNameChosen),
    })
  }

  return {
    detail,
    shown,
    readActivation: activation.refresh,
    catchUp,
    rename,
    setRemark,
    switchOwnAmount,
    setPrinting,
    setReceiptNames,
  }
}
