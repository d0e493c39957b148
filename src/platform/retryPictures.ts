/** Asks again for the pictures that have not come. */
export function retryPictures() {
  // an address that is set again is loaded again
  for (const picture of document.querySelectorAll<HTMLImageElement>('img[data-failed]')) picture.src = picture.src
}
