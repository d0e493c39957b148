import { usePage } from '@/platform/pages'

/** The ways that several settle pages take. */
export function useSettleNavigation() {
  const page = usePage()
  return {
    showProtocals: () => page.open('v2/pages/workbenches/settle/infoAuthAgreement'),
    goWithdraw: (custId: string) => page.open('v2/pages/workbenches/settle/withdraw', { query: { custId } }),
    goWithdrawExplain: (custId: string) =>
      page.open('v2/pages/workbenches/settle/withdrawExplain', { query: { custId } }),
    /** past the pages of an opening; one page back where there is no list */
    backToSettleList: () => void (page.backTo('v2/pages/workbenches/settle/index') || page.back()),
  }
}
