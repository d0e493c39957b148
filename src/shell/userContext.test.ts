/*
 * Loads the user context against a fake backend and reads the outcome from the shared stores.
 * `answerWith` serves the details while other requests get null, so a test controls just what the
 * user's details say. The cases cover the choice of merchant and store, menus that fail to come,
 * loads that overtake each other, and rights that are withdrawn.
 */
import { expect, test } from 'vitest'
import { fakeBackend } from '@/core/api/fakeBackend'
import { StoreUtils, useAppMenuTree, useUserStore } from '@/core/stores'
import { loadUserContext, userMenus } from './userContext'

const { userStore } = StoreUtils
const detail = { currentCustName: '全部商户', currentStoreName: '全部门店', currentAdminType: '00' }

/** Answers the user's details by `answer`, and everything else with nothing. */
const answerWith = (answer: () => object | Promise<object>) =>
  fakeBackend(async ({ path }) => ({
    code: '000000',
    data: path === '/login/getUserDetail' ? { ...detail, ...(await answer()) } : null,
  }))

test.each([
  ['0', '', '', ['all', '', 'all']],
  ['1', '', '', ['', 'all', '']],
  ['1', '8264', 'MD26', ['8264', 'MD26', '8264']],
])('working by "%s" with merchant "%s" and store "%s"', async (switchFlag, currentCustId, currentStoreId, expected) => {
  answerWith(() => ({ switchFlag, currentCustId, currentStoreId }))
  await loadUserContext()
  const { currentMerchant, LOGIN_TYPE } = useUserStore()
  expect([userStore.currentCustId, userStore.currentStoreId, currentMerchant.id]).toEqual(expected)
  expect(LOGIN_TYPE).toBe('0')
  expect(useAppMenuTree().appMenuTree).toEqual([])
})

test('the last menus stay where no new ones come; without any, that has failed', async () => {
  // A failure with no menus yet reads as undefined; after one menu has come, a failure keeps it,
  // while a successful null empties the tree to 0.
  const answers = [{ code: '999999' }, { code: '000000', data: [{ menuAccess: 'TMR_SY' }] }, { code: '999999' }]
  const shown = []
  for (const answer of [...answers, { code: '000000', data: null }]) {
    fakeBackend(() => answer)
    await userMenus.refresh()
    shown.push(userMenus.data?.length)
  }
  expect(shown).toEqual([undefined, 1, 1, 0])
})

test('an earlier load that answers last changes nothing', async () => {
  let answerFirst!: (details: object) => void
  // Requests for details take from this queue in order, so the first load hangs on the promise and
  // the second gets "new" at once.
  const answers = [new Promise<object>((resolve) => (answerFirst = resolve)), { currentCustId: 'new' }]
  answerWith(() => answers.shift()!)
  const first = loadUserContext()
  await loadUserContext()
  answerFirst({ currentCustId: 'old' })
  // Waits until the late answer has been dealt with; checking sooner would pass without proving
  // anything.
  await first
  expect(userStore.currentCustId).toBe('new')
})

test('an answer without details leaves those of the sign-in', async () => {
  userStore.setUserInfo({ loginName: '13800000001', currentCustId: 'M1' })
  fakeBackend(() => ({ code: '000000' }))
  await loadUserContext()
  expect(userStore).toMatchObject({ account: '13800000001', currentCustId: 'M1' })
})

test.each([['0'], [null], [undefined]])('a right that comes as %s is withdrawn', async (REPORT_POWER) => {
  // The first round grants the right, so the second has something to withdraw.
  for (const userPower of [{ REPORT_POWER: '1' }, { REPORT_POWER, SK_POWER: '1' }]) {
    answerWith(() => ({ currentAdminType: '01', userPower }))
    await loadUserContext()
  }
  expect(useUserStore()).toMatchObject({ REPORT_POWER: '0', TX_POWER: '0', SK_POWER: '1' })
})
