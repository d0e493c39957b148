/** What came with the app may do what the app may. */
const packaged = ['hybrid/html/', 'static/html/'].map((folder) => new URL(folder, document.baseURI).href)

/**
 * What a web page may do in a frame, and the origin that its messages carry. Any other page of our own server must not
 * reach the app around it; one from elsewhere needs its own origin to work. So does a face check, wherever it lies:
 * without one it has no camera, and its return page could not be told from any other.
 */
export function frameRights(url: string, checksFace = false) {
  const { origin } = new URL(url)
  const isKeptOut = !checksFace && origin === location.origin && !packaged.some((folder) => url.startsWith(folder))
  const rights = 'allow-scripts allow-forms allow-popups allow-modals allow-downloads'
  return isKeptOut ? { sandbox: rights, origin: 'null' } : { sandbox: `${rights} allow-same-origin`, origin }
}
