/*
 * Looks up the text and buttons of each withdrawal dialog by its kind and turns them into a
 * question for `ask`. The table is checked against `Question` entry by entry while its keys stay
 * literal, so `DialogKind` follows the table by itself. A caller can put its own text in place of
 * the table's, which the kinds without a `content` depend on for having any. `tellResult` needs no
 * kind and asks at once.
 */
import { ask, type Question } from '@/kit/dialogs'
import { appTheme } from '@/theme'

const title = '温馨提示'
const showCancel = false
const opening = '您将开启提现功能，开启后支持手动提现或设置每日自动提现。'
const opened = {
  title: '开通成功',
  content: '认证通过，现已支持【笔笔提】，如需切换【手动提现】，可点击切换到账模式进行修改。',
  confirmText: '去提现',
  cancelText: '切换到账模式',
}

const withdrawDialogTable = {
  MerStatusError: { title, showCancel },
  NotOpenWithdraw: { title, content: '当前商户参与分账业务，不支持开通D0', showCancel },
  MerchantError: { title, content: '商户状态异常\n暂不支持开通提现功能', showCancel },
  FirstOpenWithdraw: { title, content: opening, confirmText: '验证身份并开启', cancelText: '返回', outsideClose: true },
  OpenWithdraw: { title, content: opening, confirmText: '确认开通' },
  Location: {
    title,
    content: `'${appTheme.appName}'申请开通D0\n需要获取你的位置信息权限`,
    confirmText: '本次允许',
    cancelText: '拒绝',
  },
  // these two say what the backend says
  CodePlateNonConformity: { title, confirmText: '去申请' },
  CodePlateHasApplyNotice: { title, confirmText: '查看申请' },
  CodePlateApplyNotice: {
    title: '申请须知',
    content: '当前纯码牌商户不符合开通条件，需先进行申请。审核通过后方可继续申请开通提现功能，是否进行申请？',
  },
  CodePlateApplySuccess: { content: '申请提交成功', showCancel },
  WithdrawOpenSuccess: opened,
  WithdrawAuthSuccess: opened,
  AppealCommitSuccess: { content: '申诉材料提交成功', showCancel },
  CLOSE_WITHDRAW: { content: '切换后，当日不可发起提现 如需开启，需重新申请开通' },
  CLOSE_AUTO_WITHDRAW: { content: '关闭后，系统将不会自动发起提现' },
  OPEN_AUTO_WITHDRAW: { title, content: '是否确认切换笔笔提模式' },
  OPEN_AUTO_WITHDRAW_HOUR: { title, content: '是否确认切换小时批到的自动提现模式' },
} satisfies Record<string, Question>

export type DialogKind = keyof typeof withdrawDialogTable

/** For `ask`; `content` takes the place of the kind's own. */
export function findWithdrawDialog(kind: DialogKind, content?: string): Question {
  // The annotation widens the entry to `Question`; on the bare union, `content` could not be read,
  // because entries such as `MerStatusError` have none.
  const dialog: Question = withdrawDialogTable[kind]
  // The order of the spread matters: `outsideClose` is false unless the entry says otherwise, as
  // `FirstOpenWithdraw` does. An empty `content` still replaces the table's text, since `??` falls
  // back only where nothing was given.
  return { outsideClose: false, ...dialog, content: content ?? dialog.content }
}

/** Says how a change has ended, until the user has read it. */
export const tellResult = (content: string) => ask({ content, showCancel, outsideClose: false })
