/*
 * Shows the withdrawal terms of a merchant and changes them: automatic withdrawal, its minimum,
 * the retained amount, and closing the function. The query reads the terms straight from
 * `accountOf`, while each change first passes `openTerms`, which refuses as long as withdrawal is
 * not open. Changes are written into the terms object itself, so the next query shows them.
 */
import { api, refuse, type SignedIn } from '../../handlers.ts'
import { accountOf, canWithdraw, fenOf, maskedAccount, rates } from './terms.ts'

api('/risk/mhtD0Manage/queryMhtSettleCfg', (context) => {
  const { merchant, terms } = accountOf(context)
  const { custId, custPlatType, account } = merchant
  const { stlType, t0d0, txAmountSwitchD0, txAmountD0, hTxSwitch, lczjFlag, retainMoney, bbStatus } = terms
  return {
    ...{
      custId,
      custPlatType,
      stlType,
      t0d0,
      txAmountSwitchD0,
      txAmountD0,
      hTxSwitch,
      lczjFlag,
      retainMoney,
      bbStatus,
    },
    txType: { 0: '01', 2: '02' }[txAmountSwitchD0] ?? null,
    retainFlag: retainMoney ? '1' : '0',
    usrStatus: terms.usrStatus ?? merchant.usrStatus,
    bankTypeName: account.bankName,
    accountNo: maskedAccount(account.accountNo),
    d0TxRate: rates[custPlatType],
    handWorkOnTime: '0500',
    handWorkAftTime: '2359',
    stripeCardTip: '磁条卡交易不支持当日提现，将于下个工作日结算。',
    debitCardTip: '借记卡交易单笔超过5万元的，将于下个工作日结算。',
    accessTip: '新入网商户首笔交易次日起方可提现。',
  }
})

function openTerms(context: SignedIn) {
  const { terms } = accountOf(context)
  if (!canWithdraw(terms)) throw refuse('150510', '请先开通提现功能')
  return terms
}

api('/risk/mhtD0Manage/setD0WithDrawCfg', (context) => {
  const terms = openTerms(context)
  const { txAmountD0, txAmountSwitchD0 } = context.p
  // `fenOf` gives 0 both for text that is no amount and for "0.00", so either is refused. Both
  // checks run before the assignment, and a refused request changes nothing.
  if (!fenOf(txAmountD0)) throw refuse('150511', '请输入正确的起提金额')
  if (txAmountSwitchD0 === '2' && terms.hTxSwitch !== '1') throw refuse('150512', '该商户暂不支持小时批到')
  Object.assign(terms, { txAmountD0, txAmountSwitchD0 })
})

api('/risk/mhtD0Manage/closeD0', (context) => {
  Object.assign(openTerms(context), { t0d0: '1', txAmountSwitchD0: '1' })
})

api('/risk/mhtD0Manage/setRetainMoneyCfg', (context) => {
  const terms = openTerms(context)
  const { retainFlag, retainMoney } = context.p
  if (retainFlag === '1' && !fenOf(retainMoney)) throw refuse('150513', '请输入正确的留存金额')
  // Any flag but "1" clears the amount, whatever `retainMoney` was sent along.
  terms.retainMoney = retainFlag === '1' ? retainMoney : ''
})
