// @vitest-environment node
import { expect, test } from 'vitest'
import { code, openSandbox } from '../phone.ts'

const phone = await openSandbox()

test('a switch changes what the next user detail says', async () => {
  await phone.signIn('13800000003')
  // Asks the server afresh each time, so every expectation sees the state after the last switch.
  const look = async () => (await phone.call('/login/getUserDetail')).data
  await phone.call('/auth/switchMerchant', { custId: '826440358010002' })
  expect(await look()).toMatchObject({ switchFlag: '0', currentCustName: '拾光咖啡福田店', currentStoreId: '' })
  await phone.call('/auth/switchStore', { storeId: 'MD2601001' })
  // Only a store was named, yet the merchant changes too, because the switch takes it from the
  // store.
  expect(await look()).toMatchObject({
    switchFlag: '1',
    currentCustId: '826440358010001',
    currentStoreName: '一楼大堂',
  })
  expect(await code(phone.call('/auth/switchMerchant', { custId: '826440358020001' }))).not.toBe('000000')
  // An empty store id is accepted and clears the merchant along with the store.
  await phone.call('/auth/switchStore', { storeId: '' })
  expect(await look()).toMatchObject({ switchFlag: '1', currentCustId: '', currentStoreId: '' })
})
