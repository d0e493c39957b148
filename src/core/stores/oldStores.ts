import { defineStore } from 'pinia'
import { computed, reactive, ref, toRefs } from 'vue'
import { encryptedStorage, persist, pick, tabEncryptedStorage } from './persist'

const signedOut = () => ({
  CUST_LOGIN: '',
  FREE_LOGIN_TOKEN: '',
  /** "0" owner, "1" staff; the previous version of the app may have left "3" or "4" */
  LOGIN_TYPE: '0',
  ROLE_TYPE: '',
  SHOW_PVR: '',
  SHOW_KMT: '',
  SK_POWER: '1',
  TXN_POWER: '1',
  TX_POWER: '1',
  REF_POWER: '1',
  REPORT_POWER: '',
  ADD_POWER: '',
  POST_POWER: '0',
  CASH_POWER: '0',
  currentMerchant: { id: 'all', name: '全部商户' },
})

/** The signed-in user as the older API knows him. */
export const useUserStore = defineStore('user', () => {
  const state = reactive(signedOut())
  const kept = ['CUST_LOGIN', 'FREE_LOGIN_TOKEN', 'LOGIN_TYPE']
  const save = persist('user', state, encryptedStorage, kept, undefined, () => {
    const own = tabEncryptedStorage.getItem('user')
    if (own && own !== state.CUST_LOGIN) Object.assign(state, signedOut(), { CUST_LOGIN: own })
  })
  const { currentMerchant: _, ...texts } = signedOut()

  return {
    ...toRefs(state),
    save,
    /** "1" a clerk, "2" other staff, "0" the owner */
    isClerkOrStoreManagerLogin: computed(() => {
      if (state.LOGIN_TYPE !== '1') return '0'
      return state.ROLE_TYPE === '01' ? '1' : '2'
    }),
    setAllStore: (record: object) => void Object.assign(state, pick(record, Object.keys(texts))),
    $reset: () => void Object.assign(state, signedOut(), { CUST_LOGIN: state.CUST_LOGIN }),
  }
})

const accountFlags = () => ({
  BILL_CLOSE_FLAG: '1',
  VBOX_BROAD: '1',
  SPEECH_CLOSE_FLAG: '1',
  HAS_VBOX_FLAG: '0',
  FEE_FLAG: '0',
  POS_PARA_VALUE_FEE_FLAG: '',
  SC_OPEN_NUM: '',
  SC_NUM: '',
  CUST_SUM_NUM: '',
  IS_HANDOVER: '',
  IS_CTK: '',
  BT_SHOW: '',
  IS_RESERVE: '',
  IS_SP_SHOW: '',
  HAS_SEC_CUS: '',
  SINGLE_TINY: '',
  HAS_SPOS: '',
  BATCH_STATUS: '0',
  HAS_CUS_ACC: '',
  IS_ZERO_ENJOY: '',
  IS_ACT_SHOW: '',
  IS_VENNA_WHITE: '',
  IS_VENNA_BUY: '',
  SHOW_PVR: '1',
  CUST_ALL_FLAG: '',
})

/** The merchant's flags from the older API's account answer; nothing of them outlives the run. */
export const useAccountConfigStore = defineStore('accountConfigStore', () => {
  const state = reactive(accountFlags())
  /** until an answer has brought them, the flags are only defaults */
  const isLoaded = ref(false)
  return {
    ...toRefs(state),
    isLoaded,
    setAllStore(record: object) {
      Object.assign(state, pick(record, Object.keys(state)))
      isLoaded.value = true
    },
    $reset() {
      Object.assign(state, accountFlags(), { SHOW_PVR: '' })
      isLoaded.value = false
    },
  }
})

const switches = () => ({
  TMRAPP_APPLY_TWO_TYPES: '',
  TMRAPP_APPLY_BQIYE: '',
  TMRAPP_CDXIEYI_TANCHUANG: '',
  TMRAPP_APPLY_GUDINGRUKOU: '',
  TMRAPP_APPLY_XIAOWEI_RENGONG: '',
  RATE_DETAILS_DISPLAY: '',
})
export const usePubConfigKeyStore = defineStore('pubConfigKey', () => {
  const state = reactive(switches())
  return {
    ...toRefs(state),
    setStore: (name: string, value: string) => void Object.assign(state, pick({ [name]: value }, Object.keys(state))),
    $reset: () => void Object.assign(state, switches()),
  }
})
