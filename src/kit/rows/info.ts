/** of one word about a state; "quiet" for what asks for no attention */
export type Tone = keyof typeof toneColor

export const toneColor = {
  good: 'var(--good)',
  bad: 'var(--bad)',
  wait: 'var(--accent-ink)',
  quiet: 'var(--ink-quiet)',
}

/** One row of a card: a label, what it says, and what a tap does. */
export interface Info {
  label?: string
  /** a row that only tells something shows "-" when this is empty */
  value?: string | number
  /** shown while there is no value */
  placeholder?: string
  /** a quiet line under the label */
  note?: string
  /** colours the value */
  tone?: Tone
  /** before the label: the name of an icon, or the address of a picture */
  icon?: string
  /** a question mark after the label, and what it explains */
  ask?: () => void
  /** after the value; an arrow by itself when the row can be tapped; "copy" does so unless there is a tap that does */
  end?: 'next' | 'copy' | 'none'
  /** shows a switch; the tap changes it */
  on?: boolean
  tap?: () => void
  /** what the value is made of, folded under the row */
  parts?: Info[]
  show?: boolean
}
