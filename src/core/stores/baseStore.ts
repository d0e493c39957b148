import { bytesToHex } from '@noble/hashes/utils.js'
import { defineStore } from 'pinia'
import { reactive, toRefs } from 'vue'
import { clock } from '@/core/clock'
import { EncryptionUtils, randomBytes16 } from '@/core/crypto'
import { formatDate } from '@/core/dates'
import { storage } from '@/platform/storage'
import picEmptyData from '@/theme/pictures/picEmptyData.svg'
import picEmptySearch from '@/theme/pictures/picEmptySearch.svg'
import { localEncryptedStorage, persist } from './persist'

let id = ''

/** Made once for each installation. The session key follows from it, so it never leaves the app in clear. */
export function deviceId() {
  id ||= localEncryptedStorage.getItem('device-id')
  if (!id) {
    id = bytesToHex(randomBytes16())
    localEncryptedStorage.setItem('device-id', id)
  }
  return id
}

/** What stays with the installation, whoever signs in. Pages reach it as `StoreUtils.baseStore`. */
export const useBaseStore = defineStore('v2-base', () => {
  const state = reactive({ sk: '', smsConfig: JSON.stringify({ phone: '', time: '0' }) })
  persist('v2-base', state, localEncryptedStorage)

  const createSK = () => void (state.sk ||= EncryptionUtils.md5.encrypt(deviceId()))
  return {
    ...toRefs(state),
    createSK,
    /** the session key */
    readSK() {
      createSK()
      return state.sk
    },
    /** remembers when the last SMS code was sent: the next one has to wait */
    sendSms(phone: string) {
      state.smsConfig = JSON.stringify({ phone, time: formatDate(clock.now(), 'YYYYMMDDHHmmss') })
    },
    getSmsConfig: (): { phone: string; time: string } => JSON.parse(state.smsConfig),
    initEmptyImage() {
      const pictures = { defImage: picEmptyData, searchImage: picEmptySearch }
      storage.set('empty_imgs', JSON.stringify(pictures))
    },
  }
})
