/** What a dialog says. */
export interface Wording {
  title?: string
  /** the yuan that it asks about */
  amount?: string
  /** may end in a trace id */
  content?: string
  align?: 'left' | 'center' | 'right'
  /** a highlighted note under the message */
  hint?: string
  hintAlign?: 'left' | 'center' | 'right'
  /** a small line under the dialog, on the dimmed page */
  note?: string
  cancelText?: string
  confirmText?: string
  showCancel?: boolean | string
  /** a tap on the dimmed page closes the dialog */
  outsideClose?: boolean | string
  /** a long message scrolls */
  limitHeight?: boolean
}

export type Answer = 'confirm' | 'cancel' | 'closed'
