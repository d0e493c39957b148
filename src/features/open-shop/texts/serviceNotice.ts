/*
 * Holds the service notice, with its articles kept apart from their numbering. The clauses are
 * plain data, and the exported list is flattened from them at load, giving each article a title
 * block followed by its numbered clauses.
 */
import type { Block } from '@/kit/rows'
import { bold, customerService, pending, us, versionLines } from './wording'

type Clause = string | ReturnType<typeof bold>

/**
 * The order of the keys sets the article numbers, so a new article must go in its place and the
 * numeral in each later title must follow.
 */
const articles: Record<string, Clause[]> = {
  '一、协议双方': [`本须知的一方为${us}。`, '另一方为商户（以下简称“您”），以商户号为准。'],
  '二、定义': [
    '本服务：指Solvenna服务。',
    '正式套餐：指按月或按年开通的套餐。',
    '新用户体验：指新用户为期一个月的免费体验。',
    pending('自动续费'),
    '服务细则：指《Solvenna服务细则》。',
    pending('合作方及合作方服务'),
  ],
  '三、服务内容': [
    '开通前，请您核对服务内容。',
    '店铺财产保障自本服务生效时开始。',
    bold('服务费从您的收单结算款中扣除；扣费失败的，视为取消。'),
    '服务费如有调整，将提前公告。',
    '变更套餐的，自下一个计费周期起生效。',
    bold('本服务一经开通，不予退费，列明的情形除外。'),
    pending('可以退费的情形'),
  ],
  '四、自动续费': [
    bold('体验版自动续费后转为标准版。'),
    `您可以在APP内本服务的开通记录页关闭自动续费，也可以联系${customerService}关闭。`,
    '我司将在扣费前5日通知您。',
  ],
  '五、合作方服务': ['本条内容待发布'],
  '六、风险与责任': ['本条内容待发布'],
  '七、责任限制': [bold('我司承担的责任，以您已支付的服务费为限。')],
  '八、本须知的变更': ['本条内容待发布'],
  '九、服务的中止与终止': [bold('服务中止或终止的，已支付的服务费不予退还。')],
  '十、违约': ['本条内容待发布'],
  '十一、其他': ['通知', '反馈渠道', '条款的可分割性', '争议解决', '公平原则'].map(pending),
}

/**
 * Both indexes start at zero, hence the added ones: the first clause of the third article gets
 * "3.1 ".
 */
export const serviceNotice: Block[] = [
  ...versionLines,
  '更新日期：2024年12月1日\n生效日期：2024年12月1日',
  { title: '温馨提示' },
  [
    '欢迎使用Solvenna服务。请您在使用前阅读本须知。',
    bold('您购买或使用本服务，即表示接受本须知。'),
    `如有疑问，请联系${customerService}。`,
  ],
  ...Object.entries(articles).flatMap(([title, clauses], article) => [
    { title },
    ...clauses.map((clause, n) => [`${article + 1}.${n + 1} `, clause]),
  ]),
]
