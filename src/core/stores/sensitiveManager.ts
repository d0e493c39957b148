import { defineStore } from 'pinia'
import { reactive, toRefs } from 'vue'
import type { SensitiveData, V2Answer } from '@/core/api/types'
import { localEncryptedStorage, persist } from './persist'
import { ofUser } from './userSession'

/** Which fields of an answer came masked, and what the user saw in them. */
export interface SensitiveSnapshot {
  sensitiveData: SensitiveData
  saveDetailData: Record<string, unknown>
}

const empty = () => ({
  curSensitiveData: { sensitiveData: { sensitiveName: '', secretValue: '' }, saveDetailData: {} } as SensitiveSnapshot,
  earlier: [] as SensitiveSnapshot[],
})

/** The values at the named paths, such as "merMainInfo.busNo"; a "#" before a path is no part of it. */
function readFields(names: string, record: unknown) {
  const paths = names.split(',').filter((name) => name && !name.startsWith('$'))
  const valueAt = (path: string) => path.split('.').reduce((at, step) => Object(at)[step], record) ?? ''
  return Object.fromEntries(paths.map((name) => [name, valueAt(name.replace('#', ''))]))
}

/**
 * The backend masks private data. It is told which fields the user has left as they were, so that it keeps their real
 * values. The last three masked answers count: a picker's answer must not make a form's masks look like typed data.
 */
export const useSensitiveManager = defineStore('sensitiveManager', () => {
  const state = reactive(empty())
  persist('sensitiveManager', state, ofUser(localEncryptedStorage))

  const newestFirst = () => [state.curSensitiveData, ...state.earlier]
  const masksOf = (name: string) =>
    newestFirst()
      .map(({ saveDetailData: saved }) => saved[name] || saved[`#${name}`])
      .filter(Boolean)

  function saveSensitiveData({ sensitiveData, data }: V2Answer) {
    if (!sensitiveData?.sensitiveName || !sensitiveData.secretValue) return
    state.earlier = newestFirst().slice(0, 2)
    state.curSensitiveData = { sensitiveData, saveDetailData: readFields(sensitiveData.sensitiveName, data) }
  }

  /** The answer meant is the newest whose masks the request still holds, else the newest whose fields it carries. */
  function findUnchangeFields(params: object) {
    let found = { secretValue: '', unmodifyField: '' }
    for (const { sensitiveData, saveDetailData } of newestFirst()) {
      const { sensitiveName, secretValue } = sensitiveData
      const carried = Object.entries(readFields(sensitiveName, params)).filter(([, value]) => value !== '')
      const unchanged = carried.filter(([name, value]) => value === saveDetailData[name]).map(([name]) => name)
      if (unchanged.length) return { secretValue, unmodifyField: unchanged.join(',') }
      if (carried.length && !found.secretValue) found = { secretValue, unmodifyField: '' }
    }
    return found
  }

  return {
    ...toRefs(state),
    saveSensitiveData,
    findUnchangeFields,
    /** false while the field holds its mask, which no format allows */
    isNeedRegCheck: (name: string, value = '') => !value || !masksOf(name).includes(value),
    isSensitiveFieldAndIncludeStar: (name: string, value = '') =>
      masksOf(name).length > 0 && value.includes(value.length > 3 ? '**' : '*'),
    clearConfig: () => void Object.assign(state, empty()),
  }
})
