import { StoreUtils } from '@/core/stores'
import { ask, notice } from '@/kit/dialogs'
import { app } from '@/platform/pages'
import { setMainType } from './changes'
import type { Form } from './form'

const title = '温馨提示'

/** What a question mark explains is in the backend's dictionary. */
export const prompt = (code: string, align?: 'left') => () => {
  const { valueOne, text = '' } = StoreUtils.multiSubListsStore.getModel('AGENT_PROMPT', code)
  return notice(text.replaceAll('\\n', '\n'), { title: valueOne || title, align })
}

/** "1" the authorisation letter, "2" its proof, "3" a unit's letter */
export const template = (type: string) => () =>
  app.open('v2/pages/onboarding/authorizationExample', { query: { type } })

/** An individual business is no company. */
export async function checkBusName(form: Form) {
  const { busType, busName } = form.draft.main
  if (busType !== '1' || !busName.includes('公司')) return
  const content = '商户名称以“公司”结尾,主体类型须为“企业”,是否切换主体类型'
  if ((await ask({ title, content, confirmText: '确定' })) === 'confirm') setMainType(form, '2')
}
