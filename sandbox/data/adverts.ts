/*
 * Builds the adverts as lists under numeric keys, of which 2 is there but empty. Each call makes
 * new objects, so a change to one result doesn't reach the next.
 */
import type { Advert } from './types.ts'

/**
 * The order counts: the first entry gets id 711, booth 1 and the page services/1.
 */
const services = [
  ['生意贷', '凭流水申请，随借随还'],
  ['门店保险', '一天一元起'],
  ['进货分期', '先进货后付款'],
  ['税务管家', '报税提醒不漏期'],
]

/** "~" is the address of the sandbox. */
export const adverts = (): Record<string, Advert[]> => ({
  2: [],
  3: [
    {
      id: '31',
      title: '开店礼包',
      advertImg: '~/images/adverts/gift.svg',
      url: '~/pages/gift',
      account: '13800000002',
    },
  ],
  4: [
    { id: '41', title: '小票云打印上线', advertImg: '~/images/adverts/printing.svg', url: '~/pages/printing' },
    { id: '42', title: '支付宝推广', advertImg: '~/images/adverts/promotion.svg', url: 'otherAd://?type=zfb' },
  ],
  7: [
    {
      id: '71',
      appAdvertIncConfigList: services.map(([mainTitle, subheading], i) => ({
        id: String(711 + i),
        booth: String(i + 1),
        mainTitle,
        subheading,
        url: `~/pages/services/${i + 1}`,
        moreUrl: '~/pages/services',
      })),
    },
  ],
})
