import plate from '@/theme/pictures/devicePlate.svg'
import printer from '@/theme/pictures/devicePrinter.svg'
import speaker from '@/theme/pictures/deviceSpeaker.svg'
import terminal from '@/theme/pictures/deviceTerminal.svg'

/** What a row of the backend tells of a device's looks. */
export interface DeviceLooks {
  /** the address of its model's picture */
  equipImg?: string
  /** "1" an auxiliary device; "2" and "3" take payments */
  equipType?: string
  /** its group within that type */
  groupType?: string | number
  terType?: string
}

const auxiliary: Record<string, string> = { 2: printer, 3: speaker }

/** Our own drawing of a device's kind. */
export function devicePicture({ equipType, groupType = '', terType }: DeviceLooks) {
  if (equipType === '1') return auxiliary[groupType] ?? plate
  return terType === '6' || String(groupType) === '6' ? plate : terminal
}
