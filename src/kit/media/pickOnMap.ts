import { hideLoading, showLoading } from '@/platform/feedback'
import { requestLocationMap, type Position } from '@/platform/location'
import { isPermitted } from './isPermitted'

/** Undefined: the user has refused the permission, or the map has given no place; `failed` then hears its words. */
export async function pickOnMap(failed?: (why: string) => unknown) {
  if (!(await isPermitted('LOCATION'))) return
  showLoading({ title: '加载中' })
  return new Promise<Position | undefined>((success) =>
    requestLocationMap({
      success,
      fail(why) {
        failed?.(why)
        success(undefined)
      },
    }),
  ).finally(hideLoading)
}
