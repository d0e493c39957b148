import { StoreUtils, useUserStore } from '@/core/stores'
import { marker } from '@/kit/dialogs/marker'

/** What keeps dialogs away, for the user and the merchant or store of this moment. Phones hold these keys and forms. */
export function homeMarkers() {
  const { account, switchFlag, currentCustId: custId, currentStoreId: storeId } = StoreUtils.userStore
  const { CUST_LOGIN } = useUserStore()
  const scope = custId || storeId ? `,${switchFlag === '0' ? custId : storeId}` : ''
  return {
    reminders: marker(`HomeDialog_${account}${scope}`, 'YYYYMMDD'),
    cardReport: (merchant: string) => marker(`CUPReportDialog_${account},${merchant}`, 'YYYYMMDD'),
    feeNotice: marker(`PayFeeNoticePopupTime_${CUST_LOGIN},${custId}`, 'YYYY-M-D'),
    firstOffer: marker(`${account},${custId}_MSOpenShopFirstPopupTime`, 'YYYY-MM-DD'),
    lastOffer: marker(`${account},${custId}_MSOpenShopLastPopupTime`, 'YYYY-MM-DD'),
    /** holds the backend's time of the last doubt about the location */
    location: (time = '') => marker(`Loc${custId}`, time),
    plate: marker(`${custId}donot_remind_again_bind_plate_code`, '1'),
    /** holds a record: the day on which each advert was last due */
    adverts: (days = '') => marker(`popup-${account}`, days),
    interstitial: marker('STORE_VA_AD_TIME', 'YYYYMMDD'),
    popupBanner: marker(`${CUST_LOGIN}_isShowPopupBanner`, 'YYYY-MM-DD'),
  }
}
export type HomeMarkers = ReturnType<typeof homeMarkers>
