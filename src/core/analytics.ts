/*
 * Gathers events about the use of the app and posts them as JSON in batches. The public methods
 * shape their events and hand them to `track`, which drops them until `init` has run, and
 * otherwise queues them. The first event in an empty queue starts the timer for `send`, which
 * posts the whole queue. The started flag, the current user and the queue are shared by the
 * module, so `login` and `logout` affect only events recorded later.
 */
import { http } from '@/platform/http'
import { storage } from '@/platform/storage'
import { system } from '@/platform/system'
import { settings } from '@/settings'
import { appTheme } from '@/theme'
import { clock } from './clock'
import { useKeyValueStore, useUserStore } from './stores'

interface Advert {
  advertId: string
  advertName: string
  advertType: string
  advertUrl: string
  adAction: 'view' | 'click' | 'close'
}

/**
 * A function, so that the values are read when an event is recorded. An event's own property wins
 * over one of the same name here.
 */
const common = () => ({ API_ENV: settings.environment, APP_VERSION: system.appVersion, app_platform: 'tmr-app' })

/**
 * Sent at sign-in for everybody but owners, whose LOGIN_TYPE is "0".
 */
const staffProperties = [
  'ROLE_TYPE',
  'SK_POWER',
  'TXN_POWER',
  'TX_POWER',
  'REF_POWER',
  'REPORT_POWER',
  'ADD_POWER',
  'POST_POWER',
  'CASH_POWER',
] as const

let isStarted = false
let user = ''
let waiting: object[] = []

/** Nothing is recorded before the user has agreed to it, which starts the client. */
function track(event: string, properties: object) {
  if (!isStarted) return
  // One timer a batch: events at 0 and 2 seconds leave together at 3, and one at 4 seconds leaves
  // at 7.
  if (!waiting.length) setTimeout(send, 3000)
  const app = settings.analytics.id
  // User and time are fixed now, not when the batch leaves, as the user may have signed out by
  // then.
  waiting.push({ app, event, user, time: clock.stamp(), properties: { ...common(), ...properties } })
}

function send() {
  const body = JSON.stringify(waiting)
  // Emptied before the request, so that events recorded meanwhile start a batch and a timer of
  // their own.
  waiting = []
  http.post(settings.analytics.receiver, { headers: { 'content-type': 'application/json' }, body }).catch(() => {})
}

/** Events for the acquirer's statistics, sent in batches. A lost batch troubles nobody; no secret is ever in one. */
export const analytics = {
  init() {
    if (isStarted) return
    // Must be set before the next line, or `track` would drop APP_INSTALL. It also keeps a second
    // call from adding another error listener.
    isStarted = true
    if (!storage.get('analytics')) track('APP_INSTALL', {})
    storage.set('analytics', 'installed')
    // the message of an error may quote data, so only its kind and its place are told
    addEventListener('error', ({ error, filename, lineno, colno }) =>
      track('APP_CRASH', { kind: error?.name, place: `${filename}:${lineno}:${colno}` }),
    )
  },

  login() {
    const old = useUserStore()
    const isOwner = old.LOGIN_TYPE === '0'
    // Set first, so that the USER event already bears the new name.
    user = old.CUST_LOGIN
    track('USER', {
      username: old.CUST_LOGIN,
      reg_id: useKeyValueStore().getStore('JGCLIENTID'),
      show_pvr: old.SHOW_PVR,
      show_kmt: old.SHOW_KMT,
      ...(!isOwner && Object.fromEntries(staffProperties.map((name) => [name, old[name]]))),
    })
  },
  logout() {
    user = ''
  },

  pageEvent(name: string, path: string) {
    // The query is cut off, since it may carry data: `/v2/pages/home/index?a=1` is told as
    // `/v2/pages/home/index`.
    if (path) track('PAGE_EVENT', { name, route: path.split('?')[0] })
  },
  clickAdEvent({ advertType, advertId, advertName, advertUrl, adAction }: Advert) {
    track('AD_EVENT', {
      ad_type: advertType,
      ad_id: advertId,
      ad_title: advertName,
      ad_url: advertUrl,
      ad_action: adAction,
    })
  },
  PAEvent({ PA_MERID, PA_ACTION }: { PA_MERID: string; PA_ACTION: string }) {
    track('PA_EVENT', { pa_merid: PA_MERID, pa_channel: `${appTheme.appName}APP`, pa_action: PA_ACTION })
  },
  clickAccessView({ menukey }: { menukey: string }) {
    if (menukey) track('ACCESS_VIEW_EVENT', { menukey })
  },
}
