import { maskKeepEnds } from '@/core/texts'
import { CertImageKind } from '@/kit/media'
import type { Info } from '@/kit/rows'
import type { RoutePath } from '@/platform/pages'

export type Side = 'front' | 'back'
/** "00" the business licence, "01" the legal person's identity card, "02" the settlement person's */
export type CertCode = '00' | '01' | '02'

export interface Certificate {
  code: CertCode
  title: string
  /** what messages call it */
  paper: string
  /** whose identity card it is; the licence has none */
  person?: string
  tiles: { side: Side; name: string; kind: CertImageKind }[]
}

const card = (code: CertCode, person: string, front: CertImageKind, back: CertImageKind): Certificate => ({
  code,
  title: `${person}信息`,
  paper: `${person}身份证`,
  person,
  tiles: [
    { side: 'front', name: `${person}身份证正面`, kind: front },
    { side: 'back', name: `${person}身份证反面`, kind: back },
  ],
})

export const certificates: Certificate[] = [
  {
    code: '00',
    title: '营业执照',
    paper: '营业执照',
    tiles: [{ side: 'front', name: '营业执照', kind: CertImageKind.YYZZ }],
  },
  card('01', '法人', CertImageKind.SFZMZ, CertImageKind.SFFMZ),
  card('02', '结算人', CertImageKind.JSRSFZMZ, CertImageKind.JSRSFFMZ),
]

/** What is on record of a certificate. */
export interface OnRecord {
  name?: string
  number?: string
  ends?: string
}

export interface Photo {
  /** what the backend knows it by */
  path: string
  address: string
}

/** What the user has given for one certificate. Each backend has its own writing of the dates. */
export interface Entry {
  front?: Photo
  back?: Photo
  start?: string
  end?: string
}

/** One block of the form. */
export type Due = Certificate & OnRecord & { entry: Entry }

/** What has come of a photo. */
export interface Reading {
  change?: Entry
  toast?: string
  /** it is not this merchant's: why */
  mismatch?: string
}

/** What differs between the current backend and the older one. */
export interface Renewal {
  /** the certificates that must be renewed */
  read(): Promise<Due[] | undefined>
  readPhoto(due: Due, side: Side, file: string): Promise<Reading>
  /** how a picked day is written, and an end that never comes */
  dates: { pattern: string; longTerm: string }
  /** "2016-03-08至长期"; "" while it is not known */
  validityText(due: Due): string
  dateProblem(due: Due): string | undefined
  send(dues: Due[]): Promise<unknown>
  mismatchRoute: RoutePath
}

/** For a photo whose dates cannot be read: those that came with the photo before it do not stay. */
export const datesLeft = ({ entry }: Due, side: Side): Entry => (entry[side] ? { start: '', end: '' } : {})

/** Always in the same order, each with an empty entry. */
export const duesOf = (isDue: (code: CertCode) => boolean | undefined, records: Record<CertCode, OnRecord>): Due[] =>
  certificates.filter(({ code }) => isDue(code)).map((one) => ({ ...one, ...records[one.code], entry: {} }))

export function recordRows({ person, name = '', number }: Due): Info[] {
  if (!person)
    return [
      { label: '商户注册名称', value: name },
      { label: '统一社会信用代码', value: maskKeepEnds(8, 4, number) },
    ]
  return [
    { label: `${person}姓名`, value: maskKeepEnds(name.length > 2 ? 1 : 0, 1, name) },
    { label: `${person}身份证号码`, value: maskKeepEnds(6, 4, number) },
  ]
}

export function mismatchText({ person }: Certificate, what: 'name' | 'number' | 'both') {
  const texts = person
    ? { name: `${person}姓名`, number: `${person}身份证号`, both: `${person}姓名/身份证号` }
    : { name: '商户注册名称', number: '证书编号', both: '商户注册名称/证书编号' }
  return `${texts[what]}与变更前不一致`
}

/** The first thing that is missing or wrong, from top to bottom. */
export function formProblem(dues: Due[], dateProblem: Renewal['dateProblem']) {
  for (const due of dues) {
    const missing = due.tiles.find(({ side }) => !due.entry[side])
    const problem = missing ? `${missing.name}照片为空，请重新上传` : dateProblem(due)
    if (problem) return problem
  }
}
