import { parseRecord } from '@/core/json'
import { deviceUtils } from '@/platform/device'
import { settings } from '@/settings'
import { encodePairs } from '@/shell/links/handOff'

/** The network that a sound box is to join. It never travels in a page's address. */
export interface Network {
  SSID: string
  PASSWORD: string
  /** "true": the phone has joined the box's own access point */
  ISAP: string
}

/** "refused" is the box's own word, "silent" no word at all: a box that joins may close its access point first. */
export type Outcome = 'joined' | 'refused' | 'failed' | 'silent'

export async function sendToAccessPoint({ SSID, PASSWORD }: Network): Promise<Outcome> {
  const query = encodePairs(Object.entries({ wifiname: SSID, wifipasswd: PASSWORD }))
  const answer = await deviceUtils.askSpeakBox(`${settings.speakerBox}/linkweb?${query}`)
  if (!answer) return 'silent'
  if (answer.status < 200 || answer.status > 299) return 'failed'
  return String(parseRecord<{ errcode?: string }>(answer.body).errcode) === '0' ? 'joined' : 'refused'
}

/** For a box in its pairing mode. */
export const sendByPhone = ({ SSID, PASSWORD }: Network) =>
  new Promise<Outcome>((end) =>
    deviceUtils.connectSpeakBoxActionWithCongfig({
      wifiName: SSID,
      pwd: PASSWORD,
      success: () => end('joined'),
      fail: () => end('failed'),
    }),
  )

/** What its pages say instead, where there is no phone app around them. */
export const noWayToBox = '浏览器无法连接音箱，请在手机App中为音箱设置Wi-Fi'
