import { expect, test } from 'vitest'
import { toGeocodeResult } from './location'

test('the parts of an address, under either name', () => {
  const parts = { province: '广东省', city: '深圳市', district: '南山区' }
  const ad_info = { adcode: '440305' }
  expect(toGeocodeResult({ data: { result: { address_components: parts, ad_info } } })).toMatchObject({
    ...parts,
    code: '440305',
  })
  expect(toGeocodeResult({ data: { result: { address_component: parts } } })).toMatchObject({
    ...parts,
    code: undefined,
  })
  expect(toGeocodeResult({ data: {} })).toBeUndefined()
})
