/*
 * Changes the account that a merchant is settled to, and works out which card buttons and prompts
 * it is shown. Lists of merchant numbers decide the flags; an upgrade and a change of account both
 * take the merchant off the upgradable list. A change runs its checks first, then spends the token
 * and only then writes, so a refusal leaves the account as it was.
 */
import { bankOfLine, branchOfLine, cardOfNumber } from '../../data/banks.ts'
import type { Db, Merchant } from '../../data/types.ts'
import { api, notices, refuse } from '../../handlers.ts'
import { table } from '../../tables.ts'
import { spendToken } from '../merchants/changeTokens.ts'
import { merchantOf, mustBeOwner } from '../merchants/profiles.ts'

/** The numbers of the merchants whose card can be upgraded, may not be changed, or only after their location is logged. */
export const cardTerms = table<Record<'upgradable' | 'fixed' | 'located', string[]>>('cardTerms', () => ({
  upgradable: [],
  fixed: [],
  located: [],
}))

/** By the groups that ask for them. */
export function cardFlags(db: Db, { custId }: Merchant) {
  const { upgradable, fixed, located } = cardTerms(db)
  const flag = (isOn: boolean) => (isOn ? '1' : '0')
  // The flag of group 6 is turned round: being on the `fixed` list gives "0", while being on
  // either of the other lists gives "1".
  return {
    3: { isCardUpLevelButtonShow: flag(upgradable.includes(custId)) },
    6: { isUpDtCardButtonShow: flag(!fixed.includes(custId)) },
    7: { isCollectionLocation: flag(located.includes(custId)) },
  }
}

function endUpgrade(db: Db, custId: string) {
  // Taking off a merchant that is not on the list changes nothing, so a change of account can call
  // this without asking first.
  cardTerms(db).upgradable = cardTerms(db).upgradable.filter((id) => id !== custId)
}

api('/mhtmanger/accountCardUp', (context) => {
  mustBeOwner(context)
  const { custId } = merchantOf(context)
  if (!cardTerms(context.db).upgradable.includes(custId)) throw refuse('150602', '该结算卡无需升级')
  endUpgrade(context.db, custId)
})

export function mustBeStored(db: Db, paths: string[]) {
  // An empty list passes. A path left out of the request matches no stored file and is refused
  // like an unknown one.
  if (!paths.every((path) => db.files.some((file) => file.path === path)))
    throw refuse('150603', '图片不存在，请重新上传')
}

api('/mhtmanger/updateAccountNo', (context) => {
  const { db, p } = context
  mustBeOwner(context)
  const { custId, account } = merchantOf(context)
  const isCompany = account.accountType === '01'
  mustBeStored(db, account.accountType === '03' ? [p.authPic, p.authCert] : [p.authPic])
  if (!/^\d{9,30}$/.test(p.accountNo)) throw refuse('150604', '结算账号有误')

  // Company accounts are not looked up as cards. A personal number that no card is known for also
  // goes on, and then `bankNo` alone must lead to a bank.
  const card = isCompany ? undefined : cardOfNumber(p.accountNo)
  if (card && !card.isDebit) throw refuse('150605', '结算卡不能是贷记卡')
  // The chosen line number comes first; the card's own bank steps in only when that number leads
  // to none.
  const bank = bankOfLine(p.bankNo) ?? card?.bank
  const branch = branchOfLine(p.bankNo)
  if (!bank || (isCompany && !branch)) throw refuse('150606', '联行号有误')
  // The notices are returned before the token is spent, so the user can correct the entry and send
  // it again with the same token.
  if (card && card.bank !== bank) return notices(['开户银行与结算卡的发卡行不一致', '请核对卡号，或重新选择开户银行'])

  spendToken(context)
  Object.assign(account, { accountNo: p.accountNo, bankName: bank.bankName, branchname: branch?.branchName ?? '' })
  endUpgrade(db, custId)
})
