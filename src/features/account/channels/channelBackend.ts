import { Api } from '@/core/api'
import { webModuleRequest, type GatewayAnswer } from '@/core/gateway'
import { noWords } from '@/core/refusal'
import { readMerchant } from '@/features/merchants/merchantInfo'
import { showToast } from '@/platform/feedback'
import type { Standing } from './channels'

/** Whatever answers for one merchant and one channel. It tells the user of its failures. */
interface ChannelBackend {
  type: string
  load: () => Promise<Standing | undefined>
  /** asks the channel itself; what the answer does not tell stays as it is shown */
  refresh: (shown: Standing) => Promise<Standing | undefined>
  submit: () => Promise<unknown>
  /** the way into the channel's app: "0" to its authentication, "1" to that with the channel code */
  certify: (authType: '0' | '1') => Promise<{ type?: string | number; url?: string }>
  /** the address of the code to scan */
  picture: () => Promise<string | undefined>
}

function throughApi(custId: string, type: string): ChannelBackend {
  const { refreshApplyStatus, submitAuth, selfCertification, useReqQueryAppletPic } = Api.request
  const asked = { custId, type }
  return {
    type,
    async load() {
      const info = await readMerchant(custId, { type: ['1', '2', '3', '8'] })
      if (!info || (type !== '1' && type !== '2')) return
      const channel = type === '1' ? 'wx' : 'zfb'
      const { merMainInfo, merchantBakInfo: channels = {} } = info
      return {
        custId,
        name: merMainInfo?.pmName,
        thirdMercid: channels[`${channel}ThirdMercid`],
        applyStatus: channels[`${channel}ApplyStatus`],
        authStatus: channels[`${channel}AuthStatus`],
      }
    },
    async refresh(shown) {
      const { data } = await refreshApplyStatus<Standing | undefined>().runAsync(asked)
      return data && { ...shown, applyStatus: data.applyStatus, authStatus: data.authStatus }
    },
    submit: () => submitAuth().runAsync(asked),
    async certify(authType) {
      const { runAsync } = selfCertification<{ type?: number; url?: string } | undefined>()
      return (await runAsync({ ...asked, authType })).data ?? {}
    },
    async picture() {
      const { runAsync } = useReqQueryAppletPic<{ appletPic?: string } | undefined>()
      return (await runAsync({ ...asked, applyId: '' })).data?.appletPic
    },
  }
}

function throughGateway(DATA: string, TYPE: string): ChannelBackend {
  const call = <Name extends string>(code: string, more?: object) =>
    webModuleRequest<Record<Name, string>>({ DATA, TYPE, ...more }, code).catch((failure: GatewayAnswer) => {
      showToast({ title: failure.RSPMSG || noWords, duration: 2000 })
      throw failure
    })

  async function load() {
    type Name = 'CUST_ID' | 'MAGER_NAME' | 'WX_MERCID' | 'ZFB_MERCID' | 'AUTH_STATUS' | 'AUTH_STATE'
    const answer = await call<Name>('634014')
    return {
      custId: answer.CUST_ID,
      name: answer.MAGER_NAME,
      thirdMercid: TYPE === '1' ? answer.WX_MERCID : answer.ZFB_MERCID,
      applyStatus: answer.AUTH_STATUS,
      authStatus: answer.AUTH_STATE,
    }
  }
  return {
    type: TYPE,
    load,
    refresh: load,
    submit: () => call('634013'),
    certify: (AUTH_TYPE) =>
      call<'TYPE' | 'URL'>('634017', { AUTH_TYPE }).then((answer) => ({ type: answer.TYPE, url: answer.URL })),
    picture: () => call<'APPLET_PIC'>('634015').then((answer) => answer.APPLET_PIC),
  }
}

/** By a page's query: whoever brings a token is served by the gateway alone. */
export const channelBackend = ({ DATA, TYPE, custId = '', type = '' }: Partial<Record<string, string>>) =>
  DATA ? throughGateway(DATA, TYPE ?? type) : throughApi(custId, type)
