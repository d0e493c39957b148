/*
 * Manages the short texts that sound boxes announce. The texts of all boxes sit in
 * `marketingTexts`, while the one a box uses is named by the `broadcastId` of its speech. Requests
 * that name a stored text by its id go through textOf, which finds it, checks the device and tells
 * whether it is in use; a text in use can be neither edited nor deleted. Trying a text out stores
 * nothing here: the reply just says where its sound is.
 */
import type { Db, Device } from '../../data/types.ts'
import { api, done, page, refuse, type SignedIn } from '../../handlers.ts'
import { table } from '../../tables.ts'
import { deviceOf } from './records.ts'
import { deviceDetail } from './settings.ts'
import { boxOf, isSoundBox, push, soundAt, speechOf } from './voices.ts'

/**
 * A title and a content per line; those of the third line have 20 characters each, the longest
 * that is accepted.
 */
const samples = `
欢迎语|谢谢惠顾，欢迎下次光临
会员日|每周三会员日，全场饮品第二杯半价
国庆七天乐全场满减活动每晚十点截止勿错过|满五十减十元满一百减二十五元多买多减哦亲
早餐|早八点前，咖啡加可颂只要十九元
新品|桂花拿铁上新，欢迎品尝
储值|储值三百送五十
自带杯|自带杯立减五元
外卖|满三十元免费配送
集点|集满八点，免费换一杯
打烊|本店晚十点打烊`
  .trim()
  .split('\n')

/** how many texts the sound boxes have, in their order; the second has all ten */
const counts = [3, 10, 2, 2]

const marketingTexts = table('marketingTexts', (db) => {
  const boxes = db.devices.filter((device) => device.kind === 'soundBox' && device.equipSn.startsWith('YX3014'))
  // A fifth box and later ones get no text. On YX30140029 the third text has the id YX30140029-3
  // and an interval of 10.
  return boxes.flatMap(({ equipSn }, i) =>
    samples.slice(0, counts[i] ?? 0).map((line, n) => {
      const [broadcastName = '', broadcastContent = ''] = line.split('|')
      const manner = { broadcastInterval: String(n * 5), speed: '7', baseChar: String(n % 4) }
      return { broadcastId: `${equipSn}-${n + 1}`, equipSn, broadcastName, broadcastContent, ...manner }
    }),
  )
})
/**
 * Never counted back, so a deleted text's id is not given out again.
 */
const lastMarketingId = table('lastMarketingId', () => 0)

const textsOf = (db: Db, { equipSn }: Device) => marketingTexts(db).filter((text) => text.equipSn === equipSn)

/** The text that a request names, if it is on one of the user's boxes. */
function textOf(context: SignedIn) {
  const text = marketingTexts(context.db).find(({ broadcastId }) => broadcastId === context.p.broadcastId)
  if (!text) throw refuse('151450', '营销内容不存在')
  const speech = speechOf(context.db, deviceOf(context, text.equipSn))
  return { text, speech, isInUse: speech.broadcastId === text.broadcastId }
}

function unusedText(context: SignedIn) {
  const { text, isInUse } = textOf(context)
  if (isInUse) throw refuse('151451', '请先停止使用该营销内容')
  return text
}

deviceDetail((db, device) => {
  if (!isSoundBox(device)) return
  const inUse = textsOf(db, device).find(({ broadcastId }) => broadcastId === speechOf(db, device).broadcastId)
  return { broadcastStatus: '1', broadcastName: inUse?.broadcastName ?? '' }
})

api('/equip/equipMerc/getMarketingList', (context) => {
  const box = boxOf(context)
  const rows = textsOf(context.db, box).map((text) => ({
    ...text,
    broadcastUrl: `marketing/${text.broadcastId}`,
    broadcastStatus: text.broadcastId === speechOf(context.db, box).broadcastId ? '1' : '0',
  }))
  return page(rows, context.p)
})

api('/equip/equipMerc/getUpdateInfo', (context) => textOf(context).text)

api('/equip/equipMerc/insertOrUpdateMarketing', (context) => {
  const { db, p } = context
  const { broadcastName, broadcastContent, broadcastInterval, speed, baseChar } = p
  // Picked one by one, so an edit cannot overwrite the text's `equipSn` with the request's.
  const written = { broadcastName, broadcastContent, broadcastInterval, speed, baseChar }
  if (![broadcastName, broadcastContent].every((text) => text?.trim() && text.length <= 20))
    throw refuse('151452', '标题和内容须为1至20个字')
  if (p.broadcastId) {
    // An edit leaves before the limit of ten, which holds for new texts.
    Object.assign(unusedText(context), written)
    return done('修改成功')
  }
  const box = boxOf(context)
  if (textsOf(db, box).length >= 10) throw refuse('151453', '营销内容最多10条')
  // Raised before it is read for the id: the first new text is YXBB1.
  lastMarketingId.set(db, lastMarketingId(db) + 1)
  marketingTexts(db).unshift({ broadcastId: `YXBB${lastMarketingId(db)}`, equipSn: box.equipSn, ...written })
  return done('新增成功')
})

api('/equip/equipMerc/deleteMarketing', (context) => {
  const texts = marketingTexts(context.db)
  // unusedText throws before anything is cut, and its result is an element of `texts`, so indexOf
  // finds it.
  texts.splice(texts.indexOf(unusedText(context)), 1)
})

api('/equip/equipMerc/useMarketing', (context) => {
  const { text, speech, isInUse } = textOf(context)
  // Stopping takes effect at once, and just for the text in use; a request to stop another one
  // changes nothing.
  if (context.p.operType === '0') push(context, '102', { broadcastId: text.broadcastId })
  else if (isInUse) speech.broadcastId = ''
})

api('/equip/equipMerc/onlyTryListen', (context) => ({ tryListenUrl: soundAt(context, context.p.broadcastUrl) }))

api('/equip/equipMerc/marketingTryListen', (context) => {
  const { broadcastContent = '', speed, baseChar } = context.p
  // A content of 8 characters at speed 7 and `baseChar` 1 gives tries/8-7-1.
  const broadcastUrl = `tries/${broadcastContent.length}-${speed}-${baseChar}`
  return { broadcastUrl, broadcastUrlAll: soundAt(context, broadcastUrl) }
})

/** Sounds are made when they are asked for, so none is left to delete. */
api('/equip/equipMerc/deleteFile', () => {})
