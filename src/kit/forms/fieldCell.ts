import type { Field } from './field'
import type { Rule } from './useForm'

/** what a cell is: typed, typed and marked as required, chosen elsewhere, typed over several lines */
export const FieldType = { common: 0, RequiredInput: 1, picker: 2, area: 3 } as const

/** What both field cells have. */
export interface BaseCell extends Pick<Field, 'name' | 'rules' | 'placeholder' | 'type' | 'maxlength' | 'rightIcon'> {
  titleB?: string
  /** adds a question mark */
  titleIconB?: string
  /** chosen elsewhere: a tap asks for the chooser */
  isPicker?: boolean
  isReadOnly?: boolean
  /** no line below */
  isBottomB?: boolean
  /** goes before `modelValue` */
  value?: string
  modelValue?: string
  /** one more check, made after the rules */
  ruleAdd?: (value: string, title?: string) => { checkSuccess: boolean; errorMsg: string }
  /** what typed text must match */
  regex?: RegExp
  keyboardType?: Field['type']
}

export interface FieldCell extends BaseCell {
  fieldType?: number
  /** shown in place of a picked value, which is a code */
  pickerShowText?: string
  /** shown in place of the field of a `RequiredInput` */
  commonShowText?: string
  /** blanks and line breaks may be typed */
  isCanInputEmpty?: boolean
  isNeedCheckBlank?: boolean
  /** a picker that stays usable in a disabled form */
  isNoDisable?: boolean
  /** the right icon that a disabled form keeps */
  rightMainIcon?: string
  isCanTapRightIcon?: boolean
  isShowClearIcon?: boolean
  isAutofocus?: boolean
}

/** A record may give a number, and 0 is one. */
export const cellText = ({ value, modelValue }: BaseCell) => String(value ?? '') || String(modelValue ?? '')

/** `off`: the form around the cell is disabled */
export function cellState(cell: FieldCell, off: boolean) {
  const { fieldType: kind, isPicker, isReadOnly, rightMainIcon } = cell
  const isChosen = kind === FieldType.picker
  const isMarked = kind === FieldType.RequiredInput
  const closed = off && !(isChosen && cell.isNoDisable)
  const showsIcon = isMarked ? cell.isCanTapRightIcon : rightMainIcon || !(closed || (isChosen && isReadOnly))
  return {
    /** takes no typing and has no rules */
    disabled: off || (!isChosen && !isMarked && !!(isPicker || isReadOnly)),
    /** a tap asks for the chooser */
    chooses: !!isPicker && !isReadOnly && !isMarked && !closed,
    /** a button empties it */
    clears: !!cell.isShowClearIcon && !isReadOnly && !isChosen && !off && !cell.commonShowText,
    icon: showsIcon ? (cell.rightIcon ?? rightMainIcon) : undefined,
  }
}

export const rulesOf = ({ rules = [], ruleAdd, titleB }: BaseCell, exempt = (_value: string) => false): Rule[] => {
  if (!ruleAdd) return rules
  const added: Rule = {
    validateFunction(_rule, value, _model, callback) {
      const { checkSuccess, errorMsg } = ruleAdd(value, titleB)
      if (!checkSuccess && !exempt(value)) callback(errorMsg)
    },
  }
  return [...rules, added]
}

const matches = (text: string, pattern: RegExp) => text.search(pattern) >= 0

/** What does not match leaves the field as it was. */
export function keepMatching(text: string, before: string, pattern?: RegExp) {
  if (!pattern || matches(text, pattern)) return text
  return matches(before, pattern) ? before : ''
}

/** Takes out blanks and line breaks too; what is left then stays, whether it matches or not. */
export function keepTyped(text: string, before: string, cell: FieldCell) {
  const dense = text.replace(cell.isNeedCheckBlank ? /[ \r\n]/g : /[\r\n]/g, '')
  const isGood = !cell.regex || matches(text, cell.regex)
  if (dense === text || (isGood && cell.isCanInputEmpty)) return keepMatching(text, before, cell.regex)
  return dense
}
