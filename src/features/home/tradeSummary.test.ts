/*
 * Checks how a backend answer becomes the figures of the home page, with gaps filled by zeros, and
 * that an answer for a merchant already left is not handed out.
 */
import { expect, test } from 'vitest'
import { fakeBackend } from '@/core/api/fakeBackend'
import { StoreUtils } from '@/core/stores'
import { takingsOf, useTradeSummary } from './tradeSummary'

/**
 * Months count from 0, so this is 29 February, the last day of a leap year's month.
 */
const february = new Date(2028, 1, 29, 23, 59)

test('each day of the month has its point, whatever the backend sends', () => {
  const { transactionsArray: days } = takingsOf(
    {
      tradeSum: {
        mrchHomePageDaySumVoList: [
          { orderDate: '2028-02-01', totalTxAmt: '1288.50' },
          { orderDate: '20280229', totalTxAmt: '-46.5' },
          { orderDate: '2028-02-02', totalTxAmt: 'none' },
          { orderDate: '2028-01-31', totalTxAmt: '99' },
        ],
      },
    },
    february,
  )
  expect(days).toHaveLength(29)
  // "none" is no number and counts as 0; 31 January finds no point in February. Both date
  // spellings are understood.
  expect(days.filter(({ amount }) => amount)).toEqual([
    { date: '02-01', amount: 1288.5 },
    { date: '02-29', amount: -46.5 },
  ])
})

test('a day without trades is a zero, not an unknown', () => {
  expect(takingsOf({}, february)).toMatchObject({
    amount: '0.00',
    transactionsNum: 0,
    monthAmount: '0.00',
    scTime: '',
    transactions: [],
  })
})

test('takings that come after the user has changed his merchant are asked for again', async () => {
  const workIn = (currentCustId: string) => StoreUtils.userStore.workIn({ switchFlag: '0', currentCustId })
  workIn('M1')
  const sent = fakeBackend(({ params }) => {
    // The switch happens while M1's request is under way, so its answer no longer fits the scope
    // and a second request goes out for M2.
    if (params.custIdList === 'M1') workIn('M2')
    return { code: '000000', data: { tradeSum: { todayTotalTxAmt: `of ${params.custIdList}` } } }
  })
  expect(await useTradeSummary()()).toEqual({ tradeSum: { todayTotalTxAmt: 'of M2' } })
  expect(sent).toHaveLength(2)
})
