/*
 * Checks when the end of a message is split off as a trace id.
 */
import { expect, test } from 'vitest'
import { splitTraceId } from './traceId'

// The split is at the last hyphen, and needs a message before it and at least nine letters or
// digits after it, up to the very end: eight digits or a trailing line break leave the text whole.
test.each([
  ['余额不足-20240115093000123456789', '余额不足', '20240115093000123456789'],
  ['请在 A-B 间选择\n再试-8f3a2C61d', '请在 A-B 间选择\n再试', '8f3a2C61d'],
  ['生效日 2024-01-15', '生效日 2024-01-15', ''],
  ['-8f3a2c61d', '-8f3a2c61d', ''],
  ['余额不足-12345678', '余额不足-12345678', ''],
  ['余额不足-8f3a2c61d\n', '余额不足-8f3a2c61d\n', ''],
])('%j', (text, message, traceId) => {
  expect(splitTraceId(text)).toEqual([message, traceId])
})
