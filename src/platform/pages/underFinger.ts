/** as long as a double tap takes, and as long as anybody needs to see what is new */
const doubleTap = 400
const glance = 300

type Control = HTMLElement
const controls = 'button, a, [tabindex="0"]'
const layerOf = (part: Element) => part.closest('[role=dialog]')

/** the second of two taps does not meet quite the same point */
const near = [
  [0, 0],
  [12, 0],
  [-12, 0],
  [0, 12],
  [0, -12],
] as const

/**
 * No tap hits what has just come under the finger. The page is watched where a finger went down last: a control that
 * arrives or moves there, or whose own tick changes, takes no tap before the user can have seen it. The others do, and
 * so does the same one again, for keys and counters are tapped quickly. What removes its own row bears `data-once`: the
 * other rows move, so a quick second tap means none of what it meets, wherever on the page that is.
 */
export function watchFinger() {
  let page: Element | null = null
  let layer: Element | null = null
  let since = 0
  let places: { x: number; y: number; known: Map<Control, string> }[] = []

  const stateOf = (control: Control) => `${control.ariaChecked} ${control.ariaExpanded}`
  const controlAt = ({ x, y }: { x: number; y: number }) =>
    document
      .elementsFromPoint(x, y)
      .map((part) => part.closest<Control>(controls))
      .find((control) => control && page?.contains(control))

  function learn(within = page) {
    for (const place of places) {
      const control = controlAt(place)
      if (control && within?.contains(control)) place.known.set(control, stateOf(control))
    }
  }

  /** False: the user has seen it. */
  function rest(control: Control) {
    // what a closed dialog uncovers has been there before, and a new dialog has a guard of its own
    const time = Math.max(since + doubleTap - performance.now(), layerOf(control) === layer ? glance : 0)
    if (time <= 0) return false
    // nor does the row around a mark take its tap
    let whole = control
    while (whole.parentElement?.closest(controls)) whole = whole.parentElement.closest<Control>(controls)!
    whole.toggleAttribute('data-resting', true)
    setTimeout(() => {
      whole.removeAttribute('data-resting')
      learn(whole)
    }, time)
    return true
  }

  function restWhatIsNew() {
    for (const place of places) {
      let control = controlAt(place)
      while (control && place.known.get(control) !== stateOf(control) && rest(control)) control = controlAt(place)
    }
  }

  let isLooking = false
  let until = 0
  function look() {
    const isOnTop = !!page?.hasAttribute('data-top')
    if (isOnTop) restWhatIsNew()
    isLooking = isOnTop && performance.now() < until
    // each look costs a slow phone several milliseconds
    if (isLooking) setTimeout(requestAnimationFrame, 50, look)
  }
  const observer = new MutationObserver((changes) => {
    if (changes.every(({ attributeName }) => attributeName === 'data-resting')) return
    // what has changed may slide for a while
    until = performance.now() + doubleTap
    isLooking ||= !!requestAnimationFrame(look)
  })

  function begin({ clientX, clientY, target }: PointerEvent) {
    // a busy phone has not drawn yet what has changed, so nobody has seen it
    if (isLooking || performance.now() < since + doubleTap) restWhatIsNew()
    observer.disconnect()
    page = (target as Element).closest('.page')
    if (!page) return
    layer = layerOf(target as Element)
    since = performance.now()
    places = near.map(([x, y]) => ({ x: clientX + x, y: clientY + y, known: new Map() }))
    learn()
    observer.observe(page, { subtree: true, childList: true, attributes: true, characterData: true })
  }
  addEventListener('pointerdown', begin, { capture: true, passive: true })

  /** when the user can have seen how a delete has moved the rows: what was tapped before does not count */
  let seen = 0
  const swallow = (event: Event) => {
    // a busy phone hears of both taps' fingers before the first tap counts
    if (isLooking) restWhatIsNew()
    const { target, timeStamp } = event as Event & { target: Element }
    if (timeStamp < seen || target.closest('[data-resting]')) event.stopImmediatePropagation()
    else if (target.closest('[data-once]')) {
      seen = Infinity
      requestAnimationFrame(() => (seen = Math.max(timeStamp + doubleTap, performance.now() + glance)))
    }
  }
  addEventListener('click', swallow, { capture: true })
  // it scrolls, and what moves follows the finger
  const forget = () => {
    observer.disconnect()
    places = []
  }
  addEventListener('pointercancel', forget, { passive: true })
}
