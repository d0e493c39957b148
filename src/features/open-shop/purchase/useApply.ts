import { useGMOpenShopApply } from '@/core/old-api'
import { useOpenShopStore } from '@/core/stores'
import { useSubmit } from '@/kit/submitting'
import { usePage } from '@/platform/pages'
import type { Package } from '../editions'
import { JumpHelper } from '../JumpHelper'
import { readOrder, readRecord, stay } from '../requests'
import { AuditStatus, pageOf, reviewOf } from '../states'
import { requestOf, type Form } from './application'

type Store = ReturnType<typeof useOpenShopStore>

/** Where a first application and an upgrade differ. */
interface Way {
  /** the id of the last one that the app knows of */
  known: () => string | undefined
  /** Reads whether another than that stands by now, and if so keeps it. A withdrawn one does not stand. */
  find: (known?: string) => Promise<boolean>
  keep: (DETAIL_ID: string) => unknown
  /** `isJustSent`: as against found afterwards */
  leave: (isJustSent: boolean) => Promise<boolean> | boolean
}

const firstApplication = (store: Store): Way => ({
  known: () => store.CURRENT_MER_MENUPARAM.DETAIL_ID,
  async find(known) {
    const record = await readRecord(store.CURRENT_MER_MENUPARAM.CUST_ID)
    const isNew = !!record.DETAIL_ID && record.DETAIL_ID !== known && pageOf(record) === 'auditResult'
    if (isNew) store.setAllStore(record)
    return isNew
  },
  keep: (DETAIL_ID) => (store.CURRENT_MER_MENUPARAM.DETAIL_ID = DETAIL_ID),
  leave: JumpHelper.gotoAuditResult,
})

const upgrade = (store: Store, page: ReturnType<typeof usePage>): Way => ({
  known: () => store.orderDetailInfo.DETAIL_ID_SJ,
  async find(known) {
    const order = await readOrder(store.orderDetailInfo)
    const isNew = order.DETAIL_ID_SJ !== known && !!reviewOf(order)
    if (isNew) store.setOrderDetail(order)
    return isNew
  },
  keep(DETAIL_ID) {
    // so that the review shows also when the running order cannot be read
    Object.assign(store.orderDetailInfo, { DETAIL_ID_SJ: DETAIL_ID, AUDIT_STATUS_SJ: AuditStatus.auditing })
    return readOrder(store.orderDetailInfo).then(store.setOrderDetail, stay)
  },
  leave: () => page.backTo('pages/simpleOpenShop/Opened') || page.relaunch('pages/simpleOpenShop/Opened'),
})

/** Applies for a package, once. `applied` is called as soon as the application is known to stand. */
export function useApply(applied: () => unknown) {
  const store = useOpenShopStore()
  const { isUpdate } = store
  const way = isUpdate ? upgrade(store, usePage()) : firstApplication(store)
  const { runAsync } = useGMOpenShopApply<{ DETAIL_ID: string }>()

  /** Set once it stands: should the next page not open, another tap only leads there. */
  let leave: (() => ReturnType<Way['leave']>) | undefined
  function stands(isJustSent: boolean) {
    applied()
    return (leave = () => way.leave(isJustSent))
  }

  const { submit, busy } = useSubmit((form: Form, bought: Package) => runAsync(requestOf(form, bought, isUpdate)), {
    doubt: {
      subject: ({ CUST_ID }) => `open-shop ${CUST_ID}`,
      form: (form, bought) => requestOf(form, bought, isUpdate),
      note: () => ({ known: way.known() }),
      read: ({ known }) => way.find(known),
      mustRead: true,
      found: () => stands(false)(),
    },
    done: ({ DETAIL_ID }) => (stands(true), way.keep(DETAIL_ID)),
    leave: () => leave!(),
    unknown: '未收到申请结果，申请可能已经提交，请核对后再操作',
  })

  return { apply: (form: Form, bought: Package) => (leave && !busy.value ? leave() : submit(form, bought)) }
}
