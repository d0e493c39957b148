import { onPageEvent } from '@/platform/pages'
import { retryPictures } from '@/platform/retryPictures'

/**
 * A picture that could not be loaded is a plain box ("data-failed" in base.css), and is asked for again whenever its
 * page shows or is pulled down, or the connection returns. This holds for every `<img>`: no page needs a care of its own.
 */
export function watchPictures() {
  const mark = (hasFailed: boolean) => (event: Event) =>
    event.target instanceof HTMLImageElement && event.target.toggleAttribute('data-failed', hasFailed)
  document.addEventListener('error', mark(true), { capture: true })
  document.addEventListener('load', mark(false), { capture: true })

  onPageEvent((stage) => stage === 'show' && retryPictures())
  window.addEventListener('online', retryPictures)
}
