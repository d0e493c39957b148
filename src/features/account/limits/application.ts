import { decimal, groupThousands, isAmount } from '@/core/money'
import { blocks, type QuotaRecord } from '@/features/merchants/quota'
import { CertImageKind, type Photo } from '@/kit/media'
import type { LimitItem, LimitTab } from './limitTable'

export interface LimitApplicationContent extends QuotaRecord {
  custId: string
  submitReason: string
  fileList?: { fileName: string; fileCode: string; filePath: string }[]
}

export const evidenceSlots = [
  { name: '交易购销凭证1', kind: CertImageKind.JYGXPZ, fileCode: 'PURCHASE' },
  { name: '交易购销凭证2', kind: CertImageKind.JYGXPZ2, fileCode: 'PURCHASE' },
  { name: '签购单', kind: CertImageKind.QGD, fileCode: 'SALES_SLIP' },
  { name: '其他凭证', kind: CertImageKind.QTPZ, fileCode: 'OTHER' },
]

export const withoutCommas = (text: string) => text.replaceAll(',', '')

/** What a keystroke makes of the field's text: at most eleven characters, and erasing a comma erases a digit. */
export function retyped(text: string, before: string, caret: number) {
  const [head, tail] = [text.slice(0, caret), text.slice(caret)]
  const amount = withoutCommas((before === `${head},${tail}` ? head.slice(0, -1) : head) + tail)
  // a point at the end is the way to the decimals
  const shown = groupThousands(amount) + (amount.endsWith('.') ? '.' : '')
  return shown.length > Math.max(11, before.length) ? before : shown
}

export const itemsOf = (tab: LimitTab) => tab.sectionModelArr.flatMap(({ itemArr }) => itemArr)
export const changedTabs = (tabs: LimitTab[]) => tabs.filter((tab) => itemsOf(tab).some((item) => item.changevalue))

const advice = '，请修改金额额度！若无意调整该金额，删除填写内容即可。'
function amountProblem({ changevalue, uploadKeyStrPreValue, topTopLimitValue, topTopTitleName }: LimitItem) {
  const amount = decimal(changevalue)
  if (!/^\d+(\.\d+)?$/.test(changevalue) || amount.eq(0)) return `当前填写的金额不在额度调整范围内${advice}`
  if (amount.eq(decimal(uploadKeyStrPreValue))) return `当前填写的金额与原始金额一致${advice}`
  if (amount.lt(decimal(topTopLimitValue))) return `不能低于${topTopTitleName}`
}

/** An amount that cannot be applied for, and the place of its tab. */
export interface WrongAmount {
  tab: number
  field: string
  text: string
}

export function firstWrongAmount(tabs: LimitTab[]): WrongAmount | undefined {
  for (const [tab, { sectionModelArr }] of tabs.entries())
    for (const { typeName, itemArr } of sectionModelArr)
      for (const item of itemArr) {
        const problem = item.changevalue && amountProblem(item)
        if (problem) return { tab, field: item.uploadKeyStrAfter, text: typeName + item.titleName + problem }
      }
}

/** Every limit of every tab that can be changed goes out, those that stay too. */
export function applicationOf(custId: string, tabs: LimitTab[], submitReason: string, photos: (Photo | undefined)[]) {
  const content: LimitApplicationContent = { custId, submitReason }
  for (const tab of tabs.filter(({ canEdit }) => canEdit))
    for (const { uploadKeyStrAfter, changevalue, uploadKeyStrPreValue } of itemsOf(tab))
      (content[tab.block] ??= {})[uploadKeyStrAfter] = changevalue || uploadKeyStrPreValue
  const fileList = evidenceSlots.flatMap(({ fileCode }, i) => {
    const { fileName, filePath } = photos[i] ?? {}
    return fileName && filePath ? { fileName, fileCode, filePath } : []
  })
  return fileList.length ? { ...content, fileList } : content
}

export interface LimitRecordDetail {
  submitContentBefore?: QuotaRecord
  submitContentAfter?: QuotaRecord
}

const isSame = (a?: string, b?: string) => [a, b].every((one) => !one || isAmount(one)) && decimal(a).eq(decimal(b))

/** The limits that an application changes, of the blocks that both sides have. One without a limit lacks its field. */
export function diffLimitApplication({ submitContentBefore = {}, submitContentAfter = {} }: LimitRecordDetail) {
  const changed: QuotaRecord = {}
  for (const block of blocks) {
    const [before, after] = [submitContentBefore[block], submitContentAfter[block]]
    if (!before || !after) continue
    const differing = Object.entries(after).filter(([field, value]) => !isSame(before[field], value))
    changed[block] = Object.fromEntries(differing)
  }
  return changed
}
