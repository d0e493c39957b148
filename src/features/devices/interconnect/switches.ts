import { EquipFunCodes, type DeviceRow } from '../device'

export type Statuses = Pick<DeviceRow, 'broadcastStatus' | 'printStatus'>

/** The device that is set up, as its pages are told. */
export type PageDevice = Partial<Record<'funSearchType' | 'equipType' | 'deviceType' | 'funAllinoneType', string>>

export interface LinkSwitch {
  label: string
  on: boolean
  /** what a tap changes */
  flipped: Statuses
}

/** A smart terminal prints and announces together or not at all, also as the second part of an all-in-one. */
function isReceivedByTerminal(row: DeviceRow, { funSearchType, equipType, deviceType, funAllinoneType }: PageDevice) {
  const [type, group, allinone] =
    funSearchType === EquipFunCodes.FunTypeAssociate
      ? [row.equipType, String(row.groupType), row.allinoneType]
      : [equipType, deviceType, funAllinoneType]
  return (type === '3' && group === '7') || allinone === EquipFunCodes.AllInOnePayment
}

export function switchesOf(row: DeviceRow, device: PageDevice): LinkSwitch[] {
  function over(label: string, ...names: (keyof Statuses)[]) {
    const on = names.some((name) => row[name] === '1')
    return { label, on, flipped: Object.fromEntries(names.map((name) => [name, on ? '0' : '1'])) }
  }
  const speaks = row.broadcastFun === '1'
  const prints = row.printFun === '1'
  if (speaks && prints && isReceivedByTerminal(row, device))
    return [over('播报语音&打印小票', 'broadcastStatus', 'printStatus')]
  return [speaks && over('播报语音', 'broadcastStatus'), prints && over('打印小票', 'printStatus')].filter(
    (one) => !!one,
  )
}
