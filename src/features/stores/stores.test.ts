/*
 * Checks the store name rules at their limits, and which rows of a store's own card each kind of
 * user can tap.
 */
import { expect, test } from 'vitest'
import { StoreUtils } from '@/core/stores'
import { storeCards } from './storeCards'
import { StoreFieldRules } from './storeName'

const symbols = '不支持特殊符号，请使用中英文或数字'
// Both limits are inclusive: 5 and 20 characters pass. Each emoji counts as two in `length`, so
// the last name has 6 and fails on its symbols.
test.each([
  ['一二三四', '名称太短，至少需要5个字符'],
  ['一二三四五', ''],
  ['a1'.repeat(10), ''],
  ['-'.repeat(21), '名称过长，最多允许20个字符'],
  ['一二-三四五', symbols],
  ['😀😀ab', symbols],
])('the store name "%s"', (name, errorMsg) => {
  expect(StoreFieldRules.checkStoreName(name)).toEqual({ checkSuccess: !errorMsg, errorMsg })
})

test.each([
  ['00', '0', '门店名称 绑定设备'],
  ['04', '1', '绑定设备'],
  ['04', '0', ''],
  ['02', '1', ''],
  ['07', '1', ''],
])('what type %s with the power over devices "%s" can do to a store', (currentAdminType, ADD_EQUIP_POWER, labels) => {
  StoreUtils.userStore.setUserInfo({ currentAdminType, userPower: { ADD_EQUIP_POWER } })
  const [own] = storeCards({ custId: '1', storeId: '2', storeName: '主店' }, {})
  // A row without `show` counts as shown.
  const open = own!.filter(({ tap, show = true }) => tap && show)
  expect(open.map(({ label }) => label).join(' ')).toBe(labels)
})
