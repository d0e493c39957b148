import { settings } from '@/settings'
import { appTheme } from '@/theme'
import { present } from './native/host'
import { storage } from './storage'
import { exitApp, isAndroid } from './system'

const key = 'privacyPrompt'
const { appName } = appTheme

/** The request for consent: the words before and after the link to the policy. */
export const privacyLink = '《用户隐私政策条款》'
export const privacyWords = [
  `我们非常重视您的隐私保护和个人信息保护，${appName}APP所收集的信息仅用于为您提供优质的服务体验。在使用${appName}服务前，请认真阅读 `,
  ` 的全部内容，如您点击阅读并同意，我们会严格按照条款来使用并保护您的个人信息。若您对条款内容存在任何异议，可点击拒绝以中止使用${appName}服务。同时，若您同意隐私条款，后续可在APP内通过“我的”-“设置”路径，查阅用户隐私协议政策条款。`,
] as const

export const isPrivacyPromptAccepted = () => storage.get(key) === 'accepted'

/** Android asks by itself, before the first page of the first run; without consent the app ends. */
export async function askForPrivacyConsent() {
  if (!isAndroid() || isPrivacyPromptAccepted()) return
  const agreed = await present(() => import('./native/PhoneDialog.vue'), {
    title: '隐私政策',
    text: `　　${privacyWords[0]}`,
    link: { text: privacyLink, url: settings.privacyPolicy },
    more: privacyWords[1],
    refuse: '拒绝',
    accept: '阅读并同意',
  })
  if (agreed) return storage.set(key, 'accepted')
  exitApp()
  await new Promise(() => {}) // no page opens any more
}
