import { ref } from 'vue'
import { storeQuery } from '@/features/stores/storeList'
import { useSubmit } from '@/kit/submitting'
import { emit, usePage } from '@/platform/pages'
import { pageRefresh } from '../device'
import { DeviceRequest } from '../deviceRequest'

/** The store that one device is to belong to; "" is none. */
export function DeviceBindStoreModel() {
  const page = usePage()
  const { deviceId, deviceType, custId, refName: merchantName, storeId: bindStoreId = '' } = page.query

  const selectedStoreId = ref(bindStoreId)
  const tick = (storeId = '') => (selectedStoreId.value = storeId === selectedStoreId.value ? '' : storeId)

  const query = storeQuery({ shape: 'managed', custId })

  const device = [{ equipSn: deviceId, equipType: deviceType }]
  const { submit } = useSubmit(
    (storeId: string) =>
      DeviceRequest.storeLinkageOrUnLinkCode(
        storeId ? { custId, storeId, updateList: device } : { custId, storeId: bindStoreId, cancleList: device },
      ),
    {
      check: (storeId) => !storeId && !bindStoreId && '请选择一个门店',
      ask: (storeId) => (storeId ? undefined : { title: '温馨提示', content: '请确认解绑该设备' }),
      changed() {
        page.setResult(true)
        emit(pageRefresh)
      },
      async leave(_, storeId) {
        if (storeId) await new Promise((goOn) => setTimeout(goOn, 500))
        page.back()
      },
    },
  )

  return { merchantName, selectedStoreId, tick, query, doBind: () => submit(selectedStoreId.value) }
}
