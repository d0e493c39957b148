/*
 * Checks how a settle config is read and what a change of mode asks for. The first table covers
 * the current mode, the modes on offer and the row that joins the two; the second covers the
 * question and the automatic withdrawal to send.
 */
import { expect, test } from 'vitest'
import { changeTo, currentMode, currentRow, offeredModes, type ModeId } from './modes'
import type { SettleConfig } from './settleConfig'

/**
 * Withdrawal is open on T1 with nothing automatic. The configs below vary this one; closed keeps
 * the settings of byTrade, to show that they no longer count once t0d0 is "1".
 */
const byHand = { stlType: '1', t0d0: '0', txAmountSwitchD0: '1', hTxSwitch: '1', txAmountD0: '50' }
const byTrade = { ...byHand, txAmountSwitchD0: '0', txType: '01' }
const byHour = { ...byHand, stlType: '2', txAmountSwitchD0: '2', txType: '02' }
const closed = { ...byTrade, t0d0: '1' }
const productC = { custPlatType: 'C' }

// By the hour with hTxSwitch "0" there is no current mode. Product B with stlType "0" has one but
// offers nothing.
test.each<[SettleConfig, ModeId | undefined, string]>([
  [byHand, 'D0', 'D0 BBT XSPD T1'],
  [byTrade, 'BBT', 'D0 BBT XSPD T1'],
  [byHour, 'XSPD', 'D0 BBT XSPD D1'],
  [{ ...byHour, hTxSwitch: '0' }, undefined, 'D0 BBT D1'],
  [closed, 'T1', 'D0 BBT XSPD T1'],
  [{ ...closed, stlType: '2' }, 'D1', 'D0 BBT XSPD D1'],
  [{ ...closed, stlType: '0' }, 'BBT', ''],
  [{ ...byHand, stlType: '9' }, undefined, ''],
  [{ ...closed, ...productC }, 'T1', 'D0 BBT XSPD'],
  [{ ...byHand, ...productC, stlType: '0', hTxSwitch: '0' }, 'D0', 'D0 BBT'],
])('%j is in mode %s and offers "%s"', (config, mode, offered) => {
  expect(currentMode(config)).toBe(mode)
  // Splitting an empty string gives one empty entry, which the filter removes.
  expect(offeredModes(config).map(({ modeId }) => modeId)).toEqual(offered.split(' ').filter(Boolean))
  // Closed product C is in T1 without offering it, so it has no current row.
  expect(currentRow(config)?.modeId).toBe(mode && offered.includes(mode) ? mode : undefined)
})

// The pair is the switch and the threshold. An empty threshold becomes "1" for D0 and XSPD but
// stays empty for BBT on product B, and product C gets "1" for BBT although its config says "50".
test.each<[SettleConfig, ModeId, question?: string, automatic?: [string, string]]>([
  [{ ...byHand, stlType: '2' }, 'D1', 'CLOSE_WITHDRAW'],
  [byTrade, 'T1', 'CLOSE_WITHDRAW'],
  [{ ...byHour, hTxSwitch: '0' }, 'D1', 'CLOSE_WITHDRAW'],
  [byTrade, 'D0', 'CLOSE_AUTO_WITHDRAW', ['1', '50']],
  [{ ...byHour, txAmountD0: '' }, 'D0', 'CLOSE_AUTO_WITHDRAW', ['1', '1']],
  [byHand, 'BBT', 'OPEN_AUTO_WITHDRAW', ['0', '50']],
  [{ ...byHand, txAmountD0: undefined }, 'BBT', 'OPEN_AUTO_WITHDRAW', ['0', '']],
  [{ ...closed, ...productC }, 'BBT', 'OPEN_AUTO_WITHDRAW', ['0', '1']],
  [{ ...byHand, txAmountD0: '' }, 'XSPD', 'OPEN_AUTO_WITHDRAW_HOUR', ['2', '1']],
  [{ ...closed, ...productC }, 'D0'],
])('from %j to %s', (config, chosen, question, automatic) => {
  const change = changeTo(chosen, config)
  expect(change?.question).toBe(question)
  expect(change?.automatic).toEqual(automatic && { txAmountSwitchD0: automatic[0], txAmountD0: automatic[1] })
})
