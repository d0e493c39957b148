import { formatDateText } from '@/core/dates'
import { settleStates } from '@/features/settlement/records/settleRecords'
import type { MerchantSums, SettleQuery, SettleRecord } from '@/features/settlement/records/source'
import { shortTime, signedAmount } from '@/features/transactions/transactions'
import { codeInfo, codeText } from '@/kit/rows'

// Withdrawals in the older API's words.

export interface OldSums {
  CUST_ID: string
  MERCNAME?: string
  CHAIN_CUST_ID?: string
  /** "1": no longer bound */
  YL_J_COST?: string
  AMTSUM?: string
  TFEE?: string
  LSTSUM?: string
}

export interface OldRecord {
  ORDER_NO?: string
  CUST_ID?: string
  MERCNAME?: string
  /** "02": split among several accounts */
  CUST_TYPE?: string
  PAYTYPE?: string
  TRAN_TYPE?: string
  ORDER_STATUS?: string
  TXAMT?: string
  TXNTIM?: string
}

export const toMerchantSums = (row: OldSums): MerchantSums => ({
  id: row.CUST_ID,
  name: row.MERCNAME ?? '',
  chainId: row.CHAIN_CUST_ID,
  unbound: row.YL_J_COST === '1',
  amount: row.AMTSUM,
  count: row.LSTSUM,
  fee: row.TFEE,
})

const payTypes = { 0: '手工提现', 1: '提现', 2: '批次结算到银行卡', 8: '交接班结算到银行卡' }

/** Its detail is looked for within the days that it was found in. */
export function toRecord(row: OldRecord, { begin, end }: Pick<SettleQuery, 'begin' | 'end'>, now: Date): SettleRecord {
  const { TXNTIM = '' } = row
  return {
    title: codeText(payTypes, row.PAYTYPE, '其他'),
    tag: row.CUST_TYPE === '02' ? '分账' : undefined,
    amount: signedAmount({ payWay: row.TRAN_TYPE, txAmt: row.TXAMT }),
    merchantName: row.MERCNAME ?? '',
    time: TXNTIM.length === 14 ? shortTime(TXNTIM, now) : TXNTIM,
    status: codeInfo(settleStates, row.ORDER_STATUS),
    merchantId: row.CUST_ID,
    orderNo: row.ORDER_NO,
    begin,
    end,
  }
}

/** Each merchant is followed by a comma, the last one too. */
export const pageOfQuery = ({ ids, begin, end }: SettleQuery, page: number, size: number) => ({
  CUST_ID: ids.map((id) => `${id},`).join('') || 'ALL',
  ORDER_TIME_S: formatDateText(begin, 'YYYYMMDD'),
  ORDER_TIME_E: formatDateText(end, 'YYYYMMDD'),
  PAGENUM: String(page),
  G_NumPerPag: String(size),
})

/** Where an answer does not count its pages, one that is not full is the last. */
export const pagesOf = (ALLPAGENUM = '') => (/^\d+$/.test(ALLPAGENUM) ? Number(ALLPAGENUM) : undefined)
