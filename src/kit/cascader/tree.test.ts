/*
 * Checks the helpers behind the cascader: index letters taken from labels, rows sorted by those
 * letters, and a path found again from saved values.
 */
import { expect, test } from 'vitest'
import { indexed, initialOf, pathOf } from './tree'

test('a label is listed under the reading of its first character', () => {
  // The last two labels are not Chinese, so "abc" gives its capital A and "3区" the digit itself.
  const labels =
    '安徽 澳门 巴中 北京 沧州 大连 鄂州 佛山 甘肃 哈密 鸡西 喀什 拉萨 马鞍山 那曲 瓯海 攀枝花 七台河 日照 三亚 塔城 瓦房店 西安 雅安 枣庄 abc 3区'
  expect(labels.split(' ').map(initialOf).join('')).toBe('AABBCDEFGHJKLMNOPQRSTWXYZA3')
})

test('rows of one letter keep their order, and only the first shows it', () => {
  const rows = indexed(['广东', '北京', '北海', '安徽'].map((label) => ({ label, value: label })))
  expect(rows.map(({ node, initial }) => initial + node.label)).toEqual(['A安徽', 'B北京', '北海', 'G广东'])
})

const tree = [{ label: '广东省', value: '44', children: [{ label: '深圳市', value: '4403' }] }]
test.each([
  [['44', '4403'], '广东省 深圳市'],
  [['44', ''], '广东省'],
  [['44', 'gone'], '广东省'],
  [['', ''], ''],
])('what was chosen before: %j', (values, labels) => {
  // The path stops at the first value that the tree lacks: "gone" below 44 still leaves 广东省.
  expect(
    pathOf(tree, values)
      .map(({ label }) => label)
      .join(' '),
  ).toBe(labels)
})
