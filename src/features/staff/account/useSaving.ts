/*
 * Turns the staff form into an add or an update request, and hands back one function that picks
 * between them by whether the form has a user id. Both share one form check and one preparation,
 * which settles the device count before the backend is asked about newly given places. An update
 * without an answer marks the form as in doubt, and the choosers read that mark before they open.
 */
import { Api } from '@/core/api'
import { StoreUtils } from '@/core/stores'
import { ask, askWith } from '@/kit/dialogs'
import { noResult, tell, useSubmit } from '@/kit/submitting'
import { showToast } from '@/platform/feedback'
import { emit, usePage } from '@/platform/pages'
import { levels } from '../levels'
import NewPasswordDialog from '../NewPasswordDialog.vue'
import { newPassword, passwordNote, staffChanged, type NewPassword } from '../staff'
import { findStaff } from './loadStaff'
import { checkRecord, formProblem, hasDevices, saveRecord, type StaffForm } from './staffForm'
import type { Choosers } from './useChoosers'

/** Saves the form's account, a new one or a known one, and leaves the page. */
export function useSaving(form: StaffForm, { countDevices, openDevices }: Choosers) {
  const page = usePage()
  const { runAsync: checkDevices } = Api.request.useReqcheckCustCode<{ popup?: string } | undefined>()
  const { runAsync: add } = Api.request.useReqAppSaveStaff<NewPassword | undefined>()
  const { runAsync: update } = Api.request.useReqAppUpdateStaff()

  function check() {
    const title = formProblem(form)
    return !!title && { title, duration: 1000 }
  }

  /** A clerk needs a device, and should have one at every place that she is newly given. */
  async function prepare() {
    if (!hasDevices(form)) return true
    // The count has to come first, because formProblem lets missing devices pass while it is due.
    // Once settled, a known clerk whose count is 0 is stopped below with 请选择关联设备.
    await countDevices()
    const problem = check()
    if (problem) {
      showToast(problem)
      return false
    }
    if ((await checkDevices(checkRecord(form))).data?.popup !== '1') return true
    const { word } = levels[form.level]
    const answer = await ask({
      title: '温馨提示',
      content: `存在新增所属${word}，请选择关联设备！\n无关联设备的${word}信息将不被保存`,
      cancelText: '暂不处理',
      confirmText: '去关联',
      outsideClose: false,
    })
    if (answer === 'confirm') await openDevices()
    // Just 暂不处理 lets the save go on. After 去关联 it stops here, since devices chosen on the page now
    // opened are not in this save.
    return answer === 'cancel'
  }

  const steps = {
    check,
    prepare,
    changed() {
      page.setResult(true)
      emit(staffChanged)
    },
    leave: () => page.back(),
  }

  const adding = useSubmit(() => add(saveRecord(form)).then(newPassword), {
    ...steps,
    doubt: {
      // each opening of the page proposes a login name of its own
      subject: () => `add staff ${StoreUtils.userStore.account}`,
      // With the login name blanked, two attempts that differ in nothing but the proposed name
      // give equal records.
      form: () => ({ ...saveRecord(form), loginName: '' }),
      note: () => ({ loginName: form.loginName, userName: form.userName.trim() }),
      lookalikes: async ({ loginName }) => [(await findStaff(loginName))?.userId],
      foundText: ({ loginName, userName }) =>
        `员工“${userName}”已添加，账号：${loginName}\n请在员工列表中重置密码，获取登录密码`,
      // The page is left only while the form still holds the noted name; with another one typed
      // in, it stays open.
      found: ({ userName }) => userName === form.userName.trim() && page.back(),
    },
    async done({ loginName = form.loginName, userPassword }) {
      const content = `账号：${loginName}\n默认密码：${userPassword}`
      const isCopied = await askWith<boolean>(NewPasswordDialog, {
        title: '添加成功',
        content,
        note: form.level === 'merchant' ? passwordNote : undefined,
        hasDone: true,
        copyButton: '复制账号及密码',
        copied: content,
        duration: 1000,
      })
      // the rest of the toast's second
      if (isCopied) await new Promise((goOn) => setTimeout(goOn, 800))
    },
  })

  const updating = useSubmit(() => update(saveRecord(form)), {
    ...steps,
    unknown() {
      form.isInDoubt = true
      return tell(noResult)
    },
    done: ({ msg }) => showToast({ title: msg, duration: 1000 }),
    wait: 1000,
  })

  // The user id is read at each call, "" meaning a new account.
  return () => (form.userId ? updating : adding).submit()
}
