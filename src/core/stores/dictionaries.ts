import { defineStore } from 'pinia'
import { computed, reactive, shallowReactive, toRefs } from 'vue'
import { localEncryptedStorage, persist } from './persist'

export interface SystemCodeEntry {
  code: string
  text: string
  valueOne?: string
  valueTwo?: string
  remark?: string
  /** its place in its group */
  codeSort?: string
}
type SystemCodes = Record<string, Record<string, SystemCodeEntry> | undefined>

const codeGroups = [
  'TMRAPP_SWITCH',
  'MERCHANT_ROLE_TYPE',
  'ACCOUNT_TYPE',
  'TASK_TYPE',
  'USR_STATUS',
  'APP_MRCH_PAY_ICON',
  'APP_MRCH_TRADE_PAY_TYPE',
  'BUS_TYPE',
  'CRET_TYPE',
  'CERT_TYPE',
  'ACCOUNT_TYPE',
  'BENEFICIAR_TYPE',
  'AGENT_PROMPT',
  'DEAL_STATUS',
  'MER_RECT_TYPES',
  'MERCHANT_GLOBAL_CONFIG',
  'TMR_OPERATION_REPORT',
  'Reward_Program',
  'TMR_ACTIVITY_STATUS',
  'TMR_ACTIVITY_NODE_STATUS',
  'THIRD_PARTY_BUSINESS_TYPE',
  'HIDE_NAV_LIST',
  'O_ORDER_STATUS',
  'INVOICE_TIME_TYPE',
  'MER_INVOICE_LIMIT',
  'TMR_APP_PROMPT',
]

/** The backend's code tables, group by group. Pages reach them as `StoreUtils.multiSubListsStore`. */
export const useMultiSubLists = defineStore('multiSubLists', () => {
  // thousands of entries, always replaced as a whole: Vue need not watch each of them
  const state = shallowReactive({ responseData: { value: {} as SystemCodes } })
  persist('multiSubLists', state, localEncryptedStorage)

  const entries = (group: string) => state.responseData.value?.[group] ?? {}
  const getSwitchValueOne = (code: string, group = 'TMRAPP_SWITCH') => entries(group)[code]?.valueOne === '1'
  return {
    ...toRefs(state),
    requestKeys: codeGroups,
    getText: (group: string, code: string) => entries(group)[code]?.text ?? '',
    getImageUrl: (group: string, code: string) => entries(group)[code]?.valueOne,
    getSwitchValueOne,
    getModel: (group: string, code: string): Partial<SystemCodeEntry> => entries(group)[code] ?? {},
    /** whole numbers first, then the other codes as they were received */
    getModelList: (group: string) => Object.values(entries(group)),
    /** signing in with fingerprint or face is offered at all */
    fingerFaceSwitch: computed(() => getSwitchValueOne('TMRAPP_FINGER_FACE_SWITCH')),
    $reset: () => void (state.responseData = { value: {} }),
  }
})

export interface PosParam {
  posParaCode: string
  posParaValue: string
}

/** Pages reach them as `StoreUtils.posSublistsStore`. */
export const usePosSubLists = defineStore('storeSystemSubLists', () => {
  const state = reactive({ responseData: { value: [] as PosParam[] } })
  persist('storeSystemSubLists', state, localEncryptedStorage)
  return {
    ...toRefs(state),
    requestKeys: ['TMRAPP_APPLY_GUDINGRUKOU', 'RATE_DETAILS_DISPLAY'],
    getText: (code: string) => state.responseData.value?.find((p) => p.posParaCode === code)?.posParaValue ?? '',
  }
})
