import { defineStore } from 'pinia'
import { reactive, toRefs } from 'vue'
import { Api } from '@/core/api'
import { clock } from '@/core/clock'
import { formatDate, toValidDate } from '@/core/dates'
import { localEncryptedStorage, persist } from '@/core/stores/persist'

/** What opens the file service. It belongs to the phone, and stays when the user logs out. */
const useNfsToken = defineStore('msstNfsToken', () => {
  const state = reactive({ accessToken: '', serviceUrl: '', expireTime: '' })
  persist('msstNfsToken', state, localEncryptedStorage)
  return toRefs(state)
})

interface NfsAccess {
  accessToken: string
  serviceUrl: string
  /** seconds */
  expireTime: string
}

export async function getNfsToken() {
  const store = useNfsToken()
  const end = toValidDate(store.expireTime)
  if (!store.accessToken || !end || clock.now() > end) {
    const { runAsync } = Api.request.useReqGetNfsAccessToken<NfsAccess>({ hideLoading: true })
    const { data } = await runAsync().catch(() => {
      throw new Error('获取token失败')
    })
    const until = new Date(+clock.now() + Number(data.expireTime) * 1000)
    store.$patch({ ...data, expireTime: formatDate(until, 'YYYY-MM-DD HH:mm:ss') })
  }
  return { token: store.accessToken, service: store.serviceUrl }
}

/** The next call asks for a new one. */
export const dropNfsToken = () => void (useNfsToken().accessToken = '')
