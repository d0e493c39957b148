// @vitest-environment node
import { expect, test } from 'vitest'
import { openSm2 } from './ciphers'

test('opens the SM2 message of GB/T 32918.5', () => {
  // After the "04" come the two halves of a curve point, a 32-byte hash and 19 enciphered bytes,
  // one per letter of the text.
  const message = [
    '04',
    '04EBFC718E8D1798620432268E77FEB6415E2EDE0E073C0F4F640ECD2E149A73',
    'E858F9D81E5430A57B36DAAB8F950A3C64E6EE6A63094D99283AFF767E124DF0',
    '59983C18F809E262923C53AEC295D30383B54E39D609D160AFCB1908D0BD8766',
    '21886CA989CA9C7D58087307CA93092D651EFA',
  ].join('')
  const privateKey = '3945208F7B2144B13F36E38AC6D39F95889393692860B51A42FB81EF4DF7C5B8'
  expect(openSm2(message, privateKey)).toBe('encryption standard')
  // One changed digit at the end breaks the match with the hash.
  expect(() => openSm2(message.replace(/A$/, 'B'), privateKey)).toThrow()
})
