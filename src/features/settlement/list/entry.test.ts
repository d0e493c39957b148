/*
 * Checks where 提现 leads and which rule wins when several apply. Rows change a few fields of one
 * base merchant, and expect state problems before split settlement, then withdrawal that is
 * already open, the last appeal, approval, location and identity.
 */
import { expect, test } from 'vitest'
import { entryOf, type Entry, type WithdrawMerchantItem } from './entry'

/**
 * Approved, on T1, withdrawal not open, no appeal and identity unknown: unchanged, this one would
 * lead to verify.
 */
const notOpen = { custId: '1', usrStatus: '2', bbStatus: '1', stlType: '1', t0D0: '1' }
const state = (content: string): Entry => ({ step: 'tell', kind: 'MerStatusError', content })
const location = { collectionSwitch: '1', collectionMsg: '请定位' }

// Mixed rows show the order: stlType "0" withdraws despite an appeal under review, and usrStatus
// "4" gives MerchantError only once neither open withdrawal nor an appeal has answered.
test.each<[Partial<WithdrawMerchantItem>, Entry]>([
  [{ usrStatus: '0', t0D0: '0' }, state('商户未进件请先进件')],
  [{ usrStatus: '1', custType: '01' }, state('资料审核中')],
  [{ bbStatus: '0' }, state('资料审核中')],
  [{ bbStatus: '3' }, state('支付渠道开通中')],
  [{ usrStatus: '3' }, state('进件资料审核失败，暂不支持手动提现，请重新提交。')],
  [
    { custType: '01', t0D0: '0' },
    { step: 'tell', kind: 'NotOpenWithdraw' },
  ],
  [{ stlType: '0', authStatus: '0', ...location }, { step: 'withdraw' }],
  [{ stlType: '2', t0D0: '0', usrStatus: '4', bbStatus: '0' }, { step: 'withdraw' }],
  [
    { authStatus: '0', usrStatus: '4' },
    { step: 'result', query: { status: 'auditing' } },
  ],
  [
    { authStatus: '2', failReason: '照片模糊' },
    { step: 'result', query: { status: 'appealFailed', backReason: '照片模糊' } },
  ],
  [
    { authStatus: '1', usrStatus: '4', ...location },
    { step: 'tell', kind: 'MerchantError' },
  ],
  [{ ...location, isInWhite: '1' }, { step: 'locate' }],
  [{ ...location, collectionMsg: '' }, { step: 'verify' }],
  [{ isInWhite: '1' }, { step: 'open' }],
  [{ stlType: '2', isPolAuth: '1' }, { step: 'open' }],
])('提现 of %j leads to %j', (fields, entry) => expect(entryOf({ ...notOpen, ...fields })).toEqual(entry))
