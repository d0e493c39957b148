/*
 * Opens the page for choosing a merchant or store, tells the backend of the choice and switches
 * the local workplace along with it. The chosen rows come back through onResult into submit, which
 * runs send. Afterwards done is called, also when the outcome stays unknown.
 */
import { Api } from '@/core/api'
import { StoreUtils } from '@/core/stores'
import { switchWorkplace } from '@/core/userDetail'
import type { MrchRow } from '@/kit/choice'
import { currentScope } from '@/kit/choice/scope'
import { navigateWithBigParams } from '@/kit/navigation'
import { inTime, useSubmit } from '@/kit/submitting'
import { toast, whileLoading } from '@/platform/feedback'

interface Chosen {
  checkedList: MrchRow[]
  isAllChecked: boolean
  isChooseStore: boolean
}

/** Lets the user choose the merchant or store to work with. `done` has to ask for all that depends on it. */
export function useChangeMerchant(done: () => unknown) {
  const { userStore } = StoreUtils
  const merchant = Api.request.useReqSwitchMerchant({ hideLoading: true })
  const store = Api.request.useReqSwitchStore({ hideLoading: true })

  function send({ checkedList, isAllChecked, isChooseStore }: Chosen) {
    // All checked, or an empty list, leaves no row: the ids become "" and the names 全部商户 and 全部门店.
    const [row] = isAllChecked ? [] : checkedList
    const { custId = '', storeId = '' } = row ?? {}
    // One request serves two readers: the loading sign swallows its failure, while switchWorkplace
    // gets the call itself and still sees it.
    const call = isChooseStore ? store.runAsync({ storeId }) : merchant.runAsync({ custId })
    // like the takings after it
    void whileLoading(inTime(call.catch(() => {})))
    // With a merchant chosen the store id is emptied, so that no store of the previous choice
    // remains.
    const place = {
      switchFlag: isChooseStore ? '1' : '0',
      currentCustId: custId,
      currentCustName: row ? row.refName || row.busName || custId : '全部商户',
      currentStoreId: isChooseStore ? storeId : '',
      currentStoreName: (isChooseStore && row?.storeName) || '全部门店',
    }
    return switchWorkplace(place, call)
  }
  const { submit, busy } = useSubmit(send, {
    done,
    // the backend may have switched: no figures of one merchant under the name of another
    unknown() {
      toast('未收到切换结果，正在刷新')
      return done()
    },
  })

  function changeMerchant() {
    const { kind, ids } = currentScope()
    const {
      currentCustId: custId,
      currentCustName: refName,
      currentStoreId: storeId,
      currentStoreName: storeName,
    } = userStore
    // No ids in the scope means that all are chosen: then no row is preselected and isAllChecked
    // is true.
    return navigateWithBigParams({
      url: 'v2/pages/selectMrchStroe/V3_MultiSelectMrchStore',
      args: {
        modelValue: ids.length ? [{ custId, refName, storeId, storeName }] : [],
        mode: 'single',
        chooseStore: kind === 'store',
        enableAllChecked: true,
        isAllChecked: !ids.length,
      },
      onResult: submit,
    })
  }
  return { changeMerchant, busy }
}
