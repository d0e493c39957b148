import { firstProblem } from '@/kit/forms'
import type { Photo } from '@/kit/media'

export interface CreditCard {
  cCardNo: string
  /** the phone that the card's bank knows */
  cBankPhone: string
}

const documentFields = ['cTdPhoto1', 'cTdPhoto2', 'cTdPhoto3'] as const
type PhotoField = (typeof documentFields)[number] | 'cHandPhoto'

/** Who must prove himself, and what he has sent the last time. */
export interface InfoModel {
  accountName?: string
  custName?: string
  /** may come masked */
  cardAuthDto?: Partial<CreditCard>
  /** stored paths; the address of each stands under its name with "Full" */
  attachmentAuthDto?: Partial<Record<PhotoField | `${PhotoField}Full`, string>>
}

export interface RaiseArgs {
  custId?: string
  infoModel?: InfoModel
}

export const cardProblem = ({ cCardNo, cBankPhone }: CreditCard) =>
  firstProblem([
    [!cCardNo, '请填写信用卡号'],
    [cCardNo.length < 13 || cCardNo.length > 19, '请填写正确的信用卡号'],
    [!cBankPhone, '请填写银行预留手机号'],
    [cBankPhone.length !== 11, '请填写正确的银行预留手机号'],
  ])

export interface Documents {
  /** three places, of which any may be empty */
  papers: (Photo | undefined)[]
  /** the person with the identity card and the papers in hand */
  inHand?: Photo
}

/** A photo that cannot be shown is not there: the user would send what he does not see. */
export function documentsOf({ attachmentAuthDto: sent = {} }: InfoModel = {}): Documents {
  function photo(field: PhotoField) {
    const [filePath, httpFilePath] = [sent[field], sent[`${field}Full`]]
    return filePath && httpFilePath ? { filePath, httpFilePath } : undefined
  }
  return { papers: documentFields.map(photo), inHand: photo('cHandPhoto') }
}

export const documentsProblem = ({ papers, inHand }: Documents) =>
  firstProblem([
    [!papers.some(Boolean), '请至少上传1张替代材料图片'],
    [!inHand, '请上传手持身份证及替代材料手持照'],
  ])

export const attachmentsOf = ({ papers, inHand }: Documents) => ({
  ...Object.fromEntries(documentFields.flatMap((field, i) => (papers[i] ? [[field, papers[i].filePath]] : []))),
  cHandPhoto: inHand?.filePath,
})
