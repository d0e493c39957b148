/*
 * Checks which page the quota and daily cut gates open, with the request hooks and `app.open`
 * replaced by spies. A case first sets what the backend answers, then awaits the gate and reads
 * the calls that `app.open` recorded. The answer must be set before the gate runs, since the gate
 * calls the hook itself.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { Api } from '@/core/api'
import { app } from '@/platform/pages'
import { openDailyCut, openLimitPages } from './gates'

const here = 'v2/pages/mine/mineMerchant'
const open = vi.spyOn(app, 'open').mockResolvedValue(true)
// The spy is shared, so calls of an earlier case would be counted again; clearing keeps its
// resolved value. `void` matters: Vitest runs a function returned from `beforeEach` as a cleanup,
// and a spy is a function.
beforeEach(() => void open.mockClear())

/**
 * An Error becomes a rejected request; everything else, undefined included, becomes the `data` of
 * an answer.
 */
const answer = (hook: 'useReqQuotaQuery' | 'useReqGetDayCutConfig', data: object | undefined | Error) =>
  vi.spyOn(Api.request, hook).mockReturnValue({
    runAsync: () => (data instanceof Error ? Promise.reject(data) : Promise.resolve({ data })),
  } as never)

test.each([
  [{ tranLimitParam: { posLimitSp: '0' } }, 'C', undefined, 'cChangeLimit'],
  [{ tranLimitParam: { posLimitSp: '1', tranLimitSp: '0' } }, 'B', undefined, 'bChangeLimit'],
  [{ withdrawLimitParam: { withdrawLimitSp: '0' }, more: 'too' }, undefined, '1', 'bChangeLimit'],
] as const)('the limits %j of line %s go whole to their page', async (quota, prodLineId, isFromStore, page) => {
  answer('useReqQuotaQuery', quota)
  await openLimitPages('M1', { prodLineId, isFromStore })
  const handed = { query: { CUST_ID: 'M1', isFromStore }, args: { openStatusEntity: quota, oldSubData: null } }
  expect(open.mock.calls).toEqual([[`${here}/changeLimit/${page}`, handed]])
})

// A flag of "1" is not open, and a missing record counts as an empty one.
test.each([[{ tranLimitParam: { posLimitSp: '1' } }], [undefined], [new Error('no answer')]])(
  'the limits %s open nothing',
  async (quota) => {
    answer('useReqQuotaQuery', quota)
    await openLimitPages('M1')
    expect(open).not.toHaveBeenCalled()
  },
)

const application = [`${here}/dailyCut/dailyCutApply`, { query: { custId: 'M1' } }]
test.each([
  [
    { scTime: '05' },
    [[`${here}/dailyCut/dailyCutChange`, { args: { custId: 'M1', dailyCutConfig: { scTime: '05' } } }]],
  ],
  [{}, [application]],
  [undefined, [application]],
  [new Error('no answer'), []],
])('where the daily cut %s leads', async (config, opened) => {
  answer('useReqGetDayCutConfig', config)
  await openDailyCut('M1')
  expect(open.mock.calls).toEqual(opened)
})
