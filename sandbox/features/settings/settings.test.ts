// @vitest-environment node
import { expect, test } from 'vitest'
import { code, openSandbox } from '../../phone.ts'
import { des } from '../../protocols/ciphers.ts'

/**
 * The top-level await finishes opening the sandbox before any test is registered, and every test
 * below talks to it through this one `phone`.
 */
const phone = await openSandbox()

/**
 * Reads the last entry of the list at the moment of the call, so it must run after the send it
 * belongs to; with an empty list `.at(-1)` is undefined and this throws.
 */
const lastSms = async () => (await phone.control('smsCodes')).at(-1).code

// The wrong code comes first: its refusal must not use up the real one, which registers right
// after. Once the login exists, sending and registering both give 120817, even though "000000" is
// also a wrong code, so the taken login is noticed before the code is compared.
test('a phone registers once, with its own code, and is an owner without merchants', async () => {
  const loginName = '13912345678'
  const sendSms = () => phone.call('/login/sendSms', { loginName, verificationType: '00' })
  const register = (verificationCode: string) =>
    phone.call('/login/authAppRegister', { loginName, userPassword: des.encrypt('Xyz98765'), verificationCode })
  await sendSms()
  expect(await code(register('000000'))).toBe('120802')
  expect(await code(register(await lastSms()))).toBe('000000')
  expect((await phone.signIn(loginName, 'Xyz98765')).data).toMatchObject({ currentAdminType: '00', avaCustNum: 0 })
  expect([await code(sendSms()), await code(register('000000'))]).toEqual(['120817', '120817'])
})

// The token belongs to 13800000002. It is tried on the other account first, so the test also shows
// that a refused attempt leaves it usable for its owner.
test('a biometric token signs in its own account only', async () => {
  const unionCode = (await phone.signIn('13800000002')).data.fingerFaceToken
  const byFinger = (loginName: string) => code(phone.call('/login/loadFingerAuth', { unionCode, loginName }))
  expect([await byFinger('13800000001'), await byFinger('13800000002')]).toEqual(['641001', '000000'])
})

test.each([
  ['13800000001', '121803'],
  ['13800000003', '121802'],
])('%s cannot be closed, also not past the check', async (account, refusal) => {
  // The closing itself is called as well as the check, since a client may skip the check. It is
  // given the code just sent, so the refusal comes from the account and not from a bad code.
  await phone.signIn(account)
  await phone.call('/setting/sendSms', { verificationType: '06' })
  expect(await code(phone.call('/setting/checkLogOff'))).toBe(refusal)
  expect(await code(phone.call('/setting/logOff', { verificationCode: await lastSms() }))).toBe(refusal)
})

test('a closed account has no way in', async () => {
  const loginName = '13800000002'
  // Both tokens are taken before the closing, because no sign-in can supply them afterwards.
  const { refreshToken, fingerFaceToken } = (await phone.signIn(loginName)).data
  await phone.call('/setting/sendSms', { verificationType: '06' })
  expect(await code(phone.call('/setting/logOff', { verificationCode: await lastSms() }))).toBe('000000')

  expect(await code(phone.call('/login/getUserDetail'))).toBe('641001')
  expect((await phone.gm('610024')).RSPCOD).toBe('099990')
  expect(await code(phone.call('/login/refreshToken', { refreshToken }))).toBe('641001')
  expect(await code(phone.call('/login/loadFingerAuth', { unionCode: fingerFaceToken, loginName }))).toBe('641001')
  expect(await code(phone.signIn(loginName))).toBe('120801')
})

test('switches show in the flags and in the user detail; a sound box only where there is one', async () => {
  await phone.signIn('13800000001')
  await phone.gm('610012', { TYPE: '3', FLAG: '2' })
  await phone.call('/setting/changeFeeFlag', { status: '1' })
  const { data } = await phone.call('/login/getUserDetail')
  const flags = { BILL_CLOSE_FLAG: '2', SPEECH_CLOSE_FLAG: '1', HAS_VBOX_FLAG: '1' }
  expect(data.feeFlag).toBe('1')
  expect([JSON.parse(data.oldJsonString), await phone.gm('610024')]).toMatchObject([flags, flags])

  // This account never touched the switch: its bill flag is still "1" while the first account's
  // went to "2", so a switch belongs to one account.
  await phone.signIn('13800000002')
  expect(await phone.gm('610024')).toMatchObject({ BILL_CLOSE_FLAG: '1', HAS_VBOX_FLAG: '0' })
})

test('the push is switched while the official account is bound, and not afterwards', async () => {
  await phone.signIn('13800000001')
  await phone.gm('634021', { PUSH_TYPE: '0', SWITCH: '1' })
  // `OPEN_ID` is split off because the unbinding below has to name it. `BIND` "0" means bound here
  // and turns to "1" after the unbinding; the refused switch then leaves `TRANSACTION_PUSH` at
  // "1".
  const { OPEN_ID, ...state } = await phone.gm('634020')
  expect(state).toMatchObject({ BIND: '0', TRANSACTION_PUSH: '1' })
  await phone.gm('634010', { OPEN_ID, STATUS: '1' })
  expect((await phone.gm('634021', { PUSH_TYPE: '0', SWITCH: '0' })).RSPCOD).toBe('063401')
  expect(await phone.gm('634020')).toMatchObject({ BIND: '1', TRANSACTION_PUSH: '1' })
})
