import { Api } from '@/core/api'
import { addDays, formatDate, toValidDate } from '@/core/dates'
import { parseRecord } from '@/core/json'
import { StoreUtils } from '@/core/stores'
import { isAllId } from '@/kit/choice/scope'
import { interstitial } from '@/platform/adverts'
import { reportAdvert, type Advert } from '../openAdvert'
import type { HomeDialogInfo, PartnerAdvert } from './homeDialog'
import type { HomeMarkers } from './markers'

/** An advert that pops up. */
export interface AdvertEntry extends Advert {
  advertImg?: string
  /** "2" once a day, "3" once in seven days; otherwise every time */
  showAdvertCount?: string
  /** "0": the user may keep the adverts away for today */
  noShowFlag?: string
}

const dayOf = (now: Date) => formatDate(now, 'YYYYMMDD')

export function shouldShowAdvert({ showAdvertCount }: AdvertEntry, lastDay: string | undefined, now: Date) {
  if (showAdvertCount === '2') return lastDay !== dayOf(now)
  const last = toValidDate(lastDay)
  return showAdvertCount !== '3' || !last || now >= addDays(last, 7)
}

/** Those that are due; with that they count as shown. */
export function filterPopupAds(entries: AdvertEntry[], markers: HomeMarkers, now: Date) {
  const days = parseRecord<Record<string, string>>(markers.adverts().read())
  const due = entries.filter((entry) => {
    const isDue = shouldShowAdvert(entry, days[String(entry.id)], now)
    if (isDue) days[String(entry.id)] = dayOf(now)
    return isDue
  })
  markers.adverts(JSON.stringify(days)).set()
  return due
}

/** The backend decides for each merchant, and has the pictures. The first failure ends the asking. */
async function allowedByPartner(adverts: AdvertEntry[]) {
  type Allowance = PartnerAdvert & { show?: string; popUrl?: string }
  const { runAsync } = Api.request.indirectQuery<Allowance | undefined>({ hideLoading: true, hideToast: true })
  const { currentCustId } = StoreUtils.userStore
  const allowed: PartnerAdvert[] = []
  for (const { id, title } of adverts) {
    const answer = await runAsync({ custId: isAllId(currentCustId) ? '' : currentCustId }).catch(() => undefined)
    if (!answer) break
    if (answer.data?.show === '0') allowed.push({ ...answer.data, id, title, url: answer.data.popUrl })
  }
  return allowed
}

const isInterstitial = ({ url }: AdvertEntry) => !!url?.startsWith('ad://')

/** The dialogs for the adverts that are due. An interstitial one is the phone's to show. */
export async function advertDialogs(
  entries: AdvertEntry[],
  markers: HomeMarkers,
  now: Date,
  page: { isOnTop: boolean },
) {
  const first = entries.find(isInterstitial)
  if (first && shouldShowAdvert(first, markers.interstitial.read(), now)) {
    const advert = interstitial(first.url!.replace('ad://icloud/?adpid=', ''))
    setTimeout(() => {
      if (!page.isOnTop) return
      markers.interstitial.set()
      advert.show()
    }, 300)
  }

  const popups = entries.filter((entry) => !isInterstitial(entry))
  const due = filterPopupAds(popups, markers, now)
  const popupData = due.filter(({ url }) => !url?.includes('otherAd://')).map((a) => ({ ...a, imgUrl: a.advertImg }))
  for (const advert of popupData) reportAdvert('pop', advert, 'view')
  const zfbadData = await allowedByPartner(due.filter(({ url }) => url?.includes('otherAd://?type=zfb')))
  for (const advert of zfbadData) reportAdvert('pop', advert, 'view')

  const dialogs: HomeDialogInfo[] = []
  if (zfbadData.length) dialogs.push({ key: 'partner', type: 'zfb_popup_banner', otherInfo: { zfbadData } })
  if (popupData.length && !markers.popupBanner.isSet()) {
    const otherInfo = { popupData, noAgain: markers.popupBanner, showNoAgain: popups[0]?.noShowFlag === '0' }
    dialogs.push({ key: 'adverts', type: 'popup_banner', otherInfo })
  }
  return dialogs
}
