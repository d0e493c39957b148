import { expect } from 'vitest'
import type { Info } from '@/kit/rows'
import type { Head, Section } from './sections'

/** What is read on the page: the amount with its state, then the rows by their labels. */
function read(sections: Section[]): Record<string, unknown> {
  const items = sections.flatMap((section) =>
    typeof section === 'string' ? { label: '注意', value: section } : section,
  )
  const { amount, value } = items.find((item): item is Head => 'amount' in item) ?? {}
  const rows = items.filter((item): item is Info => 'label' in item && item.show !== false)
  const told = rows.map((row) => [row.label, row.value || row.placeholder || ''])
  const codes = items.flatMap((item) => ('barCode' in item ? item.barCode : 'qrCode' in item ? item.qrCode : []))
  const copied = rows.filter((row) => row.end === 'copy').map((row) => row.label)
  return { amount, state: value, ...Object.fromEntries(told), codes, copied }
}
/** Compares what is named; `none` is a row that is not there. */
export function compare(sections: Section[], expected: object) {
  const told = read(sections)
  expect(Object.fromEntries(Object.keys(expected).map((name) => [name, told[name]]))).toEqual(expected)
}
