/*
 * Joins a page set's `save` to `useSubmit`, with the check before it and the event, the message
 * and the way back after it. A change gets these steps alone; a new desk also gets `doubt`, which
 * tells how to find out whether a desk was added.
 */
import { useSubmit } from '@/kit/submitting'
import { showToast, toast } from '@/platform/feedback'
import { emit, usePage } from '@/platform/pages'
import { desksChanged } from '../desks'
import { draftProblem, type DeskDraft } from './draft'
import type { PageSet } from './pageSet'

export function useSaveDesk({ port, form }: PageSet, isNew: boolean) {
  const page = usePage()

  const steps = {
    check(draft: DeskDraft) {
      const title = draftProblem(draft, form)
      return title ? { title, duration: 2000 } : undefined
    },
    changed: () => emit(desksChanged),
    // The message lasts 2000 ms, the same as `wait` below; change both together.
    done: () => form.tellsSaving && showToast({ title: '保存成功', duration: 2000 }),
    wait: form.tellsSaving ? 2000 : 0,
    leave: () => page.back(),
  }
  // a change can be sent again
  if (!isNew) return useSubmit(port.save, steps)

  return useSubmit(port.save, {
    ...steps,
    // a desk cannot be deleted
    doubt: {
      // Names the owner and not the desk, so two new desks of one owner share a subject.
      subject: ({ owner }) => `add desk ${owner.custId} ${owner.storeId}`,
      // where its devices and cashiers are at the moment is not of the user's making
      form: ({ cashName, printerId, devices, cashiers }) => [
        ...[cashName, printerId, devices.map((device) => device.equipSn)],
        cashiers.map((cashier) => cashier.loginName),
      ],
      note: ({ owner, cashName }) => ({ owner, cashName }),
      async lookalikes({ owner, cashName }) {
        const kind = owner.storeId ? 'store' : 'merchant'
        // Looks through the first 100 hits in the owner's own scope. Just exact names count: for
        // '前台' a desk called '前台2' is dropped.
        const { rows } = await port.desks({ kind, owner }, cashName, 1, 100)
        return rows.filter((desk) => desk.cashName === cashName).map((desk) => desk.cashId)
      },
      foundText: ({ cashName }) => `收银台“${cashName}”已添加`,
      // what is filled in for another desk stays
      found: ({ cashName }, _, draft) => cashName === draft.cashName && page.back(),
    },
    refused: () => form.tellsSaving && toast('保存失败'),
    unknown: '未收到保存结果，请返回收银台列表核对',
  })
}
