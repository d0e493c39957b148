/*
 * Opens the detail page of a plate that has both a currency code and a URL; for one lacking
 * either, a short message appears instead.
 */
import { toastShort } from '@/platform/device'
import { app } from '@/platform/pages'

export interface Plate {
  CURRENCY_CODE?: string
  /** what its QR code says */
  URL?: string
  BUS_NAME?: string
  /** "0" enabled */
  CODE_STATUS?: string
  /** "1" bound */
  BIND_STATUS?: string
}

export function openPlate({ BUS_NAME, CURRENCY_CODE, URL }: Plate) {
  if (!CURRENCY_CODE || !URL) return toastShort('码牌异常')
  return app.open('pages/digital/CodeDetail', { query: { BUS_NAME, CURRENCY_CODE, URL } })
}
