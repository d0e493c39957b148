// @vitest-environment node
import { expect, test } from 'vitest'
import type { Fields } from '../../handlers.ts'
import { openSandbox } from '../../phone.ts'

/**
 * A set time, so that the popup test can move the clock on by exactly one day.
 */
const phone = await openSandbox({ now: '2026-03-04T12:00:00+08:00' })
const { data } = phone

/**
 * With a place it asks for the page of that merchant or store, without one for the page of all
 * merchants.
 */
const popups = (p?: Fields) => data(`/system/popover/${p ? 'unifyPopup' : 'unifyMultiPopup'}`, p)
const types = async (p?: Fields) => (await popups(p)).map(({ popType }: Fields) => popType)

// Every area's journeys begin on these home pages: give a popup to an account of your own.
test.each(['01', '02', '03', '04', '05', '10'])('the home of 138000000%s is quiet in every scope', async (n) => {
  // also at a merchant that a journey binds
  await phone.control('change', { table: 'merchants', where: { isBind: '0' }, to: { isBind: '1' } })
  await phone.signIn(`138000000${n}`)
  const all = { pageSize: 999, isBind: '1', storeStatus: '0' }
  const places = [
    ...(await data('/mhtmanger/queryAppMerchantList', all)),
    ...(await data('/merchantStore/queryStoreList', all)),
  ].map(({ custId, storeId }: Fields) => ({ custId, storeId }))
  // With an empty list the loop below would check the page of all merchants and nothing else.
  expect(places.length).toBeGreaterThan(0)
  for (const place of [undefined, ...places]) expect(await types(place), JSON.stringify(place)).toEqual(['09'])
  expect((await popups())[0].data).toBeFalsy()
  expect((await data('/appAdvertApi/homePageAdvert'))[2]).toEqual([])
})

test('one account has nearly every kind of popup, and what is put right ends its reminder', async () => {
  const { currentCustId: custId } = (await phone.signIn('13800017001')).data
  const first = await types({ custId })
  // Has to come before the next line, whose `sort` reorders `first` itself.
  expect(first.at(-1)).toBe('09')
  expect(first.sort().join(' ')).toBe('01 02 04 05 07 08 09 10 11 13')

  const place = { custId, busAddr: '科苑路15号', longitude: 113.9, latitude: 22.5 }
  const save = async (cityId: string) =>
    (await phone.call('/merchant/updatePositionAndAddress', { ...place, cityId })).code
  // 440100 is Guangzhou and is refused, which leaves the position missing for the second call to
  // put right.
  expect([await save('440100'), await save('440300')]).toEqual(['151703', '000000'])
  const bind = async (qrCode: string) => (await phone.gm('610022', { CUST_ID: custId, qrCode })).RSPCOD
  // The calls run in this order: one plate wants an SMS code, the next binds directly, and the
  // same one again is already bound.
  expect([await bind('MP17000002'), await bind('MP17000001'), await bind('MP17000001')]).toEqual([
    '151706',
    '000000',
    '151704',
  ])
  await phone.call('/msgMhtMessage/readed', { flowId: 'N1701', categoriesCode: 'system_notice' })

  // On a new day an unread notice is news again, so V1701 returns while N1701, read above, does
  // not. The position and plate reminders stay away because their causes are gone.
  await phone.control('clock', { now: '2026-03-05T12:00:00+08:00' })
  await phone.signIn('13800017001')
  const next: Fields[] = await popups({ custId })
  expect(next.filter(({ popType }) => ['01', '05', '11'].includes(popType))).toMatchObject([
    { data: { notice: [], message: [{ flowId: 'V1701' }] } },
  ])
})

test('the counts of the categories add up to the total, for each reader', async () => {
  async function counts() {
    const each = (await data('/msgMhtMessage/categories')).map(({ unreadNum }: Fields) => Number(unreadNum))
    return [...each, await data('/msgMhtMessage/allUnreadNum')]
  }
  await phone.signIn('13800017002')
  // System, settlement, service and activity, then the total: 1 + 1 + 122 + 0 = 124.
  expect(await counts()).toEqual([1, 1, 122, 0, 124])
  await phone.call('/msgMhtMessage/readed', { flowId: 'N1001', categoriesCode: 'system_notice' })
  await phone.call('/msgMhtMessage/allReaded', { categoriesCode: 'service_notice' })
  expect(await counts()).toEqual([0, 1, 0, 0, 1])
  await phone.call('/msgMhtMessage/allReaded')
  expect(await counts()).toEqual([0, 0, 0, 0, 0])
  // Reading is kept per reader: this account still has the three unread messages that everybody
  // gets, though the other one has read its copies.
  await phone.signIn('13800000001')
  expect(await counts()).toEqual([1, 1, 1, 0, 3])
})
