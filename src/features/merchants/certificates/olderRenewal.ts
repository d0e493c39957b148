/*
 * Implements Renewal for the older backend. read turns one flat record into the due certificates.
 * A new photo is compressed to base64 and recognised, and readingOf then decides what changes in
 * the entry. Name and number are compared here against the record rather than by the backend.
 * Dates stay as texts such as 2018-05-21 or 长期 and are sent in that form.
 */
import { toValidDate } from '@/core/dates'
import { useGM630021, useGM630022, useGMCertImageRecognize } from '@/core/old-api'
import { deviceUtils } from '@/platform/device'
import {
  datesLeft,
  duesOf,
  mismatchText,
  type CertCode,
  type Due,
  type Reading,
  type Renewal,
  type Side,
} from './certificates'

/** The backend's names for what each certificate has; those of the dates begin alike. */
const fields = {
  '00': { flag: 'IS_BUS_WARN', name: 'BUS_NAME', dates: 'BUS', front: 'BUS_PHOTO_FRONT', back: '' },
  '01': { flag: 'IS_CUS_WARN', name: 'CUST_NAME', dates: 'CRED', front: 'CRED_PHOTO_FRONT', back: 'CRED_PHOTO_BACK' },
  '02': { flag: 'IS_ACC_WARN', name: 'ACCOUNT_NAME', dates: 'ACC_CRED', front: 'CRED_PIC_F', back: 'CRED_PIC_B' },
}

interface GmCertRecognition {
  IMG_URL?: string
  COMPANYNAME?: string
  CREDITCODE?: string
  OPERATINGPERIOD?: string
  /** of an identity card: XML */
  OCR_RESULT?: string
}

const longTerm = '长期'
const unread = '识别失败，请重新上传'
const noDates = { start: '', end: '' }

/**
 * Keeps empty items as empty text, because readingOf finds each value by its position.
 */
const itemsOf = (xml = '') =>
  [...new DOMParser().parseFromString(xml, 'text/xml').querySelectorAll('cardsinfo > card > item')].map(
    (item) => item.textContent?.trim() ?? '',
  )

/** Another's certificate takes the dates with it. */
function compared(due: Due, name = '', number = ''): Reading | undefined {
  // A missing text counts as empty on both sides, so a name absent from the photo and from the
  // record is no mismatch.
  const isNameOff = name !== (due.name ?? '')
  // Upper case on both sides lets 4403x match 4403X.
  const isNumberOff = number.toUpperCase() !== (due.number ?? '').toUpperCase()
  if (!isNameOff && !isNumberOff) return
  return { change: noDates, mismatch: mismatchText(due, !isNumberOff ? 'name' : !isNameOff ? 'number' : 'both') }
}

function licenceDates(period?: string) {
  // An absent period clears both dates, while a text without 至 returns no dates and so leaves the
  // present ones alone.
  if (!period) return noDates
  const [start, end] = period.split('至').map((date) => date.trim())
  return end === undefined ? {} : { start, end }
}

/** `items`: what was read of an identity card, each thing at its fixed place. */
export function readingOf(due: Due, side: Side, found: GmCertRecognition, items: string[]): Reading {
  const address = found.IMG_URL
  // The side is named even without an address, so its value is then explicitly undefined. Path and
  // address are the same here.
  const photo = { [side]: address ? { path: address, address } : undefined }
  if (!due.person) {
    const change = { ...photo, ...licenceDates(found.OPERATINGPERIOD) }
    // A mismatch replaces the whole change, so another's licence brings neither its photo nor its
    // dates.
    return compared(due, found.COMPANYNAME, found.CREDITCODE) ?? { change }
  }
  if (side === 'back') {
    // The end is at place 10, so at least eleven items are needed; with fewer the photo stays, and
    // dates from an earlier back photo go.
    if (items.length <= 10) return { change: { ...photo, ...datesLeft(due, side) }, toast: unread }
    // Place 8 holds the period as one text: 至长期 there gives 长期 as the end, otherwise place 10 is
    // taken.
    return { change: { ...photo, start: items[9], end: items[8]!.includes(longTerm) ? longTerm : items[10] } }
  }
  // of the settlement person's card an unreadable photo is kept
  if (items.length <= 8) return { change: due.code === '02' ? photo : { front: undefined }, toast: unread }
  // The length check above guarantees that places 1 and 6 exist.
  return compared(due, items[1], items[6]) ?? { change: photo }
}

/** The new end must lie behind the one on record; what is no date is left to the backend. */
export function dateProblem({ paper, ends, entry: { end } }: Due) {
  const [now, before] = [toValidDate(end), toValidDate(ends)]
  // With 20260301 on record, 2026-03-01 is refused and 2026年03月02日 passes. A missing end is
  // refused whatever the record says.
  if (!end || (now && before && now <= before)) return `${paper}证件到期日有误，请重新输入`
}

/**
 * An identity card needs its end and a licence its start before the text is shown; until then it
 * is empty.
 */
const validityText = ({ person, entry: { start = '', end = '' } }: Due) => (person ? end : start) && `${start}至${end}`

function formFields({ code, tiles, entry }: Due) {
  const names = fields[code]
  const photos = tiles.map(({ side }) => [names[side], entry[side]?.path])
  return [...photos, [`${names.dates}_START_DATE`, entry.start], [`${names.dates}_END_DATE`, entry.end]]
}

async function smallBase64(tempFilePath: string) {
  const whole = await new Promise<string>((success, fail) =>
    deviceUtils.tempFileToBase64({ tempFilePath, success, fail }),
  )
  return new Promise<string>((success) => void deviceUtils.imageCompressWithBase64(whole, { success }))
}

export function olderRenewal(CUST_ID = ''): Renewal {
  const ask = useGM630021<Record<string, string | undefined>>().runAsync
  const recognise = useGMCertImageRecognize<GmCertRecognition>().runAsync
  const update = useGM630022().runAsync

  async function read() {
    if (!CUST_ID) return []
    const record = await ask({ CUST_ID })
    // Number and end date share the prefix in dates: BUS gives BUS_NO and BUS_END_DATE.
    const onRecord = (code: CertCode) => {
      const { name, dates } = fields[code]
      return { name: record[name], number: record[`${dates}_NO`], ends: record[`${dates}_END_DATE`] }
    }
    const records = { '00': onRecord('00'), '01': onRecord('01'), '02': onRecord('02') }
    return duesOf((code) => record[fields[code].flag] === '1', records)
  }

  async function readPhoto(due: Due, side: Side, file: string): Promise<Reading> {
    // A file that cannot be converted is reported like an unreadable photo, and no request is
    // made.
    const IMG_PIC = await smallBase64(file).catch(() => undefined)
    if (!IMG_PIC) return { toast: unread }
    // Tells the recogniser what it gets: "0" a licence, "1" the front of an identity card, "2" its
    // back.
    const FLAG = !due.person ? '0' : side === 'front' ? '1' : '2'
    const found = await recognise({ CUST_ID, OPER_TYPE: '2', FLAG, IMG_PIC }).catch(() => undefined)
    // A failed request changes nothing and adds no message. An answer without OCR_RESULT gives no
    // items, which readingOf treats as unreadable for an identity card.
    return found ? readingOf(due, side, found, found.OCR_RESULT ? itemsOf(found.OCR_RESULT) : []) : {}
  }

  return {
    read,
    readPhoto,
    dates: { pattern: 'YYYY-MM-DD', longTerm },
    validityText,
    dateProblem,
    send: (dues) => update({ CUST_ID, ...Object.fromEntries(dues.flatMap(formFields)) }),
    mismatchRoute:
      'pages/mine/myMerchant/myMerchantDetailInfo/myMerchantCertificateUpdatePage/myMerchantCertificateUpdateResultPage',
  }
}
