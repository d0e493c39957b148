/*
 * Implements Renewal for the current backend. read finds the certificates that are due and what is
 * on record of them. For a new photo, storeAndRead stores the file, has it recognised, lets the
 * backend compare name and number, and returns the change for the entry. Dates are held as
 * YYYYMMDD text, with longTerm standing for an end that never comes, and formFields turns the
 * entries into the backend's names when they are sent.
 */
import { Api, type V2Answer } from '@/core/api'
import { formatDateText } from '@/core/dates'
import { longTerm } from '@/kit/dates'
import { formatDateValue, parseValidityPeriod, readPhoto, storePhoto, type OcrFields } from '@/kit/media'
import type { ChangeToken } from '../gates'
import { readMerchant, readShowFlags } from '../merchantInfo'
import {
  datesLeft,
  duesOf,
  mismatchText,
  type Due,
  type Entry,
  type Reading,
  type Renewal,
  type Side,
} from './certificates'

/** The backend's names for what each certificate has; those of the dates begin alike. */
const fields = {
  '00': { name: 'busName', number: 'busNo', front: 'busPhotoFront', back: '', dates: 'bus' },
  '01': { name: 'custName', number: 'credNo', front: 'credPhotoFront', back: 'credPhotoBack', dates: 'cred' },
  '02': { name: 'accountName', number: 'accCredNo', front: 'credPicF', back: 'credPicB', dates: 'accCred' },
}

const unread = '识别失败'

/** The dates on a licence or on the back of an identity card; undefined when it shows none. */
export function validityOf({ startTime, operatingPeriod, validPeriod }: OcrFields): Entry | undefined {
  // A combined period is preferred to separate start and end texts.
  if (validPeriod) {
    const { finalStartTime: start, finalEndTime: end } = parseValidityPeriod(validPeriod)
    return { start, end }
  }
  // Both texts are needed; a licence showing just its period counts as having no dates.
  if (!startTime || !operatingPeriod) return
  const end = operatingPeriod === '长期' ? longTerm : formatDateValue(operatingPeriod, 'YYYYMMDD')
  return { start: formatDateValue(startTime, 'YYYYMMDD'), end }
}

export function dateProblem({ paper, entry: { start, end } }: Due) {
  if (!start || !end) return `${paper}有效期不能为空`
  // Text comparison follows the calendar because year, month and day have fixed widths. A start of
  // 20260301 with the same end is refused.
  if (end !== longTerm && start >= end) return `${paper}有效期有误，请重新输入`
}

function validityText({ entry: { start, end } }: Due) {
  const shown = (date: string) => (date === longTerm ? '长期' : formatDateText(date, 'YYYY-MM-DD'))
  return start && end ? `${shown(start)}至${shown(end)}` : ''
}

function formFields({ code, tiles, entry }: Due) {
  const names = fields[code]
  // Walks the tiles, so the licence, which has no back tile, never uses its empty back name. It
  // yields busPhotoFront and show_busPhotoFront, followed by busStartDate and busEndDate.
  const photos = tiles.flatMap(({ side }) => [
    [names[side], entry[side]?.path],
    [`show_${names[side]}`, entry[side]?.address],
  ])
  return [...photos, [`${names.dates}StartDate`, entry.start], [`${names.dates}EndDate`, entry.end]]
}

export function currentRenewal({ custId = '', incomingToken = '' }: Partial<ChangeToken> = {}): Renewal {
  const compare = Api.request.useReqMerParamEqualsCheck().runAsync
  const update = Api.request.useReqUpdateCert().runAsync

  async function read() {
    if (!custId) return []
    // Neither request needs the other's answer, so they run side by side.
    const [info, flags] = await Promise.all([readMerchant(custId, { types: ['2', '3'] }), readShowFlags(custId, ['2'])])
    if (!info) return
    const { merMainInfo: main, merSettleInfo: people } = info
    return duesOf((code) => flags.isCertExpireTypeList?.includes(code), {
      '00': { name: main?.busName, number: main?.busNo },
      '01': { name: people?.custName, number: people?.credNo },
      '02': { name: people?.accountName, number: people?.accCredNo },
    })
  }

  /** Why the backend does not take the recognised name and number for the merchant's. */
  async function mismatchOf(due: Due, found: OcrFields) {
    const [name, number] = due.person ? [found.name, found.idCard] : [found.companyName, found.creditCode]
    // Nothing is asked of the backend unless both texts were recognised.
    if (!name || !number) return mismatchText(due, 'both')
    const names = fields[due.code]
    // A rejection becomes a text that is never empty, since an empty one would pass for a match in
    // storeAndRead.
    return compare({ custId, [names.number]: number, [names.name]: name }).then(
      () => undefined,
      (failure?: Partial<V2Answer>) => failure?.msg || unread,
    )
  }

  async function storeAndRead(due: Due, side: Side, file: string): Promise<Reading> {
    const stored = await storePhoto(file)
    // Without a stored file there is neither a change nor a message.
    if (!stored) return {}
    const found = await (due.person
      ? readPhoto('idCard', stored.filePath, { idCardType: side === 'front' ? '0' : '1' })
      : readPhoto('company', stored.filePath))
    if (!found) return { toast: unread }

    // Name and number are on the front, so the back of an identity card is not compared. A
    // mismatch returns no photo.
    const mismatch = side === 'front' && (await mismatchOf(due, found))
    if (mismatch) return { mismatch }
    const photo = { [side]: { path: stored.filePath, address: stored.httpFilePath } }
    // The validity of an identity card is on its back, whereas a licence has it on its single side
    // and goes on.
    if (due.person && side === 'front') return { change: photo }
    const validity = validityOf(found)
    // A photo without readable dates is still kept, but the user is told, and dates from an
    // earlier photo of this side are cleared.
    return validity
      ? { change: { ...photo, ...validity } }
      : { change: { ...photo, ...datesLeft(due, side) }, toast: unread }
  }

  return {
    read,
    readPhoto: storeAndRead,
    dates: { pattern: 'YYYYMMDD', longTerm },
    validityText,
    dateProblem,
    // Joins the fields of all blocks into one flat request; the certificates share no field name,
    // so none overwrites another.
    send: (dues) => update({ custId, incomingToken, ...Object.fromEntries(dues.flatMap(formFields)) }),
    mismatchRoute: 'v2/pages/mine/mineMerchant/certificationUpdate/updateResult',
  }
}
