/*
 * Pins the exact wording of each question, and the cases in which nothing is asked. Every row lays
 * its fields over one plain record.
 */
import { expect, test } from 'vitest'
import { cashierQuestion, deviceQuestion } from './linkQuestions'

test.each([
  [{}, false, undefined],
  [{ codeNum: '0' }, false, undefined],
  [{ codeNum: '' }, false, undefined],
  [{ codeNum: '3' }, false, '该设备下关联着3个码牌，将一并被关联'],
  [{ cashName: '二楼' }, false, '设备音箱已绑定至二楼收银台，重新关联至当前收银台？'],
  [
    { cashName: '二楼', codeNum: '3' },
    false,
    '设备音箱已绑定至二楼收银台，重新关联至当前收银台？其下3个码牌一并被关联',
  ],
  [{ cashName: '二楼' }, true, '取消关联设备音箱？'],
  [{ codeNum: '3' }, true, '取消关联设备音箱？ 解绑后其下3个码牌将一并从该收银台解除关联'],
  [{ equipName: undefined }, true, '取消关联设备云音箱？'],
  [{ spName: 'V5' }, true, '取消关联设备V5？'],
])('the device %o, chosen: %s', (fields, isChosen, question) => {
  // The last two rows pin the order of names: spName goes before equipName, and equipClass steps
  // in where there is no equipName.
  expect(deviceQuestion({ equipSn: 'YX1', equipName: '音箱', equipClass: '云音箱', ...fields }, isChosen)).toBe(
    question,
  )
})

test.each([
  ['', false, undefined],
  ['二楼', false, '收银员小丽已关联至二楼收银台，重新关联至当前收银台？'],
  ['二楼收银台', false, '收银员小丽已关联至二楼收银台，重新关联至当前收银台？'],
  ['二楼', true, '取消关联收银员小丽?'],
])('a cashier at "%s", chosen: %s', (cashName, isChosen, question) => {
  // Both spellings of the desk must give the same text, so that 收银台 is not doubled.
  expect(cashierQuestion({ loginName: '1', userName: '小丽', cashName }, isChosen)).toBe(question)
})
