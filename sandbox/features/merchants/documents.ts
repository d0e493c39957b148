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
  cardNumber: '6217 0000 1234 5678 901',
}

/** Whose licence an applicant holds, by a word in the file's name. */
const newCompanies = {
  六合: '深圳市六合实业有限公司',
  公司: '深圳市春晓餐饮管理有限公司',
  学校: '深圳市南山区春晓实验学校',
  '': '深圳市南山区春晓小吃店',
}

/**
 * What stands on the documents of a merchant, as they are photographed: blanks between digits, dates with dots. They
 * are those of the merchant that the user is changing, applies for, or works with. A word in `hint`, the file's name,
 * makes them the settlement person's (结算人), a stranger's (他人), unreadable (模糊), a credit card (信用卡), about to
 * expire (到期) or a licence without name (无名).
 */
export function documentsOf(db: Db, user: User, hint = '', custId = lastChecked(db, user) ?? user.currentCustId) {
  if (hint.includes('模糊')) return undefined
  const owner = db.users.find((u) => u.userId === user.bossId) ?? user
  const merchants = merchantsOf(db, user)
  const isNew = !custId && lastChecked(db, user) === ''
  const merchant = isNew ? undefined : (merchants.find((m) => m.custId === custId) ?? merchants[0])
  const soon = db.seededAt.add(30, 'day').format('YYYY.MM.DD')
  const profile = merchant && profileOf(db, merchant)
  const settler = profile?.accCredNo
    ? { name: merchant?.account.accountName, idCard: profile.accCredNo }
    : { name: '陈小满', idCard: '440301199204163526' }
  return {
    name: profile?.custName ?? (owner.userName || '李春晓'),
    idCard: profile?.credNo ?? `44030119850612${owner.userId.slice(-4)}`,
    validPeriod: '2016.03.08-长期',
    cardNumber: cardOf(owner).replace(/\d{4}/g, '$& '),
    companyName: merchant?.busName ?? Object.entries(newCompanies).find(([word]) => hint.includes(word))![1],
    creditCode: merchant?.busNo ?? `92440300MA5H2${owner.userId.slice(-5).replace('U', '0')}`,
    startTime: '2018.05.21',
    operatingPeriod: '长期',
    address: '广东省深圳市南山区科苑路15号',
    ...(hint.includes('结算人') && settler),
    ...(hint.includes('信用卡') && { cardNumber: '6225 7500 1234 5678' }),
    ...(hint.includes('到期') && { validPeriod: `2016.03.08-${soon}`, operatingPeriod: soon }),
    ...(hint.includes('无名') && { companyName: '' }),
    ...(hint.includes('他人') && stranger),
  }
}
