import { Api } from '@/core/api'
import { toast } from '@/platform/feedback'
import { openInAppBrowser } from './webPages'

/** Gives the function that opens the policy. `missing` is said when the backend names no address. */
export function usePrivacyPolicy(missing: string) {
  const { run } = Api.request.useReqPrivacyPolicy<{ agreementUrl?: string } | undefined>({
    onSuccess: ({ data }) =>
      data?.agreementUrl ? openInAppBrowser(data.agreementUrl, '用户隐私政策条款') : toast(missing),
  })
  return () => run()
}
