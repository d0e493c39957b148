/*
 * Checks which answer a record shows when loads overlap, fail or are overtaken by a change on the
 * page. Loads stay open until a test settles them by their index in `loads`, so the order of
 * answers is free. The last test uses loads that settle by themselves, to compare the reasons
 * given for failures.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { HttpFailure } from '@/platform/http'
import { useRecord } from '.'

/** A record whose loads are answered by hand, in any order. */
function asked() {
  const loads: { answer: (name: string) => void; fail: (failure: unknown) => void }[] = []
  const fill = vi.fn()
  // The record asks as soon as it is made, so `loads[0]` is there before a test calls anything.
  const read = useRecord(() => new Promise<string>((answer, fail) => loads.push({ answer, fail })), { fill })
  return { loads, fill, read }
}
const lost = new HttpFailure('network error')

test('the newest question wins, whatever becomes of the older ones', async () => {
  const { loads, fill, read } = asked()
  void read.reload()
  void read.reload()
  // Index 2 belongs to the second reload. The older answer and the older failure come later, and
  // neither may touch the data, the `failed` flag or the form.
  loads[2]!.answer('丙')
  loads[0]!.answer('甲')
  loads[1]!.fail(lost)
  await flushPromises()
  expect(read).toMatchObject({ data: '丙', loading: false, failed: false })
  expect(fill.mock.calls).toEqual([['丙']])
})

test('a failed refresh keeps the record; another question does not', async () => {
  const { loads, read } = asked()
  loads[0]!.answer('甲')
  await flushPromises()
  void read.refresh()
  loads[1]!.fail(lost)
  await flushPromises()
  expect(read).toMatchObject({ data: '甲', failed: true })
  // Unlike a refresh, a reload clears first: the record is gone before the new answer comes.
  void read.reload()
  expect(read).toMatchObject({ data: undefined, loading: true, failed: false })
})

test('an answer from before a change never replaces it: the question is asked again', async () => {
  const { loads, read } = asked()
  loads[0]!.answer('甲')
  await flushPromises()
  const refreshed = read.refresh()
  // The change is noted while load 1 is under way, so its answer is not shown and a third load
  // starts within the same refresh; `loading` stays true until that one is answered.
  read.setNewer('改')
  loads[1]!.answer('甲')
  await flushPromises()
  expect([read.data, read.loading, loads.length]).toEqual(['改', true, 3])
  loads[2]!.answer('改好')
  await refreshed
  expect([read.data, read.loading]).toEqual(['改好', false])

  void read.refresh()
  // Clearing makes the running load unwanted. Its answer is dropped without another question,
  // although a change was noted too, so the count stays at 4.
  read.clear()
  read.setNewer('选')
  loads[3]!.answer('甲')
  await flushPromises()
  expect([read.data, loads.length]).toEqual(['选', 4])
})

test('a form is filled once for each question', async () => {
  const { loads, fill, read } = asked()
  loads[0]!.fail(lost)
  // The first load failed, so the first refresh still finds no record and fills the form. The
  // second finds one and leaves the form alone; the reload clears it, and the form is filled
  // again.
  for (const [i, ask] of [read.refresh, read.refresh, read.reload].entries()) {
    await flushPromises()
    void ask()
    loads.at(-1)!.answer(`第${i + 1}次`)
  }
  await flushPromises()
  expect(fill.mock.calls.flat()).toEqual(['第1次', '第3次'])
})

// Refusals speak with the backend's words, or a general text if there are none; failures without a
// refusal point to the network.
test.each([
  ['a refusal', () => Promise.reject({ code: '150001', msg: '门店不存在' }), '门店不存在'],
  ['a refusal of the older API', () => Promise.reject({ RSPCOD: '150501', RSPMSG: '顾客不存在' }), '顾客不存在'],
  ['a refusal without words', () => Promise.reject({ code: '150001' }), '请稍后再试'],
  ['an answer without the record', () => undefined, '请稍后再试'],
  ['no connection', () => Promise.reject(lost), '请检查网络后再试'],
  ['an HTTP error', () => Promise.reject({ status: 502 }), '请检查网络后再试'],
])('%s fails with its own reason', async (_, load, reason) => {
  const read = useRecord(load)
  await flushPromises()
  expect(read).toMatchObject({ data: undefined, loading: false, failed: true, reason })
})
