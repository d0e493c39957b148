import type { StyleValue } from 'vue'
import type { Info } from '../rows'
import type { Clean } from './useTyped'
import type { Rule } from './useForm'

/** How a text is typed. */
export interface Typing {
  placeholder?: string
  /** the keyboard; "textarea" has several lines and grows with its text */
  type?: 'text' | 'textarea' | 'password' | 'number' | 'digit' | 'phone' | 'email'
  /** the keyboard of a password, or of several lines, that has digits only */
  inputmode?: 'numeric'
  maxlength?: number
  textAlign?: 'left' | 'right'
  textStyle?: StyleValue
  /** only shows its text; with `focus`, a keypad writes it */
  readonly?: boolean
  /** a box of its own, outside a row */
  boxed?: boolean
  /** a button that empties it */
  clearable?: boolean
  /** a password that no button makes readable */
  veiled?: boolean
  /** takes the focus when this becomes true */
  focus?: boolean
  autocomplete?: string
  /** its value may come hidden behind stars: then it is replaced, never edited. No star can be typed */
  masked?: boolean
  /** what becomes of typed text */
  formatter?: Clean
  /** what the page gets of it, where that is no plain number of type "digit" */
  settle?: (typed: string) => string
  /** texts that the page sets are formatted too, all but the first */
  formatAlways?: boolean
}

/** A row of a form. */
export interface Field extends Typing {
  label?: string
  /** its key in the form's model, and what it must hold to beside the form's own rules */
  name?: string
  rules?: Rule[]
  /** marks the label, and checks nothing */
  required?: boolean
  icon?: Info['icon']
  ask?: Info['ask']
  end?: Info['end']
  tap?: Info['tap']
  /** a button after the value: the name of an icon, or the address of a picture */
  rightIcon?: string
}
