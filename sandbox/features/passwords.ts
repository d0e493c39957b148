import type { User } from '../data/types.ts'
import { api, guestApi, refuse, type Fields, type Guest } from '../handlers.ts'
import { des } from '../protocols/ciphers.ts'
import { sendSmsCode, useSmsCode } from '../smsCodes.ts'

function accountOf({ db, p }: Guest) {
  const user = db.users.find(({ loginName }) => loginName === p.loginName)
  if (!user) throw refuse('120811', '该手机号尚未注册')
  return user
}

/** Puts a new password in the place of the old one, which the caller has proved to know, or does not need. */
function change(user: User, which: 'password' | 'adminPassword', p: Fields) {
  const password = des.decrypt(p.newPassword)
  if (password === user[which]) throw refuse('120813', '新密码不能与旧密码相同')
  user[which] = password
}

function proveOld(user: User, which: 'password' | 'adminPassword', p: Fields) {
  if (user[which] && (!p.oldPassword || des.decrypt(p.oldPassword) !== user[which])) {
    throw refuse('120812', '旧密码错误，请重新输入')
  }
}

guestApi('/common/checkSecret', ({ p }) => {
  const isWeak = /(.)\1\1/.test(p.secret) || p.secret.includes(p.loginName.slice(-6))
  if (isWeak) throw refuse('120814', '密码过于简单，请勿使用连续相同字符或手机号')
})

api('/setting/sendSms', (guest) => sendSmsCode(guest, guest.user.userTel, guest.p.verificationType))

/** Forgotten, before signing in. */
guestApi('/login/forgetPwdUpdate', (guest) => {
  const user = accountOf(guest)
  useSmsCode(guest, user.userTel, '01', guest.p.verificationCode)
  change(user, 'password', guest.p)
})

/** Due, as the log-in has said: nobody is signed in yet. */
guestApi('/login/updateUserPassword', (guest) => {
  const user = accountOf(guest)
  proveOld(user, 'password', guest.p)
  change(user, 'password', guest.p)
  if (user.signInCode === '120810') user.signInCode = ''
})

api('/setting/updateUserPassword', ({ user, p }) => {
  proveOld(user, 'password', p)
  change(user, 'password', p)
})

api('/setting/resetUserPassword', (guest) => {
  useSmsCode(guest, guest.user.userTel, '04', guest.p.verificationCode)
  change(guest.user, 'password', guest.p)
})

/** The manager password: owners prove themselves by SMS, staff by the old one, if there is one. */
api('/setting/resetAdminPassword', (guest) => {
  if (guest.user.adminType !== '00') throw refuse('120815', '仅老板账号可重置管理员密码')
  useSmsCode(guest, guest.user.userTel, '05', guest.p.verificationCode)
  change(guest.user, 'adminPassword', guest.p)
})

api('/setting/updateAppAdminPassword', ({ user, p }) => {
  proveOld(user, 'adminPassword', p)
  change(user, 'adminPassword', p)
})
