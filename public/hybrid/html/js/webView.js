/**
 * The way to the app for web pages that it shows. A native web view catches "intent://…" addresses by itself; in a frame
 * the page sends them as a message.
 */
;(() => {
  // undefined where a native web view has injected this
  const app = document.currentScript?.src ? new URL(document.currentScript.src).origin : undefined
  const isFramed = parent !== window
  const tell = (message) => isFramed && app && parent.postMessage(message, app)

  window.webView = {
    /** "intent://quorel_wpq/close" and its like, or an address of another app */
    ask: (url) => (isFramed ? tell({ url }) : location.assign(url)),
    /** "navigateTo", "redirectTo", "reLaunch", "switchTab" with a route, "navigateBack" */
    go: (action, url = '') =>
      window.nativeWebView
        ? nativeWebView.postMessage(`${new URLSearchParams({ action, url })}`)
        : tell({ action, url }),
  }

  addEventListener('load', () => tell({ title: document.title }))
  addEventListener('message', ({ source, origin, data }) => {
    if (source !== parent || origin !== app || !Array.isArray(data.scripts)) return
    for (const src of data.scripts) document.head.append(Object.assign(document.createElement('script'), { src }))
  })
})()
