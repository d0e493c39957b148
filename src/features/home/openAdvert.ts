import { analytics } from '@/core/analytics'
import { Api } from '@/core/api'
import { StoreUtils } from '@/core/stores'
import { isAllId } from '@/kit/choice/scope'
import { toast } from '@/platform/feedback'
import { openMessageLink } from '@/shell/links/messageLinks'
import { openWebView } from '@/shell/links/webView'

export interface Advert {
  id?: string | number
  title?: string
  url?: string
}
type Place = 'banner' | 'pop' | 'floating' | 'addad'

/** Tells the acquirer's statistics that an advert was seen, tapped or closed. */
export const reportAdvert = (
  place: Place,
  { id = '', title = '', url = '' }: Advert,
  action: 'view' | 'click' | 'close',
) =>
  analytics.clickAdEvent({
    advertId: String(id),
    advertType: place,
    advertName: title,
    advertUrl: url,
    adAction: action,
  })

/** `otherwise` is the title of the page for an advert without one */
export function openAdvert(place: Place, advert: Advert, otherwise = '') {
  reportAdvert(place, advert, 'click')
  const { url = '', title = '' } = advert
  if (url.includes('otherAd://?type=zfb')) openPromotion(title)
  else openMessageLink(url, title || otherwise)
}

/** The partner has a page for each merchant. */
function openPromotion(webTitle: string) {
  const { currentCustId } = StoreUtils.userStore
  const promotion = Api.request.promotionQuery<{ popUrl?: string } | undefined>({
    onSuccess({ data }) {
      if (data?.popUrl) openWebView({ url: `${data.popUrl}&isNewShowNav=1`, webTitle })
      else toast('链接获取异常')
    },
  })
  promotion.run({ custId: isAllId(currentCustId) ? '' : currentCustId })
}
