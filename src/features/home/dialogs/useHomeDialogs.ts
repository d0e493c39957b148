import { h, watch } from 'vue'
import type { V2Answer } from '@/core/api'
import { clock } from '@/core/clock'
import { StoreUtils } from '@/core/stores'
import { deviceUtils } from '@/platform/device'
import { usePage } from '@/platform/pages'
import { system } from '@/platform/system'
import type { AdvertEntry } from './adverts'
import { dialogChain } from './dialogChain'
import { homeMarkers } from './markers'
import type { PopupEntry } from './popups'

/** Turns the answers of a home refresh into dialogs. Their code is loaded when an answer holds one. */
export function useHomeDialogs() {
  const page = usePage()
  const chain = dialogChain(page)
  let code: typeof import('./dialogs') | undefined

  // Reminders that came while the user chose another merchant speak of "this one", and would bind a plate to the last.
  const { userStore } = StoreUtils
  watch([() => userStore.currentCustId, () => userStore.currentStoreId], chain.dropReminders)

  /** Undefined: the user has gone, or the line; then nothing counts as shown, and the next refresh tries again. */
  async function load() {
    code ??= await import('./dialogs').catch(() => undefined)
    return page.gone ? undefined : code
  }

  async function onRetPopupAds(entries: AdvertEntry[] = []) {
    const dialogs = entries.length ? await load() : undefined
    if (dialogs) chain.addDialog(...(await dialogs.advertDialogs(entries, homeMarkers(), clock.now(), page)))
  }

  /** whether the last popup answer has started the chain: nothing else does */
  let hasStarted = false

  const onPopups = (isForAll: boolean) => async (answer?: V2Answer<PopupEntry[] | undefined>) => {
    hasStarted = false
    if (!answer) return
    const entries = answer.data ?? []
    const { account, currentCustId: custId, currentCustName: custName } = userStore
    const markers = homeMarkers()
    if (entries.every(({ popType, data }) => popType === '09' && !data)) chain.setReminders([], markers.reminders)
    else {
      const scene = { isForAll, account, custId, custName, markers, now: clock.now() }
      const due = (await load())?.popupDialogs(entries, scene)
      if (!due || custId !== userStore.currentCustId) return
      chain.addDialog(...due.queued)
      chain.setReminders(due.reminders, markers.reminders)
      if (due.update) chain.addFirst(due.update)
    }
    hasStarted = entries.some(({ popType }) => popType === '09')
    if (hasStarted) void chain.start()
  }

  async function onRetBiometric() {
    const { fingerFaceStore, multiSubListsStore } = StoreUtils
    fingerFaceStore.clearErrorTimes()
    const isPossible = system.platform !== 'web' && deviceUtils.isUsableTypeSuccess()
    if (!isPossible || !multiSubListsStore.fingerFaceSwitch || fingerFaceStore.isShowed) return
    const dialogs = await load()
    if (!dialogs) return
    chain.addDialog(dialogs.biometricOffer())
    // the chain may have run empty while the code came
    if (hasStarted) void chain.start()
  }

  /** the one on screen, for the page to draw */
  function dialog() {
    const info = chain.currentDialog.value
    return info && h(code!.DialogHost, { key: info.key, info, onDone: chain.showNextDialog })
  }

  const [onRetUnifyPopup, onRetUnifyMultiPopup] = [onPopups(false), onPopups(true)]
  return { dialog, handlers: { onRetPopupAds, onRetUnifyPopup, onRetUnifyMultiPopup, onRetBiometric } }
}
