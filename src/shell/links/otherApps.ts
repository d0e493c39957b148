import { Api } from '@/core/api'
import { toast } from '@/platform/feedback'
import { openLink } from '@/platform/links'

/** The apps that a web page may open, by how their addresses begin. */
export const otherApps: Record<string, string> = {
  'imeituan://': '美团',
  'openApp.jdMobile://': '京东',
  'taobao://': '淘宝',
  'lychee://': '同程',
  'eleme://': '饿了么',
  'diditaxi://': '滴滴',
  'xhsdiscover://': '小红书',
  'pinduoduo://': '拼多多',
  'snssdk1128://': '抖音',
  'alipays://': '支付宝',
  'alipay://': '支付宝',
}

/**
 * Only what the backend allows at this moment opens, and only while the asking page is on top; else nothing happens.
 * True: it was tried.
 */
export async function openOtherApp(url: string, page: { isOnTop: boolean }) {
  const codes = Api.request.useReqMulSystemCode<{ APP_OPEN_APP_NAME?: object } | undefined>({
    hideLoading: true,
    hideToast: true,
  })
  const allowed = await codes.runAsync({ keys: ['APP_OPEN_APP_NAME'] }).then(
    ({ data }) => Object.keys(data?.APP_OPEN_APP_NAME ?? {}),
    () => [],
  )
  if (!page.isOnTop || !allowed.some((beginning) => url.startsWith(beginning))) return
  const { code } = await openLink(url)
  const name = Object.entries(otherApps).find(([beginning]) => url.startsWith(beginning))?.[1]
  if (code !== 'success') toast(`未安装${name}，请安装${name}后再试`)
  return true
}
