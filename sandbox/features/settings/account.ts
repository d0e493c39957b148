/*
 * Switches the display of fees and closes accounts. Closing is checked twice, once when the user
 * asks whether it is possible and again when it is done, since a merchant's risk status may have
 * changed in between.
 */
import { menuLine } from '../../data/menus.ts'
import { merchantsOf } from '../../data/scope.ts'
import type { User } from '../../data/types.ts'
import { api, done, refuse, type SignedIn } from '../../handlers.ts'
import { useSmsCode } from '../../smsCodes.ts'
import { profileOf } from '../merchants/profiles.ts'

menuLine('TMR_JYGJ_DPGL', 'TMR_JYGJ_DPGL_ZBSZ|账本设置|settings|/v2/pages/settings/books/BookSettings|m')

api('/setting/changeFeeFlag', ({ user, p }) => {
  if (!['0', '1'].includes(p.status)) throw refuse('121801', '开关状态不正确')
  user.accountFlags.FEE_FLAG = p.status
})

function mustBeClosable({ db, user }: SignedIn) {
  if (user.adminType !== '00') throw refuse('121802', '仅老板账号可申请注销')
  const isAtRisk = merchantsOf(db, user).some((merchant) => profileOf(db, merchant).custStatus === '1')
  if (isAtRisk) throw refuse('121803', '名下商户存在风险，暂不能注销')
}

api('/setting/checkLogOff', mustBeClosable)

/** The owner goes with his staff, and with every token of theirs. */
api('/setting/logOff', (context) => {
  const { db, user: owner, p } = context
  mustBeClosable(context)
  useSmsCode(context, owner.userTel, '06', p.verificationCode)
  // Staff are recognised by a `bossId` that names the owner. The same test serves users and
  // sessions, so it must run on both lists or a removed user would stay signed in.
  const stays = (user: User) => user !== owner && user.bossId !== owner.userId
  db.users = db.users.filter(stays)
  db.tokens = db.tokens.filter(({ session }) => stays(session.user))
  return done('您的账号已注销，感谢您的使用')
})
