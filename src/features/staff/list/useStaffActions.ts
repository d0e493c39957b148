/*
 * Gives the rows of staff lists two actions: resetting a login password, which shows the new one
 * in a dialog, and opening the account's page in a given mode. Both take the row itself.
 */
import { Api } from '@/core/api'
import { askWith } from '@/kit/dialogs'
import { useSubmit } from '@/kit/submitting'
import { usePage } from '@/platform/pages'
import { levelOf, levels } from '../levels'
import NewPasswordDialog from '../NewPasswordDialog.vue'
import { newPassword, passwordNote, type Mode, type NewPassword, type StaffRow } from '../staff'

/** What the buttons of an account do, in the list and in the search. */
export function useStaffActions() {
  const page = usePage()
  const { runAsync } = Api.request.useReqResetStaffPassword<NewPassword | undefined>()

  const { submit: resetPassword } = useSubmit(({ userId }: StaffRow) => runAsync({ userId }).then(newPassword), {
    ask: { title: '重置登录密码', content: '确认重置密码？重置后，将生成新的随机登录密码', note: passwordNote },
    // The second parameter is the row, needed because the copied text pairs its login name with
    // the new password.
    done: ({ userPassword }, { loginName = '' }) =>
      askWith(NewPasswordDialog, {
        content: `已重置密码:${userPassword}`,
        copyButton: '复制账户密码',
        copied: `账号：${loginName}\n密码：${userPassword}`,
        duration: 2000,
      }),
    unknown: '未收到重置结果，原密码可能已失效，请再次重置以获取新密码',
  })

  // The level comes from the row's own type, so merchant and store accounts can share a list.
  const open = ({ adminType, userId, roleGroupId }: StaffRow, type: Mode) =>
    page.open(levels[levelOf(adminType)].editPage, { args: { type, userId, roleGroupId } })

  return { resetPassword, open }
}

export type StaffActions = ReturnType<typeof useStaffActions>
