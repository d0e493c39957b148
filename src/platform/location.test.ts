/*
 * Checks how an answer of the map service is flattened, and that a silent browser still leads to a
 * failure.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { requestLocation, toGeocodeResult } from './location'

afterEach(() => void vi.useRealTimers())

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

test('a browser that finds no position does not keep the page waiting', async () => {
  // Must come before the request, or its ten-second limit would run on the real clock.
  vi.useFakeTimers()
  vi.stubGlobal('navigator', { geolocation: { getCurrentPosition: () => {} } })
  const fail = vi.fn()
  requestLocation({ fail })
  // The async form also lets promises settle, and `fail` is reached only after an `await`.
  await vi.advanceTimersByTimeAsync(10_000)
  expect(fail).toHaveBeenCalledExactlyOnceWith('定位失败')
  vi.unstubAllGlobals()
})
