import { shallowRef } from 'vue'
import { useMarks } from '@/kit/choice'
import { ask, type Question } from '@/kit/dialogs'
import { deviceKey, type DeviceRow } from '../device'

/** The keys of the devices that are to join the store, and of those that are to leave it. */
export interface StoreChanges {
  selectDeviceSnList?: string[]
  unBindDeviceSnList?: string[]
  /** the store that each of them was in when it was ticked, as the user knew it */
  storesThen?: Record<string, string | undefined>
  /** newer rows have taken some away: a colleague has done it already, or something else */
  isOutdated?: boolean
}

export const keysOf = ({ selectDeviceSnList = [], unBindDeviceSnList = [] }: StoreChanges) => [
  ...selectDeviceSnList,
  ...unBindDeviceSnList,
]

/** As the backend takes them; no list where there are none. */
function unComposeSnList(keys: string[]) {
  const devices = keys.map((key) => key.split('###')).map(([equipSn, equipType]) => ({ equipSn, equipType }))
  return devices.length ? devices : undefined
}

const answerTo = (question: Question) => ask({ title: '温馨提示', outsideClose: false, ...question })

/** Which of a merchant's devices are ticked for one of its stores. Nothing is sent from here. */
export function AssociateModel(storeId: string, from?: StoreChanges) {
  const isBindDef = (row: DeviceRow) => !!storeId && row.storeId === storeId
  const marksOf = (changes?: StoreChanges) =>
    useMarks(isBindDef, deviceKey, { added: changes?.selectDeviceSnList, removed: changes?.unBindDeviceSnList })
  const marks = shallowRef(marksOf(from))
  let storesThen = { ...from?.storesThen }
  let isOutdated = false
  const isSelect = (row: DeviceRow) => marks.value.isMarked(row)

  /** A device leaves the store that it is in, this one or another, only after a question. */
  async function mayFlip(row: DeviceRow) {
    const { storeName = '' } = row
    if (isBindDef(row) && isSelect(row)) {
      const content = `设备已绑定到门店${storeName}，是否取消关联？`
      return (await answerTo({ content, cancelText: '取消关联', confirmText: '保持绑定' })) === 'cancel'
    }
    if (isBindDef(row) || isSelect(row) || !row.storeId) return true
    return (await answerTo({ content: `当前设备已被${storeName}关联，请确认是否换绑？` })) === 'confirm'
  }

  function changes(): StoreChanges {
    const { added, removed } = marks.value.changes()
    return { selectDeviceSnList: added, unBindDeviceSnList: removed, storesThen, isOutdated }
  }

  return {
    isSelect,
    async onItemClick(row: DeviceRow) {
      const wanted = !isSelect(row)
      if (!(await mayFlip(row))) return
      storesThen[deviceKey(row)] = row.storeId
      marks.value.set(row, wanted)
    },
    /** For newer rows. A device that a colleague has given to another store since is not taken from there unasked. */
    recount(rows: DeviceRow[]) {
      const before = keysOf(changes())
      marks.value.recount(rows)
      for (const row of rows)
        if (row.storeId && !isBindDef(row) && row.storeId !== storesThen[deviceKey(row)]) marks.value.set(row, false)
      const now = keysOf(changes())
      isOutdated ||= before.some((key) => !now.includes(key))
    },
    /** in place of its own */
    setSelectItems(changes: StoreChanges) {
      storesThen = { ...changes.storesThen }
      marks.value = marksOf(changes)
    },
    changes,
    /** The fields of the request; undefined while nothing is changed. */
    fields() {
      const { added, removed } = marks.value.changes()
      if (added.length || removed.length)
        return { updateList: unComposeSnList(added), cancleList: unComposeSnList(removed) }
    },
  }
}
