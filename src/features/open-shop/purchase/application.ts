import { decimal } from '@/core/money'
import type { OrderDetail, ServiceRecord } from '@/core/stores'
import { PHONE_REG } from '@/core/texts'
import { firstProblem } from '@/kit/forms'
import type { Position } from '@/platform/location'
import type { Package } from '../editions'
import { service } from '../requests'

/** What the merchant fills in; it begins as its service record. */
export type Form = ServiceRecord & Pick<OrderDetail, 'BUILDING_AREA'>

export const locationLine = ({ PROV_NAME, CITY_NAME, AREA_NAME }: OrderDetail) =>
  [PROV_NAME, CITY_NAME, AREA_NAME].filter(Boolean).join(' ')

export const merchantLines = ({ REF_NAME, CUST_ID }: OrderDetail) => [REF_NAME, CUST_ID].filter(Boolean).join('\n')

export interface AreaCodes {
  PRO_CODE?: string
  CITY_CODE?: string
  AREA_CODE?: string
  PRO_NAME?: string
  /** so spelt by the map and the backend */
  CTIY_NAME?: string
  AREA_NAME?: string
}

/** A place on the map in the form's words. The backend's names go before the map's. */
export const placeFields = (place: Position, area: AreaCodes): Form => ({
  PROV_NAME: area.PRO_NAME || place.PRO_NAME,
  CITY_NAME: area.CTIY_NAME || place.CTIY_NAME,
  AREA_NAME: area.AREA_NAME || place.AREA_NAME,
  PROV_ID: area.PRO_CODE,
  CITY_ID: area.CITY_CODE,
  AREA_ID: area.AREA_CODE,
  BUS_ADDR: place.address,
  LONGITUDE: place.longitude?.toString(),
  LATITUDE: place.latitude?.toString(),
})

export function problemOf(form: Form, isAgreed: boolean) {
  const { BUILDING_AREA, BUS_ADDR, PHONE = '', PROV_ID, CITY_ID, AREA_ID, LONGITUDE, LATITUDE } = form
  return firstProblem([
    [!decimal(BUILDING_AREA).gt(0), '请输入建筑面积'],
    [!BUS_ADDR?.trim(), '请输入详细地址'],
    [!PHONE, '请输入联系人手机号'],
    [!PHONE_REG.test(PHONE), '请输入正确的手机号'],
    // an empty text passes: the backend has such merchants
    [[PROV_ID, CITY_ID, AREA_ID, LONGITUDE, LATITUDE].some((part) => typeof part !== 'string'), '请选择地区'],
    [!isAgreed, '请阅读并同意协议'],
  ])
}

export const requestOf = (form: Form, bought: Package, isUpdate: boolean) => ({
  CUST_ID: form.CUST_ID,
  BILLING_MODEL: bought.billing,
  PROV_ID: form.PROV_ID,
  CITY_ID: form.CITY_ID,
  AREA_ID: form.AREA_ID,
  BUS_ADDR: form.BUS_ADDR,
  LONGITUDE: form.LONGITUDE,
  LATITUDE: form.LATITUDE,
  PHONE: form.PHONE,
  IS_UPD_PACKAGE: isUpdate ? '1' : '0',
  PACKAGE_ID: bought.id,
  BUILDING_AREA: form.BUILDING_AREA,
  ...service,
})
