import { Api } from '@/core/api'
import { StoreUtils } from '@/core/stores'
import type { MrchRow } from '@/kit/choice'
import { currentScope } from '@/kit/choice/scope'
import { navigateWithBigParams } from '@/kit/navigation'
import { useSubmit } from '@/kit/submitting'
import { toast } from '@/platform/feedback'

interface Chosen {
  checkedList: MrchRow[]
  isAllChecked: boolean
  isChooseStore: boolean
}

/** Lets the user choose the merchant or store to work with. The backend keeps the choice; `done` has to ask for it. */
export function useChangeMerchant(done: () => unknown) {
  const { userStore } = StoreUtils
  const merchant = Api.request.useReqSwitchMerchant({ hideLoading: true })
  const store = Api.request.useReqSwitchStore({ hideLoading: true })

  /** an empty id is all of them */
  function send({ checkedList: [row], isAllChecked, isChooseStore }: Chosen) {
    const { custId = '', storeId = '' } = (!isAllChecked && row) || {}
    return isChooseStore ? store.runAsync({ storeId }) : merchant.runAsync({ custId })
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
    const { currentCustId: custId, currentStoreId: storeId } = userStore
    return navigateWithBigParams({
      url: 'v2/pages/selectMrchStroe/V3_MultiSelectMrchStore',
      args: {
        modelValue: ids.length ? [{ custId, storeId }] : [],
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
