import { expect, test } from 'vitest'
import { FeePayWayNames, getDeviceListEquipType, groupCodeOf, serialLines, signalLevelText } from './device'
import { candidateFields, interconnectRecord } from './interconnectFields'

test.each([
  ['00', 'all', '123'],
  ['04', 'all', '123'],
  ['01', 'all', '2'],
  ['04', '1', '23'],
  ['02', '1', '2'],
  ['00', '2', '1'],
  ['01', '2', '1'],
])('user type %s lists under the tab %s the equip types %s', (adminType, tab, types) =>
  expect(getDeviceListEquipType(tab, adminType)).toEqual([...types]),
)

test.each([
  ['1', 3, 'b-3'],
  ['2', 6, '6'],
  ['3', undefined, ''],
])('equip type %s of group %s has the code "%s"', (equipType, groupType, code) =>
  expect(groupCodeOf({ equipType, groupType })).toBe(code),
)

test.each([
  ['', ['序列号：A']],
  ['0', ['序列号：A']],
  ['1', ['台牌序列号：A', '音箱序列号：box']],
  ['2', ['台牌序列号：A', 'POS序列号：pos']],
])('the serials of all-in-one type "%s"', (allinoneType, lines) =>
  expect(serialLines({ equipSn: 'A', allinoneType, spNo: 'box', termSn: 'pos' })).toEqual(lines),
)

test('a code that nobody knows reads 未知', () => {
  expect([FeePayWayNames('11'), FeePayWayNames('3'), signalLevelText('5'), signalLevelText()]).toEqual([
    '刷卡',
    '未知',
    '非常强',
    '未知',
  ])
})

const subject = (funSearchType: string, funAllinoneType: string) => ({
  funSearchType,
  funAllinoneType,
  funEquipSn: 'plate',
  funEquipType: '2',
  funAllinoneEquipSn: 'part',
})

test.each([
  // direction, all-in-one type, then what is sent
  ['1', '2', 'plate', '2', 'part', '123'],
  ['2', '2', 'part', '3', 'plate', '23'],
  ['2', '1', 'part', '1', 'plate', '23'],
  ['2', '', 'plate', '2', 'part', '23'],
])('in direction %s, all-in-one type "%s" asks as %s', (way, type, funEquipSn, funEquipType, other, types) =>
  expect(candidateFields(subject(way, type))).toMatchObject({
    funEquipSn,
    funEquipType,
    funAllinoneEquipSn: other,
    equipType: [...types],
    opScene: '11',
  }),
)

test.each([
  ['1', '1', '1', 'plate 2 → box 1'],
  ['1', '', '2', 'plate 2 → pos 3'],
  ['1', '', '', 'plate 2 → row 3'],
  ['2', '2', '1', 'row 3 → part 3'],
  ['2', '', '1', 'row 3 → plate 2'],
])('a second part stands in only where it receives: direction %s, types "%s" and "%s"', (way, own, other, link) => {
  const row = { equipSn: 'row', equipType: '3', allinoneType: other, spNo: 'box', termSn: 'pos', printStatus: '1' }
  const made = interconnectRecord(subject(way, own), row)
  expect(`${made.equipSn} ${made.equipType} → ${made.refEquipSn} ${made.refEquipType}`).toBe(link)
  expect(made.printStatus).toBe('1')
})
