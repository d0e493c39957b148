import { Api } from '@/core/api'
import { showToast, toast } from '@/platform/feedback'
import { usePage } from '@/platform/pages'
import type { ChooserArgs, Chosen, ChosenDevices } from '../associations/associations'
import { levels } from '../levels'
import type { Mode } from '../staff'
import { afterChoice, cellText, countOf, recounted, takenAway, withoutPlaces } from './held'
import { loadAssociations } from './loadStaff'
import { countRecord, hasDevices, type StaffForm } from './staffForm'

/** Opens the choosers of an account's places and devices, and takes what they hand back into its form. */
export function useChoosers(form: StaffForm, handleType?: Mode) {
  const page = usePage()
  const { word, chooser, reviewPage, devicePage } = levels[form.level]

  const { runAsync, loading } = Api.request.useReqCountMerchantCode<
    { codeNum?: number; codeName?: string } | undefined
  >()
  /** Where it fails the count stays due, and is asked for again before anything is saved. */
  async function countDevices() {
    if (!form.isCountDue) return
    const { places, devices } = form
    const { data } = await runAsync(countRecord(form))
    // a newer choice has a count of its own
    if (form.places !== places || form.devices !== devices) return
    Object.assign(form, { devices: recounted(devices, data?.codeNum, data?.codeName), isCountDue: false })
  }
  const recount = () => countDevices().catch(() => {})

  function takePlaces(chosen: Chosen) {
    const gone = takenAway(form.places.changes, chosen.changes)
    form.places = afterChoice(form.places, chosen)
    form.devices = withoutPlaces(form.devices, gone)
    form.custIds = form.custIds.filter((id) => !gone.includes(id))
    form.isCountDue = !!form.userId && hasDevices(form)
    void recount()
  }
  function takeDevices(chosen: ChosenDevices) {
    form.devices = afterChoice(form.devices, chosen)
    form.custIds = chosen.operateCustIds
    void recount()
  }

  function open(url: typeof chooser | typeof reviewPage | typeof devicePage, take: (chosen: never) => void) {
    const { userId, roleType, places, devices, custIds: operateCustIds } = form
    const args = { userId, roleType, handleType, places: places.changes, devices: devices.changes, operateCustIds }
    void page.open(url, { args: args satisfies ChooserArgs, onResult: handleType === 'look' ? undefined : take })
  }

  /** Changes count against what is stored. Where that is in doubt, one taken back would stay stored unseen. */
  async function knowsStored() {
    if (!form.isInDoubt) return true
    const stored = await loadAssociations(form)
    if (!stored) return false
    Object.assign(form, stored)
    toast('已重新读取关联信息，请核对')
    return true
  }

  return {
    countDevices,
    /** a count that has failed is not shown */
    deviceText: () => (form.isCountDue && !loading.value ? '' : cellText(form.devices, '台')),
    async openPlaces() {
      if (await knowsStored()) open(countOf(form.places) > 0 ? reviewPage : chooser, takePlaces)
    },
    async openDevices() {
      if (!(await knowsStored())) return
      if (countOf(form.places) > 0) open(devicePage, takeDevices)
      else showToast({ title: `请先选择所属${word} ,禁止进入关联设备页面`, duration: 1000 })
    },
  }
}

export type Choosers = ReturnType<typeof useChoosers>
