/*
 * Pins that only the first attribute is read, and that empty, null, non-JSON or absent input gives
 * an empty line.
 */
import { expect, test } from 'vitest'
import { attributeOf } from './orders'

test.each([
  ['[{"attr_group_name":"颜色","attr_name":"绿色"},{"attr_group_name":"尺寸","attr_name":"大"}]', '颜色：绿色'],
  ['[]', ''],
  ['[null]', ''],
  ['规格:大杯', ''],
  [undefined, ''],
])('the attributes %s read "%s"', (attr, line) => expect(attributeOf({ attr })).toBe(line))
