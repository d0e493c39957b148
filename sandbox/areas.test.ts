// @vitest-environment node
import { expect, test, vi } from 'vitest'
import { cashiersOf } from './data/desks.ts'
import { deviceKinds } from './data/devices.ts'
import { dictionaryGroups } from './data/dictionary.ts'
import { menuLine } from './data/menus.ts'
import { within } from './data/scope.ts'
import { seed } from './data/seed.ts'
import { seeds } from './data/seeds.ts'
import { popup } from './features/messages/popups.ts'
import { posParameters } from './features/posParams.ts'
import { api } from './handlers.ts'
import { livePage } from './pages/webPages.ts'
import { openSandbox } from './phone.ts'
import { named, table } from './tables.ts'
import { china, testStart, type Moment } from './time.ts'
import { world } from './world.ts'

/**
 * The tests below share one sandbox, so clock and data carry over from one to the next until a
 * reset, and what an area has registered outlives even that.
 */
const phone = await openSandbox()
const { data } = phone

const get = (path: string) => fetch(`${phone.origin}/sandbox${path}`)

// an area as any other would write it
const seedNotes = vi.fn((_: unknown, now: Moment) => [{ day: now.format('MM-DD'), isRead: false }])
const notes = table('notes', seedNotes)
api('/notes', ({ db }) => notes(db))
// The name is compared first, so for other merchants, or none, the popup doesn't touch the notes
// and their table stays unseeded.
popup(({ db }, merchant) => merchant?.refName === '试验小店' && !notes(db)[0]!.isRead && { popType: '99' })
// With ?read=1 the page marks the note as read in the same table that the popup looks at, which
// makes the popup go away.
livePage('notes', ({ db, p }) => {
  if (p.read) notes(db)[0]!.isRead = true
  return '便签\n<a href="?read=1">已读</a>'
})

test('a table is seeded when first asked for, as of the reset, and tests reach it', async () => {
  // This moves the clock without a reset. The row still says 03-16 below, since a seed is given
  // the time of the reset and not that of the clock.
  await phone.control('clock', { now: '2026-03-20T12:00:00+08:00' })
  await phone.signIn('13800000002')
  expect(seedNotes).not.toHaveBeenCalled()
  // Nothing has asked for the table until now, so the row is seeded here and then changed.
  await phone.control('change', { table: 'notes', where: { isRead: false }, to: { isRead: true } })
  expect(await data('/notes')).toEqual([{ day: '03-16', isRead: true }])
  await phone.control('set', { notes: [] })
  expect(await data('/notes')).toEqual([])
  // An empty `where` fits every row, so this fails only because the list has none left.
  await expect(phone.control('change', { table: 'notes', where: {}, to: {} })).rejects.toThrow()

  await phone.reset()
  // Tokens are part of the data that the reset has replaced, so the account has to sign in again.
  await phone.signIn('13800000002')
  expect(await data('/notes')).toEqual([{ day: '03-16', isRead: false }])
})

test("an area's account, merchant, popup and page move no trade of the others", async () => {
  // Taken before area 99 registers its seed, which then takes part in the later call of seed() and
  // in the reset.
  const before = seed(china(testStart)).trades
  seeds(99, ({ add }) => {
    const shop = add.merchant(add.user(1, '试验', '00'), '试验小店')
    add.desk(shop, '前台', { equipSns: [add.device(shop, 'plate').equipSn] })
    add.trades(shop)
  })
  const after = seed(china(testStart)).trades
  // The area's trades have to come after all others and leave these as they were, so the old list
  // must be the exact beginning of the new one. Comparing to a boolean keeps a failure from
  // printing both.
  expect(JSON.stringify(after.slice(0, before.length)) === JSON.stringify(before)).toBe(true)
  expect(after.slice(before.length)).toContainEqual(expect.objectContaining({ cashId: 'SY990001' }))

  // The running data were seeded before area 99 was declared; the reset brings in its account.
  await phone.reset()
  const { currentCustId: custId } = (await phone.signIn('13800099001')).data
  expect(custId).toBe('826440358990001')
  expect(await data('/system/popover/unifyPopup', { custId })).toContainEqual({ popType: '99' })
  expect(await (await get('/pages/notes?read=1')).text()).toContain('<h1>便签</h1>')
  expect(await data('/system/popover/unifyPopup', { custId })).not.toContainEqual({ popType: '99' })
})

test('a merchant or a device keeps what is seeded for it under a new name', () => {
  // Both are seeded for the same moment, so only the names differ. The renaming has to come before
  // the get() calls, as a table is filled when first asked for: a seed that picks or computes by
  // name would then give other rows.
  const [usual, renamed] = [seed(china(testStart)), seed(china(testStart))]
  for (const merchant of renamed.merchants) merchant.refName += '新'
  for (const device of renamed.devices) device.equipName += '新'
  const tables = ['openShopApplications', 'activations', 'handoverSettling', 'settleTerms', 'supPosOrders']
  for (const name of [...tables, 'deviceSettings'])
    expect(named(renamed, name).get(), name).toEqual(named(usual, name).get())
})

test('an area adds to the menus, the dictionary and the POS parameters', async () => {
  menuLine('TMR_JYGJ_ZJGL', 'TMR_NOTES|便签|book|/pages/notes')
  dictionaryGroups({ NOTE_KINDS: '1|待办', DEAL_STATUS: '9|已记下' })
  posParameters({ NOTES: '1', NOTES_MAX: '5' })
  // This replaces the stored parameters as a whole. NOTES then answers with the stored 0, while
  // NOTES_MAX, which is not stored, keeps the declared 5.
  await phone.control('set', { posParams: { NOTES: '0' } })
  await phone.signIn('13800000001')

  const [, tools] = await data('/auth/loadAppMenuTree')
  expect(tools.children[0].children.at(-1)).toMatchObject({ menuAccess: 'TMR_NOTES', component: '/pages/notes' })
  expect(await data('/systemCode/multiSubLists', { keys: ['NOTE_KINDS', 'DEAL_STATUS'] })).toMatchObject({
    NOTE_KINDS: { 1: { text: '待办' } },
    DEAL_STATUS: { 0: { text: '交易失败' }, 9: { text: '已记下' } },
  })
  expect(await data('/system/hyQuorxParainf/subLists', { posParaCode: ['NOTES', 'NOTES_MAX'] })).toMatchObject([
    { posParaValue: '0' },
    { posParaValue: '5' },
  ])
})

// Whatever the extension says, the answer is an SVG; the names also try folders, a space and
// Chinese characters.
test.each(['cret/pic_yyzz.png', 'onboarding/示例 1.jpg', 'banner.png', 'pay/card.svg'])(
  '%s is a picture',
  async (file) => {
    const answer = await get(`/images/${file}`)
    expect(answer.headers.get('content-type')).toBe('image/svg+xml')
    expect(await answer.text()).toContain('<svg')
  },
)

test('whatever the areas have seeded, no id is there twice, and all that is named exists', () => {
  const { db } = world
  const desks = new Map(db.desks.map((desk) => [desk.cashId, desk]))
  const serials = db.devices.map((device) => device.equipSn)
  const atDesks = db.desks.flatMap((desk) => desk.equipSns)
  const lists = [
    db.users.map((user) => user.loginName),
    db.merchants.map((merchant) => merchant.custId),
    db.stores.map((store) => store.storeId),
    db.desks.map((desk) => desk.cashId),
    db.desks.flatMap((desk) => desk.clerkIds),
    serials,
    atDesks,
  ]
  for (const ids of lists) expect(ids).toEqual([...new Set(ids)])
  expect(serials).toEqual(expect.arrayContaining([...atDesks, ...db.devices.flatMap((device) => device.plateSns)]))

  // One trade, the last, stands for each combination of desk, cashier and device, so the lookups
  // below don't run for every single trade.
  const taken = new Map(db.trades.filter((t) => t.cashId).map((t) => [`${t.cashId} ${t.cashier} ${t.equipSn}`, t]))
  for (const { cashId, cashier, custId, storeId, equipSn } of taken.values()) {
    const desk = desks.get(cashId)!
    expect(desk).toMatchObject({ custId, storeId })
    if (equipSn) expect(desk.equipSns).toContain(equipSn)
    // cashiersOf finds managers and assigned clerks but not the owner as such, who may take
    // payments at any desk of the merchant, so the owner is added.
    const owner = db.users.find((user) => user.userId === db.merchants.find((m) => m.custId === custId)!.bossId)!
    expect([owner, ...cashiersOf(db, desk)].map((user) => user.loginName)).toContain(cashier)
  }
  // The loop would also pass if owners alone took payments, so these accounts have to turn up as
  // cashiers.
  const cashiers = [...taken.values()].map((trade) => trade.cashier)
  expect(cashiers).toEqual(expect.arrayContaining(['13800000003', '13800000004', '13800000005', '13800000010']))
})

test('one owner pages through desks and devices of every kind, the other has two of each', () => {
  const { db } = world
  const [many, few] = db.users.map((user) => ({
    desks: within(db, user, db.desks),
    devices: within(db, user, db.devices),
  }))
  expect(many!.desks.length).toBeGreaterThan(30)
  const first = many!.devices.filter(({ custId }) => custId === '826440358010001')
  expect(first.length).toBeGreaterThan(30)
  expect(new Set(first.map(({ kind }) => kind))).toEqual(new Set(Object.keys(deviceKinds)))
  // An exact count: a seed that gives this owner one more desk or device fails here.
  expect([few!.desks.length, few!.devices.length]).toEqual([2, 2])
})
