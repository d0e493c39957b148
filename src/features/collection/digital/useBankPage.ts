import { useGMDigitalOpenResult, useGMDigitalOpenUrl } from '@/core/old-api'
import { useTempStore } from '@/core/stores'
import { tryLater } from '@/kit/reading'
import { useSubmit } from '@/kit/submitting'
import { toast } from '@/platform/feedback'
import { onUncovered, openInAppBrowser } from '@/shell/links/webPages'
import type { Bank } from './openings'

/**
 * A merchant applies on the bank's own web page. Who went there, and to which bank, is stored: the outcome is asked for
 * once, when the page is seen again, also after a restart.
 */
export function useBankPage(onOutcome: () => unknown) {
  const { getTemp, setTemp } = useTempStore()

  const link = useGMDigitalOpenUrl<{ TOKEN_URL?: string }>()
  const { submit } = useSubmit((CUST_ID: string, TYPE: Bank) => link.runAsync({ CUST_ID, TYPE }), {
    done({ TOKEN_URL }, custId, bank) {
      if (!TOKEN_URL) return toast(tryLater)
      setTemp('digitalCust', custId)
      setTemp('digitalBank', bank)
      openInAppBrowser(TOKEN_URL, '数字人民币')
    },
  })

  const outcome = useGMDigitalOpenResult({ errToast: false, onSuccess: onOutcome })
  onUncovered(() => {
    const CUST_ID = getTemp('digitalCust')
    if (!CUST_ID) return
    outcome.run({ CUST_ID, TYPE: getTemp('digitalBank') || '1' })
    setTemp('digitalCust', '')
  })

  return submit
}
