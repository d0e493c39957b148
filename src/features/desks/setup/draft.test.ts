/*
 * Checks the pure functions of a draft by laying a few fields over one filled draft. The problems
 * are checked against the form rules of both page sets.
 */
import { expect, test } from 'vitest'
import { ownerOf } from '../desks'
import { cashierCount, deviceCount, draftProblem, newDraft, withOwner, type DeskDraft } from './draft'
import { pageSet } from './sets'

/**
 * By rows this makes 4 devices, A with its 2 plates (3) and B alone (1), and 3 cashiers, the
 * chosen one beside two fixed.
 */
const filled: DeskDraft = {
  ...newDraft(ownerOf({ custId: 'M1', storeId: 'S1' })),
  cashName: '前台',
  devices: [
    { equipSn: 'A', codeNum: '2' },
    { equipSn: 'B', codeNum: '' },
  ],
  printerId: 'A',
  cashiers: [{ loginName: '1' }],
}

test.each([
  [{}, 4, 3],
  [{ devices: [], cashiers: [] }, 0, 2],
  [{ terNum: 7, cashierNum: 0 }, 7, 0],
])('the counts of %o, beside two fixed cashiers', (fields, devices, cashiers) => {
  // In the last row the backend's counts win, even a cashierNum of 0, since `??` passes over
  // undefined but not zero.
  const draft = { ...filled, ...fields }
  expect([deviceCount(draft), cashierCount(draft, { fixedCount: 2 })]).toEqual([devices, cashiers])
})

test.each([
  [{ custId: 'M1', storeId: 'S1' }, true],
  [{ custId: 'M1' }, true],
  [{ custId: 'M1', storeId: 'S2' }, false],
  [{ custId: 'M2' }, false],
])('the owner %o keeps what was chosen: %s', (row, keeps) => {
  const owner = ownerOf(row)
  expect(withOwner(filled, owner)).toEqual(keeps ? { ...filled, owner } : { ...newDraft(owner), cashName: '前台' })
})

test.each([
  [{}, undefined, undefined],
  [{ cashName: '', devices: [] }, '请输入收银台名称', '请输入收银台名称'],
  [{ owner: ownerOf(), devices: [] }, '请选择商户', '请选择商户'],
  [{ devices: [] }, '请选择收款设备', '请选择收款设备'],
  [{ cashId: 'SY1', status: '0', devices: [] }, '请选择收款设备', undefined],
])('what is wrong with %o, in the current form and in the older', (fields, ...problems) => {
  // The order matters: false gives the first expected problem, for the current form, and true the
  // second, for the older. With status '0' the older form does without a device.
  expect([false, true].map((older) => draftProblem({ ...filled, ...fields }, pageSet(older).form))).toEqual(problems)
})
