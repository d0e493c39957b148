import type { Photo } from '@/kit/media'
import imgSFZ from '@/theme/pictures/img_sfz.svg'
import imgYHK from '@/theme/pictures/img_yhk.svg'
import imgJYPZ from '@/theme/pictures/pic_jiaoyipz_1.svg'
import type { Proof, RiskDetail } from './records'

/** A reply as it travels, either way. */
export type ReplyFields = Partial<Record<string, string>>

export interface Attachment {
  filePath: string
  fileName?: string
}

/** A reply while it is written. */
export interface Reply {
  text: string
  proofs: Partial<Record<Proof, Photo>>
  others: Photo[]
  attachments: Attachment[]
}

const proofs: { flag: Proof; title: string; template: string }[] = [
  { flag: 'needTransaction', title: '交易凭证', template: imgJYPZ },
  { flag: 'needCard', title: '消费者身份证正面', template: imgSFZ },
  { flag: 'needDebitCard', title: '消费者银行卡正面', template: imgYHK },
]
export const proofsOf = (record: RiskDetail) => proofs.filter(({ flag }) => record[flag] === '1')

// what the fields' names end with, place by place
const otherPlaces = ['1', '2', '3', '4']
const attachmentPlaces = ['', '1', '2']
export const mostOthers = otherPlaces.length
export const mostAttachments = attachmentPlaces.length

/** What is to be handed in: parts between "</br>", each under its own first 【title】, if it has one. */
export function materialsOf(text = ''): { title?: string; content: string }[] {
  if (!text.includes('</br>')) return text ? [{ content: text }] : []
  const titled = /【(.*?)】/
  return text
    .split('</br>')
    .map((part) => ({ title: titled.exec(part)?.[1], content: part.replace(titled, '').trim() }))
    .filter(({ title, content }) => title || content)
}

/** The form as an earlier reply has filled it; of no fields, the empty one. */
export function replyOf(earlier: ReplyFields): Reply {
  // one without its address shows as broken, so that nothing is sent unseen
  const photo = (path: string, shown: string) =>
    earlier[path] ? { filePath: earlier[path], httpFilePath: earlier[shown] || earlier[path] } : undefined
  return {
    text: earlier.replyDesc ?? '',
    proofs: Object.fromEntries(proofs.map(({ flag }) => [flag, photo(`${flag}FileUrl`, `${flag}FileFullUrl`)])),
    others: otherPlaces.flatMap((n) => photo(`imageUrl${n}`, `imageFileUrl${n}`) ?? []),
    attachments: attachmentPlaces.flatMap((n) => {
      const filePath = earlier[`fileUrl${n}`]
      return filePath ? { filePath, fileName: earlier[`fileName${n}`] } : []
    }),
  }
}

export function replyFields(reply: Reply): ReplyFields {
  const fields: ReplyFields = { replyDesc: reply.text }
  for (const [flag, photo] of Object.entries(reply.proofs)) if (photo) fields[`${flag}FileUrl`] = photo.filePath
  for (const [i, { filePath, fileName = '' }] of reply.attachments.entries()) {
    fields[`fileName${attachmentPlaces[i]}`] = fileName
    fields[`fileUrl${attachmentPlaces[i]}`] = filePath
  }
  for (const [i, { filePath }] of reply.others.entries()) fields[`imageUrl${otherPlaces[i]}`] = filePath
  return fields
}

export function replyProblem(record: RiskDetail, fields: ReplyFields) {
  if (!fields.replyDesc?.trim()) return '请输入说明内容'
  const missing = proofsOf(record).find(({ flag }) => !fields[`${flag}FileUrl`])
  return missing && `请上传${missing.title}`
}
