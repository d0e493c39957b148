import { parseRecord } from '@/core/json'
import { deviceUtils } from '@/platform/device'
import { http } from '@/platform/http'
import { settings } from '@/settings'
import { encodePairs } from '@/shell/links/handOff'

/** The network that a sound box is to join. It never travels in a page's address. */
export interface Network {
  SSID: string
  PASSWORD: string
  /** "true": the phone has joined the box's own access point */
  ISAP: string
}

/** Whether the box has joined it; undefined: the box has not answered. */
export async function sendToAccessPoint({ SSID, PASSWORD }: Network) {
  const query = encodePairs(Object.entries({ wifiname: SSID, wifipasswd: PASSWORD }))
  const answer = await http.get(`${settings.speakerBox}/linkweb?${query}`).catch(() => undefined)
  if (!answer || answer.status < 200 || answer.status > 299) return undefined
  return String(parseRecord<{ errcode?: string }>(answer.text).errcode) === '0'
}

/** For a box in its pairing mode. */
export const sendByPhone = ({ SSID, PASSWORD }: Network) =>
  new Promise<boolean>((joined) =>
    deviceUtils.connectSpeakBoxActionWithCongfig({
      wifiName: SSID,
      pwd: PASSWORD,
      success: () => joined(true),
      fail: () => joined(false),
    }),
  )
