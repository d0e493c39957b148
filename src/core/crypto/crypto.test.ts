/*
 * Holds the app's ciphers against the separate ones of the sandbox backend, so that both sides
 * must agree byte for byte and a mistake shared by encrypting and decrypting here cannot hide.
 * Damaged data must throw instead of yielding a wrong text. The storage helpers are checked by
 * round trips, the descrambling with small made-up alphabets whose results can be followed by
 * hand, and the signature against a text that is written out.
 */
import { describe, expect, test } from 'vitest'
import * as backend from '../../../sandbox/protocols/ciphers'
import {
  descramble,
  descrambleLocal,
  encryptLoginPassword,
  EncryptionUtils,
  KeyConstants,
  signParams,
  sm2EncryptForServer,
  sm4CbcDecrypt,
  sm4CbcEncrypt,
} from '.'
import { unscramble } from './descramble'

const { des, md5, sm4 } = EncryptionUtils
const KEY = '0123456789abcdeffedcba9876543210'
const IV = '00112233445566778899AABBCCDDEEFF'
/**
 * The edges: an empty text and one of exactly 16 bytes both gain a whole block of padding, a
 * leading byte order mark must survive decoding, and the last character lies above U+40000.
 */
const texts = ['', '{"amount":"12.30"}', '十六个字节正好的一段文字呀', 'a'.repeat(16), '\uFEFF𠮷野家 😀 \u{F0000}']

describe('ciphers', () => {
  test.each(texts)('agree with the backend on "%s"', (text) => {
    expect(sm4.ecbEncrypt(text, KEY)).toBe(backend.sm4Ecb.encrypt(text, KEY))
    expect(sm4.cbcEncrypt(text, KEY, IV)).toBe(backend.sm4Cbc.encrypt(text, KEY, IV))
    expect(sm4.ecbDecrypt(backend.sm4Ecb.encrypt(text, KEY).toUpperCase(), KEY)).toBe(text)
    expect(sm4.cbcDecrypt(backend.sm4Cbc.encrypt(text, KEY, IV), KEY, IV)).toBe(text)
    expect(md5.encrypt(text)).toBe(backend.md5(text))
    expect(des.encrypt(text)).toBe(backend.des.encrypt(text))
  })

  test('DES takes the first 8 bytes of a key', () => {
    expect(des.encrypt('Abc12345', '12345678')).toBe(backend.des.encrypt('Abc12345', '12345678'))
    expect(des.encrypt('Abc12345', '12345678900')).toBe(des.encrypt('Abc12345', '12345678'))
    expect(backend.des.decrypt(encryptLoginPassword('Abc12345'))).toBe('Abc12345')
  })

  test('the server reads the session key', () => {
    const header = sm2EncryptForServer(KEY)
    // After "04" come 128 bytes: 64 for the point, 32 for the digest and 32 for the key, which is
    // enciphered as its 32 hex characters and not as 16 bytes.
    expect(header).toMatch(/^04[0-9a-f]{256}$/)
    expect(backend.openSessionKey(header)).toBe(KEY)
  })

  // These 18 bytes fill two blocks, 64 hex digits. Without the last 16 digits 24 bytes remain, no
  // whole blocks; the first block alone ends in "0", byte 48, which is no padding length.
  const data = sm4.ecbEncrypt('{"amount":"12.30"}', KEY)
  test.each([
    ['nothing', ''],
    ['no hex', 'not found'],
    ['half a block', data.slice(0, -16)],
    ['a missing block', data.slice(0, 32)],
    ['another key', sm4.ecbEncrypt('{"amount":"12.30"}', IV)],
  ])('%s does not decrypt', (_, damaged) => {
    expect(() => sm4.ecbDecrypt(damaged, KEY)).toThrow()
  })
})

describe('storage on the phone', () => {
  test('comes back, and is found under the same name again', () => {
    expect(sm4.localDec(sm4.localEnc('v2-user'))).toBe('v2-user')
    expect(sm4.localEnc('v2-user')).toBe(sm4.localEnc('v2-user'))
    const { HBVO_8, HBVO_8_IV } = KeyConstants
    expect(sm4CbcDecrypt(sm4CbcEncrypt('user', HBVO_8, HBVO_8_IV), HBVO_8, HBVO_8_IV)).toBe('user')
  })

  // Without the check for emptiness, an empty text would become a block of padding.
  test('nothing stays nothing', () => {
    expect([sm4.localEnc(''), sm4.localDec(''), sm4.localDec(null)]).toEqual(['', '', ''])
  })
})

test.each([
  ['each half has its alphabet', 'ABAB', '01fe'],
  ['the steps pass over characters, round and round', `A--B${'A'.repeat(15)}--B`, '010000000ffffffffe'],
  ['the middle one belongs to the second half', 'ABA', '0ef'],
  ['unless only the first knows it', 'AQA', '0ff'],
  ['an unknown one stays', '?A', '?f'],
  ['nothing', '', ''],
])('descrambling: %s', (_, text, key) => {
  // The leading 2 skips two characters after the first pick, and again after the 17th, as the 16
  // steps start over.
  const steps = text.includes('-') ? '2000000000000000' : '0000000000000000'
  expect(unscramble(text, steps, 'ABCDEFGHIJKLMNOQ', 'PONMLKJIHGFEDCBA', '0123456789abcdef')).toBe(key)
})

test('scrambled settings become keys', () => {
  expect(KeyConstants.LOCAL_KEY).toHaveLength(174)
  expect(descrambleLocal(KeyConstants.LOCAL_KEY)).toMatch(/^[0-9a-f]{32}$/)
  expect(descramble(KeyConstants.HBVO_5)).toMatch(/^[0-9a-f]{128}$/)
})

describe('signParams', () => {
  test.each([
    [{ b: 'x', a: 1, c: null, d: '', e: undefined }, 'a=1&b=x&d='],
    [{ a: 'x', Z: false, n: { k: [1, '二'] } }, 'Z=false&a=x&n={"k":[1,"二"]}'],
  ])('signs %o', (params, text) => {
    // Names sort by character code, so "Z" comes before "a". The null field is left out of the
    // signed text but stays in the request.
    const signed = signParams(params)
    expect(signed).toEqual({ ...params, sign: backend.md5(text).toUpperCase() })
    expect(Object.keys(signed).at(-1)).toBe('sign')
  })
})
