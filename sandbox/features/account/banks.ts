/*
 * Answers lookups of regions, banks, branches and the bank behind a card number straight from the
 * data modules, and changes nothing.
 */
import { banks, branchesOf, cardOfNumber } from '../../data/banks.ts'
import { regionTree } from '../../data/regions.ts'
import { api, refuse } from '../../handlers.ts'

api('/area/getAllAreaDataTree', () => regionTree)

api('/bank/allLists', () => banks.map(({ bankName, bankCode, lineNumber }) => ({ bankName, bankCode, lineNumber })))

api('/branch/listsByBank', ({ p }) => branchesOf(p.bankCode, p.areaCode))

api('/bank/getBankBinInfo', ({ p }) => {
  const card = cardOfNumber(p.cardNo)
  // A number without a known card is refused, so the fields below can rely on `card.bank`.
  if (!card) throw refuse('150601', '未查询到该卡号的发卡行')
  const { bankName, bankCode, lineNumber } = card.bank
  return { dcFlag: card.isDebit ? '01' : '02', bankName, bankCode, lineNumber }
})
