/*
 * Runs scanWriteOff for the code 8800 and the merchant C1 and looks at which page opens, if any.
 * Scanner, backend check and page opening are mocked, and the tests set the backend's answer or
 * refusal through `check`.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import * as oldApi from '@/core/old-api'
import { useUserStore } from '@/core/stores'
import * as scanner from '@/kit/media/scanText'
import { app } from '@/platform/pages'
import { scanWriteOff } from './writeOff'

// Replaces one function and keeps the rest of the module. Vitest moves this call above the
// imports, so writeOff already gets the mocked one.
vi.mock(import('@/core/old-api'), async (load) => ({ ...(await load()), useGMWriteOffCheck: vi.fn() }))
const scan = vi.spyOn(scanner, 'scanText').mockResolvedValue('8800')
const open = vi.spyOn(app, 'open').mockResolvedValue(true)
const check = vi.fn()
vi.mocked(oldApi.useGMWriteOffCheck).mockReturnValue({ runAsync: check } as never)

beforeEach(() => {
  vi.clearAllMocks()
  useUserStore().currentMerchant = { id: 'C1', name: '' }
})

const order = { NEW_MARKET_RESULT: '{"order_no":"M1","order_type":"2"}' }
const query = { scanCode: '8800', custId: 'C1', orderId: 'M1', orderType: '2' }
// A case without a third element expects no page: `opened` and `lastCall` are then both undefined.
test.each<[string, object, unknown[]?]>([
  ['an order', { SHOW_TYPE: '002', ...order }, ['pages/workbenches/merWriteOff/index', { query }]],
  ['an order that cannot be read', { SHOW_TYPE: '002', NEW_MARKET_RESULT: 'null' }],
  ['something else', { SHOW_TYPE: '001', ...order }],
])('%s', async (_, answer, opened) => {
  check.mockResolvedValue(answer)
  await scanWriteOff()
  expect(open.mock.lastCall).toEqual(opened && [opened[0], expect.objectContaining(opened[1])])
})

test('an order that was written off before has its page, another refusal none', async () => {
  check.mockRejectedValue({ RSPCOD: '123987', SHOW_TYPE: '002' })
  await scanWriteOff()
  expect(open.mock.lastCall?.[0]).toBe('pages/workbenches/merWriteOff/result')
  // SHOW_TYPE is the same as before, so the code alone makes this refusal reach the caller.
  check.mockRejectedValue({ RSPCOD: '100001', SHOW_TYPE: '002' })
  await expect(scanWriteOff()).rejects.toBeDefined()
  // The one call is that of the first refusal.
  expect(open).toHaveBeenCalledTimes(1)
})

test('a cancelled scan asks nothing', async () => {
  scan.mockResolvedValueOnce(undefined)
  await scanWriteOff()
  expect(check).not.toHaveBeenCalled()
})
