import type { Code } from './form'

/** a certificate's two days, and the text that shows them */
export type Validity = Record<'start' | 'end' | 'validity', string>
type Own = 'certType' | 'front' | 'back' | 'name' | 'number' | 'nationality' | 'gender' | 'birthDate' | 'validity'
type Names = Own | keyof Validity | 'frontFull' | 'backFull' | 'nationalityName'

export interface Person extends Record<Names, string> {
  role: 'legal' | 'settler' | 'beneficiary'
  /** in messages: "法人", "受益人2" */
  word: string
  /** what is said of a certificate that ends too soon, up to the number of days */
  tooShort: string
  codes: Record<Own, Code>
  /** takes the address that was read on the card */
  livesAt?: (address: string) => void
}
