import { parseRecord } from '@/core/json'
import { codeText, type Info, type ResultState } from '@/kit/rows'

/** A consumer's order at the mall. Amounts are yuan, and are shown as they come. */
export interface WriteOffOrder {
  /** "1" written off, "2" in progress; anything else awaits it */
  verification_status?: string
  verification_time?: string
  verification_number?: string
  verification_user_name?: string
  cover_pic?: string
  goods_name?: string
  single_price?: string
  num?: string
  /** the JSON text of a list of attributes */
  attr?: string
  pay_price?: string
  total_price?: string
  coupon_sub_price?: string
  subsidy_amount?: string
  /** the fee */
  sx_price?: string
  /** what the merchant is credited */
  settlement_amount?: string
  nickname?: string
  user_id?: string
  order_no?: string
  order_type?: string
  remark?: string
  pay_type?: string
  pay_time?: string
  addtime?: string
}

/** The mall's records travel as a JSON text inside the answer. */
export interface MallAnswer {
  NEW_MARKET_RESULT?: string
}

export const stateOf = ({ verification_status: status }: WriteOffOrder) =>
  status === '1' ? 'done' : status === '2' ? 'pending' : 'awaiting'

export function headOf(order: WriteOffOrder): { state: ResultState; title: string; text?: string } {
  const state = stateOf(order)
  if (state === 'done') return { state, title: '该订单已核销', text: `核销时间：${order.verification_time ?? ''}` }
  return { state: 'wait', title: state === 'pending' ? '订单核销中' : '订单待核销' }
}

/** The first attribute only: "颜色：绿色". */
export function attributeOf({ attr }: WriteOffOrder) {
  const first = parseRecord<{ attr_group_name?: string; attr_name?: string }[]>(attr)[0]
  return first ? `${first.attr_group_name ?? ''}：${first.attr_name ?? ''}` : ''
}

export const yuan = (amount?: string, sign = '') => (`${amount ?? ''}` ? `${sign}${amount}元` : '')

export const goodsOf = (order: WriteOffOrder) => ({
  picture: order.cover_pic,
  name: order.goods_name,
  attribute: attributeOf(order),
  count: `×${order.num ?? ''}`,
})

export const writeOffRows = (order: WriteOffOrder): Info[] => [
  { label: '核销单号', value: order.verification_number, end: 'copy' },
  { label: '核销人', value: order.verification_user_name },
]

export function priceRows(order: WriteOffOrder): Info[] {
  const show = stateOf(order) === 'done'
  const paid = [
    { label: '原订单金额', value: yuan(order.total_price) },
    { label: '平台优惠券抵扣', value: yuan(order.coupon_sub_price, '-') },
  ]
  // the mall does not say what a subsidy is made of
  const subsidy = [
    { label: '补贴单价', value: '0.00元' },
    { label: '数量', value: '0' },
  ]
  return [
    { label: '用户实付', value: yuan(order.pay_price), parts: paid },
    { label: '机构补贴', value: yuan(order.subsidy_amount), parts: subsidy, show },
    { label: '手续费扣除', value: yuan(order.sx_price), show },
  ]
}

export const userRows = (order: WriteOffOrder): Info[] => [
  { label: '下单用户', value: order.nickname },
  { label: '用户ID', value: order.user_id },
]

const orderTypes = { 0: '商城订单', 1: '秒杀', 2: '拼团', 4: '积分商城', 7: '砍价' }
const payTypes = { 1: '微信支付', 2: '货到付款', 3: '余额支付', 5: '小程序支付' }

export const orderRows = (order: WriteOffOrder): Info[] => [
  { label: '订单号', value: order.order_no, end: 'copy' },
  { label: '订单类型', value: codeText(orderTypes, order.order_type) },
  { label: '下单备注', value: order.remark || '无' },
  { label: '订单来源' },
  { label: '支付方式', value: codeText(payTypes, order.pay_type, '未知') },
  { label: '支付时间', value: order.pay_time },
  { label: '下单时间', value: order.addtime },
]
