import { VoiceType } from '../device'

export interface Dialect {
  lgId: string
  lgName?: string
  /** the address of its sample */
  lgTryUrl?: string
}

export interface BroadcastSettings {
  /** the wording: "12" names the app, "01" the payment channel */
  payType?: string
  /** "0" online, "1" offline */
  lineStatus?: string
  usingLgId?: string
  lgData?: Dialect[]
}

/** `switchingId` is the dialect that was sent from this page and is not in use yet. */
export function dialectStatus(lgId: string, { lineStatus, usingLgId }: BroadcastSettings, switchingId: string) {
  if (lgId === switchingId) return VoiceType.VoiceTypeChanging
  if (lgId === usingLgId) return VoiceType.VoiceTypeUseing
  if (lineStatus !== '0') return VoiceType.VoiceTypeOffLine
  return switchingId ? VoiceType.VoiceTypeUnabled : VoiceType.VoiceTypeUnuse
}
