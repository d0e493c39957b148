import { settings } from '@/settings'
import { toast } from './feedback'
import { nativePlugin } from './native/plugins'

/** Opens a WeChat mini program; an empty path is its first page. */
export async function jumpToMiniProgram(userName: string, path: string) {
  const { app: appKey, link: universalLink } = settings.wechat
  const answer = await nativePlugin('qv-wx')?.jumpToApplets({
    appKey,
    universalLink,
    userName,
    path,
    miniProgramType: 0,
  })
  if (!answer || answer.code === 'fail') toast(answer?.msg ?? '跳转小程序失败')
}
