import { useGMPcLoginScan } from '@/core/old-api'
import { StoreUtils } from '@/core/stores'
import { scanText } from '@/kit/media/scanText'
import { navigateWithQuery } from '@/kit/navigation'

/** Scans the code on a PC's log-in screen; the next page signs the PC in. */
export async function pcLogin() {
  const qrcode = await scanText({ onlyFromCamera: true, exact: true })
  if (!qrcode) return
  const { account, adminType } = StoreUtils.userStore
  const { runAsync } = useGMPcLoginScan()
  const scanned = runAsync({ QRCODE_KEY: qrcode, USER_NAME: account, USER_TYPE: adminType, HY_TYPE: '01' })
  await scanned.then(
    () => navigateWithQuery({ url: 'v2/pages/home/PCLogin', args: { qrcode } }),
    // the request has told the user
    () => {},
  )
}
