import type { Moment } from '../../time.ts'

/** In its texts "~/" is the address of the sandbox. */
export interface Message {
  flowId: string
  categoriesCode: string
  title: string
  guidePrompt: string
  /** 1: `guidePrompt` is HTML */
  guidePromptType?: number
  sendTime: string
  /** "0" unread, "1" read */
  readedStatus: string
  url?: string
  extras?: object
  /** HTML; with it the message leads to the notice page */
  content?: string
  /** what it is about is behind this menu: who lacks that does not get it */
  menu?: string
  /** pops up on the home page while it is unread */
  popsUp?: boolean
}

export const categories = [
  { categoriesCode: 'system_notice', categoriesName: '系统公告', icon: 'notice' },
  { categoriesCode: 'settle_notice', categoriesName: '结算通知', icon: 'settle' },
  { categoriesCode: 'service_notice', categoriesName: '服务通知', icon: 'service' },
  { categoriesCode: 'activity_notice', categoriesName: '活动消息', icon: 'coupon' },
]

/** Unread, sent in the morning so many days ago. */
export const sent = (now: Moment, days: number, flowId: string, categoriesCode: string) => ({
  flowId,
  categoriesCode,
  sendTime: now.subtract(days, 'day').format('YYYY-MM-DD 09:30:00'),
  readedStatus: '0',
})

const printing = `<p>尊敬的商户：</p>
<p>小票云打印现已上线。将云打印机与收款码牌关联后，<b>每笔收款自动出票</b>，无需守在收银台。</p>
<img src="~/images/adverts/printing.svg" alt="小票云打印上线" width="702">
<table><tr><th>机型</th><th>纸宽</th><th>联网方式</th></tr>
<tr><td>P58</td><td>58毫米</td><td>Wi-Fi、4G</td></tr><tr><td>P80</td><td>80毫米</td><td>Wi-Fi、网线</td></tr></table>
<p>设置方法请见<a href="~/pages/printing">使用说明</a>。</p>`

/** Three are unread, and none pops up. */
export const everybodysMessages = (now: Moment): Message[] => [
  {
    ...sent(now, 1, 'N1001', 'system_notice'),
    title: '小票云打印上线公告',
    guidePrompt: '小票云打印现已上线。将云打印机与收款码牌关联后，每笔收款自动出票，无需守在收银台。',
    content: printing,
  },
  {
    ...sent(now, 12, 'N1002', 'system_notice'),
    readedStatus: '1',
    title: '关于防范冒充客服诈骗的提示',
    guidePromptType: 1,
    guidePrompt:
      '<p>近期有不法分子冒充客服，以“退还押金”“下调费率”为由骗取商户资金。</p><p>我们<b>不会</b>向您索要短信验证码、登录密码或管理密码，也不会要求您向个人账户转账。</p><p>如接到此类电话，请立即挂断，并通过App内的在线客服核实。如已造成损失，请保留通话和转账记录，及时报警。</p>',
  },
  ...Array.from({ length: 25 }, (_, i) => ({
    ...sent(now, i + 1, `S${1001 + i}`, 'settle_notice'),
    readedStatus: i ? '1' : '0',
    menu: 'TMR_JYGJ_ZJGL_DZCX',
    title: '日账单已生成',
    guidePrompt: `您${now.subtract(i + 2, 'day').format('M月D日')}的账单已生成，可在结算记录中核对。`,
  })),
  {
    ...sent(now, 3, 'V1001', 'service_notice'),
    title: '新手指引：三步设置收款语音播报',
    guidePrompt: '绑定云音箱、连接网络、关联码牌，收款到账即时播报，忙时也不漏单。',
    url: '~/pages/guide',
  },
]
