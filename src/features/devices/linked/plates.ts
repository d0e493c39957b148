import { numberLines, type DeviceRow } from '../device'
import { DeviceRequest } from '../deviceRequest'

/** The list of linked plates reads again. */
export const refreshContextTaiPaiList = 'refreshContextTaiPaiList'

export const platePlaceholder = '输入设备名称、序列号或终端号'

/** The device that the plates are linked to; a search is handed the rows of its list too. */
export interface Host<Row> {
  serialNo?: string
  equipType?: string
  list?: Row[]
}

const queryTypes = { linked: '1', linkable: '2' }
const optTypes = { link: '0', unlink: '1' }

export function platesOf({ serialNo: equipSn = '', equipType = '' }: Host<unknown> = {}) {
  return {
    /** all of them at once */
    async list(which: keyof typeof queryTypes) {
      const all = { queryType: queryTypes[which], pageSize: '10000', searchValue: '', currentPage: '1' }
      return (await DeviceRequest.queryEquipLinkageCodelist({ equipSn, equipType, ...all })) ?? []
    },
    change: (how: keyof typeof optTypes, codeEquipSnList: string[]) =>
      DeviceRequest.doLinkageOrUnLinkCode({ codeEquipSnList, equipSn, equipType, optType: optTypes[how] }),
  }
}

/** By name, serial or terminal number, in either case. */
export const findPlates = <Row extends DeviceRow>(plates: Row[], keyword: string) =>
  plates.filter(({ equipName, equipSn, terCode }) =>
    [equipName, equipSn, terCode].some((text) => text?.toLowerCase().includes(keyword.toLowerCase())),
  )

export const plateLines = (plate: DeviceRow) => [...numberLines(plate), plate.refName && `商户简称：${plate.refName}`]
