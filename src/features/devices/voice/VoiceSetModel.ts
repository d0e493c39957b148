import { ref } from 'vue'
import { createAudioPlayer } from '@/platform/audio'
import { toast } from '@/platform/feedback'
import { onHide, onUnload, pages, usePage } from '@/platform/pages'

/** The one player of a page: a sample ends when another begins, and when the page is covered or left. */
export function VoiceSetModel() {
  const page = usePage()
  /** the id of the row whose sample is heard */
  const playing = ref<string>()
  const player = createAudioPlayer(stop)

  function stop() {
    player.stop()
    playing.value = undefined
  }
  onHide(stop)
  onUnload(stop)

  /** without an address: the request has failed, and has said so; with an empty one there is no sample */
  function onPlayLgUrl(url?: string, id?: string) {
    if (url === '') toast('暂无试听语音')
    // an address may come when the user has gone on
    if (!url || pages().at(-1)?.id !== page.id) return stop()
    playing.value = id
    player.play(url)
  }
  return { playing, onPlayLgUrl }
}
