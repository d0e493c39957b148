import { gm, refuse } from '../handlers.ts'
import { table } from '../tables.ts'

/** the codes that a phone has scanned */
const pcLogins = table<Record<string, 'scanned' | 'confirmed' | 'cancelled'>>('pcLogins', () => ({}))

const expired = () => refuse('910101', '二维码无效或已过期，请刷新后重试')

/** A log-in on a PC by the code that its screen shows: any text that begins with "PC-" is a new one. */
gm('910003tm', ({ p, db }) => {
  const state = pcLogins(db)[p.QRCODE_KEY] ?? 'scanned'
  if (!/^PC-./.test(p.QRCODE_KEY) || state !== 'scanned') throw expired()
  pcLogins(db)[p.QRCODE_KEY] = 'scanned'
})

for (const [code, end] of [
  ['910004tm', 'confirmed'],
  ['910006tm', 'cancelled'],
] as const) {
  gm(code, ({ p, db }) => {
    if (pcLogins(db)[p.QRCODE_KEY] !== 'scanned') throw expired()
    pcLogins(db)[p.QRCODE_KEY] = end
  })
}
