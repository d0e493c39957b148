import { Api } from '@/core/api'
import { clock, inChina } from '@/core/clock'
import { formatDate } from '@/core/dates'
import { inTime } from '@/kit/submitting'
import { quietly } from '@/platform/feedback'
import { newestTime, showsWithdrawal, type LedgerEntry } from './ledger'

const pageSize = 100

/**
 * The backend has just put the clock right, to about a second. A longer look back would take an earlier withdrawal of the
 * same amount for the lost one.
 */
const justBefore = () => formatDate(inChina(clock.stamp() - 2000), 'YYYY-MM-DD HH:mm:ss')

/**
 * Finds a withdrawal whose answer was lost. The balance cannot tell: takings, refunds and the daily settlement move it
 * too. The ledger can, from where it ended before.
 */
export function useLedgerSearch(custId: string) {
  const { runAsync } = Api.request.getAccountList<LedgerEntry[] | undefined>({ hideToast: true })
  /** the newest first */
  async function readEntries(page = 1) {
    const { data = [] } = await runAsync({ custId, currentPage: String(page), pageSize: String(pageSize) })
    // whoever can withdraw has taken something
    if (page === 1 && !data.length) throw new Error('The ledger has not come')
    return data
  }

  let end: Promise<string | undefined> | undefined
  return {
    /** ahead, while the user reads the fee */
    markEnd: () => void (end = quietly(readEntries).then(newestTime, () => undefined)),
    end: async () => (end && (await inTime(end))) ?? justBefore(),
    async finds(amount: string, since: string) {
      for (let page = 1; ; page++) {
        const entries = await readEntries(page)
        if (showsWithdrawal(entries, amount, since)) return true
        if (entries.length < pageSize || entries.some(({ orderTime = '' }) => orderTime <= since)) return false
      }
    },
  }
}
