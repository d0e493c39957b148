import { expect, test } from 'vitest'
import { wrapTextLines } from './composeQr'

/** a Latin letter is half as wide as a Chinese one */
const widthOf = (text: string) => [...text].reduce((sum, c) => sum + (c < '\u0100' ? 1 : 2), 0)

test.each([
  ['拾光咖啡', 8, ['拾光咖啡']],
  ['拾光咖啡南山店', 8, ['拾光咖啡', '南山店']],
  ['Tamsor拾光咖啡', 7, ['Tamsor', '拾光咖', '啡']],
  ['拾光', 1, ['拾', '光']],
  ['', 8, ['']],
])('"%s" in lines of %i', (text, maxWidth, lines) => {
  expect(wrapTextLines(text, maxWidth, widthOf)).toEqual(lines)
})
