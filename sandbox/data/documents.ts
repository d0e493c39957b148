import { cardOf } from './merchants.ts'
import { merchantsOf } from './scope.ts'
import type { Db, User } from './types.ts'

/** What stands on the documents of a merchant, as they are photographed: blanks between digits, dates with dots. */
export function documentsOf(db: Db, user: User) {
  const owner = db.users.find((u) => u.userId === user.bossId) ?? user
  const merchants = merchantsOf(db, user)
  const { busName = '', busNo = '' } = merchants.find((m) => m.custId === user.currentCustId) ?? merchants[0] ?? {}
  const number = owner.userId.slice(-4)
  return {
    name: owner.userName,
    idCard: `44030119850612${number}`,
    validPeriod: '2016.03.08-长期',
    cardNumber: cardOf(owner).replace(/\d{4}/g, '$& '),
    companyName: busName,
    creditCode: busNo,
    startTime: '2018.05.21',
    operatingPeriod: '长期',
    address: '广东省深圳市南山区科苑路15号',
  }
}
