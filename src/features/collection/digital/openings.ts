import type { CodeTable } from '@/kit/rows'

export const banks = { 1: '建设银行', 2: '兴业银行' }
export type Bank = '1' | '2'

/** A merchant at one bank. */
export interface Opening {
  CUST_ID: string
  BUS_NAME?: string
  STATUS?: string
  /** why it has failed */
  MSG?: string
}

export interface OpeningFilter {
  /** ids joined by ","; none: all */
  CUST_ID: string
  /** codes joined by ",", or `anyState` */
  STATUS: string
}

export const anyState = '09'
export const noFilter: Readonly<OpeningFilter> = { CUST_ID: '', STATUS: anyState }

export const states: CodeTable = {
  '00': ['待审核（初审）', 'wait'],
  '01': ['开通成功', 'good'],
  '02': ['开通失败', 'bad'],
  '04': '已撤销',
  '05': ['待审核', 'wait'],
  '06': '已撤销',
}

export function buttonOf({ STATUS = '' }: Opening, bank: Bank) {
  if (STATUS === '01') return bank === '1' ? '查看码牌' : '码牌管理'
  if (STATUS === '02') return '重新开通'
  return ['00', '05'].includes(STATUS) ? undefined : '申请开通'
}

/** The bank takes an application only in these states, though others have the button too. */
export const canApply = ({ STATUS }: Opening) => STATUS === '02' || STATUS === '08'
