/*
 * Checks where the user is held to work after a switch of merchant or store, and when his details
 * must be asked for to find out. All tests share one user store, so each begins with `workIn`,
 * which also clears any doubt left by the test before.
 */
import { expect, test } from 'vitest'
import { fakeBackend } from './api/fakeBackend'
import { NotSent } from './refusal'
import { StoreUtils, useUserStore } from './stores'
import { loadUserDetail, switchWorkplace, unknownWorkplace } from './userDetail'

const { userStore } = StoreUtils
/**
 * A store id puts the place in store mode; all stores, which have an empty id, need `switchFlag`
 * set by hand.
 */
const at = (currentCustId: string, currentStoreId = '') => ({
  switchFlag: currentStoreId ? '1' : '0',
  currentCustId,
  currentCustName: `${currentCustId}的店`,
  currentStoreId,
  currentStoreName: '',
})
const place = () => [userStore.switchFlag, userStore.currentCustId, userStore.currentStoreId]

// An empty id becomes "all" in its own mode alone, so with all stores the merchant id stays empty,
// in the older store too.
test.each([
  ['merchant to store', at('M1'), at('M2', 'S2'), ['1', 'M2', 'S2'], 'M2'],
  ['store to merchant', at('M1', 'S1'), at('M2'), ['0', 'M2', ''], 'M2'],
  ['store to all merchants', at('M1', 'S1'), at(''), ['0', 'all', ''], 'all'],
  ['merchant to all stores', at('M1'), { ...at(''), switchFlag: '1' }, ['1', '', 'all'], ''],
])('from %s: the switch alone says all about it', async (_, from, to, expected, older) => {
  userStore.workIn(from)
  await switchWorkplace(to, Promise.resolve())
  expect(place()).toEqual(expected)
  expect(useUserStore().currentMerchant).toEqual({ id: older, name: to.currentCustName })
  expect(unknownWorkplace()).toBeUndefined()
})

// A refusal or an unsent call leaves the user at M1. After a lost answer the details decide, and
// they say M3.
test.each([
  ['refused', { code: '150001' }, 'M1'],
  ['not sent', new NotSent(), 'M1'],
  ['without an answer', new Error('lost'), 'M3'],
])('a switch that is %s', async (_, failure, custId) => {
  userStore.workIn(at('M1'))
  fakeBackend(() => ({ code: '000000', data: at('M3') }))
  const switched = switchWorkplace(at('M2'), Promise.reject(failure))
  // Asked before the switch settles, since after a refusal there would be nothing left to wait
  // for.
  const known = unknownWorkplace()
  expect(known, 'while it is under way').toBeDefined()
  // Awaited before `known`, so that the rejection has a handler while the details are still
  // loading.
  await expect(switched).rejects.toBe(failure)
  await known
  expect(userStore.currentCustId).toBe(custId)
})

test('in doubt only an answer with the details will do, and the newest question counts', async () => {
  userStore.workIn(at('M1'))
  userStore.isWorkplaceSure = false
  // A success without data leaves the doubt standing, which the second half builds on.
  fakeBackend(() => ({ code: '000000' }))
  await expect(unknownWorkplace()).rejects.toBeDefined()

  // Holding the resolvers lets the test choose when each request is answered.
  const answers: ((custId: string) => void)[] = []
  fakeBackend(async () => ({
    code: '000000',
    data: at(await new Promise<string>((answer) => answers.push(answer))),
  }))
  const known = unknownWorkplace()
  await expect.poll(() => answers).toHaveLength(1)
  // Starts a newer load while `known` still waits for the first one.
  void loadUserDetail()
  await expect.poll(() => answers).toHaveLength(2)
  answers[0]!('old')
  answers[1]!('new')
  await known
  expect(userStore.currentCustId).toBe('new')
})
