/*
 * Reads the accepted hours once through useRecord and derives the display text from them, with the
 * stored text of the time type in front.
 */
import { computed } from 'vue'
import { Api } from '@/core/api'
import { StoreUtils } from '@/core/stores'
import { useRecord } from '@/kit/reading'

interface InvoiceEffectiveTime {
  timeType?: string
  startTime?: string
  endTime?: string
}

/** When applications are accepted, "每日09:00-18:00"; empty until that is known. */
export function useEffectiveTime() {
  const { runAsync } = Api.request.useGetInvoiceEffectiveTime<InvoiceEffectiveTime>()
  const time = useRecord(async () => (await runAsync()).data)
  return computed(() => {
    if (!time.data) return ''
    const { timeType = '', startTime = '', endTime = '' } = time.data
    // Type text, start and end are joined without a space; a missing part becomes empty text.
    return `${StoreUtils.multiSubListsStore.getText('INVOICE_TIME_TYPE', timeType)}${startTime}-${endTime}`
  })
}
