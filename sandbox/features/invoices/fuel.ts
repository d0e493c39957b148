/*
 * Keeps the goods and guns of fuel merchants and answers the calls that list, add, change and
 * delete them. Both tables go through the same helpers, which take the table and the name of its
 * key field: "id" for goods, "oilNo" for guns. A request names its merchant, and ownMerchants
 * checks that merchant before rows are read or written.
 */
import { dictionaryGroups } from '../../data/dictionary.ts'
import { menuLine } from '../../data/menus.ts'
import { custIdOf } from '../../data/merchants.ts'
import { api, done, page, refuse, type Fields, type SignedIn } from '../../handlers.ts'
import { table } from '../../tables.ts'
import { ownMerchants } from './invoices.ts'

menuLine('TMR_JYGJ_DPGL', 'TMR_JYGJ_DPGL_KPGL|开票管理|tools/fuel|/h5_project/oilgun/index|o')

dictionaryGroups({
  TAX_CODE_REFINED_OIL_PRODUCTS: `
    1070101010100000000|汽油|13
    1070101030100000000|柴油|13
    1070101070100000000|润滑油`,
  INVOICE_UNIT: `
    1|升
    2|吨`,
  LABLE_DISCOUNT_POLICY: `
    01|简易征收
    03|免税
    04|不征税`,
})

/** 南海加油站 */
const custId = custIdOf('U1001', 65)

/** A good's fields are kept as they were sent. The newest first, as are the guns. */
const goods = table<Fields[]>('fuelGoods', () => {
  const usual = { custId, taxCode: '1070101010100000000', itemTaxRate: '13', itemUnit: '升', favouredPolicyFlag: '' }
  const rare = [
    { itemName: '停用编码的燃料油', taxCode: '1070101060000000000', favouredPolicyFlag: '99' },
    { itemName: '桶装全合成重负荷柴油发动机润滑油（100%进口基础油&添加剂）', itemUnit: '桶', amount: '1286000.00' },
  ]
  // Three grades with seven tanks each give 21 goods, priced 7.45, 8.07 and 8.69 by grade; with
  // the two rare ones that makes 23.
  const fuels = ['92号汽油', '95号汽油', '98号汽油'].flatMap((name, grade) =>
    [...'ABCDEFG'].map((tank) => ({ itemName: `${name}(${tank}罐)`, amount: (7.45 + grade * 0.62).toFixed(2) })),
  )
  // The good's own fields are spread last, so they replace the usual ones: the lubricant keeps its
  // own unit and price, while the first rare good falls back to 5.20.
  return [...rare, ...fuels].map((good, i) => ({
    id: `SP${i + 1}`,
    itemSpec: '国VI',
    amount: '5.20',
    ...usual,
    ...good,
  }))
})

/**
 * oilNo is the key by which a gun is found, oilName the number, "01" to "24", that may not repeat
 * at a merchant.
 */
const guns = table<Fields[]>('fuelGuns', () =>
  Array.from({ length: 24 }, (_, i) => ({ custId, oilNo: `YQ${i + 1}`, oilName: String(i + 1).padStart(2, '0') })),
)

/** The rows of the merchant that a request names; none where it names none. */
function rowsOf(rows: typeof goods, context: SignedIn) {
  if (context.p.custId) ownMerchants(context, [context.p.custId])
  return rows(context.db).filter((row) => row.custId === context.p.custId)
}

function rowOf(rows: typeof goods, key: string, context: SignedIn) {
  // Searches only the named merchant's rows, so a key that belongs to another merchant is refused
  // like an unknown one.
  const row = rowsOf(rows, context).find((row) => row[key] === context.p[key])
  if (!row) throw refuse('260020', '记录不存在或已删除')
  return row
}

/**
 * One counter serves goods and guns, and its prefix keeps new keys apart from the seeds' SP and
 * YQ.
 */
let added = 0
function add(rows: typeof goods, key: string, context: SignedIn) {
  ownMerchants(context, [context.p.custId])
  // The key is written after the sent fields, so a key in the request cannot replace the new one;
  // adding at the front keeps the newest first.
  rows(context.db).unshift({ ...context.p, [key]: `XZ${++added}` })
  return done('新增成功')
}

function remove(rows: typeof goods, key: string, context: SignedIn) {
  const row = rowOf(rows, key, context)
  // The table is set to a new list without this very row, compared by identity, so other rows stay
  // even if their fields are equal.
  rows.set(
    context.db,
    rows(context.db).filter((other) => other !== row),
  )
}

api('/business/invoice/invoiceCommodityDetail/page', (context) => page(rowsOf(goods, context), context.p))
api('/business/invoice/invoiceCommodityDetail/get', (context) => rowOf(goods, 'id', context))
api('/business/invoice/invoiceCommodityDetail/save', (context) => add(goods, 'id', context))
api('/business/invoice/invoiceCommodityDetail/delete', (context) => remove(goods, 'id', context))
api('/business/invoice/invoiceCommodityDetail/update', (context) => {
  Object.assign(rowOf(goods, 'id', context), context.p)
  return done('修改成功')
})

api('/business/oilGun/OilGunInfo/page', (context) => page(rowsOf(guns, context), context.p))
api('/business/oilGun/OilGunInfo/delete', (context) => remove(guns, 'oilNo', context))
api('/business/oilGun/OilGunInfo/save', (context) => {
  // Only guns of the named merchant are compared, so two merchants may each have a "01".
  if (rowsOf(guns, context).some(({ oilName }) => oilName === context.p.oilName))
    throw refuse('260021', '油枪编号已存在')
  return add(guns, 'oilNo', context)
})
