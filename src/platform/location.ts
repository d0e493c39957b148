import { settings } from '@/settings'
import { http } from './http'
import type { Answer, Position } from './native/contract'
import { answerTo, missing, nativePlugin, type Answers } from './native/plugins'

export type { Position }

/** What a phone without the plugin knows of itself: the position, no address. */
const askBrowser = (answer: Answer) =>
  navigator.geolocation.getCurrentPosition(
    ({ coords: { longitude, latitude } }) => answer({ code: 'success', msg: '', longitude, latitude }),
    () => answer({ code: 'fail', msg: '定位失败' }),
  )

export const initLocation = () => nativePlugin('qv-location')?.init()

export function requestLocation(o: Answers<Position>) {
  const plugin = nativePlugin('qv-location')
  if (plugin) plugin.requestLocation(answerTo(o))
  else askBrowser(answerTo(o))
}

/** the user picks the position on a map */
export function requestLocationMap(o: Answers<Position>) {
  const plugin = nativePlugin('qv-location')
  if (plugin) plugin.requestLocationMap(answerTo(o))
  else o.fail?.(missing)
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
