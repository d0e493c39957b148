/*
 * Holds the detailed rules of the service as one flat list of blocks, in reading order, with the
 * five benefits built by a small helper.
 */
import type { Block } from '@/kit/rows'
import { settings } from '@/settings'
import { JumpHelper } from '../JumpHelper'
import { bold, pending } from './wording'

const { company, insurer } = settings.openShop

/**
 * Each further argument becomes a block of its own, so pieces of one sentence must be passed
 * together in an array. Callers spread the result to keep the list flat.
 */
const service = (name: string, description: string, ...rules: Block[]): Block[] => [[bold(name)], description, ...rules]
const pendingRules = `1. ${pending('具体规则')}`

/**
 * The link hands over gotoServiceAgree uncalled, so the jump happens on a tap and not at load.
 */
export const serviceRules: Block[] = [
  'Solvenna服务以邀请的方式逐步开放，本细则适用于受邀用户。',
  { title: '一、服务概述' },
  '本服务有四种套餐：新用户体验版、标准版、升级版、尊享版。',
  '体验版包含店铺财产保障、收单手续费减免、商户信贷息费减免、顾客消费分期免息；标准版、升级版、尊享版另含顾客支付立减。',
  { title: '二、新用户体验' },
  '1. 从未付费开通过本服务的商户，首月免费。',
  ['2. ', bold('开通体验版时，同时开通自动续费。')],
  '3. 每个商户号仅可体验一次。',
  '4. 商户违反规则的，体验资格将被取消。',
  { title: '三、各项服务的规则' },
  ...service('（一）店铺财产保障', '为商户的店铺财产提供保障。', `1. 本项服务由${insurer}承保。`, [
    '2. 详见',
    { text: '《保险条款和重要说明》', tap: JumpHelper.gotoServiceAgree },
    '。',
  ]),
  ...service(
    '（二）收单手续费减免',
    '服务有效期内，每月有一定笔数的交易免收手续费。',
    '1. 每笔交易不超过100元。',
    '2. 手续费实时减免。',
    ['3. ', bold('至月底未使用的减免，于月底失效。')],
  ),
  ...service('（三）商户信贷息费减免', '商户可享信贷产品的息费减免。', pendingRules),
  ...service('（四）顾客消费分期免息', '顾客以分期付款时，可享免息。', pendingRules),
  ...service('（五）顾客支付立减', '顾客以微信、支付宝付款时，可享立减。', pendingRules),
  { title: '四、其他' },
  `1. 本服务由${company}运营。`,
  `2. ${pending('违规行为')}`,
  `3. ${pending('不可抗力')}`,
  `4. ${pending('服务内容的变更')}`,
]
