import type { Door } from '../door.ts'

export const speakerPath = '/linkweb'

/** A sound box on its own access point. It joins an open network, and any whose password has eight characters. */
export const speakerBox: Door = ({ path, query }) => {
  if (path !== speakerPath) return { status: 404 }
  const password = query.get('wifipasswd') ?? ''
  const joins = !!query.get('wifiname') && (!password || password.length >= 8)
  return { type: 'application/json', body: JSON.stringify({ errcode: joins ? '0' : '1' }) }
}
