import { expect, test } from 'vitest'
import { VoiceType } from '../device'
import { dialectStatus } from './dialects'

const { VoiceTypeUseing, VoiceTypeChanging, VoiceTypeUnuse, VoiceTypeUnabled, VoiceTypeOffLine } = VoiceType

test.each([
  ['0', '', [VoiceTypeUseing, VoiceTypeUnuse, VoiceTypeUnuse]],
  ['0', 'b', [VoiceTypeUseing, VoiceTypeChanging, VoiceTypeUnabled]],
  ['1', '', [VoiceTypeUseing, VoiceTypeOffLine, VoiceTypeOffLine]],
  ['9', 'b', [VoiceTypeUseing, VoiceTypeChanging, VoiceTypeOffLine]],
])('line %s, switching to "%s"', (lineStatus, switchingId, states) => {
  expect(['a', 'b', 'c'].map((id) => dialectStatus(id, { lineStatus, usingLgId: 'a' }, switchingId))).toEqual(states)
})
