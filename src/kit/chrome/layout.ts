/** For what is drawn or told in pixels; styles use rpx, `var(--top)` and `var(--bottom)`. */
export const rpxToPx = (length: number) => (length / 750) * Math.min(window.innerWidth, 480)

const pixels = (name: string) => Number.parseInt(getComputedStyle(document.documentElement).getPropertyValue(name)) || 0

export const statusBarHeightPx = () => pixels('--top')
export const safeAreaBottom = () => pixels('--bottom')
