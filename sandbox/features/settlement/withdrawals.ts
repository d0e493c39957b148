/*
 * Lists merchants with their balances, shows one account, quotes the fee of a withdrawal and
 * carries it out. The quote and the withdrawal share `estimate`, so both apply the same conditions
 * and the same fee. The client sends the quoted net amount back, and a settlement is entered only
 * if the balance suffices and that amount still holds. Calculation is in fen; `yuan` makes the
 * text for the answers.
 */
import { listOf } from '../../answers.ts'
import { merchantsOf } from '../../data/scope.ts'
import { netOf } from '../../data/trades.ts'
import { api, page, refuse, type SignedIn } from '../../handlers.ts'
import { balanceOf, yuan } from '../../ledger.ts'
import { enterSettlement } from '../../settlements.ts'
import { dayOf } from '../../time.ts'
import { locations } from '../merchants/locations.ts'
import { accountOf, canWithdraw, fenOf, maskedAccount, rates, termsOf } from './terms.ts'

api('/core/appSettle/getWithdrawList', ({ db, user, p }) => {
  const named = listOf(p.custIdList)
  // Without named merchants the list covers all of the user's; an id outside that set matches
  // nothing and is no error.
  const merchants = merchantsOf(db, user).filter(({ custId }) => !named.length || named.includes(custId))
  const answer = page(merchants, p)
  // only now: a balance goes through all trades
  answer.data = (answer.data as typeof merchants).map(({ custId, refName, busName, chainCustId, account, ...own }) => {
    const terms = termsOf(db, custId)
    const { bbStatus, custType, stlType, authStatus, failReason, isInWhite, isPolAuth } = terms
    // A location is asked for only while none is stored for the merchant, so the request
    // disappears once one has been collected.
    const mustLocate = terms.mustLocate && !locations(db).some((at) => at.custId === custId)
    return {
      ...{ custId, refName, busName, chainCustId },
      ...{ bbStatus, custType, stlType, authStatus, failReason, isInWhite, isPolAuth },
      isChain: chainCustId ? '1' : '0',
      accountName: account.accountName,
      cashAcBal: yuan(balanceOf(db, custId)),
      usrStatus: terms.usrStatus ?? own.usrStatus,
      t0D0: terms.t0d0,
      collectionSwitch: mustLocate ? '1' : '0',
      collectionMsg: mustLocate ? '开通前需采集经营位置' : null,
    }
  })
  return answer
})

api('/core/appSettle/getWithdrawDetail', (context) => {
  const { db, now } = context
  const { merchant, terms } = accountOf(context)
  const { custId, account } = merchant
  const today = db.trades.filter((trade) => trade.custId === custId && dayOf(trade.time) === dayOf(now.valueOf()))
  // The waiting amount is the net of today's trades tagged "1" or "2", and only for merchants
  // whose wallet trades are settled apart.
  return {
    bankPayAcNo: maskedAccount(account.accountNo),
    cashAcBal: yuan(balanceOf(db, custId)),
    isLzbkCust: terms.isLzbkCust,
    waitSettAmount: terms.isLzbkCust === '1' ? yuan(netOf(today.filter(({ tag }) => ['1', '2'].includes(tag)))) : '',
    remainMoney: terms.retainMoney,
  }
})

function estimate(context: SignedIn) {
  const { merchant, terms } = accountOf(context)
  if (!canWithdraw(terms)) throw refuse('150510', '请先开通提现功能')
  const amount = fenOf(context.p.txAmt)
  // Product C pays a flat 300 fen. Otherwise 1000.00 is 100000 fen, times 0.10 over 100 makes 100
  // fen; an amount of 1.00 rounds to no fee at all.
  const fee = merchant.custPlatType === 'C' ? Number(rates.C) : Math.round((amount * Number(rates.B)) / 100)
  // This also catches text that is no amount, which `fenOf` turns into 0. With the flat fee, 3.00
  // is refused and 3.01 is the least that passes.
  if (amount <= fee) throw refuse('150530', '提现金额需大于手续费')
  return { custId: merchant.custId, amount, fee }
}

api('/risk/mhtD0Manage/expectWithDrawFee', (context) => {
  const { amount, fee } = estimate(context)
  return { netMoney: yuan(amount - fee), fee: yuan(fee) }
})

/** The bank's side says no inside an answer that is a success. */
api('/pay/billing/withdraw', (context) => {
  const { db, p, now } = context
  const { custId, amount, fee } = estimate(context)
  // The fee is part of `amount`, so the whole balance may be withdrawn but no more. Both refusals
  // return before the settlement is entered and leave the balance as it was.
  if (amount > balanceOf(db, custId)) return { rspCod: '150531', rspMsg: '可提现余额不足' }
  // Compared in fen, so "999" and "999.00" are the same quote.
  if (fenOf(p.netMoney) !== amount - fee) return { rspCod: '150532', rspMsg: '手续费已变更，请重新提现' }
  enterSettlement(db, { custId, time: now.valueOf(), way: '0', amount, fee })
  return { rspCod: '000000', rspMsg: '提现申请已提交，请留意到账情况' }
})
