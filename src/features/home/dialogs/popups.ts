import { addDays, dayStart, formatDate, toValidDate } from '@/core/dates'
import { markRead, type Message } from '@/features/messages/unread'
import { isAllId } from '@/kit/choice/scope'
import { app } from '@/platform/pages'
import { openMessageLink } from '@/shell/links/messageLinks'
import { isShown, type UpdateNotice } from '@/shell/start/update'
import type { HomeDialogInfo } from './homeDialog'
import type { HomeMarkers } from './markers'
import { getSingleUpdateContent, HomeDialogConstant as reminder, type Rectification } from './reminders'

export interface PopupEntry<Data = unknown> {
  popType: string
  data?: Data
  textContent?: string
}

/** Whose home page has asked, and when. */
export interface Scene {
  isForAll: boolean
  account: string
  custId: string
  custName: string
  markers: HomeMarkers
  now: Date
}

type Rule<Data = never> = (entry: PopupEntry<Data>, scene: Scene) => HomeDialogInfo | HomeDialogInfo[] | undefined
type Merchants = { mercName: string }[]
const namesOf = (merchants: Merchants = []) => merchants.map(({ mercName }) => mercName)

const notices: Rule<{ notice?: Message[]; message?: Message[] }> = ({ data }) =>
  (['notice', 'message'] as const).flatMap((type) =>
    (data?.[type] ?? []).map((item) => ({
      key: `${type} ${item.flowId ?? item.title}`,
      type,
      title: item.title,
      content: item.guidePrompt,
      otherInfo: { jumpUrl: item.url, isHtml: Number(item.guidePromptType) === 1 },
      confirmClickListener() {
        void markRead(item)
        void openMessageLink(item.url ?? '', item.title, item.flowId, item.categoriesCode, item.extras)
      },
    })),
  )

const feeNotice: Rule<{ refName: string }[]> = ({ data }, { markers }) => {
  if (!data?.length || markers.feeNotice.isSet()) return
  const merchantNameList = data.map(({ refName }) => refName)
  return { key: 'fee', type: 'PayFeeNotice', merchantNameList, confirmClickListener: markers.feeNotice.set }
}

const priceNotice: Rule<{ custPriceShowUp?: string }> = ({ data }) =>
  data?.custPriceShowUp === '1' ? { key: 'price', type: 'TAPopUp' } : undefined

/** Once a day: on the day on which it was `first` answered, and on the four days after it. */
export function isOfferDue(first: string, last: string, now: Date) {
  if (!first) return true
  const firstDay = toValidDate(first)
  return !!firstDay && !!last && last !== formatDate(now, 'YYYY-MM-DD') && dayStart(now) <= addDays(firstDay, 4)
}

const offer: Rule<{ easyStoreBuyFlag?: string }> = ({ data }, { isForAll, custId, custName, markers, now }) => {
  const { firstOffer, lastOffer } = markers
  if (isForAll || data?.easyStoreBuyFlag !== '1' || !isOfferDue(firstOffer.read(), lastOffer.read(), now)) return
  function answered() {
    if (!firstOffer.read()) firstOffer.set()
    lastOffer.set()
  }
  const query = isAllId(custId) ? {} : { CUST_ID: custId, CUST_NAME: custName }
  return {
    key: 'offer',
    type: 'MSOpenShop',
    cancelClickListener: answered,
    confirmClickListener() {
      answered()
      return app.open('pages/simpleOpenShop/index', { query })
    },
  }
}

const activation: Rule<{ mercname: string }[]> = ({ data }, { isForAll }) =>
  data?.length ? reminder.termActivity(isForAll ? data.map(({ mercname }) => mercname) : undefined) : undefined

type Warnings = { busWarn?: string; cusWarn?: string; accWarn?: string; needCertWarnMhtList?: Merchants }
const certificates: Rule<Warnings> = ({ data = {} }, { isForAll, custId }) => {
  const names = namesOf(data.needCertWarnMhtList)
  if (isForAll) return names.length ? reminder.updateCardAll(names) : undefined
  const content = getSingleUpdateContent(data.busWarn, data.cusWarn, data.accWarn)
  return content ? reminder.updateCard(custId, content) : undefined
}

/** `hlMark` "0" is told every day, "1" once for each `lastUpdTime`. */
type Doubt = { positionShowUp?: string; hlMark?: string; lastUpdTime?: string; mhtList?: Merchants }
const location: Rule<Doubt> = ({ data = {} }, { isForAll, custId, markers }) => {
  if (data.positionShowUp !== '1') return
  if (isForAll) return reminder.updateLocationAll(namesOf(data.mhtList))
  if (data.hlMark === '1') {
    const told = markers.location(data.lastUpdTime)
    if (told.read() && !(toValidDate(data.lastUpdTime)! > toValidDate(told.read())!)) return
    told.set()
  } else if (data.hlMark !== '0') return
  return reminder.updateLocation(custId)
}

const rectification: Rule<Rectification> = ({ data }, { isForAll }) =>
  !isForAll && data?.custId && data.id ? reminder.updateMainInfo(data) : undefined

const plate: Rule<{ isBindCode?: string }> = ({ data }, { isForAll, custId, markers }) =>
  !isForAll && data?.isBindCode === '0' && !markers.plate.read()
    ? reminder.bindPlateCode(custId, markers.plate)
    : undefined

const cardReport: Rule<{ custId?: string; busName?: string }> = ({ data = {}, textContent }, { account, markers }) => {
  const { custId = '', busName } = data
  const told = markers.cardReport(custId)
  if (!Object.keys(data).length || told.isSet()) return
  return reminder.CUPReport({ account, custId, busName, content: textContent, told })
}

const update: Rule<UpdateNotice> = ({ data: notice }) =>
  notice && isShown(notice) ? { key: `update ${notice.isForce}`, type: 'update', otherInfo: { notice } } : undefined

/** Not again on a day on which the reminders of this merchant or store have been gone through. */
const daily =
  (rule: Rule): Rule =>
  (entry, scene) =>
    scene.markers.reminders.isSet() ? undefined : rule(entry, scene)

type Rules = Partial<Record<string, Rule>>
const queued: Rules = { '01': notices, '06': feeNotice, '07': priceNotice, '10': offer }
const reminders: Rules = {
  '02': daily(activation),
  '04': daily(certificates),
  '05': daily(location),
  '08': daily(rectification),
  '11': daily(plate),
  '13': cardReport,
}

/** What the entries of a popup answer become, each by its `popType`, in their order. */
export function popupDialogs(entries: PopupEntry[], scene: Scene) {
  const by = (rules: Rules) => entries.flatMap((e) => rules[e.popType]?.(e as PopupEntry<never>, scene) ?? [])
  return { update: by({ '09': update })[0], queued: by(queued), reminders: by(reminders) }
}
