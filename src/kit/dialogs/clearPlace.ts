import { ref, watchEffect, type Ref } from 'vue'

interface Span {
  top: number
  bottom: number
}
const gap = 16

/** How far a box moves down, or else up, to lie on none of these; not at all when it is clear, or has nowhere to go. */
export function wayOut(box: Span, kept: Span[], screen: Span) {
  /** once it moves, it keeps off them all: a button's edge may lie just inside its dialog's */
  function isClear(way: number) {
    const air = way && gap / 2
    return !kept.some(({ top, bottom }) => top < box.bottom + way + air && bottom > box.top + way - air)
  }
  const isSeen = (way: number) => box.top + way >= screen.top && box.bottom + way <= screen.bottom
  const downs = kept.map(({ bottom }) => bottom + gap - box.top).filter((way) => way > 0)
  const ups = kept.map(({ top }) => top - gap - box.bottom).filter((way) => way < 0)
  const ways = [0, ...downs.sort((a, b) => a - b), ...ups.sort((a, b) => b - a)]
  return ways.find((way) => isClear(way) && isSeen(way)) ?? 0
}

/**
 * The pixels by which a box steps aside from all that is marked `data-clear` on the page on top. It looks in every
 * frame while it shows: a failed view comes a moment after the toast of its request, and may still be sliding in.
 */
export function useClearPlace(box: Readonly<Ref<HTMLElement | null>>, isShown: () => boolean) {
  const shift = ref(0)
  let frame = 0
  function look() {
    frame = requestAnimationFrame(look)
    const kept = [...document.querySelectorAll('[data-top] [data-clear]')]
      .filter((one) => !one.closest('[inert]'))
      .map((one) => one.getBoundingClientRect())
    // once aside it stays there, unless something comes to lie under it: it does not jump while it is read
    if (!kept.length || !box.value) return
    shift.value += wayOut(box.value.getBoundingClientRect(), kept, { top: 0, bottom: innerHeight })
  }
  watchEffect((onCleanup) => {
    if (!isShown()) return
    shift.value = 0
    frame = requestAnimationFrame(look)
    onCleanup(() => cancelAnimationFrame(frame))
  })
  return shift
}
