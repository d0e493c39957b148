/*
 * Takes a new user from the typed phone and password to the page that asks for the SMS code. A
 * submit runs the checks first, then sends the code, and only then navigates. The reactive form
 * holds what is typed, and `submit` reads it afresh at each call.
 */
import { reactive } from 'vue'
import { Api } from '@/core/api'
import { encryptLoginPassword } from '@/core/crypto'
import { StoreUtils } from '@/core/stores'
import { StringUtils } from '@/core/texts'
import { firstProblem } from '@/kit/forms/useForm'
import { navigateWithArgs } from '@/kit/navigation'
import { useSubmit } from '@/kit/submitting'
import { openInAppBrowser } from '@/shell/links/webPages'
import { settings } from '@/settings'

export const registrationAgreement = {
  name: '《用户注册协议》',
  open: () => openInAppBrowser(settings.registrationAgreement, '用户注册协议'),
}

/**
 * The order decides the message: an empty phone also fails the pattern, so the test for empty has
 * to come first.
 */
export const registrationProblem = (phone: string, password: string, agreed: boolean) =>
  firstProblem([
    [!phone, '请输入手机号'],
    [!StringUtils.reg.isPhone(phone), '请输入正确的手机号'],
    [!password, '请输入登录密码'],
    [!StringUtils.reg.strongPwdV812.test(password), '密码必须由8-12位数字、大小写字母组成，请更改后提交'],
    [!agreed, '请先阅读并同意用户注册协议'],
  ])

export async function sendRegistrationCode(phone: string) {
  // Awaited before the store hears of it, so a refused request is never noted as a sent SMS.
  await Api.request.useReqSendVerificationCode().runAsync({ loginName: phone, verificationType: '00' })
  StoreUtils.baseStore.sendSms(phone)
}

/** The form that the log-in page shows to a new user. It sends the code; the page that takes it makes the account. */
export function useRegistration(registered: (phone: string) => void) {
  const { submit } = useSubmit((phone: string, _password: string) => sendRegistrationCode(phone), {
    // `form` is declared further down; that works because this runs at a submit, when the constant
    // is already set.
    check: (phone, password): string | undefined => registrationProblem(phone, password, form.agreed),
    done: (_, account, password) =>
      navigateWithArgs({
        url: 'v2/pages/login/register',
        args: { account, password: encryptLoginPassword(password) },
        // The fields are emptied only when the register page hands back a result; until then they
        // keep what was typed.
        onResult() {
          form.registerPhone = form.registerPwd = ''
          registered(account)
        },
      }),
  })
  const form = reactive({
    registerPhone: '',
    registerPwd: '',
    agreed: false,
    submit: (): unknown => submit(form.registerPhone, form.registerPwd),
  })
  return form
}
