// @vitest-environment node
import { expect, test } from 'vitest'
import type { Fields } from '../answers.ts'
import { openSandbox } from '../phone.ts'

/**
 * Half a minute after midnight is the tightest case for today's orders: all of them must fit into
 * these thirty seconds to carry today's date.
 */
const phone = await openSandbox({ account: '13800000001', now: '2026-03-16T00:00:30+08:00' })

test("totals follow the window and the merchant only, and no order is another owner's", async () => {
  const today = { custId: '826440358010001', biginTime: '20260316', endTime: '20260316', operType: '00' }
  const ask = async (what: string, p: object) => (await phone.call(`/core/appSupPos/${what}`, { ...today, ...p })).data

  const rows: Fields[] = await ask('getList', { orderStatus: '00' })
  // Three types times four states make twelve pairs, and each must occur.
  expect(new Set(rows.map((row) => row.operType + row.orderStatus)).size).toBe(12)
  const taken: Fields[] = await ask('getList', { orderStatus: '2' })
  const totalTxamt = taken.reduce((sum, row) => sum + Number(row.txAmt), 0).toFixed(2)
  // The state and type sent here differ from those of the list above, yet the sum must equal it:
  // getSum passes over both.
  expect(await ask('getSum', { orderStatus: '1', operType: '02' })).toMatchObject({ totalTxamt })

  await phone.signIn('13800000002')
  expect(await ask('getList', { orderStatus: '00' })).toEqual([])
  // The number is a real one, but of the first owner, so the refusal leaves no data.
  expect(await ask('getDetail', { ordno: rows[0]!.ordno })).toBeUndefined()
})
