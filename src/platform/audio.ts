/** Plays one recording at a time. `ended` comes when one is over or cannot be played, not when it is stopped. */
export function createAudioPlayer(ended: () => void) {
  let playing: HTMLAudioElement | undefined

  function stop() {
    playing?.pause()
    playing = undefined
  }

  function play(url: string) {
    stop()
    const audio = (playing = new Audio(url))
    function end(fault?: unknown) {
      if (playing !== audio) return
      if (fault) console.warn('A recording cannot be played', fault)
      playing = undefined
      ended()
    }
    audio.onended = () => end()
    audio.onerror = () => end(audio.error)
    audio.play().catch(end)
  }

  return { play, stop }
}
