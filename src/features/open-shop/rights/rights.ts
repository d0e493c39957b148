import type { IconName } from '@/theme/icons'
import { EditionType, isSecondProductLine, isTrial, type Edition } from '../editions'
import { ServiceStatus } from '../states'

export type RightDetailType =
  | 'detailType_ccbz' // the cover of the store's property
  | 'detailType_gkywbz' // the cover of customers' accidents
  | 'detailType_msd' // acquiring without fees
  | 'detailType_xdxf' // relief on credit
  | 'detailType_gkxf' // customers' instalments without interest
  | 'detailType_gklj' // a discount on customers' payments

/** A right in a few words, around the figure that stands out. */
export type Headline = [before: string, figure?: string, after?: string]

interface Right {
  name: string
  /** its name in two short lines */
  title: string
  subTitle: string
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
  detailType_ccbz: {
    name: '店铺财产保障',
    title: '店铺',
    subTitle: '财产保险',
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
  detailType_gkywbz: {
    name: '顾客意外保障',
    title: '顾客',
    subTitle: '意外保障',
    icon: 'staff',
    badge: '赠',
    isPaidOnly: true,
    isCover: true,
    headline: () => ['累计最高', '6000元', '赔偿'],
  },
  detailType_msd: {
    name: '免收单手续费',
    title: '免收单',
    subTitle: '手续费',
    icon: 'slip',
    badge: '免费',
    headline: (edition) => freeCount('100元以内交易 最高', edition),
    pitch: (edition) =>
      isTrial(edition) ? openShopRights.detailType_msd.headline(edition) : freeCount('最高', edition),
  },
  detailType_xdxf: {
    name: '信贷息费减免',
    title: '信贷',
    subTitle: '息费减免',
    icon: 'settle',
    headline: () => ['热门信贷产品可享'],
  },
  detailType_gkxf: {
    name: '顾客消费分期免息',
    title: '顾客消费',
    subTitle: '分期免息',
    icon: 'report',
    headline: () => ['业绩提升 先到先得'],
  },
  detailType_gklj: {
    name: '顾客支付立减',
    title: '顾客',
    subTitle: '支付立减',
    icon: 'coupon',
    isPaidOnly: true,
    headline: () => ['微信/支付宝'],
  },
}

export interface RightRow extends Pick<Right, 'name' | 'icon' | 'badge'> {
  kind: RightDetailType
  line: Headline
  taps?: boolean
  arrow?: boolean
}

/** The landing page only tells; before the purchase a right opens its rules; in a term, its page. */
export type Place = 'landing' | 'choice' | 'term'

export function rightRow(kind: RightDetailType, edition: Edition): RightRow {
  const { name, icon, badge, headline } = openShopRights[kind]
  return { kind, name, icon, badge, line: headline(edition) }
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
    const hasPage =
      kind === 'detailType_xdxf' ? !isSecondProductLine : !(isCover && status === ServiceStatus.terminated)
    return { ...row, taps: hasPage || place === 'choice', arrow: hasPage }
  })
}
