/*
 * Pins which title and which trouble rows a settle detail yields, from a withdrawal under way to
 * one that is both frozen and written off.
 */
import { expect, test } from 'vitest'
import { headOf, troublesOf, type SettleDetail } from './detail'

const failed = { settleStatus: '2', errorReason: '户名不符', errorAdvise: '请换卡' }
/**
 * Status "1" alone would be headed as a success, so these cases also show that the freeze flags
 * win over it.
 */
const amounts = { settleStatus: '1', freezeAmount: '1200', writeOffAmount: '3' }

test.each<[SettleDetail, string, RegExp]>([
  [{ settleStatus: '0' }, '提现中', /^$/],
  [{ settleStatus: '13' }, '提现成功', /^$/],
  [failed, '提现失败', /^处理建议 请联系客服人员$/],
  [{ ...failed, errorCode: 'E1' }, '提现失败(E1)', /^失败原因 户名不符 处理建议 请换卡$/],
  [
    { ...amounts, freezeState: '1', isAllFreeze: '1' },
    '全部冻结',
    /^冻结情况 冻结金额1,200.00元 冻结说明 1、.*\n2、.*原因$/,
  ],
  [{ ...amounts, writeOffState: '1' }, '部分冻结', /^冻结情况 核销金额3.00元 冻结说明 1、核销金额.*这部分资金.*$/],
  [
    { ...amounts, freezeState: '1', writeOffState: '1' },
    '部分冻结',
    /1,200.00元\n核销金额3.00元 .*\n2、.*；\n3、核销金额/,
  ],
])('%j is "%s"', (detail, title, troubles) => {
  expect(headOf(detail).title).toBe(title)
  // Joined by spaces, the rows can be checked by one pattern for presence, wording and order; no
  // rows give "", which /^$/ asks for.
  const rows = troublesOf(detail).map(({ label, text }) => `${label} ${text}`)
  expect(rows.join(' ')).toMatch(troubles)
})
