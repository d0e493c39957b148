/*
 * Checks which problem the application form reports first, and that the fields of a picked place
 * fill the gaps a form may have. The rows add data step by step, following the order of the
 * checks.
 */
import { expect, test } from 'vitest'
import { locationLine, placeFields, problemOf, type Form } from './application'

const region = { PROV_ID: '', CITY_ID: '', AREA_ID: '', LONGITUDE: '', LATITUDE: '' }
const whole = { BUILDING_AREA: '86', BUS_ADDR: '科苑路15号', PHONE: '13800000002', ...region }

// The row with a long number and no `AREA_ID` shows that the phone is checked before the region.
// Empty strings in `region` pass; an undefined `LATITUDE` does not.
test.each<[Form, string]>([
  [{}, '请输入建筑面积'],
  [{ BUILDING_AREA: '0.' }, '请输入建筑面积'],
  [{ BUILDING_AREA: '86', BUS_ADDR: ' ' }, '请输入详细地址'],
  [{ ...whole, PHONE: '' }, '请输入联系人手机号'],
  [{ ...whole, PHONE: '23800000002' }, '请输入正确的手机号'],
  [{ ...whole, PHONE: '138000000021', AREA_ID: undefined }, '请输入正确的手机号'],
  [{ ...whole, LATITUDE: undefined }, '请选择地区'],
  [whole, '请阅读并同意协议'],
])('%j: %s', (form, problem) => expect(problemOf(form, false)).toBe(problem))

test('a picked place passes the checks, and keeps its city when the backend names none', () => {
  const names = { PRO_NAME: '广东省', CTIY_NAME: '深圳市', AREA_NAME: '福田区' }
  const place = { code: 'success', msg: '', address: '福华三路88号', longitude: 114.06, latitude: 22.53, ...names }
  const form = { ...whole, ...placeFields(place, { PRO_CODE: '440000', CITY_CODE: '440300', AREA_CODE: '440304' }) }
  expect(problemOf(form, true)).toBeUndefined()
  expect(locationLine(form)).toBe('广东省 深圳市 福田区')
})
