import { Api } from '@/core/api'
import { StoreUtils } from '@/core/stores'
import { toast } from '@/platform/feedback'
import { openLink } from '@/platform/links'
import { isAndroid } from '@/platform/system'
import { openInAppBrowser } from '@/shell/links/webPages'

export interface LinkRecord {
  custId: string
  busName?: string
  /** "1" linked */
  bindStatus?: string
  /** the store at Meituan, once it is linked */
  storeId?: string
  storeName?: string
  /** a code of `businessTypes` */
  businessType?: string
  businessInfoVal?: string
}

export const businessTypes = 'THIRD_PARTY_BUSINESS_TYPE'
/** the business type of a record that names none */
export const catering = '1'
export const businessTypeText = (code = '') => StoreUtils.multiSubListsStore.getText(businessTypes, code)

export const isLinked = ({ bindStatus }: LinkRecord) => bindStatus === '1'

export const askLinks = (params: object) => Api.request.getMhtBindList<LinkRecord[]>().runAsync(params)

/** The pages for catering work only in the phone's own browser. */
export async function openMeituanUrl(businessType: string, url: string) {
  if (businessType !== catering) return openInAppBrowser(url, '美团关联', { showHeader: true })
  const { code, msg = '' } = await openLink(url, { label: isAndroid() ? undefined : '跳转外部浏览器' })
  if (code !== 'success') toast(`${msg}跳转失败`)
}
