import { onPageEvent } from '@/platform/pages'

/**
 * A picture that could not be loaded is a plain box ("data-failed" in base.css), and is asked for again whenever its
 * page shows, or the connection returns. This holds for every `<img>`: no page needs a care of its own.
 */
export function retryPictures() {
  const mark = (hasFailed: boolean) => (event: Event) =>
    event.target instanceof HTMLImageElement && event.target.toggleAttribute('data-failed', hasFailed)
  document.addEventListener('error', mark(true), { capture: true })
  document.addEventListener('load', mark(false), { capture: true })

  function retry() {
    // an address that is set again is loaded again
    for (const picture of document.querySelectorAll<HTMLImageElement>('img[data-failed]')) picture.src = picture.src
  }
  onPageEvent((stage) => stage === 'show' && retry())
  window.addEventListener('online', retry)
}
