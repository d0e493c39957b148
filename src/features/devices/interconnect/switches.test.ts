import { expect, test } from 'vitest'
import type { DeviceRow } from '../device'
import { switchesOf, type PageDevice } from './switches'

const able = { equipSn: 'A', equipType: '3', groupType: 1, printFun: '1', broadcastFun: '1' }
const sends = { funSearchType: '1', equipType: '3', deviceType: '7' }
const receives = { ...sends, funSearchType: '2' }
const both = ['播报语音', '打印小票']
const combined = ['播报语音&打印小票']

test.each<[string, Partial<DeviceRow>, PageDevice, string[]]>([
  ['to a smart terminal', { groupType: 7 }, sends, combined],
  ['to one that cannot print', { groupType: 7, printFun: '0' }, sends, ['播报语音']],
  ['to a plate with a POS', { equipType: '2', allinoneType: '2' }, sends, combined],
  ['from a smart terminal to any other', {}, sends, both],
  ['a smart terminal receives', {}, receives, combined],
  ['a plate with a POS receives', {}, { funSearchType: '2', equipType: '2', funAllinoneType: '2' }, combined],
  ['any other receives from a smart terminal', { groupType: 7 }, { ...receives, deviceType: '1' }, both],
])('%s', (_, row, device, labels) => {
  expect(switchesOf({ ...able, ...row }, device).map(({ label }) => label)).toEqual(labels)
})

test('a switch changes its own statuses alone; half a link counts as one', () => {
  const half = { ...able, broadcastStatus: '1', printStatus: '0' }
  expect(switchesOf(half, receives)).toMatchObject([{ on: true, flipped: { broadcastStatus: '0', printStatus: '0' } }])
  expect(switchesOf(half, sends).map(({ flipped }) => flipped)).toEqual([
    { broadcastStatus: '0' },
    { printStatus: '1' },
  ])
})
