import { useSubmit } from '@/kit/submitting'
import { showToast, toast } from '@/platform/feedback'
import { emit, usePage } from '@/platform/pages'
import { desksChanged, type DeskDevice } from '../desks'
import { draftProblem, type DeskDraft } from './draft'
import type { PageSet } from './pageSet'

/** The older API names a device's desk, but not its number. */
const deskOf = (device?: DeskDevice) => device?.cashId || device?.cashName || ''

export function useSaveDesk({ port, form }: PageSet, isNew: boolean) {
  const page = usePage()

  const steps = {
    check(draft: DeskDraft) {
      const title = draftProblem(draft, form)
      return title ? { title, duration: 2000 } : undefined
    },
    changed: () => emit(desksChanged),
    done: () => form.tellsSaving && showToast({ title: '保存成功', duration: 2000 }),
    wait: form.tellsSaving ? 2000 : 0,
    leave: () => page.back(),
  }
  // a change can be sent again
  if (!isNew) return useSubmit(port.save, steps)

  // A desk cannot be deleted. It is there if its first device has moved to a desk of its name.
  return useSubmit(port.save, {
    ...steps,
    doubt: {
      subject: ({ owner }) => `add desk ${owner.custId} ${owner.storeId}`,
      form: (draft) => draft,
      note: ({ owner, cashName, devices: [first] }) => ({
        owner,
        cashName,
        serial: first!.equipSn,
        from: deskOf(first),
      }),
      async read({ owner, cashName, serial, from }) {
        const device = (await port.devices(owner)).find(({ equipSn }) => equipSn === serial)
        return device?.cashName === cashName && deskOf(device) !== from
      },
      foundText: ({ cashName }) => `收银台“${cashName}”已添加`,
      found: () => page.back(),
    },
    refused: () => form.tellsSaving && toast('保存失败'),
    unknown: '未收到保存结果，请返回收银台列表核对',
  })
}
