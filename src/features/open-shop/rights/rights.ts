import type { IconName } from '@/theme/icons'
import { EditionType, isSecondProductLine, isTrial, type Edition } from '../editions'
import { ServiceStatus } from '../states'

export type RightDetailType = 'property' | 'accident' | 'fee' | 'credit' | 'instalment' | 'discount'

/** A right in a few words, around the figure that stands out. */
export type Headline = [before: string, figure?: string, after?: string]

interface Right {
  title: string
  /** its name in two short lines */
  short: [title: string, subTitle: string]
  icon: IconName
  badge?: string
  /** the trial lacks it */
  isPaidOnly?: boolean
  /** the insurer grants it */
  isCover?: boolean
  headline: (edition: Edition) => Headline
  /** where the landing page has words of its own */
  pitch?: (edition: Edition) => Headline
}

const cover = ({ save_money }: Edition) => `${save_money}万元`
const freeCount = (before: string, { fee_free_count }: Edition): Headline => [before, fee_free_count, '笔/月']

function insuredAgainst(edition: Edition) {
  if (isTrial(edition)) return '火灾爆炸可赔'
  return edition.type === EditionType.type_sj ? '自然灾害可赔' : '自然灾害可赔 赔经营中断损失'
}

/** In the order in which they are shown. */
export const openShopRights: Record<RightDetailType, Right> = {
  property: {
    title: '店铺财产保障',
    short: ['店铺', '财产保险'],
    icon: 'store',
    badge: '赠',
    isCover: true,
    headline: (edition) => [
      '累计最高',
      cover(edition),
      edition.coversInterruption ? `赔偿 ${edition.per_day_money}经营中断损失` : '赔偿',
    ],
    pitch: (edition) => [`${insuredAgainst(edition)} 累计最高`, cover(edition), '赔偿'],
  },
  accident: {
    title: '顾客意外保障',
    short: ['顾客', '意外保障'],
    icon: 'staff',
    badge: '赠',
    isPaidOnly: true,
    isCover: true,
    headline: () => ['累计最高', '6000元', '赔偿'],
  },
  fee: {
    title: '免收单手续费',
    short: ['免收单', '手续费'],
    icon: 'slip',
    badge: '免费',
    headline: (edition) => freeCount('100元以内交易 最高', edition),
    pitch: (edition) => (isTrial(edition) ? openShopRights.fee.headline(edition) : freeCount('最高', edition)),
  },
  credit: { title: '信贷息费减免', short: ['信贷', '息费减免'], icon: 'settle', headline: () => ['热门信贷产品可享'] },
  instalment: {
    title: '顾客消费分期免息',
    short: ['顾客消费', '分期免息'],
    icon: 'report',
    headline: () => ['业绩提升 先到先得'],
  },
  discount: {
    title: '顾客支付立减',
    short: ['顾客', '支付立减'],
    icon: 'coupon',
    isPaidOnly: true,
    headline: () => ['微信/支付宝'],
  },
}

export interface RightRow extends Pick<Right, 'title' | 'icon' | 'badge'> {
  kind: RightDetailType
  line: Headline
  taps?: boolean
  arrow?: boolean
}

/** The landing page only tells; before the purchase a right opens its rules; in a term, its page. */
export type Place = 'landing' | 'choice' | 'term'

export function rightRow(kind: RightDetailType, edition: Edition): RightRow {
  const { title, icon, badge, headline } = openShopRights[kind]
  return { kind, title, icon, badge, line: headline(edition) }
}

/** `status` is that of the term: once it is terminated nothing can be claimed. */
export function rightRows(edition: Edition, place: Place, status?: string): RightRow[] {
  const kinds = (Object.keys(openShopRights) as RightDetailType[]).filter(
    (kind) => !(openShopRights[kind].isPaidOnly && isTrial(edition)),
  )
  return kinds.map((kind) => {
    const { pitch, isCover } = openShopRights[kind]
    const row = rightRow(kind, edition)
    if (place === 'landing') return { ...row, line: pitch?.(edition) ?? row.line }
    const hasPage = kind === 'credit' ? !isSecondProductLine : !(isCover && status === ServiceStatus.terminated)
    return { ...row, taps: hasPage || place === 'choice', arrow: hasPage }
  })
}
