/*
 * Plays the opening of digital yuan wallets at two banks and hands out the plates that payers
 * scan. An application starts with the address of the bank's page; a button there leaves an
 * `outcome` on the opening, and the app's next query turns it into the status. Approval adds the
 * first plate. All calls work on the same stored `Opening` objects and change them in place.
 */
import { merchantsOf } from '../../data/scope.ts'
import { firstNameOf } from '../../data/seeds.ts'
import type { Db, Merchant } from '../../data/types.ts'
import { gm, refuse, type SignedIn } from '../../handlers.ts'
import { oldIds, oldPage } from '../../oldRows.ts'
import { escaped, livePage } from '../../pages/webPages.ts'
import { table } from '../../tables.ts'

interface Plate {
  CURRENCY_CODE: string
  CODE_STATUS: string
  BIND_STATUS: string
}

/** A merchant at one bank. */
interface Opening {
  /**
   * Together with `bank` this identifies an opening; there is one for each pair.
   */
  custId: string
  bank: string
  /**
   * "01" is open, "02" failed, "08" not applied for; the last two allow an application.
   */
  status: string
  plates: Plate[]
  /** how it went on the bank's page, until the app asks */
  outcome?: string
}

const whyFailed =
  '营业执照上的经营者与对公钱包的开立人不一致，且预留手机号未通过银行的实名核验。请携带营业执照原件与法人身份证到开户网点更新资料后，重新提交开通申请。'

function addPlate({ custId, bank, plates }: Opening, CODE_STATUS = '0', BIND_STATUS = '1') {
  // The plate's number is one more than those present, which keeps codes unique as long as plates
  // are only added. The second plate of merchant 826440358010001 at bank "2" is "DC2010001002".
  const CURRENCY_CODE = `DC${bank}${custId.slice(-6)}${String(plates.length + 1).padStart(3, '0')}`
  plates.push({ CURRENCY_CODE, CODE_STATUS, BIND_STATUS })
}

/** An owner's merchants take these in turn; the second that is open has no plate. */
const seeded = ['01', '08', '02', '00', '05', '04', '06', '99', '01', '08', '08']

const openings = table<Opening[]>('digitalOpenings', (db) =>
  db.merchants.flatMap(({ custId, bossId }) => {
    // The place counts among the same owner's merchants, from 0, so every owner begins with "01";
    // the twelfth starts the list again.
    const place = db.merchants.filter((one) => one.bossId === bossId).findIndex((one) => one.custId === custId)
    return ['1', '2'].map((bank) => {
      const opening: Opening = { custId, bank, status: seeded[place % seeded.length]!, plates: [] }
      if (opening.status === '01' && place !== 8) addPlate(opening)
      // Only the second bank gets a further plate, with other states than the first.
      if (opening.plates.length && bank === '2') addPlate(opening, '1', '0')
      return opening
    })
  }),
)

/** A merchant that is newer than the table has not applied yet. */
function openingOf(db: Db, custId: string, bank: string) {
  const known = openings(db).find((one) => one.custId === custId && one.bank === bank)
  const opening = known ?? { custId, bank, status: '08', plates: [] }
  // Stored at once, so that what a caller changes on it is still there at the next call.
  if (!known) openings(db).push(opening)
  return opening
}

/** The banks know a merchant by its licence and its shop. */
const nameOf = (db: Db, merchant: Merchant) =>
  merchant.busName +
  (firstNameOf(db, merchant) === '拾光咖啡科技园店' ? '深圳市南山区高新技术产业园区科技园分公司' : '')

function named({ db, user, p }: SignedIn, bank: string = p.TYPE) {
  const merchant = merchantsOf(db, user).find(({ custId }) => custId === p.CUST_ID)
  // Thrown rather than returned, so callers can use the merchant and the opening without a check.
  if (!merchant) throw refuse('670101', '商户不存在')
  return { merchant, opening: openingOf(db, merchant.custId, bank) }
}

gm('670014', ({ db, user, p }) => {
  const ids = oldIds(p.CUST_ID)
  const rows = merchantsOf(db, user)
    .filter(({ custId }) => !ids.length || ids.includes(custId))
    .map((merchant) => {
      const { custId, status } = openingOf(db, merchant.custId, p.TYPE)
      // The reason goes along with a failed opening only. "09" in the filter below stands for
      // every status, while other values are read as a list.
      return { CUST_ID: custId, BUS_NAME: nameOf(db, merchant), STATUS: status, MSG: status === '02' ? whyFailed : '' }
    })
    .filter(({ STATUS }) => p.STATUS === '09' || oldIds(p.STATUS).includes(STATUS))
  return oldPage('DATA', rows, p)
})

gm('670015', (context) => {
  const { custId, bank, status } = named(context).opening
  if (!['02', '08'].includes(status)) return refuse('670102', '当前状态不能申请开通')
  return { TOKEN_URL: `${context.origin}/sandbox/pages/digitalBank?custId=${custId}&bank=${bank}` }
})

livePage('digitalBank', ({ db, p }) => {
  const merchant = db.merchants.find(({ custId }) => custId === p.custId)
  if (!merchant) return '开通数字人民币收款\n<p>链接已失效。</p>'
  // Only the outcome is noted here; the status stays as it was until the app asks. Anything but
  // "01" counts as a failure.
  if (p.outcome) openingOf(db, p.custId, p.bank).outcome = p.outcome === '01' ? '01' : '02'
  // A button reloads the page with the outcome added to its address, and the page then shows the
  // closing text instead of the buttons.
  const button = (outcome: string, text: string) =>
    `<button onclick="location.replace(location.href + '&outcome=${outcome}')">${text}</button>`
  return `开通数字人民币收款
<p>${escaped(nameOf(db, merchant))}</p>
<p>${p.outcome ? '已提交，请返回应用。' : button('01', '审核通过') + button('02', '审核不通过')}</p>`
})

gm('670020', (context) => {
  const { opening } = named(context)
  if (!opening.outcome) return refuse('670103', '未查询到开通申请')
  opening.status = opening.outcome
  // An outcome is used once: asking again without a new visit to the page is refused, and no
  // second plate is added. After a failure the merchant may apply again.
  delete opening.outcome
  if (opening.status === '01') addPlate(opening)
})

/** The first bank has one plate for a merchant, the second a list. */
gm('670016', (context) => {
  const { merchant, opening } = named(context)
  const plates = opening.plates.map((plate) => ({
    ...plate,
    BUS_NAME: nameOf(context.db, merchant),
    URL: `${context.origin}/sandbox/pages/pay?code=${plate.CURRENCY_CODE}`,
  }))
  // Without a plate the first bank's answer is undefined, the second's an empty list.
  return opening.bank === '1' ? plates[0] : { DATA: plates }
})

gm('670013', (context) => {
  // The bank is fixed, whatever `TYPE` says, since only the second one lists several plates.
  const { opening } = named(context, '2')
  if (opening.status !== '01' || context.p.BANK_ID !== '24') return refuse('670104', '商户未开通数字人民币')
  addPlate(opening, '0', '0')
})
