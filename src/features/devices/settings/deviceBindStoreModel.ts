import { storeQuery } from '@/features/stores/storeList'
import { noResult, tell, useSubmit } from '@/kit/submitting'
import { emit, usePage } from '@/platform/pages'
import { pageRefresh } from '../device'
import { DeviceRequest } from '../deviceRequest'

export const noStore = '请选择一个门店'

/** Gives one device to a store; "" takes it out of its own. */
export function DeviceBindStoreModel() {
  const page = usePage()
  const { deviceId, deviceType, custId, refName: merchantName, storeId: bindStoreId = '' } = page.query

  const query = storeQuery({ shape: 'managed', custId })

  const device = [{ equipSn: deviceId, equipType: deviceType }]
  const { submit } = useSubmit(
    (storeId: string) =>
      DeviceRequest.storeLinkageOrUnLinkCode(
        storeId ? { custId, storeId, updateList: device } : { custId, storeId: bindStoreId, cancleList: device },
      ),
    {
      check: (storeId) => !storeId && !bindStoreId && noStore,
      ask: (storeId) => (storeId ? undefined : { title: '温馨提示', content: '请确认解绑该设备' }),
      changed() {
        page.setResult(true)
        emit(pageRefresh)
      },
      async leave(_, storeId) {
        if (storeId) await new Promise((goOn) => setTimeout(goOn, 500))
        page.back()
      },
      // the settings read again: a store that is not the device's own could not be taken from it here
      unknown: () => tell(noResult).then(() => page.back()),
    },
  )

  return { merchantName, bindStoreId, query, submit }
}
