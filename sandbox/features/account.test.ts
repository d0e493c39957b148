// @vitest-environment node
import { afterAll, beforeEach, expect, test } from 'vitest'
import { openSandbox } from '../phone.ts'
import { des } from '../protocols/ciphers.ts'

/**
 * One sandbox serves the whole file, so sign-ins, spent codes and new passwords would carry over
 * from test to test if nothing cleared them.
 */
const phone = await openSandbox()
// Each test relies on this reset: the one about passwords, for instance, needs `Abc12345` to be
// the old password again.
beforeEach(() => phone.control('reset', {}))
afterAll(phone.close)

const code = async (answer: Promise<{ code: string }>) => (await answer).code

test('a switch changes what the next user detail says', async () => {
  await phone.signIn('13800000003')
  const look = async () => (await phone.call('/login/getUserDetail')).data
  // Choosing a merchant leaves `switchFlag` at "0" and the store empty; choosing a store
  // afterwards turns the flag to "1" and fills in the merchant that it belongs to.
  await phone.call('/auth/switchMerchant', { custId: '826440358010002' })
  expect(await look()).toMatchObject({ switchFlag: '0', currentCustName: '拾光咖啡福田店', currentStoreId: '' })
  await phone.call('/auth/switchStore', { storeId: 'MD2601001' })
  expect(await look()).toMatchObject({
    switchFlag: '1',
    currentCustId: '826440358010001',
    currentStoreName: '一楼大堂',
  })
  // Any code but success will do here, so the test does not fix which refusal is given.
  expect(await code(phone.call('/auth/switchMerchant', { custId: '826440358020001' }))).not.toBe('000000')
  // An empty store number leaves the store and its merchant at once, while the flag stays "1".
  await phone.call('/auth/switchStore', { storeId: '' })
  expect(await look()).toMatchObject({ switchFlag: '1', currentCustId: '', currentStoreId: '' })
})

test('a code of the PC platform counts once', async () => {
  await phone.signIn('13800000001')
  const step = async (code: string, key: string) => (await phone.gm(code, { QRCODE_KEY: key })).RSPCOD
  expect(await step('910003tm', 'https://example.com')).toBe('910101')
  // `PC-1` has not been through 910003tm, so the closing step is refused: the order of the two
  // steps counts.
  expect(await step('910004tm', 'PC-1')).toBe('910101')
  // Each ending gets a key of its own, as a key is used up by its first run. 910003tm may be
  // repeated before the ending, but not after it.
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
  // Neither a wrong old password nor an unchanged new one alters anything, which is why `Abc12345`
  // is still accepted two lines on.
  expect(await change('wrong', 'Xyz98765')).toBe('120812')
  expect(await change('Abc12345', 'Abc12345')).toBe('120813')
  expect(await change('Abc12345', 'Xyz98765')).toBe('000000')
  expect(await code(phone.signIn('13800000009'))).toBe('120801')
  expect(await code(phone.signIn('13800000009', 'Xyz98765'))).toBe('000000')
})

test('staff without a manager password set one; from then on the old one is asked for', async () => {
  await phone.signIn('13800000005')
  // Without an old password the spread adds nothing, so the field is absent from the request and
  // not sent empty.
  const set = (newPassword: string, oldPassword?: string) =>
    code(
      phone.call('/setting/updateAppAdminPassword', {
        newPassword: des.encrypt(newPassword),
        ...(oldPassword && { oldPassword: des.encrypt(oldPassword) }),
      }),
    )
  expect((await phone.call('/pay/billing/isSetPassWord')).data).toEqual({ isSet: '0' })
  expect(await set('111222')).toBe('000000')
  // The same kind of call passed a moment ago; now that a password exists, leaving out the old one
  // is refused.
  expect(await set('333444')).toBe('120812')
  expect(await set('333444', '111222')).toBe('000000')
})
