/*
 * Checks to whom stored work comes back: the copy of an application, and the kept answer to a
 * rectification. Storage and stores are renewed before each test, since a copy left by one would
 * be found by the next.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test } from 'vitest'
import { StoreUtils, useOnboarding } from '@/core/stores'
import { emptyDraft, getStorage, pushStorage, workingDraft } from './draft'
import { dropKeptCopy, keptCopyOf } from './keptCopy'
import { keptAnswer } from './rectification/keptAnswer'

beforeEach(() => {
  localStorage.clear()
  setActivePinia(createPinia())
})

const manager = { phone: '138', agentCode: 'A1', prodLineId: 'B', manId: 'M1' }
/**
 * With an empty `manId` the device decides, by `equipSn` and `policyCode` together.
 */
const device = { ...manager, manId: '', equipSn: 'N910', policyCode: 'P1' }

/**
 * Clears the cache but not the storage, so a second call acts as a newly opened application that
 * may find the copy of the first.
 */
function begin(config: object) {
  useOnboarding().cleanCache()
  Object.assign(workingDraft().config, config)
  return workingDraft()
}

test.each([
  [manager, {}, true],
  [device, {}, true],
  [manager, { phone: '139' }, false],
  [manager, { agentCode: 'A2' }, false],
  [manager, { prodLineId: 'C' }, false],
  [manager, { manId: 'M2' }, false],
  [device, { equipSn: 'N911' }, false],
  [device, { policyCode: 'P2' }, false],
])('a copy of %j is restored and dropped for an application that differs by %j: %s', (kept, other, isOwn) => {
  begin(kept)
  pushStorage()
  const draft = begin({ ...kept, ...other })
  expect(!!keptCopyOf(draft)).toBe(isOwn)
  dropKeptCopy(draft)
  // A copy that belongs to another application must survive the drop.
  expect(!getStorage().config).toBe(isOwn)
})

// `custId` is not compared, so this copy would match; the drop stops at `custId` before it looks
// for one.
test('a refused application that is sent again leaves the copy', () => {
  begin(manager)
  pushStorage()
  dropKeptCopy(begin({ ...manager, custId: '8264' }))
  expect(getStorage().config).toMatchObject(manager)
})

test('a kept answer brings back what was changed, for its request and its account only', () => {
  // `certType` is alike in both drafts given to `keep`, so it is no change, and restoring must
  // leave the '1' that is set here.
  function reopened(account: string, id: string) {
    const draft = emptyDraft()
    draft.settlement.certType = '1'
    StoreUtils.userStore.setAccount(account)
    keptAnswer(id).restore(draft)
    return [draft.main.busName, draft.settlement.certType]
  }
  const draft = emptyDraft()
  draft.main.busName = '冬青'
  StoreUtils.userStore.setAccount('138')
  keptAnswer('7').keep(draft, emptyDraft())
  expect(reopened('139', '7')).toEqual(['', '1'])
  expect(reopened('138', '8')).toEqual(['', '1'])
  expect(reopened('138', '7')).toEqual(['冬青', '1'])
  keptAnswer('7').drop()
  expect(reopened('138', '7')).toEqual(['', '1'])
})
