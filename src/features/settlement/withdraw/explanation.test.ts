/*
 * Checks which rules appear for a configuration and that their numbers stay without gaps, with the
 * fee once as a rate and once as an amount.
 */
import { expect, test } from 'vitest'
import type { SettleConfig } from '../modes/settleConfig'
import { explanation } from './explanation'

test.each<[SettleConfig | undefined, string[]]>([
  [undefined, ['3.每日提现服务时间为至', '4.每日T1/D1']],
  [
    { t0d0: '0', d0TxRate: '0.10', handWorkOnTime: '0900', handWorkAftTime: '930', debitCardTip: '借记卡' },
    ['3.提现手续费为提现金额的0.10%，', '4.每日提现服务时间为09:00至930', '5.每日T1/D1', '6.借记卡'],
  ],
  [
    { stlType: '0', custPlatType: 'c', d0TxRate: '123456.5', stripeCardTip: '磁条卡' },
    ['3.提现手续费为提现金额的1,234.57元/笔，', '4.每日提现', '5.每日T1/D1', '6.已认证的磁条卡'],
  ],
  [{ stlType: '1', t0d0: '1', stripeCardTip: '磁条卡' }, ['3.每日提现', '4.每日T1/D1', '5.磁条卡']],
])('after the first two rules, %j has %j', (config, beginnings) => {
  // Comparing whole arrays also fixes how many rules follow the first two, while each text needs
  // to match only a part of its line.
  expect(explanation(config).slice(2)).toEqual(beginnings.map((text) => expect.stringContaining(text)))
})

test('the tip on access comes last, with the next number, in red', () => {
  // Four rules stand without any other setting, hence the 5.
  expect(explanation({ accessTip: '次日起' }).at(-1)).toEqual([{ text: '5.次日起', tone: 'bad' }])
})
