import { defineStore } from 'pinia'
import { reactive, toRefs } from 'vue'
import { localEncryptedStorage, persist } from './persist'
import { ofUser } from './userSession'

/** What a merchant applies with, and the package that it applies for. */
interface Application {
  CUST_ID?: string
  DETAIL_ID?: string
  REF_NAME?: string
  BUS_NAME?: string
  BUS_NO?: string
  CRED_NO?: string
  PROV_NAME?: string
  CITY_NAME?: string
  AREA_NAME?: string
  BUS_ADDR?: string
  PHONE?: string
  /** the edition, "1" to "4" */
  PACKAGE_VERSION?: string
  /** "1" valid, "2" waiting to take effect, "3" expired, "4" cancelled, "5" terminated */
  SERVICE_STATUS?: string
  CHARGE_TIME?: string
  CHARGE_TXAMT?: string
}

/** Where a merchant stands with the store service package. */
export interface ServiceRecord extends Application {
  PROV_ID?: string
  CITY_ID?: string
  AREA_ID?: string
  LONGITUDE?: string
  LATITUDE?: string
  /** "1" has never paid for it, and is offered the trial */
  IS_NEW_CUST?: string
  MODE_STATUS?: string
  /** "1": the merchant has been told that the audit has failed */
  IS_CHK?: string
  PACKAGE_ID?: string
  /** "1" withdraws on the same day, so that no takings may be left for the fee */
  IS_D0?: string
}

/** One application and the term that came of it. */
export interface OrderDetail extends Application {
  PACKAGE_VERSION_STR?: string
  BILLING_MODEL?: string
  BILLING_MODEL_STR?: string
  BUILDING_AREA?: string
  /** "0" under audit, "1" passed, "2" failed */
  AUDIT_STATUS?: string
  OPEN_TIME?: string
  SERVICE_DEADLINE_TIME?: string
  POLICY_NUMBER?: string
  /** "0" off, "1" by month, "2" by year */
  AUTO_RENEWAL?: string
  REMARK?: string
  /** fees waived in a month, and in the whole term */
  SUB_MONTH_DATE?: string
  SUB_MONTH_NUM?: string
  SUB_YEAR_DATE_START?: string
  SUB_YEAR_DATE_END?: string
  SUB_YEAR_NUM?: string
  /** the application for an upgrade of this term */
  DETAIL_ID_SJ?: string
  AUDIT_STATUS_SJ?: string
  /** "1" charged */
  BILLING_STATUS_SJ?: string
  IS_CHK_SJ?: string
  CHARGE_TIME_SJ?: string
  CHARGE_TXAMT_SJ?: string
}

const empty = () => ({
  CURRENT_MER_MENUPARAM: {} as ServiceRecord,
  orderDetailInfo: {} as OrderDetail,
  isMoreMerchant: false,
  /** a package runs: a new application is an upgrade of it */
  isUpdate: false,
})

/** The merchant that the pages of the store service package are about. */
export const useOpenShopStore = defineStore('openShopStoreKEY', () => {
  const state = reactive(empty())
  persist('openShopStoreKEY', state, ofUser(localEncryptedStorage))
  return {
    ...toRefs(state),
    setAllStore: (record: ServiceRecord) => void (state.CURRENT_MER_MENUPARAM = record),
    setOrderDetail: (order: OrderDetail) => void (state.orderDetailInfo = order),
    $reset: () => void Object.assign(state, empty()),
  }
})
