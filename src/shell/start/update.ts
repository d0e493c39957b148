import { Api } from '@/core/api'
import { useKeyValueStore } from '@/core/stores'
import { toast } from '@/platform/feedback'
import { deviceUtils } from '@/platform/device'
import { openLink } from '@/platform/links'
import { isIos } from '@/platform/system'

/** What the backend tells of a newer version. */
export interface UpdateNotice {
  /** "0" the user must update */
  isForce?: string
  /** "1" to be shown; a forced one is shown in any case */
  showType?: string
  /** "2" the user may silence it */
  remindWay?: string
  /** name of the new version */
  outsizeVersion?: string
  /** lines, separated by "|" */
  content?: string
  /** the store's page */
  jumpUrl?: string
  /** set by callers that show forced notices only */
  isWorkbenches?: boolean
}

export const useVersionCheck = () => ({ async650015: Api.request.reqCheckUpdVerson<UpdateNotice | undefined> })

const silenced = 'updPromptsVersion'
export const silenceVersion = (version = '') => useKeyValueStore().setStore(silenced, version)

export const isForced = (notice: UpdateNotice) => notice.isForce === '0'
export const isSilenceable = (notice: UpdateNotice) => notice.remindWay === '2'

export function isShown(notice: UpdateNotice) {
  if (notice.showType !== '1' && !isForced(notice)) return false
  if (isSilenceable(notice) && useKeyValueStore().getStore(silenced) === notice.outsizeVersion) return false
  return isForced(notice) || !notice.isWorkbenches
}

export const noteLines = ({ content = '' }: UpdateNotice) => content.replace(/^\|/, '').replaceAll('|', '\n')

export function openStoreLink(url?: string) {
  if (!url) toast('未检测到相关版本数据')
  else if (isIos()) deviceUtils.openOutsideWeb(url, '跳转AppStore', { fail: (msg) => toast(`${msg}跳转失败`) })
  else void openLink(url).then(({ code, msg }) => code === 'success' || toast(msg))
}
