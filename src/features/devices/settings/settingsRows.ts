/*
 * Turns a device's detail into the rows and cards of its settings page. `settingsOf` calls one
 * builder per row or group; a builder that has nothing to offer gives false, undefined or an empty
 * list, and `shown` drops the gaps. What a device is comes mostly from the arguments that the page
 * was opened with, what it has and may do from the detail. Nothing is written or read here: a tap
 * opens another page, shows a toast or calls one of the `Acts` handed in.
 */
import type { Info } from '@/kit/rows'
import { toast } from '@/platform/feedback'
import type { Address } from '@/platform/pages'
import { activationQuery } from '../activation/activation'
import { EquipFunCodes, isPaymentDevice, voicePackName } from '../device'
import { splitAmounts } from '../plate/fixedAmounts'
import {
  hasPos,
  hasSoundBox,
  isPhonePos,
  merchantNameOf,
  soundBoxSerial,
  terminalSerial,
  type DeviceDetail,
  type SetupArgs,
} from './deviceDetail'

/** What a tap on a row can do. */
export interface Acts {
  open: (route: Address, query?: object) => void
  rename: () => void
  editRemark: () => void
  switchOwnAmount: () => void
  readActivation: () => void
}

interface Setup {
  args: SetupArgs
  isOwner: boolean
  acts: Acts
}

const folder = 'v2/pages/workbenches/deviceManagement'
const shown = (rows: (Info | false | undefined)[]) => rows.filter((row) => !!row)

/** The cards of the settings page that a device has. */
export function settingsOf(detail: DeviceDetail, setup: Setup) {
  const { args } = setup
  // A phone keeps its alias, store and activation rows, but has no plate rows, interconnection,
  // receipt or fee.
  const isPhone = isPhonePos(detail)
  return {
    basics: shown([aliasRow(detail, setup), storeRow(detail, setup), ...plateRows(detail, setup)]),
    isPrinter: args.deviceType === 'b-2',
    hasReceipt: !isPhone && (['7', '2', '1'].includes(args.deviceType) || hasPos(args)),
    interconnect: isPhone ? [] : interconnectRows(detail, setup),
    /** a card each */
    services: shown([activationRow(detail, setup), !isPhone && netFeeRow(detail, setup), networkRow(args)]),
  }
}

function aliasRow(detail: DeviceDetail, { args, acts }: Setup): Info {
  if (isPhonePos(detail)) return { label: '设备别名', value: '手机扫码收款' }
  // Only a plate, group "6", gets the page that explains aliases.
  const explain = args.deviceType === '6' ? () => acts.open(`${folder}/devNameTips`) : undefined
  return { label: '设备别名', value: detail.equipNm, placeholder: '设置设备别名', ask: explain, tap: acts.rename }
}

function storeRow(detail: DeviceDetail, { args, isOwner, acts }: Setup): Info | undefined {
  const row = { label: '绑定门店', value: detail.storeName }
  // Without the right to change it, the store is only read, and with no name there is nothing to
  // read.
  if (!isOwner || detail.storePower !== '1') return row.value ? row : undefined
  function tap() {
    // The store page sends both back as the device's identity, so it is not opened without them.
    if (!args.serialNo || !args.equipType) return toast('数据异常，请重新进入当前页面')
    // `deviceType` carries the `equipType` here, because the store page reads it under that name.
    // The group code is not passed.
    acts.open(`${folder}/deviceBindStore`, {
      deviceId: args.serialNo,
      deviceType: args.equipType,
      custId: detail.custId,
      refName: merchantNameOf(detail),
      storeId: detail.storeId,
    })
  }
  return { ...row, tap }
}

function plateRows(detail: DeviceDetail, { args, acts }: Setup): Info[] {
  if (args.deviceType !== '6' || isPhonePos(detail)) return []
  const { minLimit, isInputAmt, codeAmts = '', remarkStatus } = detail
  // "10;30" counts 2 and reads 已设置2个. An empty string counts 0, where a bare split would count 1.
  const count = splitAmounts(codeAmts).length
  // `minLimit` is the upper limit, and goes out as `MAX_AMT`.
  const fixed = { MAX_AMT: minLimit, IS_INPUT_AMT: isInputAmt, serialNo: args.serialNo, CODE_AMTS: codeAmts }
  // The switch for own amounts needs at least one fixed amount, since `switchOwnAmount` tells the
  // backend that there are some. The remark's "0" means that it is required, so it is the value
  // that reads as set.
  return shown([
    {
      label: '固定金额',
      value: count ? `已设置${count}个` : '',
      placeholder: '未设置',
      tap: () => acts.open(`${folder}/setFixed`, fixed),
    },
    count > 0 && { label: '是否允许顾客自行输入金额', on: isInputAmt === '1', tap: acts.switchOwnAmount },
    { label: '强制备注', value: remarkStatus === '0' ? '已设置' : '', placeholder: '未设置', tap: acts.editRemark },
  ])
}

function interconnectRows(detail: DeviceDetail, { args, acts }: Setup): Info[] {
  const { custId, printFun, broadcastFun, lgName } = detail
  // Both abilities give 打印或播报, one gives its own word, and neither gives an empty string, which
  // leaves the row out.
  const ability = [printFun === '1' && '打印', broadcastFun === '1' && '播报'].filter(Boolean).join('或')
  // Makes the tap for either direction: `FunTypeAssociate` where this device's payments go to
  // others, `FunTypePayment` where it receives theirs. The device is named as the page was opened
  // with it, not by the serial of one of its parts.
  const openLinks = (funSearchType: string) => () =>
    acts.open(`${folder}/contextDeviceTaiPai/associateDeviceSet`, {
      custId,
      funSearchType,
      funEquipSn: args.serialNo,
      equipType: args.equipType,
      deviceType: args.deviceType,
      funAllinoneType: args.allinoneType,
      funAllinoneEquipSn: args.allinoneEquipSn,
    })
  // In an all-in-one with a sound box this is the box's own serial, so voice packs and marketing
  // texts reach the part that speaks.
  const equipSn = soundBoxSerial(detail)
  return shown([
    isPaymentDevice(args.equipType) && {
      label: '在其他设备上打印或播报',
      note: '本设备交易可推送至云打印机、云音箱、POS机',
      tap: openLinks(EquipFunCodes.FunTypeAssociate),
    },
    !!ability && {
      label: `${ability}其他设备交易`,
      note: `接收其他设备的交易，并在本设备${ability}`,
      tap: openLinks(EquipFunCodes.FunTypePayment),
    },
    detail.patoisStatus === '1' && {
      label: '语音包',
      value: voicePackName(lgName),
      tap: () => acts.open(`${folder}/broadcastSettings/voiceSetting`, { equipSn }),
    },
    detail.broadcastStatus === '1' && {
      label: '营销播报',
      value: detail.broadcastName,
      tap: () => acts.open(`${folder}/broadcastSettings/marketingBroadcastSet`, { equipSn, custId }),
    },
  ])
}

function activationRow(detail: DeviceDetail, { args, acts }: Setup): Info | undefined {
  const { activation, custId, recashNo } = detail
  if (!activation) return undefined
  // The answer is still outstanding, so there is no `needAuth` to read yet; a tap asks for it
  // again.
  if (activation === 'due') return { label: '终端激活认证', value: '--', tap: acts.readActivation }
  if (activation.needAuth === '0') return { label: '终端激活认证', value: '已认证', tone: 'good' }
  // For an all-in-one with a POS, the serial is that of the POS.
  const query = activationQuery(activation, { equipSn: terminalSerial(detail, args), custId, recashNo })
  const tap = () => acts.open(`${folder}/terAuth/devAuthIndex`, query)
  return { label: '终端激活认证', placeholder: '未认证', tap }
}

function netFeeRow({ isShowScheduleNo, custId }: DeviceDetail, { args, acts }: Setup): Info | false {
  // A built-in sound box counts whatever the group: a plate, "6", is not in the list, yet has the
  // row when its `allinoneType` says that it has a box.
  const isOnNetwork = ['7', '2', 'b-3', '8', '1', '3'].includes(args.deviceType) || hasSoundBox(args)
  const query = { CUST_ID: custId, SN: args.serialNo, equipType: args.equipType }
  const tap = () => acts.open(`${folder}/netServerFee`, query)
  return isOnNetwork && isShowScheduleNo === '1' && { label: '网络服务费', tap }
}

const networkRow = (args: SetupArgs): Info | false =>
  (args.deviceType === 'b-3' || hasSoundBox(args)) && { label: '网络配置', tap: () => toast('功能建设中') }
