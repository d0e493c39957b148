/*
 * Drives `useCardForm` with bank lookups that the tests settle by hand. Each request is queued in
 * `lookups` and stays open until a test calls its `answer` or `fail`, so answers can come in any
 * order and the user can act while one is running. The picker replies at once with bank 301, and a
 * photo's path serves as the number read from it.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { Api } from '@/core/api'
import { feedback } from '@/platform/feedback'
import { app } from '@/platform/pages'
import { useCardForm } from './useCardForm'

/** each photo shows the number that its path is */
vi.mock('@/kit/media', () => ({ readPhoto: async (_: string, cardNumber: string) => cardNumber && { cardNumber } }))

let lookups: { answer: (bankCode: string, dcFlag?: string) => void; fail: () => void }[]
beforeEach(() => {
  lookups = []
  const runAsync = () =>
    new Promise((resolve, fail) =>
      lookups.push({
        answer: (bankCode, dcFlag = '01') => resolve({ data: { dcFlag, bankCode, lineNumber: `${bankCode}0` } }),
        fail,
      }),
    )
  vi.spyOn(Api.request, 'useReqGetBankBinInfo').mockReturnValue({ runAsync } as never)
  vi.spyOn(app, 'open').mockImplementation(
    async (_, o) => !!o?.onResult?.({ BANK_CODE: '301', lineNumber: '3010' } as never),
  )
})

function typing(accountType = '02') {
  const card = useCardForm(accountType)
  const type = (accountNo: string) => {
    card.form.accountNo = accountNo
    card.lookUpBank()
  }
  return { ...card, type }
}

// Setting the same number again does not fire the watcher, so the running lookup stays and blocks
// a second request.
test('a number is looked up from its ninth digit on, and once', () => {
  const { type } = typing()
  type('62170000')
  expect(lookups).toHaveLength(0)
  type('621700001')
  type('621700001')
  expect(lookups).toHaveLength(1)
})

// A new number drops the current lookup, so the late "308" finds that it is no longer the current
// one and writes nothing.
test('the answer for an earlier number is dropped, although it comes last', async () => {
  const { form, type, awaitBank } = typing()
  type('621483001')
  type('621700001')
  lookups[1]!.answer('105')
  lookups[0]!.answer('308')
  await awaitBank()
  expect(form).toMatchObject({ bankCode: '105', bankNo: '1050' })
})

// From 62170000… to 99999999… the first eight digits differ, which clears 1050. The next number
// keeps those eight, so the picked 3010 survives the failure. The last number starts a lookup
// without the mark of a hand pick, so its answer fills in 3080.
test('a failed lookup leaves no bank of the number before, but one that was picked by hand', async () => {
  const { form, type, awaitBank, chooseBank } = typing()
  async function bankAfter(accountNo: string, bankCode?: string) {
    type(accountNo)
    if (bankCode) lookups.at(-1)!.answer(bankCode)
    else lookups.at(-1)!.fail()
    await awaitBank()
    return form.bankNo
  }
  expect(await bankAfter('621700001', '105')).toBe('1050')
  expect(await bankAfter('999999991')).toBe('')
  await chooseBank()
  expect(await bankAfter('999999992')).toBe('3010')
  expect(await bankAfter('621483001', '308')).toBe('3080')
})

test.each([
  ['01', '621700001', '3010'],
  // a credit card is refused, whoever has named its bank
  ['02', '', ''],
])('a bank that was picked meanwhile outlives the answer, a card of kind %s', async (dcFlag, accountNo, bankNo) => {
  const { form, type, awaitBank, chooseBank } = typing()
  type('621700001')
  await chooseBank()
  lookups[0]!.answer('105', dcFlag)
  expect(await awaitBank()).toBe(dcFlag === '01')
  expect(form).toMatchObject({ accountNo, bankNo })
})

test('a form is not sent with another bank than it showed', async () => {
  const { form, awaitBank, chooseBank } = typing()
  await chooseBank()
  form.accountNo = '621700001'
  // Not awaited yet: the call notes bank 301 and starts the lookup that the next line answers. The
  // bank then differs and the result is false; the second call finds the lookup answered and lets
  // the form go.
  const isSettled = awaitBank()
  lookups[0]!.answer('105')
  expect([await isSettled, form.bankNo, await awaitBank()]).toEqual([false, '1050', true])
})

test.each([
  ['01', '', '622202001', '3010'],
  ['01', '7559123456', '7559123456', '3010'],
  ['02', '621700001', '622202001', ''],
])('a photo for an account of type %s with the number %j leaves %s', async (type, typed, accountNo, bankNo) => {
  const { form, setPhoto, awaitBank, chooseBank } = typing(type)
  form.accountNo = typed
  await chooseBank()
  // For a company `chooseBank` leaves `bankNo` alone, so a branch's number is put in here.
  form.bankNo = '3010'
  await setPhoto({ filePath: '622202001' })
  // A company's account starts no lookup, so the queue may be empty.
  lookups.at(-1)?.fail()
  await awaitBank()
  expect(form).toMatchObject({ accountNo, bankNo })
})

const photoOf = (filePath: string) => ({ filePath })
// A number counts as typed if it is neither empty nor what the last readable photo told. A typed
// one outlives a new photo for a company only, and an unreadable photo warns only when the number
// came from a photo.
test.each([
  ['01', [photoOf('622202001'), photoOf('622202002')], '622202002'],
  ['01', [photoOf('622202001'), '7559123456', photoOf('622202002')], '7559123456'],
  ['01', [photoOf('622202001'), '', photoOf('622202002')], '622202002'],
  ['02', [photoOf('622202001'), '621700001', photoOf('622202002')], '622202002'],
  ['02', [photoOf('622202001'), photoOf('')], '622202001', '识别失败，请核对账号'],
  ['02', ['621700001', photoOf('')], '621700001'],
  ['02', [photoOf('')], ''],
])('for an account of type %s, %j end as %j', async (accountType, steps, accountNo, said = '') => {
  // The toast text is shared between the rows, so one left by an earlier row would be taken for
  // this one's.
  feedback.$toastText = ''
  const { form, setPhoto } = typing(accountType)
  for (const step of steps) {
    if (typeof step === 'string') form.accountNo = step
    else await setPhoto(step)
  }
  expect([form.accountNo, feedback.$toastText]).toEqual([accountNo, said])
})
