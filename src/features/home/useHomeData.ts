import { reactive, ref, shallowRef } from 'vue'
import type { V2Answer } from '@/core/api'
import { clock } from '@/core/clock'
import { toValidDate } from '@/core/dates'
import { StoreUtils } from '@/core/stores'
import { ellipsisMiddle } from '@/core/texts'
import { currentScopeId } from '@/kit/choice/scope'
import type { AdvertEntry } from './dialogs/adverts'
import type { Addad } from './HomeAddad.vue'
import { reportAdvert, type Advert } from './openAdvert'
import { takingsOf, unknownTakings, type TradeSummary } from './tradeSummary'

interface PictureAdvert extends Advert {
  advertImg: string
}
/** by their position: those that pop up, floating ones, banners, services of partners */
export interface HomeAdverts {
  2?: AdvertEntry[]
  3?: PictureAdvert[]
  4?: PictureAdvert[]
  7?: { appAdvertIncConfigList?: Addad[] }[]
}

function scopeName() {
  const { switchFlag, currentStoreName, currentCustName } = StoreUtils.userStore
  return ellipsisMiddle(switchFlag === '1' ? currentStoreName : currentCustName, 6, 5)
}

/** What the home page shows, and how the answers to its requests change it. */
export function useHomeData() {
  /** changes together with the figures, which always belong to the name above them */
  const currentShowName = ref(scopeName())
  const transactionData = shallowRef(unknownTakings())
  const bannerConfig = reactive({
    bannerData: [] as (PictureAdvert & { imgUrl: string })[],
    addadData: [] as Addad[],
    floatWindowData: undefined as PictureAdvert | undefined,
    /** until the user closes it */
    showFloatWindow: true,
  })

  let shownScope = ''
  const forgetTakings = () => void (transactionData.value = unknownTakings())
  /** Those of a day that is over are none. */
  const hasTakings = () => {
    const { transactions, orderTimeEnd } = transactionData.value
    return !!transactions && !(toValidDate(orderTimeEnd)! < clock.now())
  }
  /** Without an answer the last figures stay, as long as they are of the same merchant or store, and of today. */
  function onRetGetHomeTradeUnity(summary?: TradeSummary, isOnItsWay = false) {
    const scope = currentScopeId()
    if (summary) transactionData.value = takingsOf(summary, clock.now())
    else if (scope !== shownScope || !hasTakings())
      transactionData.value = unknownTakings(isOnItsWay ? undefined : null)
    shownScope = scope
    currentShowName.value = scopeName()
    StoreUtils.userStore.setCurrentScTime(transactionData.value.scTime)
  }

  function onRetAdData(answer?: V2Answer<HomeAdverts | undefined>) {
    Object.assign(bannerConfig, { bannerData: [], addadData: [] })
    if (!answer?.data) return
    const { 3: floating, 4: banners, 7: blocks } = answer.data

    bannerConfig.bannerData = (banners ?? []).map((banner) => ({ ...banner, imgUrl: banner.advertImg }))
    for (const banner of bannerConfig.bannerData) reportAdvert('banner', banner, 'view')

    bannerConfig.floatWindowData = floating?.[0]
    if (floating?.[0]) reportAdvert('floating', floating[0], 'view')

    bannerConfig.addadData = blocks?.[0]?.appAdvertIncConfigList ?? []
    const [first] = bannerConfig.addadData
    if (first) reportAdvert('addad', { id: '1', title: '增值更多', url: first.moreUrl }, 'view')
    for (const { id, mainTitle, url } of bannerConfig.addadData)
      reportAdvert('addad', { id, title: mainTitle, url }, 'view')
  }

  const refreshHomePage = { onRetAdData, onRetGetHomeTradeUnity }
  return { currentShowName, transactionData, forgetTakings, bannerConfig, refreshHomePage }
}
