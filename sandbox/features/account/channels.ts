/*
 * Runs a merchant's authentication with the payment channels through two entrances, the app's API
 * and the gateway codes. The first finds the merchant by the sign-in, the second by a token; both
 * then use the same operations, which write straight into the profile's `channels`, so each
 * entrance sees what the other did. An application and the authorisation are separate states:
 * asking about the first moves it on, certifying sets the second.
 */
import type { Db, Merchant } from '../../data/types.ts'
import { api, guestApi, refuse, type Guest, type SignedIn } from '../../handlers.ts'
import { table } from '../../tables.ts'
import { merchantOf, profileOf } from '../merchants/profiles.ts'
import { dossierOf } from '../onboarding/dossiers.ts'
import { recordOf } from '../onboarding/records.ts'

/** A merchant's authentication with WeChat ("1") or Alipay ("2"). Both ways in work on its profile. */
function authentication(db: Db, merchant: Merchant, type: string) {
  // The comparison is strict, so a number 1 or 2 is refused too; the type has to arrive as text.
  if (type !== '1' && type !== '2') throw refuse('150701', '渠道类型有误')
  const { channels } = profileOf(db, merchant)
  // The prefix picks the fields: type "2" works on `zfbApplyStatus`, `zfbAuthStatus` and
  // `zfbThirdMercid`.
  const name = type === '1' ? 'wx' : 'zfb'
  // `as const` keeps the exact field name in the type, which lets the compiler check the access to
  // `channels`.
  const status = `${name}ApplyStatus` as const
  const authorised = `${name}AuthStatus` as const
  const isOpen = !!channels[`${name}ThirdMercid`]
  function mustBeOpen() {
    if (!isOpen) throw refuse('150702', '该通道尚未开通')
  }
  return {
    state: () => ({ applyStatus: channels[status], authStatus: channels[authorised] }),
    submit() {
      mustBeOpen()
      // Any status from "01" to "04" blocks another application; "00", for one, lets it through.
      if (['01', '02', '03', '04'].includes(channels[status])) throw refuse('150703', '认证申请已提交，请勿重复提交')
      channels[status] = '01'
    },
    /** the channel has accepted an application by the time that it is asked */
    advance() {
      // Only "01" moves, so asking again and again leaves a later status alone.
      if (channels[status] === '01') channels[status] = '02'
    },
    /** whoever is sent to the channel's app passes there */
    certify() {
      // Only an open channel is required; whether an application was submitted plays no part.
      mustBeOpen()
      channels[authorised] = '1'
      return type === '1' ? 'weixin://dl/business/?t=sandbox' : 'alipays://platformapi/startapp?appId=sandbox'
    },
    picture: (origin: string) => (isOpen ? `${origin}/sandbox/images/merchants/appletCode.png` : ''),
  }
}

const asked = (context: SignedIn) => authentication(context.db, merchantOf(context), context.p.type)

api('/mhtReportManagement/submitAuth', (context) => asked(context).submit())
api('/mhtReportManagement/refreshApplyStatus', (context) => {
  // The operations use the enclosing variables and not `this`, so they can be taken out of the
  // object. `advance` must run before `state`, which reads the status when called.
  const { advance, state } = asked(context)
  advance()
  return state()
})
api('/mhtReportManagement/selfCertification', (context) => ({
  type: Number(context.p.type),
  url: asked(context).certify(),
}))
api('/mhtReportManagement/queryAppletPic', (context) => ({ appletPic: asked(context).picture(context.origin) }))

/** What the gateway takes in place of a sign-in. `hasJustSubmitted`: its next read is no refresh yet. */
export const gatewayTokens = table<{ DATA: string; custId: string; hasJustSubmitted?: boolean }[]>(
  'gatewayTokens',
  () => [],
)

function byToken({ db, p }: Guest) {
  const token = gatewayTokens(db).find(({ DATA }) => DATA === p.DATA)
  // Without a token the number is undefined and no merchant is found, so one refusal covers an
  // unknown token and a merchant that is gone.
  const merchant = db.merchants.find(({ custId }) => custId === token?.custId)
  if (!token || !merchant) throw refuse('150704', '链接已失效，请重新进入')
  return { token, merchant, ...authentication(db, merchant, p.TYPE) }
}

guestApi('634013', (context) => {
  const { token, submit } = byToken(context)
  // A refused submission throws here, before the token is marked.
  submit()
  token.hasJustSubmitted = true
})
guestApi('634014', (context) => {
  const { token, merchant, advance, state } = byToken(context)
  // After a submission the first read reports "01" and clears the mark; the second moves the
  // status on and reports "02".
  if (!token.hasJustSubmitted) advance()
  token.hasJustSubmitted = false
  const { channels } = profileOf(context.db, merchant)
  return {
    MAGER_NAME: recordOf(dossierOf(context.db, merchant), context.origin).merMainInfo.pmName,
    CUST_ID: merchant.custId,
    WX_MERCID: channels.wxThirdMercid,
    ZFB_MERCID: channels.zfbThirdMercid,
    AUTH_STATUS: state().applyStatus,
    AUTH_STATE: state().authStatus,
  }
})
guestApi('634015', (context) => ({ APPLET_PIC: byToken(context).picture(context.origin) }))
guestApi('634017', (context) => ({ TYPE: context.p.TYPE, URL: byToken(context).certify() }))
