import { ref, watchEffect, type Ref } from 'vue'

interface Span {
  top: number
  bottom: number
}
const gap = 16

/** How far a box moves down, or else up, to lie on none of these; not at all when it is clear, or has nowhere to go. */
export function wayOut(box: Span, kept: Span[], screen: Span) {
  if (!kept.some(({ top, bottom }) => top < box.bottom && bottom > box.top)) return 0
  const down = Math.max(...kept.map(({ bottom }) => bottom)) + gap - box.top
  const up = Math.min(...kept.map(({ top }) => top)) - gap - box.bottom
  return [down, up].find((way) => box.top + way >= screen.top && box.bottom + way <= screen.bottom) ?? 0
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
    const kept = [...document.querySelectorAll('[data-top] [data-clear]')].map((one) => one.getBoundingClientRect())
    // once aside it stays there: it does not jump while it is read
    if (shift.value || !kept.length || !box.value) return
    shift.value = wayOut(box.value.getBoundingClientRect(), kept, { top: 0, bottom: innerHeight })
  }
  watchEffect((onCleanup) => {
    if (!isShown()) return
    shift.value = 0
    frame = requestAnimationFrame(look)
    onCleanup(() => cancelAnimationFrame(frame))
  })
  return shift
}
