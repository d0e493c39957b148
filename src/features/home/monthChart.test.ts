/*
 * Pins down the marks under the month chart, the scaling of its amounts and the curve through
 * them.
 */
import { expect, test } from 'vitest'
import { monthMarks, scaled, smoothPath } from './monthChart'

// February 2028 has 29 days: half, rounded down, is 14, and one more gives the 15th.
test.each([
  ['2026-02-28', ['02-01', '02-15', '02-28']],
  ['2028-02-01', ['02-01', '02-15', '02-29']],
  ['2026-04-30', ['04-01', '04-16', '04-30']],
  ['2026-12-31', ['12-01', '12-16', '12-31']],
])('under the chart on %s stand %s', (day, marks) => {
  // With a time and no zone the string is read as local; a bare date would be UTC and could slip a
  // day.
  expect(monthMarks(new Date(`${day}T12:00`))).toEqual(marks)
})

test.each([
  [
    [50, 0, 100, 75],
    [0.5, 0, 1, 0.75],
  ],
  [
    [-20, 80],
    [0, 1],
  ],
  [
    [88, 88, 88],
    [0, 0, 0],
  ],
  [[], []],
])('%j is drawn at %j', (amounts, heights) => {
  expect(scaled(amounts)).toEqual(heights)
})

test('the curve goes through every point, and never beyond its neighbours', () => {
  const heights = [80, 10, 12, 90, 90, 40]
  const [start, ...curves] = smoothPath(heights, 100).slice(1).split('C')
  expect(start).toBe('0 80')
  curves.forEach((curve, i) => {
    const [ax, ay, bx, by, x, y] = curve.split(' ').map(Number) as number[]
    expect([x, y]).toEqual([(i + 1) * 20, heights[i + 1]])
    const [low, high] = [heights[i]!, heights[i + 1]!].sort((a, b) => a - b) as [number, number]
    // A Bézier curve stays within the range of its control points, so checking their heights is
    // enough.
    for (const control of [ay!, by!]) expect(control >= low && control <= high).toBe(true)
    expect(ax! < bx! && bx! < x!).toBe(true)
  })
  expect(smoothPath([], 100)).toBe('')
})
