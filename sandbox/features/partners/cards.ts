/*
 * Keeps the bank cards that a merchant has had checked, lists them masked and takes new ones. New
 * cards go in front of the seeded ones, which keeps the table in the order that the list relies
 * on.
 */
import { idOf } from '../../data/seeds.ts'
import { api, page, refuse } from '../../handlers.ts'
import { table } from '../../tables.ts'
import { stampOf } from '../../time.ts'
import { ownMerchant } from './merchants.ts'

/** The newest first. */
const cards = table('stripeCards', (db, now) =>
  ['6217003810026538', '6228480402564890018'].map((cardNo, i) => ({
    custId: idOf(db, '拾光咖啡南山店'),
    cardNo,
    time: +now.subtract(3 + 40 * i, 'day'),
  })),
)

api('/mhtmanger/magneticStripeCardAuthRecord', (context) => {
  const { custId } = ownMerchant(context, context.p.custId)
  // The full number stays in the table and is masked on the way out: 6217003810026538 is shown as
  // 621700******6538, with six stars for any length.
  const rows = cards(context.db)
    .filter((card) => card.custId === custId)
    .map(({ cardNo, time }) => ({
      bankCardNo: `${cardNo.slice(0, 6)}******${cardNo.slice(-4)}`,
      checkDate: stampOf(time),
    }))
  return page(rows, context.p)
})

api('/mhtmanger/magneticStripeCardAuth', (context) => {
  const { db, p, now } = context
  const { custId } = ownMerchant(context, p.custId)
  if (!/^\d{13,19}$/.test(p.cardNo)) throw refuse('152804', '银行卡号有误')
  if (!/^\d{17}[\dXx]$/.test(p.cardCredNo)) throw refuse('152805', '身份证号有误')
  if (!/^1\d{10}$/.test(p.bankPhone)) throw refuse('152806', '手机号有误')
  // Duplicates are looked for within one merchant only; another may hold the same card. The
  // identity number and phone are tested for their form but not kept.
  if (cards(db).some((card) => card.custId === custId && card.cardNo === p.cardNo)) throw refuse('152807', '该卡已认证')
  cards(db).unshift({ custId, cardNo: p.cardNo, time: +now })
})
