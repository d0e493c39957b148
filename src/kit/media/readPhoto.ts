import { clock } from '@/core/clock'
import { formatDate, formatValidDate } from '@/core/dates'
import { parseRecord } from '@/core/json'
import { hideLoading, showLoading } from '@/platform/feedback'
import { http } from '@/platform/http'
import { getNfsToken } from './fileToken'

/** What is read from a document: each kind has some of it. Dates come with dots, and an end may be "长期". */
export interface OcrFields {
  /** of an identity card, front and back */
  name?: string
  idCard?: string
  address?: string
  validPeriod?: string
  /** of a bank card */
  cardNumber?: string
  /** of a licence, beside `address` */
  companyName?: string
  creditCode?: string
  startTime?: string
  operatingPeriod?: string
}
export type DocumentKind = 'idCard' | 'bank' | 'company'

interface OcrRequest {
  type: DocumentKind
  /** of an identity card: `idCardType` "0" is the front, "1" the back */
  params?: object
  /** of a stored file, or the picture as Base64 text */
  imagePath: string
  isFilePath?: boolean
  /** "0": the service stores the Base64 picture, too */
  saveFile?: string
}

const services: Record<DocumentKind, string> = { idCard: 'idCard', bank: 'bankCard', company: 'company' }

function pictureFields({ imagePath, isFilePath, saveFile }: OcrRequest) {
  if (isFilePath) return { filePath: imagePath }
  const photoBase64 = imagePath.replace(/^data:image\/(jpeg|png);base64,/, '')
  if (saveFile !== '0') return { photoBase64 }
  const fileName = `${Math.floor(Math.random() * 200_000)}file${formatDate(clock.now(), 'YYYYMMDDHHmmss')}.png`
  return { saveFile, filePathCode: '02', fileName, photoBase64 }
}

/** Has a document read. Nothing is sent, and nothing comes back, without a picture or for an unknown kind. */
export async function requestOcr(o: OcrRequest) {
  if (!(o.type in services) || !o.imagePath) return undefined
  showLoading({ title: '图片识别中' })
  try {
    const { token, service } = await getNfsToken()
    const { status, text } = await http.post(`${service}/ocr/${services[o.type]}`, {
      headers: { Accesstoken: token, 'content-type': 'application/json' },
      body: JSON.stringify({ ...pictureFields(o), ...o.params }),
      timeout: 10_000,
    })
    return { status, body: parseRecord<{ code: string; data: OcrFields }>(text) }
  } finally {
    hideLoading()
  }
}

const texts: Record<DocumentKind, (keyof OcrFields)[]> = {
  idCard: ['name', 'idCard'],
  bank: ['cardNumber'],
  company: ['companyName', 'creditCode'],
}

/** Without the blanks that recognition puts between characters. */
export function cleanOcrResult(fields: OcrFields | undefined, kind: DocumentKind): OcrFields | undefined {
  const cleaned = { ...fields }
  for (const name of texts[kind] ?? []) if (cleaned[name]) cleaned[name] = cleaned[name].replaceAll(' ', '')
  return fields && cleaned
}

/** Reads a stored photo; undefined when nothing could be read. */
export async function readPhoto(type: DocumentKind, filePath: string, params?: object) {
  const answer = await requestOcr({ type, params, imagePath: filePath, isFilePath: true }).catch(() => undefined)
  const fields = cleanOcrResult(answer?.body.data, type)
  return fields && Object.keys(fields).length ? fields : undefined
}

export { formatValidDate as formatDateValue }

/** "2016.03.08-长期" → 20160308 and 22000101 */
export function parseValidityPeriod(text?: string): { finalStartTime?: string; finalEndTime?: string } {
  if (!text) return {}
  const [start, end] = text.split('-')
  return {
    finalStartTime: formatValidDate(start, 'YYYYMMDD'),
    finalEndTime: end === '长期' ? '22000101' : formatValidDate(end, 'YYYYMMDD'),
  }
}
