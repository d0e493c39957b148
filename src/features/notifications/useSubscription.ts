/*
 * Reads how a WeChat user receives trade notices and offers two changes to it: ending the account
 * binding and flipping the official account's push. The state is loaded by `askState` whenever the
 * page shows. Both submits take the subscription they act on, and on success write a changed copy
 * of it into the same record.
 */
import { reqGMPushAccountUnbind, reqGMTradePushState, reqGMTradePushSwitch } from '@/core/old-api'
import { useRecord } from '@/kit/reading'
import { useSubmit } from '@/kit/submitting'
import { quietly } from '@/platform/feedback'
import { onShow } from '@/platform/pages'

export interface Subscription {
  /** to the official account, as the WeChat user `openId` */
  isBound: boolean
  openId?: string
  /** the official account tells of trades */
  isPushing: boolean
  /** the mini program does */
  isSubscribed: boolean
}

/**
 * In each of the three flags "0" means yes; any other value, or none at all, reads as false.
 */
async function askState(): Promise<Subscription> {
  type State = Partial<Record<'BIND' | 'TRANSACTION_PUSH' | 'APPLET_TRANSACTION_PUSH' | 'OPEN_ID', string>>
  const state = await reqGMTradePushState.request<State>()
  return {
    isBound: state.BIND === '0',
    openId: state.OPEN_ID,
    isPushing: state.TRANSACTION_PUSH === '0',
    isSubscribed: state.APPLET_TRANSACTION_PUSH === '0',
  }
}

/** Binding and subscribing happen in WeChat, so the state is asked for at every return. */
export function useSubscription() {
  const state = useRecord(askState, { manual: true })
  onShow(state.refresh)

  const { submit: unbind } = useSubmit(
    ({ openId }: Subscription) => reqGMPushAccountUnbind.request({ OPEN_ID: openId, STATUS: '1' }),
    {
      ask: {
        title: '温馨提示',
        content: '解除绑定账号后，公众号/小程序将不在接收交易通知！如您有需要接收交易通知您可重新进行绑定。',
        align: 'left',
        confirmText: '解绑',
      },
      // Without a binding there is no push either, so both flags fall together while `openId`
      // stays.
      done: (_, before) => state.setNewer({ ...before, isBound: false, isPushing: false }),
      unknown: () => quietly(state.reload),
    },
  )

  // `SWITCH` carries the wanted state, not the present one: with the push on it sends "1", which
  // `askState` reads as off.
  const { submit: turnPush } = useSubmit(
    ({ isPushing }: Subscription) => reqGMTradePushSwitch.request({ PUSH_TYPE: '0', SWITCH: isPushing ? '1' : '0' }),
    {
      check: ({ isSubscribed }) =>
        isSubscribed && { title: '需关闭小程序订阅交易推送后，再开启公众号交易推送', duration: 2000 },
      done(_, before) {
        state.setNewer({ ...before, isPushing: !before.isPushing })
        return state.refresh()
      },
      unknown: () => quietly(state.reload),
    },
  )
  return { state, unbind, turnPush }
}
