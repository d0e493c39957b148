import type { OnboardingDraft } from '../draft'
import { powerOf } from '../fieldPower'
import type { PictureExample } from './examples'

/** A new or refused application; one that is only looked at; the answer to a rectification request. */
export type Mode = 'apply' | 'view' | 'rectify'
/** what a rectification calls a field; some have several names */
export type Code = string | string[]

/** Where the choosers stood when they were last used. */
export const noMemory = () => ({
  area: [] as string[],
  bankCity: [] as string[],
  birthDate: '20000101',
  validity: { start: '', end: '' },
  countries: undefined as { countryName: string; countryCode: string }[] | undefined,
})

/** A draft, and what the user may do with it. */
export const formOf = (draft: OnboardingDraft, mode: Mode, memory = noMemory()) => ({
  draft,
  mode,
  memory,
  shows: (code: Code) => mode !== 'rectify' || powerOf(code, draft).isShow,
  edits: (code: Code) => mode === 'apply' || (mode === 'rectify' && powerOf(code, draft).isEdit),
})
export type Form = ReturnType<typeof formOf>

/** in words; anything empty: none */
export type Problem = string | false | undefined

interface Field {
  label: string
  /** without one, every mode shows it */
  code?: Code
  /** false: this layout does not have it */
  when?: boolean
  /** why its value will not do */
  problem?: Problem
}

/** It takes typing, or leads to a chooser, or only shows its value. */
export interface Row extends Field {
  value: string
  hint?: string
  /** a question mark after the label */
  tip?: () => unknown
  type?: (text: string) => unknown
  /** what is taken out of typed text; white space when it is left out */
  filter?: RegExp
  /** the user has left the row */
  leave?: () => unknown
  /** a pin after the text */
  locate?: () => unknown
  choose?: () => unknown
  noArrow?: boolean
}

export interface Stored {
  path: string
  pathFull: string
}
/** One place for a picture in the draft. */
export interface Picture {
  /** shows what lies there */
  address: string
  example?: PictureExample
  /** takes a stored file, and fills in what can be read on it; false: the picture was not accepted */
  take: (file: Stored) => unknown
  remove: () => void
}

export interface Photo extends Field {
  picture: Picture
  placeholder: string
  /** opens a template of the paper */
  template?: () => unknown
}

export interface Card {
  title?: string
  /** quiet, after the title */
  note?: string
  tip?: () => unknown
  when?: boolean
  fields: (Row | Photo)[]
  /** a unit must have named its kind of certificate before it adds a picture here */
  needsCertType?: boolean
  /** a picture that stands alone keeps half the width, as the first of a row that may fill */
  halves?: boolean
  /** quiet, under the card */
  footnote?: string
  /** of a beneficiary */
  remove?: () => unknown
  addAnother?: () => unknown
}

export const isPhoto = (field: Row | Photo): field is Photo => 'picture' in field

/** Makes the fields of one record: each knows its value and its problem by its name. */
export function fieldsOf<Name extends string>(
  record: Record<Name, string>,
  problems: Partial<Record<NoInfer<Name>, Problem>>,
) {
  const shown = (name: Name, label: string, code: Code, more?: Partial<Row>): Row => ({
    label,
    code,
    value: record[name],
    problem: problems[name],
    ...more,
  })
  return {
    shown,
    typed: (name: Name, label: string, code: Code, more?: Partial<Row>) =>
      shown(name, label, code, { hint: '自动识别可修改', type: (text) => (record[name] = text), ...more }),
    chosen: (name: Name, label: string, code: Code, choose: Row['choose'], more?: Partial<Row>) =>
      shown(name, label, code, { hint: '请选择', choose, ...more }),
    photo: (name: Name, label: string, code: Code, more: Omit<Photo, 'label'>): Photo => ({
      label,
      code,
      problem: problems[name],
      ...more,
    }),
  }
}
