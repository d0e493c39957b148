/*
 * Sets up a chain whose merchants share one licence, and builds the invoices that the invoice
 * table starts with. An issuer keeps the charged days that its merchants have left, and each
 * invoice it makes takes some of them away. All issuers push to one list, whose length gives the
 * next invoice its number and its time, so the order of the calls decides both.
 */
import { custIdOf } from '../../data/merchants.ts'
import { seeds } from '../../data/seeds.ts'
import type { Db } from '../../data/types.ts'
import type { Moment } from '../../time.ts'
import { chargedDays, periodsOf, type DateType, type DayFees } from './fees.ts'
import type { Invoice } from './types.ts'

seeds(26, ({ add }) => {
  const owner = add.user(1, '连万家', '00', { lacksMenus: ['TMR_JYGJ_DPGL_SXF_DAY'] })
  const licence = { busName: '深圳市万家药房连锁有限公司', busNo: '91440300MA5WJ0026X', chainCustId: 'L80260001' }
  // All 52 get the same licence, but only the first gets a device and trades here.
  const [first] = Array.from({ length: 52 }, (_, i) => add.merchant(owner, `万家药房${i + 1}号店`, licence))
  add.device(first!, 'plate')
  add.trades(first!, 70)
})

/** The number of the invoice that follows so many others. */
export const idAfter = (count: number) => `FP2085${String(count + 1).padStart(8, '0')}`

const paper = {
  buyerAddress: '深圳市宝安区新桥街道中心路18号',
  buyerTel: '0755-27001234',
  buyerBank: '中国工商银行深圳科技园支行',
  buyerAccount: '4000023009200010014',
  recipientName: '陈会计',
  recipientPhone: '13900002600',
  recipientAddress: '深圳市宝安区新桥街道中心路18号新桥商务大厦B座1206室财务部',
}
const shipped = (freightBearer: string) => ({ freightBearer, expressCompany: '鹏城速运', expressNo: 'PC1426000318' })

/** Each state of each kind, and "9", which no electronic invoice knows; the oldest first. */
const states: [line: string, status: string, texts?: Invoice['texts']][] = [
  ['03', '3'],
  ['00', '3'],
  ['01', '4', shipped('1')],
  ['03', '3'],
  ['02', '3'],
  ['01', '1'],
  ['01', '2'],
  ['01', '3', { refuseReasonText: '开户银行与税务登记的不一致' }],
  ['01', '4'],
  ['01', '5', { failReason: '购方税号有误' }],
  ['01', '6', shipped('2')],
  ['01', '7', shipped('3')],
  ['01', '8', { refuseReason: '抬头有误' }],
  ['01', '9'],
  ['01', '10', shipped('1')],
  ['02', '9'],
  ['02', '6'],
  ['02', '5'],
  ['03', '4', { refuseReasonText: '开票有误' }],
  ['03', '2', { failReason: '购方名称与税号不匹配，请核对后重新申请' }],
  ['00', '3'],
  ['03', '1'],
]

export function pastInvoices(db: Db, now: Moment) {
  const all: Invoice[] = []
  /** These merchants' invoices, each of which takes their oldest periods that are left. */
  function issuer(...numbers: number[]) {
    const custIds = numbers.map((n) => custIdOf('U1001', n))
    const { busName, busNo } = db.merchants.find(({ custId }) => custId === custIds[0])!
    // This remainder lives as long as the issuer. A second issuer for the same merchants would
    // start from the full days again and invoice them twice.
    let left = chargedDays(db, custIds)
    return (invoiceDateType: DateType, count: number, [invoiceLine, status, texts]: (typeof states)[number]) => {
      // The periods come newest first, so the last ones are the oldest. When fewer than count are
      // left, the invoice takes those; a count of 0 would take them all, as slice(-0) does.
      const days: DayFees[] = periodsOf(left, invoiceDateType)
        .slice(-count)
        .flatMap(([, days]) => days)
      // Compared by identity, so these must be the very objects from the remainder. They go
      // whatever the invoice's state, even one that gives its days back.
      left = left.filter((fees) => !days.includes(fees))
      const sentTo = invoiceLine === '01' ? paper : { email: 'caiwu@example.com' }
      // The length is read before the push: the first invoice ends in 1 and is (22 + 2 - 0) * 25 =
      // 600 hours old, the 23rd is 50 hours old.
      all.push({
        invoiceId: idAfter(all.length),
        custIds,
        days,
        invoiceDateType,
        invoiceLine,
        status,
        time: +now.subtract((states.length + 2 - all.length) * 25, 'hour'),
        texts: { buyerName: busName, buyerTaxNum: busNo, ...sentTo, ...texts },
      })
    }
  }
  // 拾光咖啡南山店 with 福田店, and 新桥五金
  issuer(1, 2)('1', 3, ['02', '3', { remark: '南山店、福田店合并开票' }])
  const hardware = issuer(14)
  states.forEach((state, i) => hardware(i < 4 ? '1' : '0', 1 + (i % 2), state))
  return all
}
