// @vitest-environment node
import { expect, test } from 'vitest'
import type { Fields } from '../../answers.ts'
import { custIdOf } from '../../data/merchants.ts'
import { code, openSandbox } from '../../phone.ts'

const phone = await openSandbox({ account: '13800000001' })
/**
 * The merchant that holds the first 23 seeded records.
 */
const custIds = [custIdOf('U1001', 14)]
const risk = '/risk/riskMhtLimit'
/**
 * A description is filled in so that a reply does not fail for want of one; a test adds only what
 * it is about.
 */
const reply = (fields: Fields) => code(phone.call(`${risk}/reply`, { replyDesc: '属实', ...fields }))

/**
 * Reads one record through list, detail and count, to show that all three follow its state. The
 * list's status would be undefined for an approved record.
 */
async function standing(id: string) {
  const rows: Fields[] = await phone.data(`${risk}/list`, { custIds })
  const { replyNum, rejectNum } = await phone.data(`${risk}/count`, { custIds })
  const { appAuditStatus } = await phone.data(`${risk}/detail`, { id })
  return [rows.find((row) => row.id === id)?.auditStatus, appAuditStatus, replyNum, rejectNum]
}

test('a reply moves list, detail and counts, and is kept for a rejection', async () => {
  const surveyId = '20004'
  // Three seeds of this merchant await a reply, 20001, 20002 and 20004, and one is rejected.
  expect(await standing(surveyId)).toEqual(['1', '1', '3', '1'])
  // 20004 needs no photos, so the text is enough. The second reply finds it under review and is
  // refused.
  expect([await reply({ surveyId }), await reply({ surveyId })]).toEqual(['000000', '150802'])
  expect(await standing(surveyId)).toEqual(['2', '2', '2', '1'])
  await phone.control('change', { table: 'riskRecords', where: { id: surveyId }, to: { state: 'rejected' } })
  expect(await standing(surveyId)).toEqual(['4', '3', '2', '2'])
  expect(await phone.data(`${risk}/reply/detail`, { surveyId })).toMatchObject({ replyDesc: '属实' })
})

test('a reply is refused without its photos, with a file that is not stored, and from a stranger', async () => {
  // 20003 is rejected and may be answered again, but it needs a photo of the transaction.
  expect(await reply({ surveyId: '20003' })).toBe('150804')
  expect(await reply({ surveyId: '20004', fileUrl1: 'never/uploaded.pdf' })).toBe('150805')
  await phone.signIn('13800000002')
  // For a user without this merchant the record does not exist, so the refusal says "not found",
  // not "forbidden".
  expect(await reply({ surveyId: '20004' })).toBe('150801')
})
