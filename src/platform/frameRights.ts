/** What came with the app may do what the app may. */
const packaged = ['hybrid/html/', 'static/html/'].map((folder) => new URL(folder, document.baseURI).href)

/**
 * What a web page may do in a frame, as its `sandbox` says it. Any other page of our own server must not reach the app
 * around it, so it has no origin; one from elsewhere needs its own to work. So does a face check, wherever it lies:
 * without one it has no camera, and its return page could not be told from any other.
 *
 * This holds for the first page alone. Where its links lead nobody can know beforehand, so our server guards its other
 * pages itself (docs/release.md).
 */
export function frameRights(url: string, checksFace = false) {
  const isKeptOut =
    !checksFace && new URL(url).origin === location.origin && !packaged.some((folder) => url.startsWith(folder))
  return `allow-scripts allow-forms allow-popups allow-modals allow-downloads${isKeptOut ? '' : ' allow-same-origin'}`
}
