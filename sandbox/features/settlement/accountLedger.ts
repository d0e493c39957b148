import { cards } from '../../data/payWays.ts'
import { movesAccount, netOf } from '../../data/trades.ts'
import type { Trade } from '../../data/types.ts'
import { api, page } from '../../handlers.ts'
import { tradesOf, yuan } from '../../ledger.ts'
import { settlements, statusOf, type Settlement } from '../../settlements.ts'
import { timeText } from '../../time.ts'
import { accountOf } from './terms.ts'

/** by pay way: what completes a guarantee or a pre-authorisation, and what cancels that */
const payTypes: Record<string, string> = { 12: '13', 14: '14', '08': '15', 15: '16' }

/** Here "5" is a card's cancellation, and a face that paid is its wallet. */
const tagOf = ({ tag, payWay }: Trade) => (payWay === '03' ? '5' : ({ 5: '4', 13: '1' }[tag] ?? tag))

const tradeEntry = (trade: Trade) => ({
  orderNo: trade.orderNo,
  tag: tagOf(trade),
  payType: payTypes[trade.payWay] ?? '',
  txAmt: yuan(netOf([trade])),
  accType: cards.find(({ cardNo }) => cardNo === trade.payer)?.accType ?? null,
})

function settlementEntry(record: Settlement, now: number) {
  const status = statusOf(record, now)
  const isOverdue = status === '0' && now - record.time > 3 * 24 * 3_600_000
  return {
    orderNo: record.casOrderNo,
    tag: record.way === '8' ? (status === '0' ? '12' : '8') : record.way === '0' ? '10' : '11',
    orderStatus: isOverdue ? '99' : { 0: '01', 1: '08', 2: '12', 13: '13' }[status],
    txAmt: yuan(-record.amount),
  }
}

/** What came to the account and what left it. Fees have no rows: each row counts its own, so they add up. */
api('/core/appSettle/getAccountList', (context) => {
  const { db, user, p, now } = context
  const { custId, refName, busName } = accountOf(context).merchant
  const trades = tradesOf(db, user).filter(movesAccount)
  const moves = [...trades, ...settlements(db)].filter((move) => move.custId === custId)
  const answer = page(
    moves.reverse().sort((a, b) => b.time - a.time),
    p,
  )
  answer.data = (answer.data as typeof moves).map((move) => ({
    ...('way' in move ? settlementEntry(move, now.valueOf()) : tradeEntry(move)),
    refName,
    busName,
    orderTime: timeText(move.time),
  }))
  return answer
})
