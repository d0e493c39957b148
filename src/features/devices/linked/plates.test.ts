import { expect, test } from 'vitest'
import { findPlates } from './plates'

const plates = [
  { equipSn: 'MP01', equipType: '2', equipName: '1号桌(窗边)', refName: '拾光咖啡' },
  { equipSn: 'MP02', equipType: '2', terCode: '8011' },
]

test.each([
  ['mp0', ['MP01', 'MP02']],
  ['(', ['MP01']],
  ['.', []],
  ['801', ['MP02']],
  ['拾光', []],
])('"%s" finds %j', (keyword, serials) => {
  expect(findPlates(plates, keyword).map(({ equipSn }) => equipSn)).toEqual(serials)
})
