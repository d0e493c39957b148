import { api, refuse } from '../../handlers.ts'
import { table } from '../../tables.ts'

interface Location {
  custId: string
  /** what it was asked for: "1" to open withdrawal */
  collectionType: string
  longitude: number
  latitude: number
  busAddr?: string
}

/** Where merchants have said that they are. */
export const locations = table<Location[]>('locations', () => [])

api('/mhtmanger/locCollectionLog', ({ db, p: { custId, collectionType, longitude, latitude, busAddr } }) => {
  if (!longitude || !latitude) throw refuse('150501', '未获取到位置信息')
  locations(db).push({ custId, collectionType, longitude, latitude, busAddr })
})
