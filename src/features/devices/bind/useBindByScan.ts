import type { MrchRow } from '@/kit/choice'
import { ask } from '@/kit/dialogs'
import { scanText } from '@/kit/media'
import { useSubmit } from '@/kit/submitting'
import { whileLoading } from '@/platform/feedback'
import { emit, usePage } from '@/platform/pages'
import { activationQuery } from '../activation/activation'
import { pageRefresh } from '../device'
import { DeviceRequest, tellBindFailure, type DeviceJudgement } from '../deviceRequest'
import { BindDeviceHelper } from './bindDeviceHelper'

/** Where a device is to stand: at a merchant, or in one of its stores. */
type Place = Pick<MrchRow, 'custId' | 'refName' | 'busName' | 'storeId' | 'storeName'>

/** The merchant has to sign first: is told so, or is led there at once. */
const awaitsSigning = '950001'
const signNow = '950002'

/** Scans a device, binds it, and leads on to its activation, its signing page or the result. */
export function useBindByScan() {
  const page = usePage()
  let scanned = ''
  let judged: DeviceJudgement = {}
  const serial = () => judged.equipSn ?? ''

  async function scanAndJudge({ custId }: Place) {
    scanned = (await scanText({ failed: '扫码失败' })) ?? ''
    if (!scanned) return false
    // under the mask the choice stays what it was
    judged = (await whileLoading(DeviceRequest.judgeDeviceType({ equipSn: scanned, custId, hideLoading: true }))) ?? {}
  }

  async function offerSigning({ custId, busName = '' }: Place) {
    const answer = await ask({
      title: '温馨提示',
      content: `当前设备待【${busName}】签约中`,
      confirmText: '查看签约码',
      showCancel: false,
      outsideClose: false,
    })
    if (answer === 'confirm') await BindDeviceHelper.jumpToSign(scanned, custId)
  }

  const { submit, busy } = useSubmit(
    ({ custId, storeId }: Place) =>
      DeviceRequest.bindMht({ equipType: judged.type, equipSn: serial(), custId, storeId }),
    {
      check: ({ custId }) => !custId && '请先选定商户',
      prepare: scanAndJudge,
      changed: () => emit(pageRefresh),
      async leave({ bindVo }, { custId, refName, busName, storeName }) {
        if (bindVo?.needAuth === '1') {
          const query = activationQuery(bindVo, { custId, equipSn: serial(), recashNo: bindVo.recashNo })
          return page.redirect('v2/pages/workbenches/deviceManagement/terAuth/devAuthIndex', { query })
        }
        const query = { ...judged, localCustIdTemp: custId, refName: refName || busName, storeName }
        await page.open('v2/pages/workbenches/deviceManagement/bindDevice/bindResult', { query })
        return false
      },
      refused({ code, reason }, place) {
        if (code === signNow) return BindDeviceHelper.jumpToSign(serial(), place.custId)
        if (code !== awaitsSigning) return tellBindFailure({ code, msg: reason })
        if (!page.gone) void offerSigning(place)
      },
      unknown: () => tellBindFailure(undefined),
    },
  )
  return { bindDevice: (place: Place = { custId: '' }) => submit(place), busy }
}
