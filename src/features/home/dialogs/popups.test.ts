import { beforeEach, expect, test, vi } from 'vitest'
import { clock } from '@/core/clock'
import { StoreUtils, useKeyValueStore } from '@/core/stores'
import { app } from '@/platform/pages'
import { filterPopupAds, shouldShowAdvert } from './adverts'
import { homeMarkers } from './markers'
import { isOfferDue, popupDialogs, type PopupEntry } from './popups'
import { getSingleUpdateContent } from './reminders'

const now = new Date('2026-03-05T23:59:00')
let count = 0
let custId = ''
beforeEach(() => {
  vi.spyOn(clock, 'now').mockReturnValue(now)
  custId = `M${++count}`
  StoreUtils.userStore.setUserInfo({ switchFlag: '0', currentCustId: custId })
  StoreUtils.userStore.setAccount('138')
  StoreUtils.userStore.saveOldUserParams({ CUST_LOGIN: '138' })
})

function due(entries: PopupEntry[], isForAll = false) {
  const scene = { isForAll, account: '138', custId, custName: '小馆', markers: homeMarkers(), now }
  const { queued, reminders } = popupDialogs(entries, scene)
  return [...queued, ...reminders]
}

test.each([
  ['1', '20260305', true],
  ['2', '20260305', false],
  ['2', '20260304', true],
  ['3', '20260227', false],
  ['3', '20260226', true],
  ['3', '', true],
  ['3', 'unreadable', true],
  [undefined, '20260305', true],
])('an advert of the frequency %s, last due on "%s": %s', (showAdvertCount, last, isDue) =>
  expect(shouldShowAdvert({ showAdvertCount }, last, now)).toBe(isDue),
)

test('an advert counts as shown when it is found due, for this account', () => {
  const ids = () => filterPopupAds([{ id: 1, showAdvertCount: '2' }, { id: 2 }], homeMarkers(), now).map(({ id }) => id)
  expect([ids(), ids()]).toEqual([[1, 2], [2]])
  StoreUtils.userStore.setAccount('139')
  expect(ids()).toEqual([1, 2])
})

test.each([
  ['', '', true],
  ['2026-03-05', '2026-03-05', false],
  ['2026-03-04', '2026-03-04', true],
  ['2026-03-01', '2026-03-04', true],
  ['2026-03-01', '2026-03-05', false],
  ['2026-02-28', '2026-03-04', false],
  ['2026-03-04', '', false],
])('the offer, first answered on "%s" and last on "%s": %s', (first, last, isDue) =>
  expect(isOfferDue(first, last, now)).toBe(isDue),
)

test.each([
  ['02 01 01', '您的营业执照已过期,法人身份证/结算人身份证即将过期,请及时更新,以免影响您的交易！'],
  ['01 00 02', '您的结算人身份证已过期,营业执照即将过期,请及时更新,以免影响您的交易！'],
  ['00 02 00', '您的法人身份证已过期,请及时更新,以免影响您的交易！'],
  ['00 03 00', ''],
])('the certificates %s', (warnings, text) => expect(getSingleUpdateContent(...warnings.split(' '))).toBe(text))

test.each<[string, unknown, string]>([
  ['02', [{ mercname: '甲' }], 'one all'],
  ['02', [], ''],
  ['04', { busWarn: '01' }, 'one'],
  ['04', { needCertWarnMhtList: [{ mercName: '甲' }] }, 'all'],
  ['05', { positionShowUp: '1', hlMark: '0' }, 'one all'],
  ['05', { positionShowUp: '1', hlMark: '2' }, 'all'],
  ['05', { positionShowUp: '0', hlMark: '0' }, ''],
  ['06', [], ''],
  ['07', { custPriceShowUp: '0' }, ''],
  ['08', { custId: 'M', id: '7' }, 'one'],
  ['08', { custId: 'M' }, ''],
  ['10', { easyStoreBuyFlag: '1' }, 'one'],
  ['11', { isBindCode: '0' }, 'one'],
  ['11', { isBindCode: '1' }, ''],
  ['13', {}, ''],
  ['99', {}, ''],
])('%s with %j shows for: %s', (popType, data, scopes) => {
  const shownFor = ['one', 'all'].filter((scope) => due([{ popType, data }], scope === 'all').length)
  expect(shownFor.join(' ')).toBe(scopes)
  expect(due([{ popType }])).toEqual([])
})

test.each([
  ['02', [{}], /terAuth\/index$/, undefined],
  ['04', { needCertWarnMhtList: [{}] }, /CertificateUpdateListPage$/, undefined],
  ['08', { custId: 'M', rectType: '1', id: '7&8' }, /updateMainInfo$/, { custId: 'M', rectType: '1', id: '7&8' }],
  ['10', { easyStoreBuyFlag: '1' }, /simpleOpenShop\/index$/, { CUST_NAME: '小馆' }],
])('the button of %s leads on, with names and ids as a query', async (popType, data, route, query) => {
  const open = vi.spyOn(app, 'open').mockResolvedValue(true)
  await due([{ popType, data }], popType === '04')[0]!.confirmClickListener!()
  expect(open.mock.lastCall).toMatchObject([expect.stringMatching(route), ...(query ? [{ query }] : [])])
})

test('a doubt about the location is told once for each time of the backend', () => {
  const times = ['2026-03-01 10:00:00', '2026-03-01 10:00:00', undefined, '2026-02-01 10:00:00', '20260301100001']
  const isTold = (lastUpdTime?: string) =>
    due([{ popType: '05', data: { positionShowUp: '1', hlMark: '1', lastUpdTime } }])
  expect(times.map((time) => isTold(time).length)).toEqual([1, 0, 0, 0, 1])
})

test('answers are kept under the keys that phones hold; the card report has a day of its own', () => {
  const entries = [
    { popType: '06', data: [{ refName: '小馆' }] },
    { popType: '10', data: { easyStoreBuyFlag: '1' } },
    { popType: '13', data: { custId: 'other' } },
    { popType: '11', data: { isBindCode: '0' } },
  ]
  homeMarkers().reminders.set()
  const shown = due(entries)
  expect(shown).toHaveLength(3)
  for (const dialog of shown) (dialog.cancelClickListener ?? dialog.confirmClickListener)!()
  expect(due(entries)).toEqual([])

  const stored = {
    [`HomeDialog_138,${custId}`]: '20260305',
    [`PayFeeNoticePopupTime_138,${custId}`]: '2026-3-5',
    [`138,${custId}_MSOpenShopFirstPopupTime`]: '2026-03-05',
    [`138,${custId}_MSOpenShopLastPopupTime`]: '2026-03-05',
    'CUPReportDialog_138,other': '20260305',
  }
  expect(Object.keys(stored).map(useKeyValueStore().getStore)).toEqual(Object.values(stored))
})
