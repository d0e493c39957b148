import { Api } from '@/core/api'
import { encryptLoginPassword } from '@/core/crypto'
import { endSession } from '@/core/session'
import { isOwnerLogin, StoreUtils } from '@/core/stores'
import { StringUtils } from '@/core/texts'
import { loadUserDetail, userChanged } from '@/core/userDetail'
import type { Query } from '@/platform/pages'

/** What the user has typed. */
interface Typed {
  phone: string
  code: string
  oldPwd: string
  newPwd: string
  againPwd: string
}
type Send = (typed: Typed) => Promise<unknown>

interface PasswordForm {
  /** for a user who is not signed in: a session that has expired must not close his form */
  isGuests?: boolean
  title?: string
  /** in the page, in place of a title */
  heading?: string
  /** has a code by SMS; it goes to the phone that is typed, or else to the account's own */
  sendCode?: Send
  typesPhone?: boolean
  asksOld?: boolean
  hint: string
  strength: { pattern: RegExp; errorMessage: string }
  /** taken out of what is typed as the new password */
  filter?: RegExp
  /** whose new password the backend judges first; a manager password is not judged */
  judgedFor?: (typed: Typed) => string
  change: Send
  /** after a lost answer; only of a first password can the backend tell */
  isSet?: () => Promise<boolean>
  success: string
  done?: () => void
  /** milliseconds until the page goes back */
  backAfter?: number
}

const { request } = Api
const { strongPwdV812, strongPwdV820, notNumber } = StringUtils.reg
const account = () => StoreUtils.userStore.account

const letters = (length: string, pattern: RegExp) => ({
  pattern,
  errorMessage: `密码必须由${length}位数字、大小写字母组成，请更改后提交`,
})
const upTo12 = letters('8-12', strongPwdV812)

const signInAnew = {
  hint: '8-12位数字和大小写字母组成',
  judgedFor: account,
  success: '修改成功，请重新登录',
  done: endSession,
}
const hasManagerPassword = () => StoreUtils.userStore.havingManagerPwd === '1'
const managerPassword = () => ({
  title: '设置管理员密码',
  hint: '请输入6位数字密码',
  filter: notNumber,
  strength: { pattern: /^\d{6}$/, errorMessage: '管理员密码长度为6位' },
  isSet: StoreUtils.userStore.havingManagerPwd === '0' ? () => loadUserDetail().then(hasManagerPassword) : undefined,
  success: '修改成功',
  /** the next change asks for this one, also before the user's details load again */
  done() {
    StoreUtils.userStore.havingAdminPwd = '1'
    userChanged()
  },
  backAfter: 1000,
})

const sendOwnCode = (verificationType: string) => () => request.useReqSendCodeWithToken().runAsync({ verificationType })
const newPassword = ({ newPwd }: Typed) => ({ newPassword: encryptLoginPassword(newPwd) })
const bothPasswords = (typed: Typed) => ({ oldPassword: encryptLoginPassword(typed.oldPwd), ...newPassword(typed) })

const BossPage = (): PasswordForm => ({
  ...managerPassword(),
  sendCode: sendOwnCode('05'),
  change: (typed) => request.useReqMgrPwd().runAsync({ verificationCode: typed.code, ...newPassword(typed) }),
})

function StaffPage(): PasswordForm {
  const asksOld = hasManagerPassword()
  const passwords = asksOld ? bothPasswords : newPassword
  return {
    ...managerPassword(),
    asksOld,
    change: (typed) => request.useReqUpdateMgrPwd().runAsync(passwords(typed)),
  }
}

/** Each page's form, made when the page opens. */
export const passwordForms = {
  'forget-pwd': (): PasswordForm => ({
    isGuests: true,
    heading: '找回密码',
    typesPhone: true,
    sendCode: ({ phone }) =>
      request.useReqSendVerificationCode().runAsync({ loginName: phone, verificationType: '01' }),
    hint: '8-12位数字、大小写字母',
    strength: upTo12,
    judgedFor: ({ phone }) => phone,
    change: (typed) =>
      request
        .useReqForgetPwd()
        .runAsync({ loginName: typed.phone, verificationCode: typed.code, ...newPassword(typed) }),
    success: '密码修改成功',
    backAfter: 300,
  }),

  /** With `isLogin` "1" the backend demands it before it lets the user in. */
  'update-pwd': ({ isLogin, loginName = '' }: Query): PasswordForm => ({
    ...signInAnew,
    title: '修改登录密码',
    asksOld: true,
    strength: letters('8-20', strongPwdV820),
    ...(isLogin === '1'
      ? {
          isGuests: true,
          judgedFor: () => loginName,
          change: (typed) => request.useReqLoginUpdatePwd().runAsync({ loginName, ...bothPasswords(typed) }),
        }
      : { change: (typed) => request.useReqUpdatePwd().runAsync(bothPasswords(typed)) }),
  }),

  'reset-pwd': (): PasswordForm => ({
    ...signInAnew,
    title: '重置登录密码',
    sendCode: sendOwnCode('04'),
    strength: upTo12,
    change: (typed) => request.useReqResetPwd().runAsync({ verificationCode: typed.code, ...newPassword(typed) }),
  }),

  'update-manager-pwd': () => (isOwnerLogin() ? BossPage() : StaffPage()),
}
