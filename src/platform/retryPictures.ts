/** Asks again for the pictures that have not come. */
export function retryPictures() {
  // an address that is set again is loaded again, from the start: what is on its way already would never arrive
  for (const picture of document.querySelectorAll<HTMLImageElement>('img[data-failed]'))
    if (picture.complete) picture.src = picture.src
}
