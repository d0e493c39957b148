const { open } = window

/**
 * A phone's own questions lie outside the web view: to answer one is no tap in the app, and by then the browser has
 * forgotten the last. Until the next it opens neither files nor pages.
 */
export function forgetTap() {
  const value = { isActive: false, hasBeenActive: true }
  Object.defineProperty(navigator, 'userActivation', { value, configurable: true })
  HTMLInputElement.prototype.click = function () {
    if (this.type !== 'file') HTMLElement.prototype.click.call(this)
  }
  window.open = () => null
  for (const touch of ['pointerdown', 'keydown']) addEventListener(touch, rememberTaps, { capture: true, once: true })
}

function rememberTaps() {
  Reflect.deleteProperty(navigator, 'userActivation')
  Reflect.deleteProperty(HTMLInputElement.prototype, 'click')
  window.open = open
}
