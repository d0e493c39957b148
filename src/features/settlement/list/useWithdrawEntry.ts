/*
 * Carries out what entryOf decides for a tapped merchant: a dialog, another page, or one of two
 * submits, which log the location and open withdrawal. A tap first stores the merchant in the
 * shared settle refs, then follow runs the step, calling itself once more when a location had to
 * be logged before the opening.
 */
import { Api } from '@/core/api'
import { useLocationLog } from '@/features/merchants/useLocationLog'
import { ask, askWith } from '@/kit/dialogs'
import { useSubmit } from '@/kit/submitting'
import { usePage } from '@/platform/pages'
import { refreshList } from '../events'
import { nameOf } from '../merchant'
import OpeningDialog from '../opening/OpeningDialog.vue'
import { useCodePlateApply, type Opening } from '../opening/useCodePlateApply'
import { setSettleRefs } from '../settleRefs'
import { useSettleNavigation } from '../useSettleNavigation'
import { findWithdrawDialog } from '../withdrawDialogs'
import { entryOf, openingOf, type Entry, type WithdrawMerchantItem as Item } from './entry'

/** What the two buttons of a merchant's card do. It belongs to the page, for a change reloads the cards. */
export function useWithdrawEntry() {
  const page = usePage()
  const { goWithdraw } = useSettleNavigation()
  const offerApplication = useCodePlateApply()
  const choose = (item: Item) => setSettleRefs({ ...item, name: nameOf(item) })

  // The card's button passes the item alone, so type stays undefined there; modifyPayMode comes
  // from the dialog after a successful opening.
  function openSettings(item: Item, type?: 'modifyPayMode') {
    choose(item)
    const query = { custId: item.custId, custName: nameOf(item), type }
    return page.open('v2/pages/workbenches/settle/withdrawSetting', { query })
  }

  const location = useLocationLog('1', findWithdrawDialog('Location'))

  const { runAsync: applyD0 } = Api.request.applyD0<Opening | undefined>()
  const opening = useSubmit(({ custId }: Item) => applyD0({ custId }), {
    // Any answer but confirm gives false.
    prepare: async () => (await askWith(OpeningDialog, { kind: 'OpenWithdraw' })) === 'confirm',
    changed: refreshList,
    // If offerApplication takes over, the success dialog is left out. Otherwise confirm leads to
    // withdrawal and cancel to the settings, while any other answer opens nothing.
    async done({ data }, item) {
      if (await offerApplication(data)) return
      const answer = await ask(findWithdrawDialog('WithdrawOpenSuccess'))
      if (answer === 'confirm') await goWithdraw(item.custId)
      if (answer === 'cancel') await openSettings(item, 'modifyPayMode')
    },
  })

  async function follow(entry: Entry, item: Item): Promise<unknown> {
    switch (entry.step) {
      case 'tell':
        return ask(findWithdrawDialog(entry.kind, entry.content))
      case 'withdraw':
        return goWithdraw(item.custId)
      case 'result':
        return page.open('v2/pages/workbenches/settle/openWithdrawResult', { query: entry.query })
      case 'locate':
        // Unless the location was logged to the end, nothing follows. It goes on with openingOf
        // and not entryOf, because the item still carries its collection switch and message, and
        // entryOf would answer locate again.
        return (await location.submit(item.custId)) === 'done' && follow(openingOf(item), item)
      case 'verify':
        return page.open('v2/pages/workbenches/settle/withDrawAuth')
      case 'open':
        return opening.submit(item)
    }
  }

  /** Between two dialogs the cards can be tapped: the settle refs must stay with the merchant that is being opened. */
  const whenFree = (tap: (item: Item) => unknown) => (item: Item) =>
    location.busy.value || opening.busy.value || tap(item)

  // The merchant is chosen before its entry is followed, so the refs already hold it when a page
  // or dialog opens.
  return {
    withdraw: whenFree((item) => (choose(item), follow(entryOf(item), item))),
    openSettings: whenFree(openSettings),
  }
}
