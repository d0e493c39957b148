/** A text of the merchant's own, which a sound box speaks after the amount. */
export interface Marketing {
  broadcastId: string
  broadcastName?: string
  broadcastContent?: string
  /** its stored recording */
  broadcastUrl?: string
  /** "1" in use */
  broadcastStatus?: string
  /** minutes; "0": with every payment */
  broadcastInterval?: string
  speed?: string
  /** the voice */
  baseChar?: string
}

/** for one sound box */
export const mostTexts = 10
/** of a text, and of its title */
export const mostCharacters = 20

export const speeds = [
  { type: '4', content: '慢速' },
  { type: '7', content: '标准' },
  { type: '11', content: '快速' },
]
export const voices = ['岚小美', '岚小宇', '岚逍遥', '岚丫丫'].map((content, i) => ({ type: String(i), content }))
export const intervals = Array.from({ length: 60 }, (_, minutes) => String(minutes))

/** What the editor's form holds of a stored text, or for a new one. */
export const formOf = (text: Partial<Marketing> = {}) => ({
  broadcastName: text.broadcastName ?? '',
  broadcastContent: text.broadcastContent ?? '',
  broadcastInterval: String(text.broadcastInterval ?? '0'),
  speed: String(text.speed ?? '7'),
  baseChar: String(text.baseChar ?? '0'),
})
export type Form = ReturnType<typeof formOf>
