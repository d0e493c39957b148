/*
 * Checks how answers change the home page's data: which adverts are shown and reported, and when
 * figures are kept or dropped. The second test is one sequence on a shared user store, so each
 * step builds on the scope and figures left by the one before.
 */
import { expect, test, vi } from 'vitest'
import { analytics } from '@/core/analytics'
import type { V2Answer } from '@/core/api'
import { StoreUtils } from '@/core/stores'
import { useHomeData, type HomeAdverts } from './useHomeData'

const answered = (data?: HomeAdverts) => ({ code: '000000', data }) as V2Answer<HomeAdverts>

test('every advert that is shown is reported once an answer, and gone with an answer without it', () => {
  const report = vi.spyOn(analytics, 'clickAdEvent')
  const { bannerConfig, refreshHomePage } = useHomeData()
  const service = { id: '71', mainTitle: '生意贷', url: 'https://a/71', moreUrl: 'https://a/more' }
  refreshHomePage.onRetAdData(
    answered({
      3: [{ id: 31, title: '礼包', url: 'https://a/31', advertImg: '31.png' }],
      4: [{ id: '41', title: '云打印', url: 'https://a/41', advertImg: '41.png' }],
      7: [{ appAdvertIncConfigList: [service] }],
    }),
  )
  expect(bannerConfig).toMatchObject({ bannerData: [{ imgUrl: '41.png' }], addadData: [service] })
  // Banners are reported first, then the floating advert, then the services, led by an entry of id
  // 1 that carries the first service's moreUrl.
  expect(report.mock.calls.map(([a]) => Object.values(a).join(' '))).toEqual([
    '41 banner 云打印 https://a/41 view',
    '31 floating 礼包 https://a/31 view',
    '1 addad 增值更多 https://a/more view',
    '71 addad 生意贷 https://a/71 view',
  ])

  refreshHomePage.onRetAdData()
  // Without an answer banners and services are emptied but the floating advert stays; only an
  // answer lacking it takes it away.
  expect(bannerConfig).toMatchObject({ bannerData: [], addadData: [], floatWindowData: { id: 31 } })
  refreshHomePage.onRetAdData(answered({}))
  expect(bannerConfig.floatWindowData).toBeUndefined()
})

test('without an answer the last figures stay, but never under another name', () => {
  const { userStore } = StoreUtils
  const { currentShowName, transactionData, refreshHomePage } = useHomeData()
  const show = refreshHomePage.onRetGetHomeTradeUnity
  userStore.setUserInfo({ switchFlag: '0', currentCustId: '1', currentCustName: '深圳拾光咖啡有限公司南山店' })
  // The name was read before the merchant was set, and it follows only when figures are shown.
  expect(currentShowName.value).toBe('')
  show({ tradeSum: { todayTotalTxAmt: '88.00', scTime: '05' } })
  show()
  expect(transactionData.value).toMatchObject({ amount: '88.00', scTime: '05' })
  // Six characters are kept at the front and five at the end.
  expect(currentShowName.value).toBe('深圳拾光咖啡...公司南山店')
  expect(userStore.currentScTime).toBe('05')

  userStore.setUserInfo({ switchFlag: '1', currentCustId: '1', currentStoreId: '2', currentStoreName: '露台' })
  expect(currentShowName.value, 'until the figures follow').toBe('深圳拾光咖啡...公司南山店')
  // The scope is now the store, so the merchant's 88.00 may not stay under its name.
  show()
  expect(currentShowName.value).toBe('露台')
  expect(transactionData.value).toMatchObject({
    amount: '--',
    transactionsNum: '--',
    monthAmount: '--',
    transactions: null,
  })
  expect(userStore.currentScTime).toBe('')

  show({ tradeSum: { todayTotalTxAmt: '88.00', orderTimeEnd: '2026-01-01 23:59:59' } })
  // The first call shows the figures whatever their end; this one finds the end already past and
  // drops them.
  show()
  expect(transactionData.value.amount, 'of a day that is over').toBe('--')
})
