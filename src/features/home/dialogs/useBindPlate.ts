import { reqGMCodePlateBind, reqGMCodePlateBindCheck, useGMCodePlateType } from '@/core/old-api'
import { ask } from '@/kit/dialogs'
import { scanText } from '@/kit/media'
import { useSubmit } from '@/kit/submitting'
import { usePage } from '@/platform/pages'

interface BindCheck {
  /** other than "0": the check has bound it */
  ISXW?: string
  /** "0": only with a code by SMS */
  UPCODE_BAND_SENDMESSAGE?: string
  CODE_NO?: string
}

/** Binds the plate that the user scans to this merchant. */
export function useBindPlate(custId: string) {
  const page = usePage()
  const kinds = useGMCodePlateType<{ SP_TYPE?: string }>()

  /** The plate's serial; undefined: it cannot be bound from here. */
  async function bind(code: string) {
    const check = await reqGMCodePlateBindCheck.request<BindCheck>({ CUST_ID: custId, CODE_NO: code })
    if (check.ISXW !== '0') return check.CODE_NO ?? code
    if (check.UPCODE_BAND_SENDMESSAGE === '0') return undefined
    await reqGMCodePlateBind.request({ sms_switch: '1', qrCode: code, CUST_ID: custId })
    return code
  }

  const showResult = (equipSn: string) =>
    page.open('v2/pages/workbenches/deviceManagement/bindDevice/bindResult', {
      // to that page a plate is of the type "2", which offers to link a sound box and a printer
      query: { type: '2', equipSn, terTypeName: '收款码牌', localCustIdTemp: custId },
    })

  async function leadToDevices() {
    const content = '该码牌需短信验证，请在设备管理中绑定'
    const answer = await ask({ title: '温馨提示', content, confirmText: '去绑定' })
    if (answer === 'confirm') await page.open('v2/pages/workbenches/deviceManagement/index')
  }

  const { submit } = useSubmit(bind, {
    prepare: async (code) => (await kinds.runAsync({ SP_NO: code })).SP_TYPE === '1',
    done: (serial) => (serial ? showResult(serial) : leadToDevices()),
    unknown: '未收到绑定结果，请在设备管理中核对',
  })

  return async function goBindPlateCode() {
    const code = await scanText({ failed: '扫码失败' })
    if (code && !page.gone) await submit(code)
  }
}
