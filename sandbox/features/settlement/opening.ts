/*
 * Opens withdrawal for a merchant, on an identity already verified or on a passed face check, and
 * takes appeals and code-plate applications. Both ways of opening end in `hindrance(terms) ??
 * open(terms)`, so a code-plate merchant without a granted application gets an explanation instead
 * of being opened.
 */
import { hasFacePassed } from '../../faceChecks.ts'
import { api, refuse } from '../../handlers.ts'
import { accountOf, canWithdraw, type Terms } from './terms.ts'

/** The answer for a merchant with a code plate only, until its application is granted. */
function hindrance({ plateOnly, application }: Terms) {
  if (!plateOnly || application?.status === '03') return undefined
  return application
    ? { orApply: '2', d0OpenValue: '当前商户已提交开通申请，可查看申请进度' }
    : { orApply: '1', d0OpenValue: '纯码牌商户需入网满30天且交易正常，当前商户不符合开通条件' }
}

function open(terms: Terms) {
  // A minimum set earlier survives reopening; only a blank one becomes "1".
  Object.assign(terms, { t0d0: '0', txAmountSwitchD0: '0', txAmountD0: terms.txAmountD0 || '1', authStatus: '1' })
  return { orApply: '0', authResult: '1' }
}

api('/risk/mhtD0Manage/applyD0', (context) => {
  const { terms } = accountOf(context)
  if (terms.isInWhite !== '1' && terms.isPolAuth !== '1') throw refuse('150520', '请先完成结算人身份认证')
  return hindrance(terms) ?? open(terms)
})

api('/risk/mhtD0Manage/faceOpenD0PreCheck', (context) => ({
  authResult: canWithdraw(accountOf(context).terms) ? '1' : '0',
}))

api('/risk/mhtD0Manage/faceOpenD0', (context) => {
  const { terms } = accountOf(context)
  if (!hasFacePassed(context.db, context.p.termNo)) return { orApply: '0', authResult: '0' }
  return hindrance(terms) ?? open(terms)
})

api('/risk/mhtD0Manage/faceOpenD0Appeal', (context) => {
  const { terms } = accountOf(context)
  if (!context.p.usrAuthImg) throw refuse('150521', '请上传人脸照片')
  if (terms.authStatus === '0') throw refuse('150522', '申诉正在审核中，请勿重复提交')
  // Asked before anything is stored, so a hindered merchant's appeal leaves no trace in its terms.
  if (hindrance(terms)) return hindrance(terms)
  // The reason of an earlier failure is cleared, as it does not apply to the new appeal.
  Object.assign(terms, { authStatus: '0', failReason: undefined, appealPhoto: context.p.usrAuthImg })
  return { orApply: '0' }
})

/** Only one that was rejected can be made again, under its number. */
api('/risk/mhtD0Manage/codePlateMhtD0Apply', (context) => {
  const { terms } = accountOf(context)
  const { application, custId } = terms
  if (application && (application.status !== '02' || application.taskId !== context.p.taskId)) {
    throw refuse('150523', '已有申请在处理中，请勿重复提交')
  }
  // A repeated application keeps its number; a first one for 826440358010001 gets "T010001".
  // Replacing the whole object also drops the old `backReason`.
  terms.application = { status: '01', taskId: application?.taskId ?? `T${custId.slice(-6)}` }
})

api('/risk/mhtD0Manage/queryCodePlateMhtD0Apply', (context) => accountOf(context).terms.application ?? {})
