// @vitest-environment node
import { expect, test } from 'vitest'
import type { Fields } from '../../handlers.ts'
import { openSandbox } from '../../phone.ts'

const phone = await openSandbox({ account: '13800000001' })
const { gm } = phone

async function shop(name: string) {
  // The name may be a fragment such as 南山店; the first row found is taken.
  const { CUST_ID } = (await gm('630237', { QUERY_VALUE: name, PAGENUM: 1, G_NUMPERPAG: 5 })).DATA[0]
  const record = () => gm('630230', { CUST_ID })
  // The record is read anew at each call, so DETAIL_ID follows a renewal or an upgrade that has
  // taken over since.
  const onCurrent = async (code: string, more?: Fields) =>
    gm(code, { CUST_ID, DETAIL_ID: (await record()).DETAIL_ID, ...more })
  return {
    record,
    onCurrent,
    terms: (PAGENUM = 1) => gm('630235', { CUST_ID, PAGENUM, G_NUMPERPAG: 20 }),
    // Defaults to a first purchase by the month. A yearly package needs BILLING_MODEL "2" in the
    // extra fields, or it is refused with 152702.
    apply: (PACKAGE_ID: string, more?: Fields) =>
      gm('630232', { CUST_ID, PACKAGE_ID, BILLING_MODEL: '1', BUILDING_AREA: '80', IS_UPD_PACKAGE: '0', ...more }),
    /** mode, service, edition, new */
    async state() {
      const { MODE_STATUS, SERVICE_STATUS = '-', PACKAGE_VERSION = '-', IS_NEW_CUST } = await record()
      return MODE_STATUS + SERVICE_STATUS + PACKAGE_VERSION + IS_NEW_CUST
    },
  }
}

/**
 * At 19:00 the midnight steps of that day are past: on the day of the charge the fee counts as
 * charged, and on the first of a month the new term runs.
 */
async function on(day: string) {
  await phone.control('clock', { now: `2026-${day}T19:00:00+08:00` })
  await phone.signIn('13800000001')
}

/**
 * Each string holds four signs, in the order given at state(). 龙华店 with "4230" has mode 4, service
 * 2 (waiting), edition 3 and is not new. 福田店 shows no package because its term ended over a year
 * ago, yet it has paid once and so is not new.
 */
const seeded = {
  ...{ 南山店: '0--1', 福田店: '0--0', 科技园店: '1-21', 后海店: '3-21', 华强北店: '2-21', 宝安店: '3-11' },
  ...{ 龙华店: '4230', 坂田店: '4421', 阿芳花艺: '4110', 新桥五金: '4120', 小满书屋: '4130', 百味干货: '4140' },
  ...{ 青禾眼镜: '4310', 东门店: '4530', 横岗店: '4120', 金源珠宝: '4120' },
}
// The dates try the middle of a month, its first minutes and the last minutes of a year, where
// sums over days and months slip most easily.
test.each(['2026-03-16T18:30', '2026-03-01T00:10', '2026-12-31T23:50'])('the seeds hold on %s', async (now) => {
  await phone.control('reset', { now: `${now}:00+08:00` })
  await phone.signIn('13800000001')
  const states = await Promise.all(Object.keys(seeded).map(async (name) => [name, await (await shop(name)).state()]))
  expect(Object.fromEntries(states)).toEqual(seeded)
  // The trial of 24 months ago has renewed monthly, which makes 25 terms. With the withdrawn
  // application there are 26 rows, and 20 fit on the first page.
  expect((await (await shop('金源珠宝')).terms(2)).DATA).toHaveLength(6)
  expect(await (await shop('横岗店')).onCurrent('630233')).toMatchObject({ BILLING_STATUS_SJ: '1' })
})

test('a trial is audited, charged, runs, renews as the standard edition and expires', async () => {
  const { apply, state, onCurrent } = await shop('南山店')
  await apply('0001')
  const states = [await state()]
  for (const day of ['03-16', '03-23', '04-01', '05-01']) states.push(await on(day).then(state))
  // The fourth sign drops to 0 with the charge, before the term begins. On 05-01 the trial has
  // expired and its renewal "1" has bought edition 2, since catchUp never renews below that.
  expect(states).toEqual(['1-11', '3-11', '4210', '4110', '4120'])

  await onCurrent('630236', { AUTO_RENEWAL: '0' })
  expect(await onCurrent('630233')).toMatchObject({
    AUTO_RENEWAL: '0',
    CHARGE_TXAMT: '25',
    SERVICE_DEADLINE_TIME: '2026-05-31',
  })
  // The May term ended with renewal "0", so no new one follows and the record goes on showing it
  // as expired.
  expect(await on('06-01').then(state)).toBe('4320')
  expect((await apply('0001')).RSPCOD).toBe('152704')
})

test('an upgrade shows in the running package, and takes its place', async () => {
  const { apply, state, onCurrent, terms } = await shop('百味干货')
  const { DETAIL_ID } = await apply('0004', { IS_UPD_PACKAGE: '1' })
  expect(await onCurrent('630233')).toMatchObject({
    DETAIL_ID_SJ: DETAIL_ID,
    AUDIT_STATUS_SJ: '0',
    CHARGE_TXAMT_SJ: '35',
  })
  expect(await on('04-01').then(state)).toBe('4130')
  // The old yearly term is cut to the start of the new one, 04-01, so its last day is 03-31. Two
  // rows also prove that the cut term was not renewed, although its renewal is "2".
  expect((await terms()).DATA).toMatchObject([
    { DETAIL_ID },
    { SERVICE_STATUS: '3', SERVICE_DEADLINE_TIME: '2026-03-31' },
  ])
})

test('an application that passes is told once by a message, and on the home page until it is charged', async () => {
  const { DETAIL_ID } = await (await shop('南山店')).apply('0002')
  async function told() {
    const popups: Fields[] = await phone.data('/system/popover/unifyMultiPopup')
    return [popups.find(({ popType }) => popType === '06')?.data, await phone.data('/msgMhtMessage/allUnreadNum')]
  }
  expect(await told()).toEqual([undefined, 3])
  expect(await on('03-17').then(told)).toEqual([[{ refName: '拾光咖啡南山店' }], 4])
  expect(await gm('630242', { ORDER_NO: DETAIL_ID })).toMatchObject({ CHARGE_TIME: '2026-03-23', CHARGE_TXAMT: '25' })
  // The popup has gone with the charge, while the unread count stays at 4: the message remains and
  // is not sent twice.
  expect(await on('03-23').then(told)).toEqual([undefined, 4])
})

test('the offer is made to the owner, not to his staff', async () => {
  const custId = '826440358010001'
  // Replaces the list under the name that the invited table is registered with.
  await phone.control('set', { openShopInvited: [custId] })
  const kinds = async () => (await phone.data('/system/popover/unifyPopup', { custId })).map((p: Fields) => p.popType)
  expect(await kinds()).toContain('10')
  await phone.signIn('13800000004')
  expect(await kinds()).not.toContain('10')
})

test('what is refused', async () => {
  // In order: an application still in audit, an upgrade still in audit, an area of zero, a
  // purchase without the upgrade flag while a service runs, and the withdrawal of an application
  // already charged.
  const codes = [
    await (await shop('科技园店')).apply('0004'),
    await (await shop('水贝店')).apply('0004', { IS_UPD_PACKAGE: '1' }),
    await (await shop('南山店')).apply('0002', { BUILDING_AREA: '0' }),
    await (await shop('新桥五金')).apply('0004'),
    await (await shop('龙华店')).onCurrent('630234'),
  ].map(({ RSPCOD }) => RSPCOD)
  expect(codes).toEqual(['152703', '152703', '152705', '152706', '152708'])
})
