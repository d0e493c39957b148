/*
 * Compares the sheet's ids with `iconNames` as sorted lists, so a missing, surplus or repeated one
 * fails.
 */
import { readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { iconNames } from './icons'

test('every icon that a page may name is drawn', () => {
  const drawn = readFileSync('src/theme/icons.svg', 'utf8').matchAll(/ id="([^"]+)"/g)
  expect([...drawn].map(([, name]) => name).sort()).toEqual([...iconNames].sort())
})
