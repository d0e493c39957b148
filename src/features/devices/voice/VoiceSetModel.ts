import { createAudioPlayer } from '@/platform/audio'
import { onHide, onUnload, pages, usePage } from '@/platform/pages'

/** The one player of a page: a sample ends when another begins, and when the page is covered or left. */
export function VoiceSetModel(stopped = () => {}) {
  const { id } = usePage()
  const player = createAudioPlayer(stopped)

  function stop() {
    player.stop()
    stopped()
  }
  onHide(stop)
  onUnload(stop)

  // an address may come when the user has gone on
  return { onPlayLgUrl: (url = '') => (url && pages().at(-1)?.id === id ? player.play(url) : stop()) }
}
