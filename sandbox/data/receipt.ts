import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { cards } from './payWays.ts'
import type { Db, Trade } from './types.ts'

const signature = readFileSync(join(import.meta.dirname, '../pictures/signature.jpg'), 'base64')

/** What a terminal has printed for a card trade. Terminals differ in whose name they print; a plain sale is signed. */
export function receiptOf(db: Db, { orderNo, equipSn, payer, payWay }: Trade) {
  const card = cards.find(({ cardNo }) => cardNo === payer)
  const terminals = db.devices.filter(({ terCode }) => terCode)
  const at = terminals.findIndex((device) => device.equipSn === equipSn)
  return (
    card && {
      posNamType: at < 0 ? null : `0${(at % 4) + 1}`,
      orderTerNo: terminals[at]?.terCode,
      payMethod: '3',
      openId: card.cardNo,
      sdNam: '银联深圳分公司',
      issNam: card.bankName,
      cBatNo: `000${orderNo.slice(-5, -2)}`,
      autCod: `8${orderNo.slice(-5)}`,
      signPic: payWay === '01' ? signature : '',
    }
  )
}
