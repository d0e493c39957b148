import { defineStore } from 'pinia'
import { computed, reactive, ref, toRefs } from 'vue'
import type { TokenData } from '@/core/api/types'
import { clock } from '@/core/clock'
import { EncryptionUtils } from '@/core/crypto'
import { formatDate } from '@/core/dates'
import { parseRecord } from '@/core/json'
import { useAccountConfigStore, useUserStore } from './oldStores'
import {
  encryptedStorage,
  localEncryptedStorage,
  persist,
  pick,
  sharedBy,
  tabEncryptedStorage,
  type Entries,
} from './persist'

const noPower = {
  /** a store's administrator may add devices */
  ADD_EQUIP_POWER: '0',
  ADD_POWER: '0',
  CASH_POWER: '0',
  CUSTOMER_POWER: '0',
  /** refunds of the same day */
  DAY_REF_POWER: '0',
  REF_POWER: '0',
  POST_POWER: '0',
  REPORT_POWER: '0',
  SK_POWER: '0',
  TXN_POWER: '0',
  TX_POWER: '0',
  TP_POWER: '0',
}

const noTokens = {
  token: '',
  tokenExpireTime: 0,
  refreshToken: '',
  refreshTokenExpireTime: 0,
  fingerFaceToken: '',
}

const signedOut = () => ({
  ...noTokens,
  privAgreeFlag: '0',
  /** YYYYMMDD */
  privAgreeTime: '',
  /** the login name */
  account: '',
  adminType: '',
  feeFlag: '',
  /** the page shown last */
  curOnShowPage: '',
  userPower: { ...noPower },
  avatar: '',
  /** "ALL" and "all" both mean all merchants */
  currentCustId: 'ALL',
  currentCustName: '',
  currentStoreId: '',
  currentStoreName: '',
  /** when the home summary's day ends */
  currentScTime: '',
  havingPwd: '',
  havingAdminPwd: '',
  userId: '',
  userName: '',
  userSex: '2',
  userTel: '',
  storeNum: '',
  /** "0" the user works with merchants, "1" with stores */
  switchFlag: '',
  avaCustNum: '',
  badgeNum: 0,
})

/** After a restart the token counts as expired, and the user's details are asked for anew. */
const lostOnRestart = [
  'tokenExpireTime',
  'refreshTokenExpireTime',
  'feeFlag',
  'currentStoreId',
  'currentStoreName',
  'currentScTime',
  'switchFlag',
]

/** fields that the user's details bring under the same name */
const details = [
  'avaCustNum',
  'feeFlag',
  'avatar',
  'userId',
  'userName',
  'userSex',
  'userTel',
  'havingPwd',
  'havingAdminPwd',
  'currentCustId',
  'currentCustName',
  'currentStoreId',
  'currentStoreName',
  'storeNum',
  'switchFlag',
] as const

const workplace = ['switchFlag', 'currentCustId', 'currentCustName', 'currentStoreId', 'currentStoreName'] as const
/** The merchant or store that the user works in; an empty id, in its own mode, is all of them. */
export type Workplace = Record<(typeof workplace)[number], string>

type TextField = (typeof details)[number] | 'account' | 'adminType' | 'currentScTime'

const text = (value: unknown) => String(value ?? '')
const count = (value: string) => Number.parseInt(value) || 0

/** a login of one store */
const isStoreAccountWithRoleType = (adminType: string) => ['04', '07', '08'].includes(adminType)

/** The signed-in user. Pages reach it as `StoreUtils.userStore`. */
export const useUserSession = defineStore('v2-user', () => {
  const state = reactive(signedOut())
  const kept = Object.keys(state).filter((name) => !lostOnRestart.includes(name))
  /** after a log-out; the log-in page offers the login name again */
  function $reset() {
    const { privAgreeFlag, privAgreeTime, account, currentScTime } = state
    Object.assign(state, signedOut(), { privAgreeFlag, privAgreeTime, account, currentScTime })
  }

  const save = persist('v2-user', state, localEncryptedStorage, kept, sharedBy('account'), () => {
    // by a reload nobody becomes a user who has signed in in another window
    const own = tabEncryptedStorage.getItem('user')
    if (!own || own === state.account) return
    $reset()
    state.account = own
  })

  const write = (field: TextField) => (value: string | number) => void (state[field] = text(value))

  function setUserInfo(answer: object) {
    const given = answer as Record<string, unknown>
    for (const name of details) state[name] = text(given[name])
    state.account = text(given.loginName)
    state.adminType = text(given.currentAdminType)
    const powers = Object(given.userPower)
    for (const name of Object.keys(noPower) as (keyof typeof noPower)[])
      state.userPower[name] = String(powers[name] || 0)
    tabEncryptedStorage.setItem('user', state.account)
    tabEncryptedStorage.setItem('isSignedIn', '1')
  }

  const saveOldMer = (id: string, name: string) => void (useUserStore().currentMerchant = { id, name })
  /** false: it may have changed, and only the user's details can tell */
  const isWorkplaceSure = ref(true)
  function workIn(place: Partial<Workplace>) {
    for (const name of workplace) state[name] = text(place[name])
    if (state.switchFlag === '0') state.currentCustId ||= 'all'
    if (state.switchFlag === '1') state.currentStoreId ||= 'all'
    saveOldMer(state.currentCustId, state.currentCustName)
    isWorkplaceSure.value = true
  }

  function saveToken(answer: TokenData) {
    state.token = text(answer.token)
    state.tokenExpireTime = answer.tokenExpireTime
    state.refreshToken = text(answer.refreshToken)
    state.refreshTokenExpireTime = answer.refreshTokenExpireTime
    state.fingerFaceToken = text(answer.fingerFaceToken)
  }

  /** Another window of the app may have renewed this user's session, which ends the tokens here. False: it has not. */
  function takeNewerTokens() {
    const user = useUserStore()
    const old = parseRecord<Partial<typeof user>>(encryptedStorage.getItem('user'))
    if (old.FREE_LOGIN_TOKEN && old.CUST_LOGIN === user.CUST_LOGIN) user.FREE_LOGIN_TOKEN = old.FREE_LOGIN_TOKEN

    const stored = parseRecord<Partial<typeof state>>(localEncryptedStorage.getItem('v2-user'))
    const isNewer = stored.refreshToken && stored.refreshToken !== state.refreshToken
    if (!isNewer || stored.account !== state.account) return false
    Object.assign(state, { ...noTokens, ...pick(stored, Object.keys(noTokens)) })
    return true
  }

  /** Copies every member, known or not, but none over what belongs to the store itself. */
  function saveOldUserParams(record: object) {
    const user = useUserStore()
    for (const [name, value] of Object.entries(record)) {
      const isStoreOwn = /^[$_]/.test(name) || typeof Reflect.get(user, name) === 'function'
      if (!isStoreOwn) Reflect.set(user, name, value)
    }
  }

  return {
    ...toRefs(state),
    save,
    setAccount: write('account'),
    setCurrentAdminType: write('adminType'),
    setCurrentCustId: write('currentCustId'),
    setCurrentCustName: write('currentCustName'),
    setCurrentStoreId: write('currentStoreId'),
    setCurrentStoreName: write('currentStoreName'),
    setCurrentScTime: write('currentScTime'),
    setUserId: write('userId'),
    setStoreNum: write('storeNum'),
    setAvaCustNum: write('avaCustNum'),
    setFeeFlag: write('feeFlag'),
    setSwitchFlag: write('switchFlag'),
    setUserInfo,
    isWorkplaceSure,
    workIn,

    isAgreePriv: computed(() => state.privAgreeFlag === '1'),
    agreePriv(date = formatDate(clock.now(), 'YYYYMMDD')) {
      state.privAgreeFlag = '1'
      state.privAgreeTime = date
    },

    saveToken,
    takeNewerTokens,
    cleanToken: () => void Object.assign(state, noTokens),
    longToken: computed(() => state.refreshToken),
    longTokenExpireTime: computed(() => state.refreshTokenExpireTime),
    saveLongToken: (token: string) => void (state.refreshToken = token),

    isStoreAccount: computed(() => isStoreAccountWithRoleType(state.adminType)),
    isStoreAccountWithRoleType,
    isAssistantAccount: computed(() => ['01', '08'].includes(state.adminType)),
    isSingleMer: computed(() => count(state.storeNum) + count(state.avaCustNum) <= 1),
    havingManagerPwd: computed(() => state.havingAdminPwd),
    TP_Power: computed(() => state.userPower.TP_POWER),
    CUSTOMER_POWER: computed(() => state.userPower.CUSTOMER_POWER),

    onshowPage: computed(() => state.curOnShowPage),
    saveOnshowPage: (path: string) => void (state.curOnShowPage = path),
    saveBadgeNum: (n: number) => void (state.badgeNum = n),

    saveOldUserParams,
    saveOldAccountParams: (flags: object) => useAccountConfigStore().setAllStore(flags),
    saveOldMer,

    $reset,
  }
})

const userMark = () => EncryptionUtils.sm4.localEnc(useUserSession().account)

/** Why a user who was signed in in this window no longer is; nothing where he has left, or been told. */
export function lostSession() {
  if (!tabEncryptedStorage.getItem('isSignedIn')) return ''
  const { account } = parseRecord<{ account?: string }>(localEncryptedStorage.getItem('v2-user'))
  return account === useUserSession().account ? '未能自动登录，请重新登录' : '已有其他账号在本机登录，请重新登录'
}
export const leaveWindow = () => tabEncryptedStorage.setItem('isSignedIn', '')

/** For what is there for one user: what a window of another has stored counts as absent. */
export const ofUser = ({ getItem, setItem }: Entries): Entries => ({
  getItem(name) {
    const text = getItem(name)
    return parseRecord<{ user: string }>(text).user === userMark() ? text : ''
  },
  setItem: (name, text) => setItem(name, JSON.stringify({ ...parseRecord(text), user: userMark() })),
})

export const isStoreLogin = () => useUserSession().isStoreAccount
export const isOwnerLogin = () => useUserSession().adminType === '00'
export const isOwnerOrManagerLogin = () => ['00', '02'].includes(useUserSession().adminType)
