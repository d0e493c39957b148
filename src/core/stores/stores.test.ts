import { mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { nextTick, watch } from 'vue'
import { beforeEach, describe, expect, test, vi } from 'vitest'
import { clock } from '@/core/clock'
import { EncryptionUtils } from '@/core/crypto'
import {
  deviceId,
  findMenuNode,
  getMenuNode,
  indexMenuTree,
  menuNodeAt,
  StoreUtils,
  useAccountConfigStore,
  useAppMenuTree,
  useKeyValueStore,
  useOpenShopStore,
  usePubConfigKeyStore,
  useTempStore,
  useUserStore,
} from '.'
import { tabEncryptedStorage } from './persist'

/** New stores over what lies in storage, once the last changes have been written. */
async function restart() {
  await nextTick()
  setActivePinia(createPinia())
}
beforeEach(() => {
  localStorage.clear()
  sessionStorage.clear()
  setActivePinia(createPinia())
})

const tokens = {
  token: 'access-token',
  tokenExpireTime: 9e12,
  refreshToken: 'long-token',
  refreshTokenExpireTime: 9e12,
  fingerFaceToken: 'face-token',
}

describe('storage', () => {
  test('keeps the session, not what it must ask for anew, and nothing of it in clear', async () => {
    StoreUtils.userStore.saveToken(tokens)
    StoreUtils.userStore.setUserInfo({ loginName: '13800000001', userPower: { TP_POWER: '1' }, currentStoreId: 'S1' })
    useUserStore().FREE_LOGIN_TOKEN = 'old-token'
    useUserStore().ROLE_TYPE = '01'
    await restart()
    const { userStore } = StoreUtils
    expect(userStore).toMatchObject({
      ...tokens,
      tokenExpireTime: 0,
      refreshTokenExpireTime: 0,
      account: '13800000001',
    })
    expect(userStore).toMatchObject({ TP_Power: '1', currentStoreId: '' })
    expect(useUserStore()).toMatchObject({ FREE_LOGIN_TOKEN: 'old-token', ROLE_TYPE: '' })
    expect(JSON.stringify(localStorage)).not.toMatch(/v2-user|"user"|token|13800000001/i)
  })

  test('what another window has renewed is taken over without a moment in which the session looks ended', async () => {
    const { userStore } = StoreUtils
    userStore.saveToken(tokens)
    await restart()
    StoreUtils.userStore.saveToken({ ...tokens, refreshToken: 'newer' })
    await nextTick()
    const seen = vi.fn()
    watch(() => userStore.longToken, seen, { flush: 'sync' })
    expect(userStore.takeNewerTokens()).toBe(true)
    expect(seen.mock.calls.map(([token]) => token)).toEqual(['newer'])
  })

  test('two windows of one user write each its own changes; another user who signs in has a record of his own', async () => {
    const enter = (loginName: string, token: string) => {
      StoreUtils.userStore.setUserInfo({ loginName })
      StoreUtils.userStore.saveToken({ ...tokens, refreshToken: token })
      StoreUtils.userStore.save()
    }
    enter('A', 'first')
    const first = StoreUtils.userStore
    await restart()
    StoreUtils.userStore.saveToken({ ...tokens, refreshToken: 'second' })
    await nextTick()
    first.saveOnshowPage('/a')
    await restart()
    expect(StoreUtils.userStore).toMatchObject({ refreshToken: 'second', onshowPage: '/a' })

    enter('B', 'his')
    await nextTick()
    expect(first.takeNewerTokens()).toBe(false)
    first.saveToken({ ...tokens, refreshToken: 'third' })
    await restart()
    expect(StoreUtils.userStore).toMatchObject({ account: 'B', refreshToken: 'his' })

    // the first window starts again, and its user goes on to another one's due password
    tabEncryptedStorage.setItem('user', 'A')
    await restart()
    expect(StoreUtils.userStore).toMatchObject({ account: 'A', refreshToken: '' })
    await nextTick()
    StoreUtils.userStore.setAccount('C')
    await nextTick()
    sessionStorage.clear()
    await restart()
    expect(StoreUtils.userStore).toMatchObject({ account: 'B', refreshToken: 'his' })
  })

  test('what a window of another user has stored is absent: menus, and a merchant and his papers', async () => {
    const seen = () => [
      useAppMenuTree().appMenuTree.length,
      useOpenShopStore().CURRENT_MER_MENUPARAM.CRED_NO,
      useTempStore().getTemp('digitalCust'),
    ]
    StoreUtils.userStore.setAccount('A')
    useAppMenuTree().appMenuTree = [{ menuAccess: 'TMR_SY' }]
    useOpenShopStore().setAllStore({ CRED_NO: '110' })
    useTempStore().setTemp('digitalCust', 'M1')
    await restart()
    expect(seen()).toEqual([1, '110', 'M1'])
    StoreUtils.userStore.setAccount('B')
    StoreUtils.userStore.save()
    await restart()
    expect(seen()).toEqual([0, undefined, ''])
  })

  test('says whether what a store has kept outlasts the app', () => {
    const keep = (text: string) => useKeyValueStore().setStore('draft', text)
    expect(keep('first')).toBe(true)
    vi.spyOn(console, 'warn').mockImplementation(() => {})
    const closed = vi.spyOn(window, 'localStorage', 'get').mockReturnValue(undefined as never)
    expect([keep('second'), keep('second')]).toEqual([false, false])
    closed.mockRestore()
    expect(keep('second')).toBe(true)
  })

  test('two windows keep each its own single values', async () => {
    const first = useKeyValueStore()
    await restart()
    useKeyValueStore().setStore('draft', 'kept')
    first.setStore('day', '20260107')
    await restart()
    expect(['draft', 'day'].map(useKeyValueStore().getStore)).toEqual(['kept', '20260107'])
  })

  test('writes what follows a reset in the same tick', async () => {
    const menus = useAppMenuTree()
    menus.appMenuTree = [{ menuAccess: 'A' }]
    await nextTick()
    menus.$reset()
    menus.appMenuTree = [{ menuAccess: 'B' }]
    await restart()
    expect(useAppMenuTree().appMenuTree).toEqual([{ menuAccess: 'B' }])
  })

  test('goes on when the component that used a store first is gone', async () => {
    const user = { setup: () => () => StoreUtils.userStore.account }
    mount(user, { global: { plugins: [createPinia()] } }).unmount()
    StoreUtils.userStore.saveBadgeNum(7)
    await restart()
    expect(StoreUtils.userStore.badgeNum).toBe(7)
  })

  test.each(['zz', '', '00112233445566778899aabbccddeeff', EncryptionUtils.sm4.localEnc('{"sk":'), 'null'])(
    'a damaged entry counts as absent: %s',
    async (damaged) => {
      localStorage.setItem(EncryptionUtils.sm4.localEnc('v2-base'), damaged)
      localStorage.setItem('J01K38HO', damaged)
      expect(StoreUtils.baseStore.getSmsConfig()).toEqual({ phone: '', time: '0' })
      useKeyValueStore().setStore('day', '20260107')
      await restart()
      expect(useKeyValueStore().getStore('day')).toBe('20260107')
    },
  )
})

test('the session key is the digest of the device id and stays with the installation', async () => {
  const key = StoreUtils.baseStore.readSK()
  expect(key).toBe(EncryptionUtils.md5.encrypt(deviceId()))
  StoreUtils.userStore.$reset()
  await restart()
  expect(StoreUtils.baseStore.readSK()).toBe(key)
  vi.resetModules()
  expect((await import('.')).deviceId()).toBe(deviceId())
})

test('single values lie in storage under enciphered names', async () => {
  const { setStore, getStore } = useKeyValueStore()
  setStore('JGCLIENTID', 'push-1')
  setStore('empty', '')
  useTempStore().setTemp('digitalCust', '商户')
  await nextTick()
  expect([getStore('JGCLIENTID'), getStore('empty'), getStore('none')]).toEqual(['push-1', '', ''])
  expect(useTempStore().getTemp('digitalCust')).toBe('商户')
  const { store } = JSON.parse(localStorage.getItem('J01K38HO')!)
  expect(Object.entries(JSON.parse(store)).flat()).toEqual(Array(4).fill(expect.stringMatching(/^([\da-f]{32})+$/)))
})

describe('the user', () => {
  test('details arrive as texts, and powers that are not granted count as refused', () => {
    const { userStore } = StoreUtils
    userStore.setUserInfo({ avaCustNum: 3, storeNum: null, currentAdminType: '08', userPower: { REF_POWER: '1' } })
    expect(userStore).toMatchObject({ avaCustNum: '3', storeNum: '', isStoreAccount: true, isAssistantAccount: true })
    expect(Object.entries(userStore.userPower).filter(([, power]) => power !== '0')).toEqual([['REF_POWER', '1']])
  })

  test.each([
    ['1', '0', true],
    ['', '', true],
    ['1', '1', false],
    ['many', '2', false],
  ])('with %j stores and %j merchants is a single one: %s', (stores, merchants, single) => {
    StoreUtils.userStore.setStoreNum(stores)
    StoreUtils.userStore.setAvaCustNum(merchants)
    expect(StoreUtils.userStore.isSingleMer).toBe(single)
  })

  test('records of the older API cannot replace what belongs to the store itself', () => {
    const user = useUserStore()
    const { $reset, $id } = user
    const record = '{"CUST_LOGIN":"1","CUST_ID":"9","$reset":0,"$id":0,"setAllStore":0,"__proto__":{"constructor":0}}'
    StoreUtils.userStore.saveOldUserParams(JSON.parse(record))
    StoreUtils.userStore.saveOldUserParams({ CUST_ID: '10' })
    expect(user).toMatchObject({ CUST_LOGIN: '1', CUST_ID: '10', $reset, $id })
    expect(user.setAllStore).toBeTypeOf('function')
    expect(Object.getPrototypeOf(user)).toBe(Object.prototype)
  })

  test('only declared switches and flags are taken over', () => {
    useAccountConfigStore().setAllStore({ SC_NUM: '2', OTHER: '1' })
    usePubConfigKeyStore().setStore('RATE_DETAILS_DISPLAY', '1')
    usePubConfigKeyStore().setStore('$reset', '1')
    useUserStore().setAllStore({ TX_POWER: '0', currentMerchant: 'none' })
    expect(useAccountConfigStore()).toMatchObject({ SC_NUM: '2', FEE_FLAG: '0' })
    expect(useAccountConfigStore()).not.toHaveProperty('OTHER')
    expect(usePubConfigKeyStore()).toMatchObject({ RATE_DETAILS_DISPLAY: '1', $reset: expect.any(Function) })
    expect(useUserStore()).toMatchObject({ TX_POWER: '0', currentMerchant: { id: 'all' } })
  })

  test.each([
    ['0', '00', '0'],
    ['1', '01', '1'],
    ['1', '08', '2'],
    ['3', '01', '0'],
  ])('log-in type %s with role %s is staff of kind %s', (LOGIN_TYPE, ROLE_TYPE, kind) => {
    useUserStore().setAllStore({ LOGIN_TYPE, ROLE_TYPE })
    expect(useUserStore().isClerkOrStoreManagerLogin).toBe(kind)
  })
})

test('each login name has its own settings for signing in with finger or face', async () => {
  const { userStore } = StoreUtils
  userStore.setAccount('A')
  StoreUtils.fingerFaceStore.setOpen(true)
  for (let i = 0; i < 5; i++) {
    expect(StoreUtils.fingerFaceStore.isErrorLimit()).toBe(false)
    StoreUtils.fingerFaceStore.addErrorTimes()
  }
  expect(StoreUtils.fingerFaceStore.isErrorLimit()).toBe(true)
  userStore.setAccount('B')
  expect(StoreUtils.fingerFaceStore).toMatchObject({ isOpen: false, errorTimes: 0 })
  await restart()
  StoreUtils.userStore.setAccount('A')
  expect(StoreUtils.fingerFaceStore).toMatchObject({ isOpen: true, errorTimes: 5 })
})

test('code tables answer quietly for what they lack', () => {
  const { multiSubListsStore: codes, posSublistsStore: params } = StoreUtils
  const entry = (code: string) => ({ code, text: `text ${code}`, valueOne: '1' })
  const group = JSON.parse(JSON.stringify({ 10: entry('10'), '02': entry('02'), 2: entry('2') }))
  codes.responseData = { value: { G: group, TMRAPP_SWITCH: { TMRAPP_FINGER_FACE_SWITCH: entry('') } } }
  params.responseData = { value: [{ posParaCode: 'P', posParaValue: 'yes' }] }
  expect(codes.getModelList('G').map((e) => e.code)).toEqual(['2', '10', '02'])
  expect([codes.getText('G', '02'), codes.getText('G', '3'), codes.getText('none', '3')]).toEqual(['text 02', '', ''])
  expect([codes.getImageUrl('none', '1'), codes.getModel('G', '3'), codes.getModelList('none')]).toEqual([
    undefined,
    {},
    [],
  ])
  expect([codes.fingerFaceSwitch, codes.getSwitchValueOne('TMRAPP_REGIST_SWITCH')]).toEqual([true, false])
  expect([params.getText('P'), params.getText('Q')]).toEqual(['yes', ''])
  expect([codes.requestKeys.length, new Set(codes.requestKeys).size]).toEqual([26, 25])
})

test('the last SMS code is remembered with its time', () => {
  clock.set(new Date(2026, 0, 7, 9, 5, 3))
  StoreUtils.baseStore.sendSms('13800000001')
  clock.set()
  expect(StoreUtils.baseStore.getSmsConfig()).toEqual({ phone: '13800000001', time: '20260107090503' })
})

test('menu nodes are found by their path, and by their key down to the fourth level below the top', () => {
  const chain = (keys: string): { menuAccess: string; children: never[] } =>
    ({ menuAccess: keys[0]!, children: keys[1] ? [chain(keys.slice(1))] : [] }) as never
  const menus = useAppMenuTree()
  menus.appMenuTree = [chain('ABCDEF')]
  menus.appMenuTree.forEach((node) => indexMenuTree(node, menus.appMenuTreeDic))
  expect(Object.keys(menus.appMenuTreeDic)).toEqual(['B', 'C', 'D', 'E'])
  expect(
    [findMenuNode('A', 'B', 'C'), findMenuNode('A', ''), menuNodeAt([...'ABCDEF'])].map((n) => n?.menuAccess),
  ).toEqual(['C', 'A', 'F'])
  expect([findMenuNode('A', 'X', 'C'), getMenuNode('A', 'X'), getMenuNode('X')]).toEqual([undefined, undefined, {}])
})
