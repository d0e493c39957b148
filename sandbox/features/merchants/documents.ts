import { cardOf } from '../../data/merchants.ts'
import { merchantsOf } from '../../data/scope.ts'
import type { Db, User } from '../../data/types.ts'
import { lastChecked } from './changeTokens.ts'
import { profileOf } from './profiles.ts'

const stranger = {
  name: '路人甲',
  idCard: '110101199003074477',
  companyName: '北京市别家商贸有限公司',
  creditCode: '91110108MA01234567',
}

/**
 * What stands on the documents of a merchant, as they are photographed: blanks between digits, dates with dots. They
 * are those of the merchant that the user is changing, or works with. A word in `hint`, the file's name, makes them the
 * settlement person's (结算人), a stranger's (他人) or unreadable (模糊).
 */
export function documentsOf(db: Db, user: User, hint = '', custId = lastChecked(db, user) ?? user.currentCustId) {
  if (hint.includes('模糊')) return undefined
  const owner = db.users.find((u) => u.userId === user.bossId) ?? user
  const merchants = merchantsOf(db, user)
  const merchant = merchants.find((m) => m.custId === custId) ?? merchants[0]
  const profile = merchant && profileOf(db, merchant)
  return {
    name: profile?.custName ?? owner.userName,
    idCard: profile?.credNo ?? `44030119850612${owner.userId.slice(-4)}`,
    validPeriod: '2016.03.08-长期',
    cardNumber: cardOf(owner).replace(/\d{4}/g, '$& '),
    companyName: merchant?.busName ?? '',
    creditCode: merchant?.busNo ?? '',
    startTime: '2018.05.21',
    operatingPeriod: '长期',
    address: '广东省深圳市南山区科苑路15号',
    ...(hint.includes('结算人') && { name: merchant?.account.accountName, idCard: profile?.accCredNo }),
    ...(hint.includes('他人') && stranger),
  }
}
