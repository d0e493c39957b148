import type { Info, Tone } from './info'

/** What a backend's codes say; a word about a state has its tone. */
export type CodeTable = Record<string, string | readonly [text: string, tone: Tone]>

/** Value and tone of a row: `{ label: '状态', ...codeInfo(states, record.status) }`. */
export function codeInfo(table: CodeTable, code?: string | number, otherwise = ''): Pick<Info, 'value' | 'tone'> {
  const entry = Object.hasOwn(table, code ?? '') ? table[code ?? '']! : otherwise
  return typeof entry === 'string' ? { value: entry } : { value: entry[0], tone: entry[1] }
}

export const codeText = (table: CodeTable, code?: string | number, otherwise?: string) =>
  String(codeInfo(table, code, otherwise).value)
