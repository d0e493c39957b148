import { defineStore } from 'pinia'
import { reactive, ref, toRefs } from 'vue'
import { parseRecord } from '@/core/json'
import { persist, plainStorage, sharedCipher } from './persist'
import { ofUser } from './userSession'

const { encrypt, decrypt } = sharedCipher

/** The names and the values are enciphered one by one; the text of the whole map lies in storage as it is. */
const read = (map: string, key: string) => decrypt(parseRecord<Record<string, string>>(map)[encrypt(key)] ?? '')
const written = (map: string, key: string, value: string) =>
  JSON.stringify({ ...parseRecord(map), [encrypt(key)]: encrypt(value) })

/** Single values that outlive restarts and log-outs; a missing one reads as an empty text. */
export const useKeyValueStore = defineStore('J01K38HO', () => {
  const stored = () => parseRecord<{ store?: string }>(plainStorage.getItem('J01K38HO')).store ?? '{}'
  const store = ref(stored())
  return {
    store,
    getStore: (key: string) => read(store.value, key),
    /** At once, and beside what other windows of the app have stored since. False: it is lost with the app. */
    setStore(key: string, value: string) {
      store.value = written(stored(), key, value)
      return plainStorage.setItem('J01K38HO', JSON.stringify({ store: store.value }))
    },
  }
})

export const useTempStore = defineStore('temp', () => {
  const state = reactive({ tempRef: '{}' })
  persist('temp', state, ofUser(plainStorage))
  return {
    ...toRefs(state),
    getTemp: (key: string) => read(state.tempRef, key),
    setTemp: (key: string, value: string) => void (state.tempRef = written(state.tempRef, key, value)),
    $reset: () => void (state.tempRef = '{}'),
  }
})

/** The user agreed to the privacy policy in the previous version of the app. */
export const isV1PrivacyAgreed = () => useKeyValueStore().getStore('isAgreePrivacyPolicy') === 'true'
