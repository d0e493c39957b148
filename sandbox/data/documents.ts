import { merchantsOf } from './scope.ts'
import type { Db, User } from './types.ts'

/** What stands on the documents of a merchant, as they are photographed: blanks between digits, dates with dots. */
export function documentsOf(db: Db, user: User) {
  const owner = db.users.find((u) => u.userId === user.bossId) ?? user
  const merchants = merchantsOf(db, user)
  const { busName = '', custId = '' } = merchants.find((m) => m.custId === user.currentCustId) ?? merchants[0] ?? {}
  const number = owner.userId.slice(1)
  return {
    name: owner.userName,
    idCard: `44030119850612${number}`,
    validPeriod: '2016.03.08-长期',
    cardNumber: `6222 0240 0012 345${number[0]} ${number.slice(1)}`,
    companyName: busName,
    creditCode: `91440300MA5${custId.slice(-7)}`,
    startTime: '2018.05.21',
    operatingPeriod: '长期',
    address: '广东省深圳市南山区科苑路15号',
  }
}
