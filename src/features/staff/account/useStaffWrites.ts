/*
 * Builds the three requests that change a staff account (add, update, delete) from one form, and
 * returns a function for each. Adding and updating share the form check and the clerk's device
 * check; all three share how a change is announced and how the page is left. An update and a
 * deletion exclude each other through their busy flags, and an update without an answer leaves a
 * mark on the form for the choosers.
 */
import { Api } from '@/core/api'
import { ask, askWith } from '@/kit/dialogs'
import { noResult, tell, useSubmit } from '@/kit/submitting'
import { showToast } from '@/platform/feedback'
import { emit, usePage } from '@/platform/pages'
import { levels } from '../levels'
import NewPasswordDialog from '../NewPasswordDialog.vue'
import { newPassword, passwordNote, staffChanged, type NewPassword, type StaffRow } from '../staff'
import { checkRecord, formProblem, hasDevices, saveRecord, type StaffForm } from './staffForm'
import type { Choosers } from './useChoosers'

const title = '温馨提示'
const briefly = (text?: string) => !!text && { title: text, duration: 1000 }

/** Adds, updates and deletes the form's account. Each of them ends by leaving the page. */
export function useStaffWrites(form: StaffForm, { countStaffCodes, openDevices }: Choosers) {
  const page = usePage()
  const { word } = levels[form.level]
  const { runAsync: checkCodes } = Api.request.useReqcheckCustCode<{ popup?: string } | undefined>()
  const { runAsync: save } = Api.request.useReqAppSaveStaff<NewPassword | undefined>()
  const { runAsync: update } = Api.request.useReqAppUpdateStaff()
  const { runAsync: remove } = Api.request.useReqDeleteStaff()
  const { runAsync: search } = Api.request.useReqStaffList<StaffRow[] | undefined>()

  /** A clerk needs a device, and should have one at every place that she is newly given. */
  async function checkStaffCodes() {
    // With another role type there are no devices to ask for, so neither the count nor the backend
    // check is needed.
    if (!hasDevices(form)) return true
    // A due count hides a missing device from formProblem, so the form is checked again after
    // this, not just before it.
    await countStaffCodes()
    const problem = briefly(formProblem(form))
    if (problem) {
      showToast(problem)
      return false
    }
    // An answer without data or without a popup counts as no objection, and the save goes on.
    if ((await checkCodes(checkRecord(form))).data?.popup !== '1') return true
    const content = `存在新增所属${word}，请选择关联设备！\n无关联设备的${word}信息将不被保存`
    const answer = await ask({ title, content, cancelText: '暂不处理', confirmText: '去关联', outsideClose: false })
    if (answer === 'confirm') await openDevices()
    // Choosing 去关联 gives false: this save ends, and the devices picked afterwards need a save of
    // their own.
    return answer === 'cancel'
  }

  /** after a lost answer, the list says what has become of the account */
  async function listed(loginName: string) {
    const { data } = await search({ currentPage: 1, pageSize: 100, custIds: '', searchText: loginName, typeFlag: '0' })
    // Only an exactly equal login name counts, so a search that also returns similar ones cannot
    // pass another account off as this one.
    return data?.find((row) => row.loginName === loginName)
  }

  const saving = { check: () => briefly(formProblem(form)), prepare: checkStaffCodes }
  function changed() {
    page.setResult(true)
    emit(staffChanged)
  }
  const ending = { changed, leave: () => page.back(), unknown: noResult }
  const toasting = { done: ({ msg }: { msg: string }) => showToast({ title: msg, duration: 1000 }), wait: 1000 }

  const adding = useSubmit(() => save(saveRecord(form)).then(newPassword), {
    ...saving,
    ...ending,
    doubt: {
      // each opening of the page proposes a login name of its own
      subject: () => 'add staff',
      form: () => ({ ...saveRecord(form), loginName: '' }),
      note: () => ({ loginName: form.loginName, userName: form.userName.trim() }),
      lookalikes: async ({ loginName }) => [(await listed(loginName))?.userId],
      foundText: ({ loginName, userName }) =>
        `员工“${userName}”已添加，账号：${loginName}\n请在员工列表中重置密码，获取登录密码`,
      // A name changed since the note was taken makes this false, and the page stays open.
      found: ({ userName }) => userName === form.userName.trim() && page.back(),
    },
    // The login name in the answer wins; the form's own is used when the answer has none.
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
    ...saving,
    ...ending,
    ...toasting,
    // Stands after the spreads so that it replaces the one from ending: the form must also
    // remember that its changes may be stored already.
    unknown() {
      form.isInDoubt = true
      return tell(noResult)
    },
  })

  const removing = useSubmit(() => remove({ userId: form.userId }), {
    ...ending,
    ...toasting,
    ask: { title, content: '确定删除该员工？', outsideClose: false },
    doubt: {
      subject: () => `delete staff ${form.userId}`,
      note: () => ({ loginName: form.loginName }),
      read: async ({ loginName }) => !(await listed(loginName)),
      foundText: '该员工已删除',
      found: () => page.back(),
    },
  })

  return {
    saveNewStaff: adding.submit,
    // A running deletion makes the left side true, so no update starts; the next line does the
    // same the other way round.
    updateStaff: () => removing.busy.value || updating.submit(),
    removeStaff: () => updating.busy.value || removing.submit(),
  }
}
