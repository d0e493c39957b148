/** Stands in for the native bridge of the ordering service, so that its pages run here: it only writes down what they ask. */
;(() => {
  const bridge = {}
  for (const name of ['jumpLocalClass', 'saveImage', 'hxScan']) {
    const write = (input) => console.info(name, input)
    // an iPhone's pages post what Android's hand over
    bridge[name] = Object.assign(write, { postMessage: write })
  }
  window.pvrClickUtils = bridge
  window.webkit = { messageHandlers: bridge }
})()
