export interface SearchLook {
  placeholder?: string
  /** "always": a way out beside the field */
  cancelButton?: string
  /** behind the text */
  searchContentBackground?: string
  /** ready to type in as soon as it is there */
  focus?: boolean
}
