import { api, type Fields } from '../../handlers.ts'
import { mask } from '../../masking.ts'

const holder = (n: number, beneficiary: string, staff: string, percent: string): Fields => ({
  id: `R${n}`,
  beneficiary,
  staff,
  percent,
  beneficiarCertType: '0',
  beneficiarCardNo: `44030119${70 + n}0315221${n}`,
  beneficiarAddr: `广东省深圳市南山区桃园路${n}号`,
})

/** What the company register knows: the owners of 六合, and of 远航 its one. */
const registered: Record<string, Fields[]> = {
  六合: ['赵东', '钱南', '孙西', '李北', '周天', '吴地'].map((name, i) =>
    holder(i + 1, name, i ? '董事' : '董事长', i ? '15' : '25'),
  ),
  远航: [holder(7, '郑海生', '执行董事', '100')],
}
const ownersOf = (company = '') => Object.entries(registered).find(([name]) => company.includes(name))?.[1] ?? []

export const maskedPerson = (person: Fields) => ({ ...person, beneficiarCardNo: mask(person.beneficiarCardNo) })

/** A beneficiary as he was sent. Where his number is still its mask, his `id` tells who he is. */
export function recognised(sent: Fields, stored: Fields[]): Fields {
  const known = [...stored, ...Object.values(registered).flat()].find(({ id }) => id === sent.id)
  const isUntouched = known && sent.beneficiarCardNo === mask(known.beneficiarCardNo)
  return isUntouched ? { ...sent, beneficiarCardNo: known.beneficiarCardNo } : sent
}

api('/beneficiary/info', ({ p }) => ({ detail: ownersOf(p.companyName) }))
api('/beneficiary/secretInfo', ({ p }) => ({ detail: ownersOf(p.merMainInfo?.busName).map(maskedPerson) }))
