export interface Option {
  label: string
  value: unknown
}
export type SelectMode = 'none' | 'single' | 'multiple'

/** The chosen values as options; one that is no longer offered has no label. */
export const chosenOptions = (value: unknown, options: Option[]): Option[] =>
  (Array.isArray(value) ? value : [value]).map(
    (one) => options.find((o) => o.value === one) ?? { label: '', value: one },
  )

/** What a select row shows of its value: a text, a record with a label, or values of the options. */
export function selectText(mode: SelectMode, value: unknown, options: Option[]): string {
  if (!value) return ''
  if (mode === 'none') return String(typeof value === 'object' ? ((value as Partial<Option>).label ?? '') : value)
  return chosenOptions(value, options)
    .map((option) => option.label || String(option.value))
    .join('、')
}
