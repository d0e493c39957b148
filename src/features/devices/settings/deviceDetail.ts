import { EquipFunCodes, type DeviceRow } from '../device'
import { DeviceRequest, type Activation } from '../deviceRequest'

/** What the settings page is opened with. */
export interface SetupArgs {
  serialNo: string
  /** the device's group code */
  deviceType: string
  equipType: string
  allinoneType: string
  allinoneEquipSn: string
}

export interface DeviceDetail extends Omit<DeviceRow, 'equipType'> {
  /** alias */
  equipNm?: string
  /** the merchant's short name, and the name as registered */
  custNm?: string
  busName?: string
  /** "1" online; absent where a device does not tell */
  onlineStatus?: string
  electricity?: string
  signalLevel?: string
  /** "1": the owner may change its store */
  storePower?: string
  /** the fixed amounts, joined by ";" */
  codeAmts?: string
  /** the highest fixed amount, whatever its name says */
  minLimit?: string
  /** "1": payers may also enter an amount */
  isInputAmt?: string
  /** "0": payers must write a remark, for which `remarkInfo` asks */
  remarkStatus?: string
  remarkInfo?: string
  /** the names on a receipt: see `receiptChoice` */
  posNameType?: string
  /** "1": that holds on paper too */
  receiptPrintPerm?: string
  /** "1": the store's name may stand on it */
  receiptPrintStorePerm?: string
  /** "0": it prints every payment */
  isPrint?: string
  printNum?: string
  /** "1": it has voice packs, and speaks with `lgName` */
  patoisStatus?: string
  lgName?: string
  /** "1": it has marketing texts, and says `broadcastName` */
  broadcastStatus?: string
  broadcastName?: string
  /** "1": it has a network service fee */
  isShowScheduleNo?: string
  /** the number of its activation's policy */
  recashNo?: string
  /** asked for by itself, so it may be due; absent where it needs none */
  activation?: Activation | 'due'
}

export const hasPos = (args: SetupArgs) => args.allinoneType === EquipFunCodes.AllInOnePayment
export const hasSoundBox = (args: SetupArgs) => args.allinoneType === EquipFunCodes.AllInOneAssociate
export const isPhonePos = (detail: DeviceDetail) => detail.terModel === '手机POS'
export const merchantNameOf = (detail: DeviceDetail) => detail.custNm || detail.busName || ''

/** Of an all-in-one it is the second part that prints receipts, or that speaks. */
export const terminalSerial = (detail: DeviceDetail, args: SetupArgs) =>
  hasPos(args) ? (detail.termSn ?? '') : detail.equipSn
export const soundBoxSerial = (detail: DeviceDetail) =>
  detail.allinoneType === EquipFunCodes.AllInOneAssociate ? detail.spNo : detail.equipSn

/** How the backend is told which device is meant. */
export const identityOf = ({ serialNo, equipType, allinoneType, allinoneEquipSn }: SetupArgs) => ({
  equipSn: serialNo,
  equipType,
  allinoneType,
  allinoneEquipSn,
})

export async function loadDetail(args: SetupArgs): Promise<DeviceDetail | undefined> {
  const detail = await DeviceRequest.getEquipDetailInfo<DeviceDetail>(identityOf(args))
  if (!detail?.equipSn) return undefined
  return detail
}

/** Whose activation is asked for; undefined: it needs none. */
export function terminalOf(detail: DeviceDetail, args: SetupArgs) {
  const { custId, recashNo } = detail
  const isTerminal = args.deviceType === '7' || hasPos(args)
  return recashNo && isTerminal ? { equipSn: terminalSerial(detail, args), custId, recashNo } : undefined
}

/** A receipt bears the short name or the registered one, and may bear the store's. */
export const receiptChoice = (posNameType = '01') => ({
  isRegistered: ['02', '04'].includes(posNameType),
  withStore: ['03', '04'].includes(posNameType),
})
export const posNameTypeOf = ({ isRegistered, withStore }: ReturnType<typeof receiptChoice>) =>
  `0${(isRegistered ? 2 : 1) + (withStore ? 2 : 0)}`
