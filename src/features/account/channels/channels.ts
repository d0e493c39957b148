import type { ResultState } from '@/kit/rows'
import wxIcon from '@/theme/pictures/wxIcon.svg'
import zfbIcon from '@/theme/pictures/zfbIcon.svg'

const wechat = { name: '微信', icon: wxIcon, color: '#02AE48' }
const alipay = { name: '支付宝', icon: zfbIcon, color: '#1578FF' }
export type Channel = typeof wechat

/** "1" is WeChat, "2" Alipay. */
export const channelOf = (type?: string): Channel => (type === '1' ? wechat : alipay)

/** Where a merchant's authentication with one channel stands. */
export interface Standing {
  custId?: string
  /** who must authenticate */
  name?: string
  /** the merchant's number with the channel */
  thirdMercid?: string
  applyStatus?: string
  /** "1": authorised, whatever the application says */
  authStatus?: string
}

/** "certify" leads to the channel's own authentication, "certifyByCode" to that with the channel code. */
export type Action = 'submit' | 'refresh' | 'certify' | 'certifyByCode' | 'leave'
type Offer = [text: string, action: Action]

export interface AuthView {
  mark?: ResultState
  title?: string
  lines: string[]
  /** it is the turn of the person in charge, who is named and offered the code */
  awaitsPerson?: boolean
  button: Offer
  link?: Offer
}

const retry = { button: ['重试', 'submit'], link: ['使用渠道码自主认证', 'certifyByCode'] } satisfies Partial<AuthView>
const refresh: Offer = ['刷新申请结果', 'refresh']

const failed = (how: string): AuthView => ({
  mark: 'failed',
  title: '认证失败',
  lines: [`申请单已${how}，请联系客户经理处理`, '待客户经理重新发起申请后，可点击重试'],
  ...retry,
})

const awaiting = (channel: string, task: string, verb: string): AuthView => ({
  mark: 'wait',
  title: `待${task}`,
  lines: [`点击并前往${channel}进行${task}操作`],
  awaitsPerson: true,
  button: [`前往${channel}${verb}`, 'certify'],
  link: ['查询认证结果', 'refresh'],
})

const views = (channel: string): Record<string, AuthView | undefined> => ({
  '00': {
    mark: 'warn',
    title: '未申请',
    lines: ['认证申请未发起，请联系客户经理处理', '待发起申请后，可点击重试'],
    ...retry,
  },
  '01': {
    mark: 'wait',
    title: '申请中',
    lines: ['申请过程预计5分钟，请稍后刷新', '如仍不能操作请咨询在线客服'],
    button: refresh,
  },
  '02': awaiting(channel, '实名认证', '认证'),
  '03': awaiting(channel, '账户验证', '验证'),
  '04': { mark: 'done', title: '开通成功', lines: [], button: ['完成', 'leave'] },
  '05': failed('驳回'),
  '06': failed('冻结'),
  '07': failed('作废'),
})

const statusOf = ({ applyStatus, authStatus }: Standing) => (authStatus === '1' ? '04' : applyStatus || '00')

export const isAuthenticated = (standing: Standing) => statusOf(standing) === '04'

/** A status that we do not know claims nothing, and can be asked for again. */
export const authView = (standing: Standing, { name }: Channel): AuthView =>
  views(name)[statusOf(standing)] ?? { lines: [], button: refresh }
