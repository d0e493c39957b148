/*
 * Checks how an Android answer becomes a status, and which texts belong to a kind.
 */
import { expect, test } from 'vitest'
import { statusOfAnswer } from './permissions'
import { getPermissionInfo, permissionTips } from './permissionTips'

// A grant wins over a refusal, and -1 needs every refusal to be lasting: one that is only for now
// gives 0.
test.each([
  ['granted one, denied one for ever', ['a'], [], ['b'], 1],
  ['denied one now, one for ever', [], ['a'], ['b'], 0],
  ['denied for ever', [], [], ['a'], -1],
  ['asked for nothing', [], [], [], 0],
])('%s', (_, granted, deniedPresent, deniedAlways, status) =>
  expect(statusOfAnswer({ granted, deniedPresent, deniedAlways })).toBe(status),
)

test('the texts of a kind', () => {
  expect(getPermissionInfo()).toBe(permissionTips[0])
  expect(getPermissionInfo('TAKE_PHOTO').warmMessage).toBe(
    '为保障在线客服、点餐等功能正常使用，请在设置-应用-Tamsor付-权限中开启相机、存储权限。',
  )
  // The type is matched with its case.
  expect(getPermissionInfo('camera')).toEqual({})
})
