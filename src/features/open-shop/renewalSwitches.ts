import { clock } from '@/core/clock'
import type { OrderDetail } from '@/core/stores'
import { doubtsAbout } from '@/kit/submitting'
import { Renewal } from './states'

/** The switches of a term's auto-renewal that have had no answer, also after a restart. */
export const renewalSwitches = (DETAIL_ID?: string) => doubtsAbout<{ renewal: string }>(`renewal ${DETAIL_ID}`)

/** so long after it was sent a switch may still take effect */
const patience = 2 * 60_000

/** The state as it was read, where that proves anything. */
export function knownRenewal(DETAIL_ID?: string, now?: string): OrderDetail['AUTO_RENEWAL'] {
  const last = renewalSwitches(DETAIL_ID).standing().at(-1)
  const isSure = !last || last.note.renewal === now || clock.stamp() - last.at > patience
  return isSure ? now : Renewal.unsure
}
