/*
 * Pins the texts of the subsidy pages: amounts in list and detail, the quota blocks of both, and
 * the two channel tables. Blocks are flattened to one line each, so a case shows at once which
 * figures appear, in which order and under which days.
 */
import { expect, test } from 'vitest'
import { limitRows, rateRows } from './channels'
import { cardBlocks, detailAmount, detailBlocks, listAmount, type QuotaBlock, type SubsidyRecord } from './subsidies'

/**
 * Days first, then each label joined to its value. A block without days leaves a leading space,
 * which the trim removes.
 */
const read = (blocks: QuotaBlock[]) =>
  blocks.map(({ days = '', figures }) => [days, ...figures.map(({ label, value }) => label + value)].join(' ').trim())

// The cases sit on the borders: 99999.99 is the last amount the detail shows in plain yuan, and
// 99999999 the first that the list calls unlimited. The detail has no such word. 99999998.99 also
// shows that ten thousands are cut off, not rounded up to 10,000.00.
test.each([
  ['', '-', '-'],
  [undefined, '0.00', '-'],
  ['1234.5', '1,234.50', '1,234.50元'],
  ['99999.99', '99,999.99', '99,999.99元'],
  ['100000', '100,000.00', '10.00万元'],
  ['99999998.99', '99,999,998.99', '9,999.99万元'],
  ['99999999', '不限', '9,999.99万元'],
])('%o reads %s in the list and %s in the detail', (amount, inList, inDetail) => {
  expect([listAmount(amount), detailAmount(amount)]).toEqual([inList, inDetail])
})

/**
 * The two ends differ in format on purpose of the case: both must come out as plain days.
 */
const bank = { isBankSubsidy: '1', usableQuota: '7', monthStatTime: '20260301', monthEndTime: '2026-03-31 23:59:59' }
const month = '月统计时间：2026-03-01至2026-03-31'

// In the first case an unlimited total gives way to a monthly 5000, which leaves the block empty,
// so it is dropped. An empty monthly quota does not push the total out. For the bank, 50.9 a month
// repeats a total of 50, as only whole yuan are compared.
test.each<[SubsidyRecord, string[]]>([
  [{ totalSubsidy: '99999999', monthTotalSubsidy: '5000' }, []],
  [{ totalSubsidy: '99999999', monthTotalSubsidy: '', subTotalSubsidy: '' }, ['总补贴额度(元)不限 已使用(元)-']],
  [{ txamtTotalSubsidy: '90', subTotalTxamt: '8', txamtMonthSubsidy: '9' }, ['总交易额度(元)90.00 已使用(元)8.00']],
  [{ ...bank, totalSubsidy: '' }, ['可用额度(元)7.00']],
  [{ ...bank, totalSubsidy: '50', monthTotalSubsidy: '50.9' }, ['总补贴额度(元)50.00 可用额度(元)7.00']],
  [{ ...bank, txamtTotalSubsidy: '50', txamtMonthSubsidy: '99999999' }, ['可用额度(元)7.00']],
  [
    { ...bank, monthTotalSubsidy: '99999999', subMonthTotalSubsidy: '3' },
    ['可用额度(元)7.00', `${month} 月补贴额度(元)不限 已使用(元)3.00`],
  ],
])('the card of %o shows %j', (record, blocks) => expect(read(cardBlocks(record))).toEqual(blocks))

test('the detail says nothing of a quota that is empty, nor of a month without both ends', () => {
  // Without the bank's mark this takes the ordinary way. The 5 used has no total quota beside it,
  // so it must not appear.
  const record = {
    beginDate: '2026-01-01 00:00:00',
    subTotalSubsidy: '5',
    monthTotalSubsidy: '9',
    subMonthTotalSubsidy: '2',
  }
  expect(read(detailBlocks({ ...record, monthStatTime: '2026-03-01' }))).toEqual([
    '活动时间：2026-01-01至- 总补贴额度- 已使用- 总交易额度- 已使用-',
    '月统计时间：- 月补贴额度9.00元 已使用2.00元 月交易额度- 已使用-',
  ])
})

test('every channel has a range and a rate', () => {
  const rows = rateRows({ qcodeMax: '1000', subsidyRateQrcode: '0', un2Mind: '1', un2Maxd: '2', subsidyRateUn2d: '60' })
  // All channels are listed, though only two have data.
  expect(rows).toHaveLength(13)
  expect(rows[0]!.cells).toEqual(['0.00-1,000.00', '手续费补贴'])
  expect(rows[7]).toEqual({ name: '银联≤1000', card: '(贷记卡)', cells: ['1.00-2.00', '60'] })
})

// Each change after the first breaks one condition: the switch, a limit of "0", an empty limit.
test.each([
  [{}, [{ name: '银联<=1000', card: '(借记卡)', cells: ['1', '2', '3'] }]],
  [{ un2Status: '1' }, []],
  [{ un2MaxCustNum: '0' }, []],
  [{ un2ActIdMax: '' }, []],
])('a channel with %o has the limits %j', (change, rows) => {
  // The other channels have no switch value and drop out, which leaves one row at most.
  expect(limitRows({ un2Status: '0', openIdUn2Max: '1', un2MaxCustNum: '2', un2ActIdMax: '3', ...change })).toEqual(
    rows,
  )
})
