/*
 * Runs a table of notices through `isShown`, each with the version silenced beforehand, and checks
 * how `noteLines` splits its text. The silenced version lives in the shared key-value store, so it
 * is emptied before each test.
 */
import { beforeEach, expect, test } from 'vitest'
import { useKeyValueStore } from '@/core/stores'
import { isShown, noteLines, silenceVersion, type UpdateNotice } from './update'

const optional: UpdateNotice = { showType: '1', isForce: '1', remindWay: '2', outsizeVersion: '4.4.0' }
const forced = { ...optional, isForce: '0' }

beforeEach(() => silenceVersion(''))

test.each<[string, UpdateNotice, string, boolean]>([
  ['an optional notice', optional, '', true],
  ['one that is not to be shown', { ...optional, showType: '0' }, '', false],
  ['one that was silenced', optional, '4.4.0', false],
  ['one of a newer version than the silenced', optional, '4.3.9', true],
  ['one that cannot be silenced', { ...optional, remindWay: '1' }, '4.4.0', true],
  ['an optional one where only forced ones show', { ...optional, isWorkbenches: true }, '', false],
  ['a forced one, whatever its showType', { ...forced, showType: '0', isWorkbenches: true }, '', true],
  ['a forced one of a silenced version', forced, '4.4.0', false],
])('%s', (_, notice, silenced, shown) => {
  // Versions are compared for equality, not order: a silenced 4.3.9 does not hide 4.4.0.
  silenceVersion(silenced)
  expect(isShown(notice)).toBe(shown)
  // Deciding only reads the store; the silenced version must outlast it.
  expect(useKeyValueStore().getStore('updPromptsVersion')).toBe(silenced)
})

test('notes are lines, without an empty first one', () => {
  // Just the leading "|" is dropped; "||" further on leaves a blank line.
  expect(noteLines({ content: '|修复问题|优化体验||其他' })).toBe('修复问题\n优化体验\n\n其他')
  expect(noteLines({})).toBe('')
})
