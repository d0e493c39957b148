/*
 * Asks the backend before a page opens, and picks or fills the page from the answer. Each opener
 * hands `gate` a request and a step that gets the answer's data. Renewal and renaming share
 * `withChangeToken`, which passes a token on to the page; limits and daily cut look at the record
 * itself to decide where to go.
 */
import { Api } from '@/core/api'
import { gate } from '@/kit/reading'
import { toast } from '@/platform/feedback'
import { app } from '@/platform/pages'
import { nameLabel, type MerchantInfo } from './merchantInfo'
import { businesses, isOpenIn, type QuotaRecord } from './quota'

/** What a page needs to change a merchant once. */
export interface ChangeToken {
  custId: string
  incomingToken: string
}

/** Every change of a merchant's data begins here. */
export const withChangeToken = (custId: string, open: (token: ChangeToken) => unknown) =>
  gate(
    () => Api.request.useReqUpdatePreCheck<Partial<ChangeToken> | undefined>().runAsync({ custId, updateFlag: '1' }),
    (data) => open({ custId, incomingToken: data?.incomingToken ?? '' }),
  )

export const openRenewal = (custId: string) =>
  withChangeToken(custId, (args) => app.open('v2/pages/mine/mineMerchant/certificationUpdate/index', { args }))

/**
 * Both refusals come before the token is asked for. Any status but "2" is refused, a missing one
 * too, so a record without `merCommonInfo` ends at the second toast.
 */
export function openRename({ merCommonInfo: { custId = '', usrStatus, busType, refName } = {} }: MerchantInfo) {
  if (usrStatus === '1') return toast('商户信息审核中，不可修改')
  if (usrStatus !== '2') return toast(`商户未审核通过无法修改${nameLabel(busType)}`)
  return withChangeToken(custId, (token) =>
    app.open('v2/pages/mine/mineMerchant/changeMerName', { args: { ...token, busType, refName } }),
  )
}

interface LimitOptions {
  prodLineId?: string
  /** "1": the limits are only shown */
  isFromStore?: '1'
  /** what was applied for before, to apply again */
  oldSubData?: object | null
}

/**
 * One open business is enough: with `posLimitSp` "1" and `tranLimitSp` "0", scan is open and the
 * page opens. A line other than "C", or none, leads to the B page.
 */
export const openLimitPages = (custId: string, { prodLineId, isFromStore, oldSubData = null }: LimitOptions = {}) =>
  gate(
    () => Api.request.useReqQuotaQuery<QuotaRecord | undefined>().runAsync({ custId }),
    (quota = {}) => {
      if (!Object.values(businesses).some(isOpenIn(quota))) return toast('该商户当前暂未开通任何业务，无法进行操作！')
      return app.open(`v2/pages/mine/mineMerchant/changeLimit/${prodLineId === 'C' ? 'c' : 'b'}ChangeLimit`, {
        query: { CUST_ID: custId, isFromStore },
        args: { openStatusEntity: quota, oldSubData },
      })
    },
  )

/**
 * The number of keys decides: `{}` and undefined have none and lead to the application, `{ scTime:
 * '05' }` has one and leads to the change page.
 */
export const openDailyCut = (custId: string) =>
  gate(
    () => Api.request.useReqGetDayCutConfig<object | undefined>().runAsync({ custId }),
    (dailyCutConfig) =>
      Object.keys(dailyCutConfig ?? {}).length
        ? app.open('v2/pages/mine/mineMerchant/dailyCut/dailyCutChange', { args: { custId, dailyCutConfig } })
        : app.open('v2/pages/mine/mineMerchant/dailyCut/dailyCutApply', { query: { custId } }),
  )
