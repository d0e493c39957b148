/** For what is drawn or told in pixels; styles use rpx, `var(--top)` and `var(--bottom)`. */
export const rpxToPx = (length: number) => (length / 750) * Math.min(window.innerWidth, 480)

export const statusBarHeightPx = () =>
  Number.parseInt(getComputedStyle(document.documentElement).getPropertyValue('--top')) || 0
