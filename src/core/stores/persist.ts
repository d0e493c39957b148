import { watch } from 'vue'
import { EncryptionUtils, KeyConstants, sm4CbcDecrypt, sm4CbcEncrypt } from '@/core/crypto'
import { parseRecord } from '@/core/json'
import { storage, tabStorage } from '@/platform/storage'

interface Cipher {
  encrypt: (text: string) => string
  /** an empty text for what cannot be deciphered */
  decrypt: (data: string) => string
}
export interface Entries {
  getItem: (name: string) => string
  /** whether it will be there at the next start */
  setItem: (name: string, text: string) => boolean
}

const orEmpty = (decrypt: (data: string) => string) => (data: string) => {
  try {
    return data && decrypt(data)
  } catch {
    return ''
  }
}

/** of the stores that the previous version of the app shares, and of single values */
export const sharedCipher: Cipher = {
  encrypt: (text) => sm4CbcEncrypt(text, KeyConstants.HBVO_8, KeyConstants.HBVO_8_IV),
  decrypt: orEmpty((data) => sm4CbcDecrypt(data, KeyConstants.HBVO_8, KeyConstants.HBVO_8_IV)),
}
const localCipher: Cipher = {
  encrypt: EncryptionUtils.sm4.localEnc,
  decrypt: orEmpty(EncryptionUtils.sm4.localDec),
}

/** Enciphers the names as well. */
const enciphered = ({ encrypt, decrypt }: Cipher, values = storage): Entries => ({
  getItem: (name) => decrypt(values.get(encrypt(name))),
  setItem: (name, text) => values.set(encrypt(name), encrypt(text)),
})
export const localEncryptedStorage = enciphered(localCipher)
export const tabEncryptedStorage = enciphered(localCipher, tabStorage)
export const encryptedStorage = enciphered(sharedCipher)
export const plainStorage: Entries = { getItem: storage.get, setItem: storage.set }

export const pick = (record: object, names: string[]) =>
  Object.fromEntries(Object.entries(record).filter(([name]) => names.includes(name)))

/** Turns a store's text, and the one before, into what is written in place of the stored one. */
type Merge = (text: string, before: string, stored: string) => string

/**
 * Keeps a store's fields across restarts: reads them back now, and writes them whenever their text has changed.
 * Changes of one tick make one write. What it returns writes them, or some of them, at once, and tells whether they will
 * outlast the app.
 */
export function persist(
  name: string,
  state: object,
  entries: Entries,
  fields = Object.keys(state),
  merge?: Merge,
  /** what it changes in the state that was read back is not written */
  restored?: () => void,
) {
  Object.assign(state, pick(parseRecord(entries.getItem(name)), fields))
  restored?.()
  const now = () => JSON.stringify(pick(state, fields))
  watch(now, (text, before) => entries.setItem(name, merge?.(text, before, entries.getItem(name)) ?? text))
  return (only = fields) => entries.setItem(name, JSON.stringify(pick(state, only)))
}

/**
 * For a record that several windows of the app write, with its user's name in the field `owner`: each writes only what
 * it has changed itself, and nothing into the record of another user who has signed in since.
 */
export const sharedBy =
  (owner: string): Merge =>
  (text, before, stored) => {
    const [now, last, there] = [text, before, stored].map((record) => parseRecord<Record<string, unknown>>(record))
    if (there![owner] && ![now![owner], last![owner]].includes(there![owner])) return stored
    if (now![owner] !== last![owner]) return text
    const changed = Object.keys(now!).filter((name) => JSON.stringify(now![name]) !== JSON.stringify(last![name]))
    return JSON.stringify({ ...now, ...there, ...pick(now!, changed) })
  }
