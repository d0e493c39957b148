import { settings } from '@/settings'
import { http } from './http'
import type { Answer, NativeCallResult, Position } from './native/contract'
import { answerTo, failure, nativePlugin, success, type Answers } from './native/plugins'

export type { Position }

/**
 * What a phone without the plugin knows of itself: the position, no address. Indoors, or while its question to the user
 * stays unanswered, a browser may say nothing at all.
 */
async function askBrowser(answer: Answer) {
  const found = new Promise<NativeCallResult>((end) => {
    const fail = () => end(failure('定位失败'))
    setTimeout(fail, 10_000)
    navigator.geolocation.getCurrentPosition(
      ({ coords: { longitude, latitude } }) => end({ ...success, longitude, latitude }),
      fail,
    )
  })
  answer(await found)
}

export const initLocation = () => nativePlugin('qv-location')?.init()

export function requestLocation(o: Answers<Position>) {
  const plugin = nativePlugin('qv-location')
  if (plugin) plugin.requestLocation(answerTo(o))
  else void askBrowser(answerTo(o))
}

/** the user picks the position on a map */
export function requestLocationMap(o: Answers<Position>) {
  const plugin = nativePlugin('qv-location')
  if (plugin) plugin.requestLocationMap(answerTo(o))
  else o.fail?.('当前设备不支持地图选点')
}

interface AddressParts {
  nation?: string
  province?: string
  city?: string
  district?: string
  street?: string
  street_number?: string
}
/** What the map service says of an address. */
export interface GeocodeAnswer {
  data?: {
    result?: {
      address_component?: AddressParts
      address_components?: AddressParts
      formatted_addresses?: { standard_address?: string }
      ad_info?: { adcode?: string }
    }
  }
}

export async function geocodeAddress(address: string): Promise<GeocodeAnswer> {
  const query = new URLSearchParams({ key: settings.map.key, address })
  const { text } = await http.get(`${settings.map.service}/ws/geocoder/v1/?${query}`)
  return { data: JSON.parse(text) }
}

export function toGeocodeResult({ data }: GeocodeAnswer) {
  if (!data?.result) return undefined
  const { address_component, address_components, formatted_addresses, ad_info } = data.result
  const { nation, province, city, district, street, street_number } = address_component ?? address_components ?? {}
  const standard_address = formatted_addresses?.standard_address
  return { code: ad_info?.adcode, nation, province, city, district, street, street_number, standard_address }
}
