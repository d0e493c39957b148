import { formatDate } from '@/core/dates'

/** The first day of the month, the one in the middle and the last, to stand under the chart. */
export function monthMarks(now: Date) {
  const last = new Date(now.getFullYear(), now.getMonth() + 1, 0).getDate()
  return [1, Math.floor(last / 2) + 1, last].map((day) =>
    formatDate(new Date(now.getFullYear(), now.getMonth(), day), 'MM-DD'),
  )
}

/** From the lowest, 0, to the highest, 1; all 0 where they are equal. */
export function scaled(values: number[]) {
  const lowest = Math.min(...values)
  const range = Math.max(...values) - lowest
  return values.map((value) => (range ? (value - lowest) / range : 0))
}

/**
 * A path through the heights, evenly spread over the width. Each curve leaves and arrives with the slope that its
 * neighbours allow, so that it never swings beyond the points themselves.
 */
export function smoothPath(heights: number[], width: number) {
  const step = width / Math.max(heights.length - 1, 1)
  const rise = (i: number) => heights[i + 1]! - heights[i]!
  const slope = (i: number) => {
    const [before, after] = [rise(i - 1), rise(i)]
    return before * after > 0 ? (2 * before * after) / (before + after) : 0
  }
  const at = (x: number, y: number) => `${+(x * step).toFixed(2)} ${+y.toFixed(2)}`
  return heights
    .map((y, i) => {
      if (!i) return `M${at(0, y)}`
      return `C${at(i - 2 / 3, heights[i - 1]! + slope(i - 1) / 3)} ${at(i - 1 / 3, y - slope(i) / 3)} ${at(i, y)}`
    })
    .join('')
}
