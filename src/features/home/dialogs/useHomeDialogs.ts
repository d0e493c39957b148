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

/** What a home refresh has brought, as far as it may become dialogs. */
export interface Brought {
  adverts?: AdvertEntry[]
  /** absent: no answer has come */
  popups?: V2Answer<PopupEntry[] | undefined>
  isForAll: boolean
  /** a newer refresh has taken over, or the page has gone */
  isOver: () => boolean
}

const noDialogs = { update: undefined, queued: [], reminders: [] }

/** Turns what a home refresh has brought into dialogs. Their code is loaded when there is one to show. */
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

  async function addAdverts(entries: AdvertEntry[]) {
    const dialogs = entries.length ? await load() : undefined
    if (dialogs) chain.addDialog(...(await dialogs.advertDialogs(entries, homeMarkers(), clock.now(), page)))
  }

  /** False: they could not be turned into dialogs, or are of a merchant that the user has left meanwhile. */
  async function addPopups(entries: PopupEntry[], isForAll: boolean) {
    const { account, currentCustId: custId, currentCustName: custName } = userStore
    const markers = homeMarkers()
    const isEmpty = entries.every(({ popType, data }) => popType === '09' && !data)
    const scene = { isForAll, account, custId, custName, markers, now: clock.now() }
    const due = isEmpty ? noDialogs : (await load())?.popupDialogs(entries, scene)
    if (!due || custId !== userStore.currentCustId) return false
    chain.addDialog(...due.queued)
    chain.setReminders(due.reminders, markers.reminders)
    if (due.update) chain.addFirst(due.update)
    return true
  }

  async function addBiometricOffer() {
    const { fingerFaceStore, multiSubListsStore } = StoreUtils
    fingerFaceStore.clearErrorTimes()
    const isPossible = system.platform !== 'web' && (await deviceUtils.isUsableTypeSuccess())
    if (!isPossible || !multiSubListsStore.fingerFaceSwitch || fingerFaceStore.isShowed) return
    const dialogs = await load()
    if (dialogs) chain.addDialog(await dialogs.biometricOffer())
  }

  /** In the order in which they show. Only an answer that speaks of the app's version starts the chain. */
  async function onRetDialogs({ adverts = [], popups, isForAll, isOver }: Brought) {
    await addAdverts(adverts)
    if (isOver()) return
    const entries = popups?.data ?? []
    const areAdded = !!popups && (await addPopups(entries, isForAll))
    await addBiometricOffer()
    if (areAdded && entries.some(({ popType }) => popType === '09')) void chain.start()
  }

  /** the one on screen, for the page to draw */
  function dialog() {
    const info = chain.currentDialog.value
    return info && h(code!.DialogHost, { key: info.key, info, onDone: chain.showNextDialog })
  }

  return { dialog, onRetDialogs }
}
