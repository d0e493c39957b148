import { Api } from '@/core/api'
import { useRecord } from '@/kit/reading'
import type { MerchantState } from '../merchant'

/** How a merchant's money is settled. */
export interface SettleConfig extends MerchantState {
  custId?: string
  /** "C", or else product B */
  custPlatType?: string
  /** "0" the same day, "1" T1, "2" D1 */
  stlType?: string
  /** "0": withdrawal is open on T1 or D1 */
  t0d0?: string
  /** automatic withdrawal: "0" for each trade, "2" by the hour, otherwise none */
  txAmountSwitchD0?: string
  /** its kind: "01" for each trade, "02" by the hour */
  txType?: string
  /** "1": by the hour may be offered */
  hTxSwitch?: string
  /** the threshold of withdrawal for each trade */
  txAmountD0?: string
  /** "1": an amount may be retained */
  lczjFlag?: string
  /** "1": one is */
  retainFlag?: string
  retainMoney?: string
  bankTypeName?: string
  accountNo?: string
  /** product B: percent of a withdrawal; product C: fen for each */
  d0TxRate?: string
  /** the hours of the service, as "0900" */
  handWorkOnTime?: string
  handWorkAftTime?: string
  stripeCardTip?: string
  debitCardTip?: string
  accessTip?: string
}

export function useSettleConfig(custId: string) {
  const { runAsync } = Api.request.queryMhtSettleCfg<SettleConfig | undefined>()
  return useRecord(async () => (await runAsync({ custId })).data)
}
