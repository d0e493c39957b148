/*
 * Reads and saves the customers of the user's merchants. One saving call starts from an order, the
 * other from a known customer; both let save decide which record takes the details. They then
 * write the id it returns into the trades concerned, so save has to come before changeTrades.
 */
import { merchantsOf } from '../data/scope.ts'
import { changeTrades } from '../data/trades.ts'
import type { Customer, Trade } from '../data/types.ts'
import { gm, refuse, type SignedIn } from '../handlers.ts'
import { tradesOf } from '../ledger.ts'

function customerOf({ p, db, user }: SignedIn) {
  // The number alone is not enough: a customer of a merchant outside the user's reach is refused
  // just like an unknown number.
  const custIds = merchantsOf(db, user).map((merchant) => merchant.custId)
  const customer = db.customers.find((c) => c.customerId === p.CUSTOMER_ID && custIds.includes(c.custId))
  if (!customer) throw refuse('150501', '顾客信息不存在')
  return customer
}

/** A name stands for one customer of a merchant: who has it already is asked for, then takes the new details. */
function save({ p, db }: SignedIn, custId: string, own?: Customer) {
  // The customer being edited is left out, so keeping its name does not count as a clash.
  const namesake = db.customers.find((c) => c !== own && c.custId === custId && c.customerName === p.CUSTOMER_NAME)
  if (namesake && p.IS_CHECK !== '1') throw refuse('000001', '已存在同名顾客')
  const details = { customerName: p.CUSTOMER_NAME, phone: p.PHONE, addr: p.ADDR, remarks: p.REMARKS }
  // The namesake goes first. If A is renamed to B's name, B takes the details and B's id is
  // returned, to which the caller moves A's trades.
  const customer = namesake ?? own
  if (customer) return Object.assign(customer, details)
  // The number follows the length of the list: with 3 customers the next is GK1004. Removing
  // entries would let numbers repeat.
  const added = { customerId: `GK${1001 + db.customers.length}`, custId, ...details }
  db.customers.push(added)
  return added
}

/** What was never filled in is null. */
gm('631022', (context) => {
  const { customerName, phone, addr, remarks } = customerOf(context)
  return { CUSTOMER_NAME: customerName, PHONE: phone || null, ADDR: addr || null, REMARKS: remarks || null }
})

/** The customer of an order, and of all that came from the same wallet. */
gm('631020', (context) => {
  const { p, db, user } = context
  const order = tradesOf(db, user).find(({ orderNo }) => orderNo === p.ORDER_NO)
  if (!order) throw refuse('150301', '未查询到该笔交易，请核对订单号')
  const { customerId } = save(context, order.custId)
  // For any other payer only the order itself gets the customer.
  const isWallet = order.payer.startsWith('o')
  const isSame = (trade: Trade) => isWallet && trade.custId === order.custId && trade.payer === order.payer
  changeTrades(db, (trade) => trade === order || isSame(trade), { customerId })
  return { INFO_ID: customerId }
})

gm('631021', (context) => {
  const own = customerOf(context)
  const { customerId } = save(context, own.custId, own)
  // Without a namesake both ids are the same, and the trades keep the one they have.
  changeTrades(context.db, (trade) => trade.customerId === own.customerId, { customerId })
  return { INFO_ID: customerId }
})
