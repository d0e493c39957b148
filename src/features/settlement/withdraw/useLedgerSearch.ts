import { Api } from '@/core/api'
import { useRecord } from '@/kit/reading'
import { quietly } from '@/platform/feedback'
import { newestTime, showsWithdrawal, type LedgerEntry } from './ledger'

/**
 * Finds a withdrawal whose answer was lost. The balance cannot tell: takings, refunds and the daily settlement move it
 * too. The ledger can, if it is known where it ended before.
 */
export function useLedgerSearch(custId: string) {
  const { runAsync } = Api.request.getAccountList<LedgerEntry[] | undefined>({ hideToast: true })
  const readEntries = async () => (await runAsync({ custId, currentPage: '1', pageSize: '50' })).data ?? []
  const end = useRecord(() => readEntries().then(newestTime), { manual: true })
  return {
    /** nobody waits for it */
    markEnd: () => void quietly(end.reload),
    /** none while it has not come */
    end: () => end.data,
    /** false says only that it was not seen */
    finds: async (amount: string, since?: string) =>
      !!since && showsWithdrawal(await readEntries().catch(() => []), amount, since),
  }
}
