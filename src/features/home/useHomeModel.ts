import type { Ref } from 'vue'
import { Api, type V2Answer } from '@/core/api'
import { StoreUtils, useKeyValueStore } from '@/core/stores'
import { countUnread } from '@/features/messages/unread'
import { isAllId } from '@/kit/choice/scope'
import { inTime } from '@/kit/submitting/inTime'
import { whileLoading } from '@/platform/feedback'
import { pages, usePage } from '@/platform/pages'
import { loadUserContext } from '@/shell/userContext'
import type { PopupEntry } from './dialogs/popups'
import type { Brought } from './dialogs/useHomeDialogs'
import { useTradeSummary, type TradeSummary } from './tradeSummary'
import type { HomeAdverts } from './useHomeData'

/** What the page does with the answers; undefined is one that has not come. */
export interface HomeHandlers {
  onRetAdData: (answer?: V2Answer<HomeAdverts>) => unknown
  onRetGetHomeTradeUnity: (summary?: TradeSummary, isOnItsWay?: boolean) => unknown
  onRetDialogs: (brought: Brought) => unknown
}

const quiet = { hideLoading: true }
const orNone = <Answer>(request: Promise<Answer>) => request.catch(() => undefined)

/** The requests that fill the home page: all of them, or the trades alone. */
export function useHomeModel() {
  const page = usePage()
  const { userStore } = StoreUtils
  const { request } = Api
  const adverts = request.useReqAppAdvertApiHomePageAdvert<HomeAdverts>(quiet)
  const splash = request.useReqOpenAppAdvert(quiet)
  const popup = request.useGetUnifyPopup<PopupEntry[] | undefined>(quiet)
  const multiPopup = request.useGetunifyMultiPopup<PopupEntry[] | undefined>(quiet)
  const askTrades = useTradeSummary()

  /** The user waits for the takings, but not for long: then he goes on, and they follow. */
  async function refresh(pulled: Ref<boolean>, handlers: HomeHandlers) {
    const loaded = inTime(load(pulled, handlers).then(() => true))
    // after a slow switch he is elsewhere by now
    const isOver = await (pages().at(-1)?.id === page.id ? whileLoading(loaded) : loaded)
    if (!isOver && !page.gone) handlers.onRetGetHomeTradeUnity(undefined, true)
  }

  let newest = 0
  /** A later one takes over from one that still waits; it ends, and `pulled` becomes false, with the takings. */
  async function load(pulled: Ref<boolean>, handlers: HomeHandlers) {
    const mine = ++newest
    countUnread()
    await loadUserContext()

    const { switchFlag, currentCustId: custId, currentStoreId: storeId } = userStore
    const isForAll = isAllId(custId) && isAllId(storeId)
    const popups = isForAll
      ? multiPopup.runAsync()
      : popup.runAsync(switchFlag === '0' ? { custId } : { custId, storeId })
    const extras = Promise.all([
      orNone(adverts.runAsync()),
      orNone(splash.runAsync({ platformType: '10', mobileType: '2' })),
      orNone(popups),
    ])
    await queryGetHomeTradeUnity(handlers.onRetGetHomeTradeUnity)
    if (mine !== newest) return
    pulled.value = false

    // neither the takings nor the user wait for adverts
    void extras.then(([advertAnswer, splashAnswer, popupAnswer]) => {
      const isOver = () => mine !== newest || page.gone
      if (isOver()) return
      handlers.onRetAdData(advertAnswer)
      useKeyValueStore().setStore('splash-ad', JSON.stringify(splashAnswer ?? {}))
      handlers.onRetDialogs({ adverts: advertAnswer?.data?.[2], popups: popupAnswer, isForAll, isOver })
    })
  }

  async function queryGetHomeTradeUnity(callback: HomeHandlers['onRetGetHomeTradeUnity']) {
    const summary = await askTrades()
    if (!page.gone) callback(summary)
  }

  return { refresh, queryGetHomeTradeUnity }
}
