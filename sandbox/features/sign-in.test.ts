// @vitest-environment node
import { expect, test } from 'vitest'
import { code, openSandbox } from '../phone.ts'
import { des } from '../protocols/ciphers.ts'
import { now } from '../world.ts'

const phone = await openSandbox()

// A password in the wrong case and an unknown account get the same 120801. The last two rows use
// the same password as the first, and their codes depend on the account; 120810 is a password that
// is due for a change.
test.each([
  ['13800000001', 'Abc12345', '000000'],
  ['13800000001', 'abc12345', '120801'],
  ['13900000000', 'Abc12345', '120801'],
  ['13800000007', 'Abc12345', '120807'],
  ['13800000009', 'Abc12345', '120810'],
])('%s signs in with %s: %s', async (account, password, expected) => {
  expect(await code(phone.signIn(account, password))).toBe(expected)
})

test('a new phone signs in with the SMS code, which counts once', async () => {
  const account = '13800000006'
  expect(await code(phone.signIn(account))).toBe('120808')
  await phone.call('/login/sendSms', { loginName: account, verificationType: '02' })
  const accounts: { account: string; smsCodes: string[] }[] = await phone.control('accounts')
  const verificationCode = accounts.find((a) => a.account === account)!.smsCodes[0]
  const verified = { verificationCode, verificationType: '02' }
  // The later property wins over the spread, so only the code is wrong here. This failed try must
  // not use up the real code; the successful one after it does, and the third sign-in is refused
  // with the same 120802.
  expect(await code(phone.signIn(account, 'Abc12345', { ...verified, verificationCode: '000000' }))).toBe('120802')
  expect(await code(phone.signIn(account, 'Abc12345', verified))).toBe('000000')
  expect(await code(phone.signIn(account, 'Abc12345', verified))).toBe('120802')
})

test('tokens run out, are refreshed, and end with their session', async () => {
  const account = '13800000001'
  const detail = () => code(phone.call('/login/getUserDetail'))
  const refresh = (refreshToken: string) => phone.call('/login/refreshToken', { refreshToken })
  expect(await detail()).toBe('641001')
  const { data } = await phone.signIn(account)
  expect(await detail()).toBe('000000')

  // Ends the access token but not the session: the detail is refused while the refresh token still
  // brings a new one.
  await phone.control('expire', { account })
  expect(await detail()).toBe('641001')
  const renewed = await refresh(data.refreshToken)
  expect(renewed.data.token).not.toBe(data.token)
  // the answer may have been lost: for half a minute the spent token still works
  expect(await code(refresh(data.refreshToken))).toBe('000000')
  // 31 seconds is just past the half minute of grace. The spent token is refused now, but the one
  // it was exchanged for goes on working.
  await phone.control('clock', { now: +now() + 31_000 })
  expect(await code(refresh(data.refreshToken))).toBe('641001')
  const { data: third } = await refresh(renewed.data.refreshToken)

  // used every day: the older API's token lasts as long as the session
  await phone.control('clock', { now: +now() + 20 * 86_400_000 })
  // Forty days pass in two steps, with a refresh after each. Each refresh must use the token from
  // the one before, since the older ones are long spent.
  const { data: last } = await refresh(third.refreshToken)
  await phone.control('clock', { now: +now() + 20 * 86_400_000 })
  expect(await code(refresh(last.refreshToken))).toBe('000000')
  expect(await phone.gm('610024')).toMatchObject({ RSPCOD: '000000' })

  await phone.signIn(account)
  // A session ended from outside answers 649997, unlike the 641001 of a missing or expired token,
  // so the two cases can be told apart.
  await phone.control('end', { account })
  expect(await detail()).toBe('649997')
})

test('a password that is due is asked for at the next refresh', async () => {
  const [loginName, signInCode] = ['13800000001', '120810']
  const { refreshToken } = (await phone.signIn(loginName)).data
  // Marks the password as due while the session is running. The token in hand keeps working, so
  // the detail still answers; only the refresh reports the code.
  await phone.control('change', { table: 'users', where: { loginName }, to: { signInCode } })
  expect(await code(phone.call('/login/getUserDetail'))).toBe('000000')
  expect(await code(phone.call('/login/refreshToken', { refreshToken }))).toBe(signInCode)
})

test('a fingerprint and the token of the earlier version sign in too, each for its own account', async () => {
  const { data } = await phone.signIn('13800000003')
  const byFinger = (loginName: string) =>
    code(phone.call('/login/loadFingerAuth', { unionCode: data.fingerFaceToken, loginName, verificationCode: '' }))
  expect(await byFinger('13800000003')).toBe('000000')
  expect(await byFinger('13800000001')).toBe('641001')
  // "old-U1003" belongs to 13800000003. As with the fingerprint, the right token under another
  // login is refused.
  const byOldToken = (loginName: string) => code(phone.call('/auth/oldRefreshToken', { token: 'old-U1003', loginName }))
  expect(await byOldToken('13800000003')).toBe('000000')
  expect(await byOldToken('13800000001')).toBe('641001')
})

test('a code of the PC platform counts once', async () => {
  await phone.signIn('13800000001')
  // The parameter `code` hides the imported helper of that name inside this function, so the
  // result is read from `RSPCOD` directly.
  const step = async (code: string, key: string) => (await phone.gm(code, { QRCODE_KEY: key })).RSPCOD
  expect(await step('910003tm', 'https://example.com')).toBe('910101')
  // A well-formed key is refused as well if 910003tm has not been called for it first.
  expect(await step('910004tm', 'PC-1')).toBe('910101')
  // Each ending gets a key of its own, because the first would be spent by the time the second is
  // tried. Calling 910003tm twice is allowed; after either ending the key is refused.
  for (const end of ['910004tm', '910006tm']) {
    expect(await step('910003tm', `PC-${end}`)).toBe('000000')
    expect(await step('910003tm', `PC-${end}`)).toBe('000000')
    expect(await step(end, `PC-${end}`)).toBe('000000')
    expect(await step('910003tm', `PC-${end}`)).toBe('910101')
  }
})

test('a due password is changed before anybody is signed in', async () => {
  const change = (oldPassword: string, newPassword: string) => {
    const passwords = { oldPassword: des.encrypt(oldPassword), newPassword: des.encrypt(newPassword) }
    return code(phone.call('/login/updateUserPassword', { loginName: '13800000009', ...passwords }))
  }
  // No sign-in comes before this: the login name and the old password are enough. A wrong old
  // password and an unchanged new one have different codes, and neither attempt changes anything,
  // as the third call still succeeds with the old password.
  expect(await change('wrong', 'Xyz98765')).toBe('120812')
  expect(await change('Abc12345', 'Abc12345')).toBe('120813')
  expect(await change('Abc12345', 'Xyz98765')).toBe('000000')
  expect(await code(phone.signIn('13800000009'))).toBe('120801')
  expect(await code(phone.signIn('13800000009', 'Xyz98765'))).toBe('000000')
})

test('staff without a manager password set one; from then on the old one is asked for', async () => {
  await phone.signIn('13800000005')
  const set = (newPassword: string, oldPassword?: string) =>
    code(
      phone.call('/setting/updateAppAdminPassword', {
        newPassword: des.encrypt(newPassword),
        ...(oldPassword && { oldPassword: des.encrypt(oldPassword) }),
      }),
    )
  expect((await phone.call('/pay/billing/isSetPassWord')).data).toEqual({ isSet: '0' })
  expect(await set('111222')).toBe('000000')
  // The same call that set the first password is now refused, and the next one shows that "111222"
  // stayed in force.
  expect(await set('333444')).toBe('120812')
  expect(await set('333444', '111222')).toBe('000000')
})
