import { shallowRef } from 'vue'
import type { Marker } from '@/kit/dialogs/marker'
import type { HomeDialogInfo } from './homeDialog'

const pause = (ms: number) => new Promise((goOn) => setTimeout(goOn, ms))

/**
 * Shows the dialogs of one home page one after another: the queue in the order of adding, then the reminders, the newest
 * first. It ends with its page, and so with the sign-in.
 */
export function dialogChain(page: { gone: boolean }) {
  const currentDialog = shallowRef<HomeDialogInfo>()
  const homeDialogQueue: HomeDialogInfo[] = []
  let reminders: { dialogList: HomeDialogInfo[]; shownToday: Marker } | undefined
  let isRunning = false
  let isReminder = false
  let answered = () => {}

  /** A refresh meanwhile brings once more what has been shown in this run. */
  const shown = new Set<string>()
  function take(next: () => HomeDialogInfo | undefined) {
    for (let dialog = next(); dialog; dialog = next()) if (!shown.has(dialog.key)) return dialog
  }

  async function run() {
    for (let wait = 300; ;) {
      await pause(wait)
      if (page.gone) return
      const queued = take(() => homeDialogQueue.shift())
      isReminder = !queued
      currentDialog.value = queued ?? take(() => reminders?.dialogList.pop())
      if (!currentDialog.value) return reminders?.shownToday.set()
      shown.add(currentDialog.value.key)
      await new Promise<void>((resolve) => (answered = resolve))
      wait = isReminder ? 100 : 300
    }
  }

  return {
    currentDialog,
    addDialog: (...dialogs: HomeDialogInfo[]) => void homeDialogQueue.push(...dialogs),
    addFirst: (dialog: HomeDialogInfo) => void homeDialogQueue.unshift(dialog),
    /** In place of those that wait. `shownToday` is set when the last one has been answered. */
    setReminders: (dialogList: HomeDialogInfo[], shownToday: Marker) => void (reminders = { dialogList, shownToday }),
    /** Also the one on screen; none of them counts as answered. */
    dropReminders() {
      reminders = undefined
      if (!isReminder || !currentDialog.value) return
      shown.delete(currentDialog.value.key)
      currentDialog.value = undefined
      answered()
    },
    /** A chain that runs goes on from the dialog on screen. */
    async start() {
      if (isRunning) return
      isRunning = true
      await run()
      shown.clear()
      isRunning = false
    },
    /** the dialog on screen has been answered */
    showNextDialog: () => answered(),
  }
}
