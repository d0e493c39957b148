import { StoreUtils } from '@/core/stores'
import type { CodeTable } from '@/kit/rows'

/** A row of the device lists. */
export interface DeviceRow {
  /** serial number; of an all-in-one, that of its table plate */
  equipSn: string
  equipName?: string
  equipImg?: string
  /** "1" an auxiliary device; "2" and "3" take payments */
  equipType: string
  /** its group within that type */
  groupType?: string | number
  /** "6" is a code plate */
  terType?: string
  /** terminal number */
  terCode?: string
  equipClass?: string
  brandName?: string
  terModel?: string
  /** "1" a plate with the sound box `spNo`, "2" a plate with the POS `termSn` */
  allinoneType?: string
  spNo?: string
  termSn?: string
  custId?: string
  custName?: string
  /** the merchant's short name */
  refName?: string
  storeId?: string
  storeName?: string
  /** "1": it can print, or announce, the payments of other devices */
  printFun?: string
  broadcastFun?: string
  /** "1": it is linked to do so for the device that the list was asked about */
  printStatus?: string
  broadcastStatus?: string
}

/** Devices of different types may have the same serial number. */
export const deviceKey = ({ equipSn, equipType }: DeviceRow) => `${equipSn}###${equipType}`

export const EquipFunCodes = {
  /** this device's payments go to others */
  FunTypeAssociate: '1',
  /** this device prints or announces the payments of others */
  FunTypePayment: '2',
  FunPowerPrint: '1',
  FunPowerVoice: '2',
  /** a table plate with a sound box */
  AllInOneAssociate: '1',
  /** a table plate with a POS */
  AllInOnePayment: '2',
} as const

/** The device list reads again. */
export const pageRefresh = 'pageRefresh'
/** The settings page reads again: after a change of what a sound box says, and when an activation has ended. */
export const RefreshDeviceDetail = 'RefreshDeviceDetail'
export const LivingCommit = 'LivingCommit'

export const isPaymentDevice = (equipType?: string) => equipType === '2' || equipType === '3'

/** The equip types that a tab lists: "1" takes payments, "all" is both, any other is auxiliary. */
export function getDeviceListEquipType(tab: string, adminType = StoreUtils.userStore.adminType) {
  if (tab !== 'all' && tab !== '1') return ['1']
  if (adminType !== '00' && adminType !== '04') return ['2']
  return tab === 'all' ? ['1', '2', '3'] : ['2', '3']
}

/** An owner, and a store's administrator who was given the power. */
export function mayAddDevices() {
  const { adminType, userPower } = StoreUtils.userStore
  return adminType === '00' || (adminType === '04' && userPower.ADD_EQUIP_POWER === '1')
}

/** Decides how a device is set up: "6" a code plate, "7" a terminal, "b-2" a printer, "b-3" a sound box. */
export const groupCodeOf = ({ equipType, groupType = '' }: Pick<DeviceRow, 'equipType' | 'groupType'>) =>
  `${equipType === '1' ? 'b-' : ''}${groupType}`

type Serials = Pick<DeviceRow, 'equipSn' | 'allinoneType' | 'spNo' | 'termSn'>

/** The sound box or the POS of an all-in-one; other devices have none. */
export function secondPartOf({ allinoneType, spNo = '', termSn = '' }: Omit<Serials, 'equipSn'>) {
  if (allinoneType === EquipFunCodes.AllInOneAssociate) return { name: '音箱', equipSn: spNo, equipType: '1' }
  if (allinoneType === EquipFunCodes.AllInOnePayment) return { name: 'POS', equipSn: termSn, equipType: '3' }
}

/** One serial, or both of an all-in-one. */
export function serialsOf(device: Serials) {
  const second = secondPartOf(device)
  const own = { label: second ? '台牌序列号' : '序列号', value: device.equipSn }
  return second ? [own, { label: `${second.name}序列号`, value: second.equipSn }] : [own]
}

export const serialLines = (device: Serials) => serialsOf(device).map(({ label, value }) => `${label}：${value}`)

/** Serial and terminal number, as far as it has them. */
export const numberLines = ({ equipSn, terCode }: Pick<DeviceRow, 'equipSn' | 'terCode'>) => [
  equipSn && `序列号：${equipSn}`,
  terCode && `终端号：${terCode}`,
]

export const shortNameOf = ({ refName, custName }: DeviceRow) => refName || custName || ''

/** Empty where neither brand nor model is known. */
export function modelLine({ brandName, terModel }: Pick<DeviceRow, 'brandName' | 'terModel'>) {
  const model = [brandName, terModel].filter(Boolean).join('-')
  return model && `设备型号：${model}`
}

/** of one stage of the network service fee */
export const NetFeeStatus: CodeTable = { '00': ['未缴清', 'bad'], '01': ['已缴清', 'good'], '02': ['已退款', 'bad'] }

const payWays: Record<string, string> = { 1: '支付宝', 2: '微信', 9: '银联二维码', 11: '刷卡' }
export const FeePayWayNames = (code: string | number = '') => payWays[code] ?? '未知'

const signalLevels: Record<string, string> = { 5: '非常强', 4: '强', 3: '良好', 2: '差', 1: '极差' }
export const signalLevelText = (level: string | number = '') => signalLevels[level] ?? '未知'

/** "方言-粤语" is shown as 粤语. */
export const voicePackName = (lgName = '') => lgName.split('-')[1] || lgName

/** The state of one voice pack on a sound box. */
export const VoiceType = {
  VoiceTypeUseing: 1,
  VoiceTypeChanging: 2,
  VoiceTypeUnuse: 3,
  /** while the box switches to another one */
  VoiceTypeUnabled: 4,
  VoiceTypeOffLine: 5,
} as const
export type VoiceType = (typeof VoiceType)[keyof typeof VoiceType]
