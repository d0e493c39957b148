/*
 * Checks the life of the working draft against that of its stored copy, the wording of validity
 * periods, and what a rectification's status and listed powers allow for a field. The draft tests
 * go through the real store and `localStorage`.
 */
import { describe, expect, it } from 'vitest'
import { nextTick } from 'vue'
import { endSession } from '@/core/session'
import { useOnboarding } from '@/core/stores'
import { emptyBeneficiary, emptyDraft, getStorage, pushStorage, validityText, workingDraft } from './draft'
import { getFieldPower } from './fieldPower'

describe('the working draft', () => {
  it('shares nothing with the one before', () => {
    // Pushed into the draft's own list, so an array shared between empty drafts would still hold
    // the entry after `cleanCache`.
    workingDraft().other.beneficiaryExtraList.push(emptyBeneficiary())
    useOnboarding().cleanCache()
    expect(workingDraft().other.beneficiaryExtraList).toEqual([])
  })

  it('ends with the session, while the kept copy stays, enciphered', async () => {
    workingDraft().settlement.accountNo = '6222020200112233445'
    pushStorage()
    await nextTick()
    endSession()
    expect(workingDraft()).toEqual(emptyDraft())
    expect(getStorage().settlement?.accountNo).toBe('6222020200112233445')
    // Without this the next check would also pass on an empty storage.
    expect(localStorage.length).toBeGreaterThan(0)
    expect(JSON.stringify({ ...localStorage })).not.toContain('6222020200112233445')
  })
})

it.each([
  ['20200101', '20400229', '2020-01-01至2040-02-29'],
  ['20200101', '22000101', '2020-01-01至长期'],
  ['', '22000101', ''],
  ['20200101', undefined, ''],
])('a validity from %s to %s reads "%s"', (start, end, text) => expect(validityText(start, end)).toBe(text))

it.each([
  // status, powers listed for the field, shown, editable, loaded
  ['00', ['0'], true, true, false],
  ['03', ['1'], true, false, true],
  ['01', ['2'], false, false, true],
  ['00', ['0', '1'], true, false, true],
  ['00', [], false, false, false],
  ['02', ['0'], true, false, true],
  ['', ['2'], true, false, true],
  ['04', [], false, false, false],
])('in status "%s" the powers %j', (rectStatus, powers, isShow, isEdit, isDataDisplay) => {
  // One entry per power, all for `busType`; the entry of another field must not count. With "0"
  // then "1" in status "00" the last holds, so the field is shown but not editable. Status "02"
  // turns even "0" into view only.
  const merRectRectFieldList = [
    ...powers.map((power) => ({ fieldCode: 'busType', power })),
    { fieldCode: 'beneficiarType', power: '0' },
  ]
  const power = getFieldPower('busType', { config: { rectStatus }, merRectRectFieldList })
  expect(power).toEqual({ isShow, isEdit, isDataDisplay })
})
