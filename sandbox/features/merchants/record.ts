/*
 * Answers what the app asks about a single merchant and lets its owner rename it. Every handler
 * goes through `merchantOf`, which refuses a merchant outside the user's scope. The record is put
 * together from the merchant's row, its profile and its onboarding dossier. Both queries lay out
 * their parts under codes and merge those asked for into one flat answer. Rates are the usual
 * ones, overlaid by the profile's.
 */
import { storesOf } from '../../data/scope.ts'
import type { Merchant } from '../../data/types.ts'
import { api, masked, notices, type SignedIn } from '../../handlers.ts'
import { cardFlags } from '../account/card.ts'
import { dossierOf } from '../onboarding/dossiers.ts'
import { privateFields, recordOf } from '../onboarding/records.ts'
import { expiring } from './certificates.ts'
import { spendToken } from './changeTokens.ts'
import { merchantOf, mustBeOwner, profileOf } from './profiles.ts'

/** The sections of a merchant's record, each under the code that asks for it. */
function sectionsOf({ db, user, origin }: SignedIn, merchant: Merchant): Record<string, object> {
  const { custId, busName, refName, usrStatus } = merchant
  const { notThrowReason, custStatus, channels, bankSelfReportInfo } = profileOf(db, merchant)
  const { merCommonInfo, merMainInfo, merSettleInfo, merOtherInfo } = recordOf(dossierOf(db, merchant), origin)
  // Counted within the user's scope, so two users may get different numbers for the same merchant.
  const stores = storesOf(db, user).filter((store) => store.custId === custId).length
  return {
    1: {
      merCommonInfo: {
        ...{ ...merCommonInfo, busName, refName, usrStatus, notThrowReason, custStatus },
        currentAdminType: user.adminType,
        storeInfo: stores ? `${stores}家门店` : '',
        agentName: '深圳市前海汇通商务服务有限公司',
        manName: '黄志成',
        manPhone: '13900002468',
      },
    },
    2: { merMainInfo },
    3: { merSettleInfo: { ...merSettleInfo, ...merchant.account } },
    5: { merOtherInfo },
    8: { merchantBakInfo: { ...channels, bankSelfReportInfo } },
  }
}

api('/mhtmanger/queryMerchantInfoSecret', (context) => {
  const sections = sectionsOf(context, merchantOf(context))
  const codes: string[] = context.p.type ?? context.p.types ?? []
  // A code without a section gives undefined, which `Object.assign` skips. Masking comes after the
  // merge, so it covers whichever sections were chosen.
  return masked(Object.assign({}, ...codes.map((code) => sections[code])), privateFields)
})

api('/mhtmanger/queryMerUserShowByTypes', (context) => {
  const { db, now, p } = context
  const merchant = merchantOf(context)
  const groups: Record<string, object> = {
    2: { isCertExpireTypeList: expiring(db, merchant, now) },
    ...cardFlags(db, merchant),
    4: { isManagerShow: merchant.custPlatType === 'B' ? '1' : '0' },
  }
  // Types ["2", "4"] give one object with both `isCertExpireTypeList` and `isManagerShow`.
  return Object.assign({}, ...(p.types as string[]).map((code) => groups[code]))
})

api('/mhtmanger/updateMerChantName', (context) => {
  const { db, p } = context
  mustBeOwner(context)
  const merchant = merchantOf(context)
  const refName: string = p.refName ?? ''
  if (!refName.trim()) return notices(['商户简称不能为空'])
  // The merchant itself is left out, so keeping its present name is no clash.
  if (db.merchants.some((other) => other !== merchant && other.refName === refName))
    return notices(['该名称已被其他商户使用', '可在名称后加上地名或分店名'])
  // Spent only once the name has passed, so a refused name leaves the token for another try; and
  // before the change, so a bad token changes nothing.
  spendToken(context)
  merchant.refName = refName
  // a small merchant has no registered name beside it
  if (profileOf(db, merchant).busType === '4') merchant.busName = refName
})

const usualRates = {
  wxRate: '0.38',
  wxCreditRate: '',
  aliRate: '0.38',
  ylCreditNorRate: '0.60',
  ylCreditMicroRate: '0.38',
  ylDebitNorRate: '0.50',
  ylDebitMicroRate: '0.38',
  bankDebitNorRate: '0.50',
  bankCreditNorRate: '0.60',
  bankDebitNorUpFee: '20',
}
const ratesOf = (context: SignedIn) => profileOf(context.db, merchantOf(context)).rates

// The merchant's own rates come second and win: 拾光咖啡南山店 gets wxRate 0.30, keeps aliRate 0.38 and
// has a dyRate besides.
api('/mhtmanger/getMerchantRateInfo', (context) => ({ ...usualRates, ...ratesOf(context) }))
api('/risk/areaWhite/justCheckNationWide', (context) => ({
  num: ratesOf(context).dyRate && context.p.payChannel === '04' ? '1' : '0',
}))
