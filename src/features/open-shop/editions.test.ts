/*
 * Pins the rules of the editions as tables: which are shown and may be taken, what packages they
 * are sold as, and which rights and property rules go with them. Editions are made by `editionOf`
 * from their number, and results are joined into short strings so that a row also fixes their
 * order.
 */
import { expect, test } from 'vitest'
import { canTake, editionOf, editionsOffered, packagesOf } from './editions'
import { rightRows, type Place } from './rights/rights'
import { rightRules } from './texts/rightRules'

// Each digit is an edition's type. In the third row a running trial brings the trial into view
// though the user is not new, yet it cannot be taken. In the last row edition 3 is running, so the
// trial is hidden even from a new user, and 3 itself is shown but not takable: '234' becomes '24'.
test.each([
  [true, undefined, '1234', '1234'],
  [false, undefined, '234', '234'],
  [false, 1, '1234', '234'],
  [true, 3, '234', '24'],
])('new: %s, running: %s is shown %s and may take %s', (isNew, type, shown, takable) => {
  const running = type ? editionOf(type) : undefined
  const offered = editionsOffered(isNew, running)
  expect(offered.map(({ type }) => type).join('')).toBe(shown)
  expect(offered.flatMap((edition) => (canTake(edition, running) ? edition.type : [])).join('')).toBe(takable)
})

// The strings join the values of a package in the order in which `packagesOf` writes its
// properties, so moving one there fails these rows.
test.each([
  [1, ['0001 体验版-单月 1 0']],
  [2, ['0002 标准版-包月 1 25', '0003 标准版-包年 2 288']],
  [3, ['0004 升级版-包月 1 35', '0005 升级版-包年 2 388']],
  [4, ['0006 尊享版-包月 1 45', '0007 尊享版-包年 2 488']],
])('edition %i is sold as %j', (type, packages) =>
  expect(packagesOf(editionOf(type)).map((one) => Object.values(one).join(' '))).toEqual(packages),
)

test.each<[number, Place, number, string, string]>([
  [1, 'choice', 4, '累计最高5万元赔偿', '100元以内交易 最高10笔/月'],
  [2, 'choice', 6, '累计最高15万元赔偿 100元/天经营中断损失', '100元以内交易 最高30笔/月'],
  [3, 'term', 6, '累计最高45万元赔偿', '100元以内交易 最高50笔/月'],
  [4, 'term', 6, '累计最高55万元赔偿 200元/天经营中断损失', '100元以内交易 最高80笔/月'],
  [1, 'landing', 4, '火灾爆炸可赔 累计最高5万元赔偿', '100元以内交易 最高10笔/月'],
  [2, 'landing', 6, '自然灾害可赔 赔经营中断损失 累计最高15万元赔偿', '最高30笔/月'],
  [3, 'landing', 6, '自然灾害可赔 累计最高45万元赔偿', '最高50笔/月'],
])('edition %i at "%s" has %i rights', (type, place, count, property, fee) => {
  const lines = Object.fromEntries(rightRows(editionOf(type), place).map(({ kind, line }) => [kind, line.join('')]))
  expect(Object.keys(lines)).toHaveLength(count)
  expect(lines).toMatchObject({ detailType_ccbz: property, detailType_msd: fee })
})

test.each<[Place, string, string]>([
  ['landing', '1', ''],
  ['term', '3', 'ccbz gkywbz msd xdxf gkxf gklj'],
  ['term', '5', 'msd xdxf gkxf gklj'],
])('at "%s" in state %s these lead on: %s', (place, status, kinds) =>
  expect(
    rightRows(editionOf(2), place, status)
      .flatMap(({ kind, taps }) => (taps ? kind.replace('detailType_', '') : []))
      .join(' '),
  ).toBe(kinds),
)

// Edition 3 has 200元/天 among its data but lacks `coversInterruption`, so no daily sum may appear
// in its rules. The pattern picks the first such sum in the text, or undefined.
test.each([
  [1, undefined, true],
  [2, '100元/天', false],
  [3, undefined, true],
  [4, '200元/天', true],
])('the property rules of edition %i pay %s for an interruption', (type, perDay, namesPolicy) => {
  const rules = rightRules.detailType_ccbz(editionOf(type)).join()
  expect([/\d+元\/天/.exec(rules)?.[0], rules.includes('本保险单项下，')]).toEqual([perDay, namesPolicy])
})
