/*
 * Turns the codes of a rectification request into what a page can show: a type name, a badge for
 * its state, the caption of its button and its two restrictions. Each function works from the
 * codes it is given, and codes that are absent are allowed for.
 */
import { StoreUtils } from '@/core/stores'
import { codeInfo, codeText, type CodeTable } from '@/kit/rows'
import { isRectReadOnly } from '../fieldPower'

/** The acquirer asks a merchant to renew some of its data. */
export type RectRequest = { id: string } & Partial<
  Record<'rectType' | 'rectStatus' | 'busName' | 'reasonTypeDesc' | 'auditReason' | 'dueDate' | 'dueDateDesc', string> &
    Record<`${'measures' | 'executeStatus'}${'Imm' | 'Exp'}`, string>
>

export const rectTypeName = (rectType = '') =>
  StoreUtils.multiSubListsStore.getText('MER_RECT_TYPES', rectType) || rectType

const states: CodeTable = {
  '00': ['待更新', 'wait'],
  '01': ['待更新', 'wait'],
  '02': ['待审核', 'wait'],
  '03': ['审核驳回', 'bad'],
  '04': ['已整改', 'quiet'],
  '05': ['已废弃', 'quiet'],
}
export const badgeOf = ({ rectStatus }: RectRequest) => codeInfo(states, rectStatus)

/**
 * The state is wrapped as `config` because `isRectReadOnly` reads it from the shape of a draft.
 */
export const actionOf = ({ rectStatus = '' }: RectRequest) =>
  isRectReadOnly({ config: { rectStatus } }) ? '查看详情' : '立即更新'

const executions: CodeTable = { '01': ['(已执行)', 'good'], '02': ['(已恢复)', 'good'] }

/**
 * The table of measures is passed in because one code reads differently in the two: '02' is 商户暂停
 * before the deadline and 交易关闭 after it.
 */
function restriction(measures: CodeTable, measure?: string, executeStatus?: string) {
  const { value: state, tone = 'bad' } = codeInfo(executions, executeStatus, '(未执行)')
  return { name: codeText(measures, measure, '不作限制'), state, tone }
}

/** The one that holds until the data is renewed, and the one after the deadline. */
export const restrictionsOf = (request: RectRequest) => [
  restriction({ '01': '商户限额', '02': '商户暂停', '03': '商户关停' }, request.measuresImm, request.executeStatusImm),
  restriction({ '01': '商户限额', '02': '交易关闭', '03': '交易关闭' }, request.measuresExp, request.executeStatusExp),
]
