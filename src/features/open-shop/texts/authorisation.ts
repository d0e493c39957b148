/*
 * Holds the merchant's authorisation as a list of blocks, put together once at load from the
 * shared wording and the configured names.
 */
import type { Block } from '@/kit/rows'
import { settings } from '@/settings'
import { bold, customerService, pending, us, versionLines } from './wording'

const { company, insurer, insurerProvider } = settings.openShop

/**
 * An inner array keeps differently styled pieces in one paragraph. The clause numbers are typed by
 * hand, so inserting a clause means renumbering those after it.
 */
export const authorisation: Block[] = [
  ...versionLines,
  { title: '重要提示' },
  [
    `尊敬的商户：本授权书是您允许${us}向第三方提供您的商户信息的授权。`,
    bold('请您仔细阅读，其中限制我司责任或您的权利的条款以粗体标示。'),
  ],
  `您在平台上勾选或点击同意，即表示同意本授权书。如您不同意或有疑问，请联系${customerService}。`,
  pending('查询、更正、删除信息及撤回同意的方式'),
  { title: `致${company}` },
  [
    bold(
      `本商户同意贵司将必要的商户信息提供给${insurer}（以下简称“保险公司”）及其技术服务方${insurerProvider}，以便本商户投保保险公司面向小微企业的组合保险产品。`,
    ),
  ],
  [
    '1. 授权的信息包括：',
    bold('工商登记信息（含商户名称）、经营地址（具体到门牌号）、法定代表人身份证号码。'),
    '是否承保由保险公司自行决定。保险公司应妥善保管上述信息，并可将其用于市场调研。',
  ],
  '2. 授权期限自签署之日起，至保险服务结束之日止。',
  pending('授权的查询与撤回'),
  ['3. ', bold('因保险公司的产品产生的争议，由本商户与保险公司解决。')],
  '4. 本授权书独立于其他任何协议。',
  `5. ${pending('法律法规或监管要求的变化')}`,
  `6. ${pending('信息安全的局限')}`,
  ['7. ', { ...bold(pending('争议的管辖法院与适用法律')), underlined: true }],
  { title: '商户声明' },
  '本条内容待发布',
  '特此授权。',
]
