import { hideLoading, showLoading, toast } from '@/platform/feedback'
import { requestLocation, requestLocationMap, type Position } from '@/platform/location'
import { isPermitted } from './isPermitted'

type Failed = (why: string) => unknown

function waitFor(request: typeof requestLocation, failed?: Failed) {
  showLoading({ title: '加载中' })
  return new Promise<Position | undefined>((success) =>
    request({
      success,
      fail(why) {
        failed?.(why)
        success(undefined)
      },
    }),
  ).finally(hideLoading)
}

/** Where the phone is, once that is permitted. Undefined: a toast has said why there is no position. */
export const findPosition = () => waitFor(requestLocation, toast)

/** Undefined: the user has refused the permission, or the map has given no place; `failed` then hears its words. */
export async function pickOnMap(failed?: Failed) {
  if (await isPermitted('LOCATION')) return waitFor(requestLocationMap, failed)
}
