import type { Db, Device } from '../../data/types.ts'
import { api, done, refuse, type SignedIn } from '../../handlers.ts'
import { table } from '../../tables.ts'
import { deviceOf, speakingKind } from './records.ts'
import { deviceDetail } from './settings.ts'

const packs = ['标准女声', '普通话-沉稳男声', '普通话-元气童声', '方言-粤语', '方言-四川话', '方言-东北话'].map(
  (lgName, i) => ({
    lgId: `LG0${i + 1}`,
    lgName,
  }),
)

/** What a sound box says now. */
interface Speech {
  lgId: string
  payType: string
  /** the marketing text in use, or "" */
  broadcastId: string
}

interface Box extends Speech {
  /** the changes on their way to it, by the type of their push */
  pushes: Record<string, { change: Partial<Speech>; asked: number }>
}

/** by serial */
const soundBoxes = table<Record<string, Box>>('soundBoxes', () => ({}))

export const isSoundBox = (device: Device) => speakingKind(device) === 'soundBox'

/** A box that has texts from the seeds begins with its first. */
export const speechOf = (db: Db, { equipSn }: Device) =>
  (soundBoxes(db)[equipSn] ??= { lgId: 'LG01', payType: '01', broadcastId: `${equipSn}-1`, pushes: {} })

export function boxOf(context: SignedIn) {
  const device = deviceOf(context)
  if (!isSoundBox(device)) throw refuse('151440', '该设备不支持语音设置')
  return device
}

export const soundAt = ({ origin }: SignedIn, name: string) => `${origin}/sandbox/sounds/${name}.wav`

export function push(context: SignedIn, type: string, change: Partial<Speech>) {
  const device = boxOf(context)
  if (!device.state?.isOnline) throw refuse('510009', '音箱不在线')
  speechOf(context.db, device).pushes[type] = { change, asked: 0 }
}

/** A box answers the question after `silences` unanswered ones; with a low battery it refuses. */
function resultOf(db: Db, device: Device, type: string, silences: number) {
  const box = speechOf(db, device)
  const pending = box.pushes[type]
  if (!pending || pending.asked++ < silences) return undefined
  delete box.pushes[type]
  if ((device.state?.electricity ?? 0) < 20) return '1'
  Object.assign(box, pending.change)
  return '0'
}

api('/equip/equipMerc/pushResult', (context) => {
  const resultCode = resultOf(context.db, boxOf(context), context.p.curposPushType, 2)
  return done(resultCode === '1' ? '音箱电量过低，请充电后重试' : '操作成功', { resultCode })
})

function packOf({ p }: SignedIn) {
  const pack = packs.find(({ lgId }) => lgId === p.lgId)
  if (!pack) throw refuse('151441', '语音包不存在')
  return pack
}

deviceDetail(
  (db, device) =>
    isSoundBox(device) && {
      patoisStatus: '1',
      lgName: packs.find(({ lgId }) => lgId === speechOf(db, device).lgId)?.lgName,
    },
)

api('/equip/equipMerc/getLgListInfo', (context) => {
  const { lgId } = speechOf(context.db, boxOf(context))
  return packs.map((pack) => ({ ...pack, lgStatus: pack.lgId === lgId ? '1' : '0' }))
})
api('/equip/equipMerc/lgTryListen', (context) => ({ lgTryUrl: soundAt(context, packOf(context).lgId) }))
api('/equip/equipMerc/updateUseLg', (context) => push(context, '101', { lgId: packOf(context).lgId }))

// the same voices as dialects: nobody asks for the result, and the second reading after a switch shows it
api('/equipMerc/operSpeakersDialect', (context) => push(context, 'dialect', { lgId: packOf(context).lgId }))
api('/equipMerc/querySpeakersbroadList', (context) => {
  const device = boxOf(context)
  resultOf(context.db, device, 'dialect', 1)
  const { payType, lgId } = speechOf(context.db, device)
  const lgData = packs.map((pack) => ({ ...pack, lgTryUrl: soundAt(context, pack.lgId) }))
  return { payType, usingLgId: lgId, lineStatus: device.state?.isOnline ? '0' : '1', lgData }
})
api('/equipMerc/operSpeakersPayWay', (context) => {
  speechOf(context.db, boxOf(context)).payType = context.p.payType
})
