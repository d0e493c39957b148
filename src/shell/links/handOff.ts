import { EncryptionUtils, KeyConstants } from '@/core/crypto'
import { isTrusted } from '@/platform/links'

/** For our own web pages, which share the key. */
export const webHandoffEncrypt = (text: string) =>
  EncryptionUtils.sm4.cbcEncrypt(text, KeyConstants.WEB_KEY, KeyConstants.WEB_IV)

export function appendQuery(url: string, query: string) {
  if (!query) return url
  const joint = !url.includes('?') ? '?' : /[?&]$/.test(url) ? '' : '&'
  return url + joint + query
}

export const encodePairs = (pairs: [string, unknown][]) =>
  pairs.map(([key, value]) => `${encodeURIComponent(key)}=${encodeURIComponent(String(value ?? ''))}`).join('&')

/** For what tells who is signed in: a web page that is not ours opens without it. */
export const appendUserData = (url: string, query: string) => (isTrusted(url) ? appendQuery(url, query) : url)
