/*
 * Reads a settle config as one of five arrival modes, lists the modes that can be chosen and
 * describes what a change needs. currentMode is the base: currentRow looks its result up among the
 * offered modes, and changeTo compares it with the chosen one. Nothing is sent or stored here;
 * callers pass a config and act on the result.
 */
import type { DialogKind } from '../withdrawDialogs'
import type { SettleConfig } from './settleConfig'

export type ModeId = 'D0' | 'BBT' | 'XSPD' | 'D1' | 'T1'

export interface ArrivalMode {
  modeId: ModeId
  modeName: string
  modeDesc: string
  /** the modes that keep this one available */
  childId?: ModeId[]
}

const byHand: ArrivalMode = {
  modeId: 'D0',
  modeName: '手动提现',
  modeDesc: '可对当日交易金额发起提现，当日到账。',
  childId: ['BBT', 'XSPD'],
}
const byTrade = (modeDesc: string): ArrivalMode => ({ modeId: 'BBT', modeName: '笔笔提', modeDesc })
const byHour: ArrivalMode = {
  modeId: 'XSPD',
  modeName: '小时批到',
  modeDesc:
    '7:30至22:30每个半点自动到账一次，0:00至7:30的交易预计在7:30左右到账，22:30至24:00间的交易预计将在次日10点左右到账。',
}

/**
 * The order here is the order on offer. D1 and T1 exclude each other: offeredModes keeps the one
 * that matches stlType.
 */
const productBModes: ArrivalMode[] = [
  byHand,
  byTrade('5:00至24:00的交易，超过起提金额的每笔交易立即到账。支持手动提现。'),
  byHour,
  { modeId: 'D1', modeName: 'D1-次日到账', modeDesc: '次日到账，含周六、周日和法定节假日。' },
  { modeId: 'T1', modeName: 'T1-工作日次日到账', modeDesc: '不含周六、周日和法定节假日。' },
]
const productCModes = [
  byHand,
  byTrade('5:00至24:00的交易，每笔交易自动到账。0:00至5:00间的交易预计将在10点左右到账。支持手动提现。'),
  byHour,
]

export const isProductC = (config: SettleConfig) => config.custPlatType === 'C'
/**
 * A missing switch counts as not automatic, which makes the same-day mode D0.
 */
export const isAutomatic = (config: SettleConfig) => ['0', '2'].includes(config.txAmountSwitchD0 ?? '')

/** A merchant in one of these has not opened withdrawal. */
export const isNextDay = (mode?: ModeId) => mode === 'D1' || mode === 'T1'
const nextDayOf = ({ stlType }: SettleConfig) => (stlType === '1' ? 'T1' : stlType === '2' ? 'D1' : undefined)

/**
 * The switch tells that something is automatic, txType tells what. Undefined comes out for another
 * txType, and for "02" while hTxSwitch is not "1".
 */
function sameDayOf(config: SettleConfig) {
  if (!isAutomatic(config)) return 'D0'
  if (config.txType === '01') return 'BBT'
  if (config.txType === '02' && config.hTxSwitch === '1') return 'XSPD'
}

/**
 * The settings for the same day count on stlType "0", or on T1 and D1 while t0d0 is "0". With
 * stlType "1", switch "0" and txType "01", t0d0 "0" gives BBT and "1" gives T1. An unknown stlType
 * gives undefined, whatever t0d0 says.
 */
export function currentMode(config: SettleConfig): ModeId | undefined {
  const nextDay = nextDayOf(config)
  return config.stlType === '0' || (nextDay && config.t0d0 === '0') ? sameDayOf(config) : nextDay
}

/**
 * Product B needs stlType "1" or "2", or its list is empty; product C has its own list, whatever
 * the stlType.
 */
export function offeredModes(config: SettleConfig) {
  const nextDay = nextDayOf(config)
  const modes = isProductC(config)
    ? productCModes
    : productBModes.filter(({ modeId }) => nextDay && (!isNextDay(modeId) || modeId === nextDay))
  return modes.filter(({ modeId }) => modeId !== 'XSPD' || config.hTxSwitch === '1')
}

/** None where the current mode is not among those offered. */
export const currentRow = (config: SettleConfig) =>
  offeredModes(config).find(({ modeId }) => modeId === currentMode(config))

export interface ModeChange {
  question: DialogKind
  /** the automatic withdrawal to set, with an empty threshold where the user must name one; none: withdrawal closes */
  automatic?: { txAmountD0: string; txAmountSwitchD0: string }
  result: string
}

/** What it takes to get from the current mode to the chosen one; undefined: nothing is sent. */
export function changeTo(chosen: ModeId, config: SettleConfig): ModeChange | undefined {
  const current = currentMode(config)
  const threshold = config.txAmountD0 ?? ''
  // The default replaces an empty threshold with "1". It applies when the second argument is left
  // out, so BBT, which passes its own, can keep the empty string.
  const automatic = (txAmountSwitchD0: string, txAmountD0 = threshold || '1') => ({ txAmountD0, txAmountSwitchD0 })
  // An undefined current mode is not a next-day one, so choosing D1 from there still closes
  // withdrawal.
  if (chosen === 'T1' || (chosen === 'D1' && !isNextDay(current)))
    return { question: 'CLOSE_WITHDRAW', result: '提现功能关闭成功' }
  // From D1 or T1 there is nothing automatic to close, so D0 falls through to undefined, as it
  // does when D0 is already current.
  if (chosen === 'D0' && current !== 'D0' && !isNextDay(current))
    return { question: 'CLOSE_AUTO_WITHDRAW', automatic: automatic('1'), result: '自动提现功能关闭成功' }
  if (chosen === 'BBT') {
    const above = isProductC(config) ? '1' : threshold
    return { question: 'OPEN_AUTO_WITHDRAW', automatic: automatic('0', above), result: '笔笔提开启成功' }
  }
  if (chosen === 'XSPD')
    return { question: 'OPEN_AUTO_WITHDRAW_HOUR', automatic: automatic('2'), result: '小时批到开启成功' }
}
