/*
 * Wraps the delete request for one account in a submit function for the page to call. The request
 * goes by user id, the lookup after a lost answer by login name. A change is handed to the opener
 * as the page's result and also emitted as an event.
 */
import { Api } from '@/core/api'
import { useSubmit } from '@/kit/submitting'
import { showToast } from '@/platform/feedback'
import { emit, usePage } from '@/platform/pages'
import { staffChanged } from '../staff'
import { findStaff } from './loadStaff'
import type { StaffForm } from './staffForm'

/** Deletes the form's account, and leaves the page. */
export function useDeletion(form: StaffForm) {
  const page = usePage()
  const { runAsync: remove } = Api.request.useReqDeleteStaff()

  const { submit } = useSubmit(() => remove({ userId: form.userId }), {
    ask: { title: '温馨提示', content: '确定删除该员工？', outsideClose: false },
    doubt: {
      subject: () => `delete staff ${form.userId}`,
      note: () => ({ loginName: form.loginName }),
      // True means the account is gone: findStaff came back with nothing for the noted login name.
      read: async ({ loginName }) => !(await findStaff(loginName)),
      foundText: '该员工已删除',
      found: () => page.back(),
    },
    changed() {
      page.setResult(true)
      emit(staffChanged)
    },
    done: ({ msg }) => showToast({ title: msg, duration: 1000 }),
    wait: 1000,
    leave: () => page.back(),
  })
  return submit
}
