/*
 * Taps one device repeatedly, answers each question that comes up, and checks the tick, the
 * request's fields and whether a second model built from the changes agrees.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { defineComponent, h } from 'vue'
import QVquorelPage from '@/kit/chrome/QVquorelPage.vue'
import { seen, showPage } from '@/kit/testPage'
import { AssociateModel } from './AssociateModel'

/**
 * The model is made for the store "here", so only this device starts out ticked.
 */
const own = { equipSn: 'A', equipType: '2', storeId: 'here', storeName: '大堂' }
const other = { equipSn: 'B', equipType: '3', storeId: 'there', storeName: '包间' }
const free = { equipSn: 'C', equipType: '1' }
const listOf = ({ equipSn, equipType }: typeof free) => [{ equipSn, equipType }]

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

// each tap with its answer; none where nothing may be asked
test.each([
  [own, ['保持绑定'], true, undefined],
  [own, ['取消关联'], false, { cancleList: listOf(own) }],
  [own, ['取消关联', ''], true, undefined],
  [other, ['取消'], false, undefined],
  [other, ['确认'], true, { updateList: listOf(other) }],
  [other, ['确认', ''], false, undefined],
  [free, [''], true, { updateList: listOf(free) }],
  [free, ['', ''], false, undefined],
])('%j after %j', async (row, answers, isTicked, fields) => {
  await showPage(defineComponent(() => () => h(QVquorelPage)))
  const model = AssociateModel('here')
  for (const answer of answers) {
    // Not awaited: the call ends only after the answer, which is given further down.
    void model.onItemClick(row)
    await vi.advanceTimersByTimeAsync(500)
    // A blank answer stands for a tap that must go through without a question.
    expect(!!seen('温馨提示')).toBe(!!answer)
    if (answer) seen(answer)!.click()
    await vi.advanceTimersByTimeAsync(1000)
  }
  expect(model.isSelect(row)).toBe(isTicked)
  expect(model.fields()).toEqual(fields)
  // Changes handed to another model must keep the tick.
  expect(AssociateModel('here', model.changes()).isSelect(row)).toBe(isTicked)
})
