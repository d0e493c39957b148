/*
 * Keeps what a device prints or announces of another's payments. A link runs from a sender to a
 * receiver and has two flags, stored in `interconnects`; for a plate, the receiver's `plateSns`
 * decides whether it exists, and setLink keeps both in step. Requests that name a pair from either
 * side go through `sorted`, while the others give the direction themselves. The lists read links
 * back through linkOf, so plate links and device links show alike.
 */
import { deviceKinds } from '../../data/devices.ts'
import type { Db, Device } from '../../data/types.ts'
import { api, done, page, refuse, type Fields, type SignedIn } from '../../handlers.ts'
import { table } from '../../tables.ts'
import { askedDevices, deviceOf, deviceRow, speakingKind } from './records.ts'

/** What one device does with the payments of another. */
interface Link {
  printStatus: string
  broadcastStatus: string
}
/**
 * Reported for a missing link; setLink deletes rather than stores it.
 */
const none: Link = { printStatus: '0', broadcastStatus: '0' }

/** by pair. Whether a plate is linked at all stands in its receiver's `plateSns`. */
const interconnects = table<Record<string, Link>>('interconnects', () => ({}))
/**
 * Direction counts: A>B and B>A are two links.
 */
const pairOf = (sender: Device, receiver: Device) => `${sender.equipSn}>${receiver.equipSn}`

const isPlate = ({ kind }: Device) => kind === 'plate'
const isOn = ({ printStatus, broadcastStatus }: Link) => printStatus === '1' || broadcastStatus === '1'

function allThatItCan(receiver: Device): Link {
  const { printFun, broadcastFun } = deviceKinds[speakingKind(receiver)]
  return { printStatus: printFun, broadcastStatus: broadcastFun }
}

function linkOf(db: Db, sender: Device, receiver: Device) {
  const stored = interconnects(db)[pairOf(sender, receiver)]
  if (!isPlate(sender)) return stored ?? none
  // A listed plate with no stored flags has everything the receiver can do; flags stored for a
  // plate that is not listed are ignored.
  return receiver.plateSns.includes(sender.equipSn) ? (stored ?? allThatItCan(receiver)) : none
}

function setLink(db: Db, sender: Device, receiver: Device, link: Link) {
  // Both checks come before the first change, so a refused link leaves the pair as it was.
  if (sender.custId !== receiver.custId) throw refuse('151430', '设备不属于同一商户')
  if (!isOn(allThatItCan(receiver))) throw refuse('151431', '该设备不支持打印或播报')
  // Taken out first, so that linking again does not list the plate twice.
  receiver.plateSns = receiver.plateSns.filter((serial) => serial !== sender.equipSn)
  if (!isOn(link)) return void delete interconnects(db)[pairOf(sender, receiver)]
  interconnects(db)[pairOf(sender, receiver)] = link
  if (isPlate(sender)) receiver.plateSns.push(sender.equipSn)
}

/** Requests name a pair from either side: the auxiliary device receives, and else the one that is no plate. */
const sorted = (host: Device, other: Device): [sender: Device, receiver: Device] =>
  deviceKinds[other.kind].equipType === '1' || (isPlate(host) && !isPlate(other)) ? [host, other] : [other, host]

api('/equipMerc/doLinkageOrUnLinkCode', (context) => {
  const { p, db } = context
  // All pairs are resolved before the first link changes. A plate and a sound box come out as
  // [plate, box] whichever is the host.
  const pairs = (p.codeEquipSnList as string[]).map((serial) => sorted(deviceOf(context), deviceOf(context, serial)))
  for (const [sender, receiver] of pairs)
    setLink(db, sender, receiver, p.optType === '0' ? allThatItCan(receiver) : none)
  return done(p.optType === '0' ? '关联成功' : '取消关联成功')
})

/** A device's plates, or a plate's printers and sound boxes: "1" the linked ones, "2" the rest. */
api('/equipMerc/queryEquipLinkageCodelist', (context) => {
  const { p, db } = context
  const host = deviceOf(context)
  const rows = askedDevices(context, { custId: host.custId, searchValue: p.searchValue })
    .filter((other) => (isPlate(host) ? deviceKinds[other.kind].equipType === '1' : isPlate(other)))
    .filter((other) => isOn(linkOf(db, ...sorted(host, other))) === (p.queryType === '1'))
  return page(
    rows.map((device) => deviceRow(db, device)),
    p,
  )
})

/** The devices that one can send to ("1") or receive from. A row's abilities are those of the pair's receiver. */
export function candidateRows(context: SignedIn) {
  const { p, db } = context
  const subject = deviceOf(context, p.funEquipSn)
  const classes: string[] = p.equipClassId ?? []
  // Without `funPower` a receiver that can do either will do; "1" means printing, other values
  // announcing.
  const powers: string[] = p.funPower?.length ? p.funPower : ['1', '2']
  return askedDevices(context).flatMap((other) => {
    const [sender, receiver] = p.funSearchType === '1' ? [subject, other] : [other, subject]
    const { printFun, broadcastFun } = deviceKinds[speakingKind(receiver)]
    const isAble = powers.some((power) => (power === '1' ? printFun : broadcastFun) === '1')
    if (other === subject || !isAble || (classes.length && !classes.includes(other.kind))) return []
    // The flags come last, so they win over fields of the same name in the row.
    return { ...deviceRow(db, other), printFun, broadcastFun, ...linkOf(db, sender, receiver) }
  })
}

api('/equip/ref', (context) => {
  // Here `equipSn` is the sender as given. An entry without flags cancels the link.
  for (const { equipSn, refEquipSn, printStatus = '0', broadcastStatus = '0' } of context.p.list as Fields[])
    setLink(context.db, deviceOf(context, equipSn), deviceOf(context, refEquipSn), { printStatus, broadcastStatus })
})

api('/equip/queryEquipClassList', ({ p }) =>
  page(
    Object.entries(deviceKinds).map(([equipClassId, { terTypeName }]) => ({ equipClassId, equipClass: terTypeName })),
    p,
  ),
)
