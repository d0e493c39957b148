import { useGMDouyinStoreList } from '@/core/old-api'
import { codeInfo, type CodeTable, type Info } from '@/kit/rows'

/** How a merchant stands with Douyin. */
export interface Link {
  CUST_ID: string
  CUST_NAME?: string
  POI_ID?: string
  POI_NAME?: string
  STATUS?: string
}

export interface DouyinStore {
  POI_ID: string
  POI_NAME?: string
  ADDR?: string
  LAT?: string
  LON?: string
}

/** What the entry page hands to the confirmation. */
export interface Found {
  CUST_ID: string
  stores: DouyinStore[]
}

export const tabs = [
  { title: '全部', GL_STATUS: '' },
  { title: '已关联', GL_STATUS: '1' },
  { title: '未关联', GL_STATUS: '0' },
  { title: '关联失败', GL_STATUS: '2' },
]

export const listStates: CodeTable = { 0: ['未关联', 'quiet'], 1: ['关联成功', 'good'], 2: ['关联失败', 'bad'] }

/** The detail knows why a link has failed. */
const reasons = {
  4: '无效数据',
  5: '重复提交',
  6: '抖音poiid已被其它第三方id匹配',
  7: '三方id已匹配上其它抖音poiid',
  8: '超过每日匹配数量限制',
  9: '经纬度填写错误',
}

export const linkRows = (link: Link): Info[] => [
  { label: '商户编号', value: link.CUST_ID },
  { label: '商户名称', value: link.CUST_NAME },
  { label: '抖音门店ID', value: link.POI_ID },
  { label: '抖音门店名称', value: link.POI_NAME },
  { label: '关联结果', tone: 'bad', ...codeInfo({ ...listStates, ...reasons }, link.STATUS, '关联失败') },
]

export const keyOf = (link: Link) => link.CUST_ID

/** `CUST_PRAMS` is a merchant's number, or a part of its name. */
export function useLinks() {
  const { runAsync } = useGMDouyinStoreList<{ DATA?: Link[] }>()
  return async (PAGENUM: number, G_NUMPERPAG: number, among: { GL_STATUS?: string; CUST_PRAMS: string }) => ({
    rows: (await runAsync({ PAGENUM, G_NUMPERPAG, ...among })).DATA ?? [],
  })
}
