import type { Db, Device, DeviceKind, Place } from './types.ts'

/** A line is a kind: name|serial's prefix|equipType|groupType|terType|terTypeName|terModel|can: "p" print, "v" speak */
const lines = `
plate|MP|2|6|6|收款码牌|Q1|
terminal|N910|3|7|7|智能POS|N910|pv
counterPos|K20|3|1|1|传统POS|K20|p
mobilePos|M60|3|2|2|移动POS|M60|p
scanBox|S30|3|3|3|扫码盒子|S30|
register|C15|3|4|4|收银机|C15|
facePad|F8|3|8|8|刷脸设备|F8|
phonePos|SJ|2|6|9|手机POS|手机POS|
printer|YP|1|2|12|云打印机|P58|p
soundBox|YX|1|3|13|云音箱|V5|v`

function kindOf(line: string) {
  const [kind, prefix = '', equipType = '', groupType = '', terType = '', terTypeName = '', terModel = '', can = ''] =
    line.split('|')
  const flag = (mark: string) => (can.includes(mark) ? '1' : '0')
  const told = { equipType, groupType, terType, terTypeName, terModel, printFun: flag('p'), broadcastFun: flag('v') }
  return [kind, { prefix, ...told }] as const
}

/** What all devices of a kind have in common, in the backend's words. */
export const deviceKinds = Object.fromEntries(lines.trim().split('\n').map(kindOf)) as Record<
  DeviceKind,
  ReturnType<typeof kindOf>[1]
>

export function device({ custId, storeId = '' }: Place, kind: DeviceKind, n: number, fields?: Partial<Device>): Device {
  const { prefix, equipType, terTypeName } = deviceKinds[kind]
  const terCode = equipType === '3' ? String(n) : ''
  return { equipSn: `${prefix}${n}`, equipName: terTypeName, kind, terCode, custId, storeId, plateSns: [], ...fields }
}

/**
 * A code plate and a terminal at every counter: in each store, or where a merchant has none, at the merchant.
 * The year's trades are dealt to these; all others are added afterwards, in features/devices/.
 */
export function devices({ merchants, stores }: Pick<Db, 'merchants' | 'stores'>): Device[] {
  const counters = merchants.flatMap(({ custId }): Place[] => {
    const own = stores.filter((store) => store.custId === custId && store.storeStatus === '0')
    return own.length ? own : [{ custId }]
  })
  return counters.flatMap((at, i) => [
    device(at, 'plate', 20260417 + i, { equipName: '前台码牌' }),
    device(at, 'terminal', 7300512 + i, { equipName: '收银一号机', terCode: String(80113456 + i) }),
  ])
}
