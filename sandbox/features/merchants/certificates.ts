/*
 * Watches the end dates of a merchant's three certificates, takes new dates and reads photographed
 * documents. The dates live in the merchant's profile under the kinds "00", "01" and "02", and
 * their order in the kinds list ties them to request fields and warning flags. Reminders and lists
 * all ask expiring, with different spans of days. Both ways of renewing go through renewedEnds,
 * which checks and returns the dates, and the caller stores them.
 */
import { randomUUID } from 'node:crypto'
import { merchantsOf } from '../../data/scope.ts'
import type { Db, Merchant } from '../../data/types.ts'
import { api, gm, notices, refuse, type SignedIn } from '../../handlers.ts'
import { oldPage, toOld } from '../../oldRows.ts'
import type { Moment } from '../../time.ts'
import { popup } from '../messages/popups.ts'
import { spendToken } from './changeTokens.ts'
import { documentsOf } from './documents.ts'
import { longTerm, merchantOf, mustBeOwner, profileOf, type CertKind } from './profiles.ts'

const kinds: CertKind[] = ['00', '01', '02']
/**
 * Year, month and day at fixed width sort as text in the order of time, so end dates can be
 * compared as strings.
 */
const dayIn = (now: Moment, days: number) => now.add(days, 'day').format('YYYYMMDD')

/** The certificates that have ended, or end within so many days. */
export function expiring(db: Db, merchant: Merchant, now: Moment, days = 60) {
  const { ends } = profileOf(db, merchant)
  const border = dayIn(now, days)
  // The border day itself is not included: on 16 March 2026 with 60 days the border is 20260515,
  // so 20260514 is listed and 20260515 is not.
  return kinds.filter((kind) => ends[kind] < border)
}

/** The home page reminds an owner in the last two weeks only. */
popup(({ db, user, now }, merchant) => {
  if (user.adminType !== '00') return
  const urgent = (one: Merchant) => expiring(db, one, now, 14)
  if (!merchant) {
    const due = merchantsOf(db, user).filter((one) => urgent(one).length)
    const needCertWarnMhtList = due.map(({ custId, refName }) => ({ custId, mercName: refName }))
    return due.length > 0 && { popType: '04', data: { needCertWarnMhtList } }
  }
  // With 0 days only dates before today count, so a certificate that ends today is due but not yet
  // ended.
  const [due, ended] = [urgent(merchant), expiring(db, merchant, now, 0)]
  // What has ended is also due, so "02" must be tried before "01".
  const [busWarn, cusWarn, accWarn] = kinds.map((k) => (ended.includes(k) ? '02' : due.includes(k) ? '01' : '00'))
  return due.length > 0 && { popType: '04', data: { busWarn, cusWarn, accWarn } }
})

function namesOf(db: Db, merchant: Merchant): Record<string, string> {
  const { custName, credNo, accCredNo } = profileOf(db, merchant)
  const { busName, busNo, account } = merchant
  return { busName, busNo, custName, credNo, accountName: account.accountName, accountNo: account.accountNo, accCredNo }
}

api('/mhtmanger/merParamEqualsCheck', (context) => {
  const names = namesOf(context.db, merchantOf(context))
  // A field that the request leaves out never differs, so a page may check one document at a time.
  const differs = (field: string) => field in context.p && context.p[field] !== names[field]
  if (['busName', 'busNo'].some(differs)) throw refuse('150007', '营业执照的名称或编号与商户登记的不一致')
  if (['custName', 'credNo'].some(differs)) throw refuse('150007', '身份证的姓名或号码与登记的法人不一致')
  if (['accountName', 'accCredNo'].some(differs)) throw refuse('150007', '身份证的姓名或号码与登记的结算人不一致')
  if (differs('accountNo')) throw refuse('150007', '银行卡号与登记的结算卡不一致')
})

/** The record's end dates with the new ones, which are given in the order of the kinds and in any writing. */
function renewedEnds(context: SignedIn, given: (string | undefined)[]) {
  mustBeOwner(context)
  // Works on a copy: when a later date is refused, the earlier ones have not reached the record.
  const ends = { ...profileOf(context.db, merchantOf(context)).ends }
  kinds.forEach((kind, i) => {
    // An empty date keeps the old one, and that one is not checked again.
    if (!given[i]) return
    // Drops all but the digits: "2036.03.08" and "2036-03-08" both become "20360308".
    ends[kind] = given[i] === '长期' ? longTerm : given[i].replace(/\D/g, '')
    if (ends[kind] < dayIn(context.now, 60)) throw notices(['证件的剩余有效期不足60天，请上传新证件'])
  })
  return ends
}

api('/mhtmanger/updateCert', (context) => {
  const { db, p } = context
  const ends = renewedEnds(context, [p.busEndDate, p.credEndDate, p.accCredEndDate])
  // Spent after the dates have passed, so a refused date leaves the token for another try, and
  // before the write, so an outdated token changes nothing.
  spendToken(context)
  profileOf(db, merchantOf(context)).ends = ends
})

gm('630022', (context) => {
  const { db, p } = context
  const ends = renewedEnds(context, [p.BUS_END_DATE, p.CRED_END_DATE, p.ACC_CRED_END_DATE])
  profileOf(db, merchantOf(context)).ends = ends
})

gm('630020', ({ db, user, now, p }) => {
  const rows = merchantsOf(db, user)
    .filter((merchant) => expiring(db, merchant, now).length)
    .map((merchant) => toOld(merchant, { CUST_ID: 'custId', REF_NAME: 'refName', BUS_NAME: 'busName' }))
  // TOTAL counts all the merchants found, not the rows of one page.
  return { ...oldPage('GRP', rows, p), TOTAL: String(rows.length) }
})

/** Nothing is masked: the page compares what was recognised with it. */
gm('630021', (context) => {
  mustBeOwner(context)
  const { db, now } = context
  const merchant = merchantOf(context)
  const { ends } = profileOf(db, merchant)
  // Uses the default 60 days, so the page warns earlier than the popup with its 14.
  const flag = (kind: CertKind) => (expiring(db, merchant, now).includes(kind) ? '1' : '0')
  return {
    ...toOld(namesOf(db, merchant), { BUS_NAME: 'busName', BUS_NO: 'busNo', CUST_NAME: 'custName', CRED_NO: 'credNo' }),
    ...toOld(namesOf(db, merchant), { ACCOUNT_NAME: 'accountName', ACC_CRED_NO: 'accCredNo' }),
    ...toOld(ends, { BUS_END_DATE: '00', CRED_END_DATE: '01', ACC_CRED_END_DATE: '02' }),
    IS_BUS_WARN: flag('00'),
    IS_CUS_WARN: flag('01'),
    IS_ACC_WARN: flag('02'),
  }
})

/**
 * The items carry no names, so a reader knows them by position alone and blanks must be kept.
 */
const cardXml = (items: string[]) =>
  `<data><cardsinfo><card>${items.map((item) => `<item><![CDATA[${item}]]></item>`).join('')}</card></cardsinfo></data>`

/** Stores a picture and reads it. No file name comes with it, so the words count where the file itself holds them. */
gm('680020', (context) => {
  const { db, user, p, origin } = context
  const bytes = Buffer.from(p.IMG_PIC, 'base64')
  const path = `merchant/${randomUUID()}.jpg`

  // Stored before it is read, so even an unreadable picture gets an address, with a card that has
  // no items.
  db.files.push({ path, name: '', type: 'image/jpeg', bytes })
  const IMG_URL = `${origin}/sandbox/files/${path}`
  const read = documentsOf(db, user, bytes.toString(), merchantOf(context).custId)
  if (!read) return { IMG_URL, OCR_RESULT: cardXml([]) }

  const { companyName, creditCode, startTime, operatingPeriod, name = '', idCard = '', address, validPeriod } = read
  const OPERATINGPERIOD = `${startTime.replaceAll('.', '-')} 至 ${operatingPeriod}`
  if (p.FLAG === '0') return { IMG_URL, COMPANYNAME: companyName, CREDITCODE: creditCode, OPERATINGPERIOD }
  const front = ['', name, '男', '汉', '1985-06-12', address, idCard, '', '']
  // Seven blanks, the issuing office, the period as printed, then its two ends: "2016.03.08-长期"
  // gives "20160308" and "长期", eleven items in all.
  const back = [...Array(7).fill(''), '深圳市公安局', validPeriod, ...validPeriod.replaceAll('.', '').split('-')]
  return { IMG_URL, OCR_RESULT: cardXml(p.FLAG === '1' ? front : back) }
})
