import type { RoutePath } from './routePaths'

declare const fromOutside: unique symbol
/** Where a page is asked to go: a route that the compiler knows, or what has come through `unchecked`. */
export type Address = RoutePath | (string & { [fromOutside]: true })

/** The entrance for an address that the backend or a web page names. It may have a query, and may lead nowhere. */
export const unchecked = (url: string) => url as Address

/** Each value as text under its key: "a=1", a record's as "a[b]=1", a list's as "a[]=1". What is absent is left out. */
export function writeQuery(values: object, parent = ''): string {
  return Object.entries(values)
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([name, value]) => {
      const key = parent ? `${parent}[${Array.isArray(values) ? '' : name}]` : name
      if (typeof value === 'object') return writeQuery(value, key)
      return `${encodeURIComponent(key)}=${encodeURIComponent(String(value))}`
    })
    .filter(Boolean)
    .join('&')
}

/** A text that cannot be decoded stays as it is. */
export function decode(text: string) {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}

/**
 * Where an address leads: "/route", "route", or "./name" beside the page that opens it.
 * This is the one place that decodes a query; a text that cannot be decoded stays as it is.
 */
export function readAddress(url: string, values: object = {}, opener = '') {
  const [path = '', written = ''] = url.split(/\?(.*)/s)
  const route = path.startsWith('.') ? new URL(path, `app://app/${opener}`).pathname.slice(1) : path.replace(/^\//, '')
  const text = [written, writeQuery(values)].filter(Boolean).join('&')
  const pairs = text.split('&').filter(Boolean)
  const query = Object.fromEntries(
    pairs.map((pair) => {
      const [key = '', value = ''] = pair.split(/=(.*)/s)
      return [decode(key), decode(value)]
    }),
  )
  return { route, path: '/' + route + (text && '?' + text), query }
}

/** The route as it is registered, whatever it has been through: "/a/b", "a%2Fb". Unreadable: "". */
export function plainRoute(route: string): string {
  try {
    while (route.indexOf('%') > 0) route = decodeURIComponent(route)
  } catch {
    return ''
  }
  return route.replace(/^\//, '')
}
