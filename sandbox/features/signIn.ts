import { powersOf } from '../data/rights.ts'
import { userDetail } from '../data/userDetail.ts'
import type { Db, Session, User } from '../data/types.ts'
import { user as newUser, signInCodes } from '../data/users.ts'
import { api, guestApi, refuse, type Guest } from '../handlers.ts'
import { des } from '../protocols/ciphers.ts'
import { findToken, newTokens, oldToken, spend, startSession } from '../sessions.ts'
import { sendSmsCode, useSmsCode } from '../smsCodes.ts'
import { table } from '../tables.ts'

const expired = () => refuse('641001', '登录已过期，请重新登录')

const findUser = (db: Db, loginName: string) => db.users.find((user) => user.loginName === loginName)

/** The record of the older API, with its own token. */
function oldRecord({ db, now }: Guest, session: Session) {
  const { user } = session
  return {
    CUST_LOGIN: user.loginName,
    FREE_LOGIN_TOKEN: oldToken(db, session, now),
    LOGIN_TYPE: user.adminType === '00' ? '0' : '1',
    ROLE_TYPE: user.adminType,
    SHOW_PVR: '0',
    SHOW_KMT: '0',
    ...powersOf(user),
  }
}

/** What every sign-in and refresh answers. */
const signedIn = (guest: Guest, session: Session) => ({
  ...userDetail(guest.db, session.user),
  ...newTokens(guest.db, session, guest.now),
  oldJsonString: JSON.stringify(oldRecord(guest, session)),
})

function mayEnter({ signInCode }: User) {
  if (signInCode) throw refuse(signInCode, signInCodes[signInCode]!)
}

function enter(guest: Guest, user: User) {
  mayEnter(user)
  return signedIn(guest, startSession(guest.db, user, guest.device))
}

guestApi('/login/authAppLogin', (guest) => {
  const { loginName, userPassword, verificationCode, verificationType } = guest.p
  const user = findUser(guest.db, loginName)
  // with an SMS code the password may be missing: after a biometric sign-in there is none
  const password = userPassword && des.decrypt(userPassword)
  if (!user || (password ? password !== user.password : !verificationCode)) {
    throw refuse('120801', '登录账号或密码错误，请重新输入')
  }
  if (verificationCode) {
    useSmsCode(guest, user.userTel, verificationType, verificationCode)
    if (user.signInCode === '120808' || user.signInCode === '120809') user.signInCode = ''
  }
  return enter(guest, user)
})

guestApi('/login/loadFingerAuth', (guest) => {
  const token = findToken(guest.db, 'biometric', guest.p.unionCode, guest.now)
  if (!token || token.session.user.loginName !== guest.p.loginName) throw expired()
  return enter(guest, token.session.user)
})

guestApi('/login/refreshToken', (guest) => {
  const token = findToken(guest.db, 'refresh', guest.p.refreshToken, guest.now)
  if (!token || token.session.ended) throw expired()
  mayEnter(token.session.user)
  spend(token, guest.now)
  return signedIn(guest, token.session)
})

guestApi('/auth/oldRefreshToken', (guest) => {
  const token = findToken(guest.db, 'old', guest.p.token, guest.now)
  if (!token || token.session.user.loginName !== guest.p.loginName) throw expired()
  return enter(guest, token.session.user)
})

guestApi('/login/sendSms', (guest) => {
  const { loginName, verificationType } = guest.p
  if (verificationType === '00') mustBeNew(guest.db, loginName)
  return sendSmsCode(guest, findUser(guest.db, loginName)?.userTel ?? loginName, verificationType)
})

/** how many have registered, so that no id comes twice */
const registered = table('registered', () => ({ count: 0 }))

function mustBeNew(db: Db, phone: string) {
  if (!/^1\d{10}$/.test(phone)) throw refuse('120816', '请输入正确的手机号')
  if (findUser(db, phone)) throw refuse('120817', '该手机号已注册，请直接登录')
}

/** An owner without merchants. */
guestApi('/login/authAppRegister', (guest) => {
  const { db, now, p } = guest
  mustBeNew(db, p.loginName)
  useSmsCode(guest, p.loginName, '00', p.verificationCode)
  const own = { loginName: p.loginName, userTel: p.loginName, password: des.decrypt(p.userPassword), adminPassword: '' }
  db.users.push(newUser(90_000 + ++registered(db).count, '', '00', { ...own, addedAt: now.valueOf() }))
})

api('/login/logout', ({ db, session }) => {
  db.tokens = db.tokens.filter((token) => token.session !== session)
})
