/*
 * Keeps the hour at which the days of a merchant's ledger begin, and lets the owner change, close
 * or hide it. The hour in force is the merchant's `scTime`, with "00" for calendar days; while it
 * is hidden it waits in `hiddenHour`. A new hour or a closing is only noted in `asked` and carried
 * out once the next day has come, while the switch works at once.
 */
import type { Db, Merchant } from '../../data/types.ts'
import { api, asTimePasses, refuse, type SignedIn } from '../../handlers.ts'
import { table } from '../../tables.ts'
import { dayOf, timeText } from '../../time.ts'
import { merchantOf, mustBeOwner } from '../merchants/profiles.ts'

/** What a daily cut has beside the merchant's `scTime`, the hour by which the ledger shows its days. */
interface DayCut {
  custId: string
  /** its hour, while the owner has the days shown by the calendar */
  hiddenHour?: string
  /** for the next midnight: another hour, or without one the closing */
  asked?: { at: number; scTime?: string }
}
export const dayCuts = table<DayCut[]>('dayCuts', () => [])

/**
 * One day in milliseconds is added: a request of 16 March at 23:58 takes effect on the 17th, two
 * minutes later.
 */
const firstDay = (askedAt: number) => dayOf(askedAt + 86_400_000)

asTimePasses(({ db, now }) => {
  for (const cut of dayCuts(db)) {
    // Compares days and not hours, so a request still waiting after several days is carried out as
    // well.
    if (!cut.asked || dayOf(now.valueOf()) < firstDay(cut.asked.at)) continue
    const merchant = db.merchants.find(({ custId }) => custId === cut.custId)
    const { scTime } = cut.asked
    delete cut.asked
    // A hidden hour is replaced where it waits, and the ledger goes on by the calendar. A closing
    // has no `scTime` and takes the other branch, which sets "00".
    if (scTime && cut.hiddenHour) cut.hiddenHour = scTime
    else if (merchant) merchant.scTime = scTime ?? '00'
    // The filter builds a new list, so the loop goes on undisturbed over the old one, and several
    // closings can fall in one pass.
    if (!scTime)
      dayCuts.set(
        db,
        dayCuts(db).filter((other) => other !== cut),
      )
  }
})

/** A merchant with an hour of its own has one, also before anything was changed. */
function cutOf(db: Db, { custId, scTime }: Merchant) {
  const known = dayCuts(db).find((cut) => cut.custId === custId)
  // "00" without a record means that there is no daily cut. With a record it can also mean that
  // the hour is hidden or not yet begun.
  if (known || scTime === '00') return known
  // `push` returns the new length, so the index one below it is the record just added. Callers get
  // the stored record itself and may write to it.
  return dayCuts(db)[dayCuts(db).push({ custId }) - 1]
}

const tipOf = (scTime: string, at: number) => `日切时间${scTime}:00将于${firstDay(at)}起生效`

api('/risk/scCus/getScCusConfig', (context) => {
  const merchant = merchantOf(context)
  const cut = cutOf(context.db, merchant)
  if (!cut) return undefined
  const { custId, hiddenHour, asked } = cut
  return {
    custId,
    busName: merchant.refName,
    scTime: hiddenHour ?? merchant.scTime,
    switchFlag: hiddenHour ? '0' : '1',
    closeRequestFlag: asked && !asked.scTime ? '1' : '0',
    ...(asked?.scTime && {
      lastModifiedScTime: asked.scTime,
      tip: tipOf(asked.scTime, asked.at),
      operTime: timeText(asked.at),
      startDate: firstDay(asked.at),
    }),
  }
})

function ownCut(context: SignedIn) {
  mustBeOwner(context)
  const cut = cutOf(context.db, merchantOf(context))
  if (!cut) throw refuse('150620', '该商户未设置自定义日切')
  return cut
}

function askedHour({ p: { scTime }, now }: SignedIn) {
  // Two digits from "00" to "23"; "7" or "24" is refused.
  if (!/^([01]\d|2[0-3])$/.test(scTime)) throw refuse('150621', '日切时间有误')
  return { at: now.valueOf(), scTime: scTime as string }
}

api('/risk/scCus/add', (context) => {
  mustBeOwner(context)
  const merchant = merchantOf(context)
  if (cutOf(context.db, merchant)) throw refuse('150622', '该商户已设置自定义日切')
  const asked = askedHour(context)
  // `scTime` of the merchant stays "00" until the day changes; this record alone shows that an
  // hour was asked for.
  dayCuts(context.db).push({ custId: merchant.custId, asked })
  return { tip: tipOf(asked.scTime, asked.at) }
})

api('/risk/scCus/update', (context) => {
  const asked = askedHour(context)
  // There is one place for a request, so a new hour replaces one that is waiting, and also calls
  // off a waiting closing.
  ownCut(context).asked = asked
  return { tip: tipOf(asked.scTime, asked.at) }
})

api('/risk/scCus/delete', (context) => {
  // The missing `scTime` is what marks the request as a closing.
  ownCut(context).asked = { at: context.now.valueOf() }
})

api('/risk/scCus/switchStatus', (context) => {
  const cut = ownCut(context)
  const merchant = merchantOf(context)
  // Read before either field is written. Hiding twice keeps the hour, because the one already put
  // aside comes before the merchant's "00".
  const hour = cut.hiddenHour ?? merchant.scTime
  const isHidden = context.p.switchFlag === '0'
  cut.hiddenHour = isHidden ? hour : undefined
  merchant.scTime = isHidden ? '00' : hour
})
