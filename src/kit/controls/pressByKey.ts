/** Enter and the space bar press what only plays the role of a button, as they press a real one. */
export function pressByKey(event: KeyboardEvent) {
  const { target, key } = event
  if (event.defaultPrevented || (key !== 'Enter' && key !== ' ')) return
  if (!(target instanceof HTMLElement) || target.matches('button, input')) return
  if (!['button', 'link', 'checkbox', 'radio', 'switch', 'tab'].includes(target.getAttribute('role') ?? '')) return
  event.preventDefault()
  if (!event.repeat) target.click()
}
