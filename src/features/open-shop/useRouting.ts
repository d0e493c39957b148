import { useOpenShopStore, type OrderDetail, type ServiceRecord } from '@/core/stores'
import { preload, usePage } from '@/platform/pages'
import { readOrder, readRecord } from './requests'
import { isOver, pageOf } from './states'

/** The ways to the page of a merchant's state, which then is the only one on the stack. They fail as their reads do. */
export function useRouting() {
  const page = usePage()
  const store = useOpenShopStore()

  /** The store changes as a whole and at the last moment: no page shows one merchant's name over another's package. */
  async function show(name: ReturnType<typeof pageOf>, record: ServiceRecord, order?: OrderDetail) {
    const route = `pages/simpleOpenShop/${name}` as const
    await preload(route)
    if (page.gone) return false
    const before = { ...store.$state }
    store.setAllStore(record)
    store.setOrderDetail(order ?? {})
    store.isUpdate = !!order && !isOver(record)
    const isShown = await page.relaunch(route, { query: name === 'auditResult' ? { Default: 'false' } : {} })
    if (!isShown && !page.gone) Object.assign(store, before)
    return isShown
  }

  const openedRouting = async (record: ServiceRecord) => show('Opened', record, await readOrder(record))

  async function statusRouting(custId?: string) {
    const record = await readRecord(custId)
    const name = pageOf(record)
    return name === 'Opened' ? openedRouting(record) : show(name, record)
  }

  return { statusRouting, openedRouting, goHome: () => page.relaunch('v2/pages/home/index') }
}
