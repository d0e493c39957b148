/*
 * Checks what else a change to one field does to the draft: the holder's name, the papers and
 * account put aside for a small trader, the bank, the branch and the nationality. The cases call
 * the setters in the order in which a user might, then read the draft, which the setters change in
 * place. Powers given to `testForm` make the form a rectification, where a value that the user
 * could not enter again has to stay. Several cases are round trips, since a single step would not
 * show what was lost on the way.
 */
import { describe, expect, it } from 'vitest'
import { cardsOf } from './cards'
import {
  setAccountNo,
  setAccountType,
  setBank,
  setBankCity,
  setBusName,
  setCertType,
  setHolder,
  setLegalName,
  setMainType,
} from './changes'
import type { Form, Row } from './form'
import { legalPerson } from './persons'
import { testForm } from './testForm'

/** the holder's name, and whether its row takes typing */
function holder(form: Form) {
  // Photos are in the list too; the cast is harmless because they have no `type` and so read as
  // not typed.
  const rows = cardsOf(form, ['settlement']).flatMap(({ fields }) => fields) as Row[]
  return [form.draft.settlement.accountName, !!rows.find(({ label }) => /结算户名|结算人姓名/.test(label))?.type]
}
const main = { busType: '2', busName: '春晓公司' }

describe("the holder's name", () => {
  // The start name is masked, so a name that was left alone can be told from one that was set. A
  // masked legal person gives an empty name and a row to type in. In the last case the type stays
  // the same, `setAccountType` returns at once and the old name survives.
  it.each([
    ['李春晓', '03', '02', '李春晓', false],
    ['李春晓', '02', '01', '春晓公司', true],
    ['李春晓', '02', '03', '', true],
    ['李*晓', '03', '02', '', true],
    ['李*晓', '02', '02', '原*名', false],
  ])('with the legal person %s, from type %s to %s, is "%s"', (custName, accountType, chosen, ...expected) => {
    const form = testForm({ main, settlement: { custName, accountType, accountName: '原*名' } })
    setAccountType(form, chosen)
    expect(holder(form)).toEqual(expected)
  })

  // Typing is open at first because the masked name could not be copied; a full legal name then
  // fills the holder and closes the row. Under type '03' the account is another's, so the next
  // legal name no longer reaches it.
  it("follows the legal person's while the account is his own", () => {
    const form = testForm({ main, settlement: { custName: '李*晓', accountType: '03' } })
    setAccountType(form, '02')
    setLegalName(form, '王芳')
    expect(holder(form)).toEqual(['王芳', false])
    setAccountType(form, '03')
    setLegalName(form, '王芳芳')
    expect(holder(form)).toEqual(['', true])
  })

  // Only the holder's name is listed, so the legal person's name cannot be edited, and
  // `nameHolder` has nothing to wait for when it is empty.
  const rectified = (power: string) =>
    testForm({ main, settlement: { accountType: '03', accountName: '陈*满' } }, { 'merSettleInfo.accountName': power })

  // With '1' the holder stays whatever type is chosen. With '0' type '01' copies the company's
  // name, while type '02' finds no legal name and leaves the holder to be typed.
  it.each([
    ['0', '02', ''],
    ['0', '01', '春晓公司'],
    ['1', '02', '陈*满'],
    ['1', '01', '陈*满'],
  ])('in a rectification without the legal person, with power %s and type %s, is "%s"', (power, type, name) => {
    const form = rectified(power)
    setAccountType(form, type)
    expect(form.draft.settlement.accountName).toBe(name)
    if (power === '0') expect(holder(form)[1]).toBe(true)
  })

  // `setHolder` marks the name as typed. From then on neither the new company name nor the way
  // through type '03' and back replaces it.
  it("follows a rectified company's name, until one is typed", () => {
    const form = rectified('0')
    setAccountType(form, '01')
    setBusName(form, '秋实公司')
    expect(holder(form)[0]).toBe('秋实公司')
    setHolder(form, '秋实（深圳）公司')
    setBusName(form, '秋实实业')
    setAccountType(form, '03')
    setAccountType(form, '01')
    expect(holder(form)[0]).toBe('秋实（深圳）公司')
  })
})

describe('becoming a small trader', () => {
  const given = {
    main: { ...main, busmccId2: '5814' },
    settlement: { certType: '1', accountType: '01', custName: '李春晓', accountName: '春晓公司' },
  }

  // The category goes because it is offered by main type. Papers and account are swapped for the
  // blank ones put aside, and the holder is then named after the legal person.
  it('leaves nothing that his form cannot change', () => {
    const form = testForm(given)
    setMainType(form, '4')
    expect(form.draft).toMatchObject({
      main: { busType: '4', busName: '春晓公司', busmccId2: '' },
      settlement: { certType: '0', accountType: '02', accountName: '李春晓' },
    })
  })

  // Certificate type and account type are not listed, so neither swap takes place. The holder's
  // name is editable but stays too, as `exchange` returns before it names anyone.
  it('changes only what a rectification may change', () => {
    const form = testForm(given, { busType: '0', 'merMainInfo.busmccId2': '1', 'settlement.accountName': '0' })
    setMainType(form, '4')
    expect(form.draft).toMatchObject({ ...given, main: { ...given.main, busType: '4' } })
  })
})

describe('a change of mind about the main type', () => {
  const types = ['1', '2', '3', '4', '5']
  const company = {
    ...{ accountType: '01', accountName: '春晓（深圳）公司', accountNo: '755912345610801', authPic: 'permit.jpg' },
    ...{ bankCode: '308', bankNo: '308-7', bankBranchName: '南山支行' },
  }
  // Papers and account are swapped independently, so the passport is combined both with a
  // company's account and with the legal person's own.
  const passport = { certType: '1', credNo: 'E12345678', credPhotoFront: 'passport.jpg', legalNationality: 'SGP' }
  const own = { accountType: '02', accountName: '李春晓', accountNo: '62170001', authPic: 'card.jpg', bankNo: '105-0' }
  const another = { ...own, accountType: '03', accountName: '陈小满', accCredNo: '4403' }

  it.each([company, own, another, { ...company, ...passport }, { ...own, ...passport }])(
    'brings back %j from every other type, one or two steps away',
    (settlement) => {
      // All 25 pairs of types, including '2' itself and the same type twice. Choosing '4' twice
      // must not swap twice, or the small trader would get the company's account back.
      for (const there of types)
        for (const further of types) {
          const form = testForm({ main, settlement: { custName: '李春晓', ...settlement } })
          // A copy is needed: the swap writes into the same settlement object, and a mere
          // reference would be compared with itself.
          const before = structuredClone(form.draft.settlement)
          for (const busType of [there, further]) {
            setMainType(form, busType)
            const isOwn = settlement.accountType === '02'
            // An account of his own stays in place under '4'. Any other is put aside, and number
            // and picture start out empty.
            if (busType === '4')
              expect(form.draft.settlement).toMatchObject({
                ...{ certType: '0', accountType: '02', accountName: '李春晓' },
                ...{ accountNo: isOwn ? own.accountNo : '', authPic: isOwn ? own.authPic : '' },
              })
          }
          setMainType(form, '2')
          expect(form.draft.settlement).toEqual(before)
        }
    },
  )

  it("keeps the small trader's own card too, under the name that he has by now", () => {
    const form = testForm({ main, settlement: company })
    setMainType(form, '4')
    // Only number and picture are filled in, which is why `bankNo` is expected to be empty at the
    // end.
    Object.assign(form.draft.settlement, { accountNo: '62170001', authPic: 'card.jpg' })
    setMainType(form, '2')
    // The company's account is in use at this point, so the new legal name does not touch its
    // holder. The card put aside gets the name when '4' is chosen again, through `nameHolder`.
    setLegalName(form, '王芳')
    expect(form.draft.settlement).toMatchObject(company)
    setMainType(form, '4')
    expect(form.draft.settlement).toMatchObject({ ...own, accountName: '王芳', bankNo: '' })
  })

  // The type may be edited but the number may not: a blank account swapped in could not be given a
  // number, so the whole account stays.
  it('leaves an account whose number a rectification does not ask for as it is', () => {
    const powers = { busType: '0', 'merSettleInfo.accountType': '0', 'merSettleInfo.accountNo': '1' }
    const form = testForm({ main, settlement: company }, powers)
    setMainType(form, '4')
    expect(form.draft.settlement).toMatchObject(company)
  })
})

describe('a stored branch', () => {
  const settlement = { accountType: '01', bankCode: '102', bankNo: '102-7', bankBranchName: '南山支行' }

  // An editable branch is forgotten and the bank's own number taken. A fixed one keeps its name,
  // and keeps 102-7 only while the bank is the same; bank 308 brings 308-0.
  it.each([
    ['0', '102', '102-0', ''],
    ['1', '102', '102-7', '南山支行'],
    ['1', '308', '308-0', '南山支行'],
  ])('with the power %s, after bank %s and a city, is %s "%s"', (power, bankCode, bankNo, bankBranchName) => {
    const form = testForm({ main, settlement }, { 'merSettleInfo.branchName': power })
    setBank(form, { bankName: '银行', bankCode, lineNumber: `${bankCode}-0` })
    setBankCity(form, '440100', '广东省广州市')
    expect(form.draft.settlement).toMatchObject({ bankCode, bankNo, bankBranchName })
  })
})

// The first number differs in its last four digits only and keeps the bank; another issuer's or an
// empty one clears it. A corporate account keeps its bank whatever the number.
it.each([
  ['02', '6217000012349876', '工商银行'],
  ['02', '6222020212349876', ''],
  ['02', '', ''],
  ['01', '755912345610801', '工商银行'],
])('typing over the number of an account of type %s as %j leaves the bank %j', (accountType, accountNo, bankName) => {
  const form = testForm({ settlement: { accountType, accountNo: '6217000012345678', bankName: '工商银行' } })
  setAccountNo(form, accountNo)
  expect(form.draft.settlement).toMatchObject({ accountNo, bankName })
})

it.each([
  ['0', 'CHN'],
  ['2', ''],
])('a passport with the power %s over its nationality brings "%s"', (power, nationality) => {
  // The certificate type changes either way; the nationality is proposed only where the user could
  // correct it. The result is read from the draft, so what is set on the person has to arrive
  // there.
  const form = testForm({ settlement: { legalNationality: '' } }, { 'merSettleInfo.legalNationality': power })
  setCertType(form, legalPerson(form), '1')
  expect(form.draft.settlement).toMatchObject({ certType: '1', legalNationality: nationality })
})
