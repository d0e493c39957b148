/*
 * Serves the adverts of the home page, the splash advert and the partner's promotion. The adverts
 * lie in a table by position and may belong to a single account; a request filters them by login
 * name and then turns their "~" addresses into real ones. The partner's answers need no table:
 * they are built from the sandbox's origin and, for the popup, the login name.
 */
import { api } from '../handlers.ts'
import { table } from '../tables.ts'

interface Advert {
  id: string
  title?: string
  advertImg?: string
  url?: string
  /** the only account that sees it */
  account?: string
  appAdvertIncConfigList?: object[]
  /**
   * Lets flags such as `noShowFlag` and `showAdvertCount` pass through to the answer without being
   * declared.
   */
  [more: string]: unknown
}

/**
 * The position in this list makes the id, the booth and the page: the first gets "711", "1" and
 * `~/pages/services/1`, so a new order moves them all.
 */
const services = [
  ['生意贷', '凭流水申请，随借随还'],
  ['门店保险', '一天一元起'],
  ['进货分期', '先进货后付款'],
  ['税务管家', '按期提醒报税'],
]

/** By position: "2" popups, "3" floating, "4" banners, "7" value-added services. "~" is the address of the sandbox. */
const adverts = table<Record<string, Advert[]>>('adverts', () => ({
  2: [
    { id: '21', title: '打印纸免费领', advertImg: '~/images/adverts/paper.svg', url: '~/pages/paper', noShowFlag: '0' },
    { id: '22', title: '旺季收款有礼', advertImg: '~/images/adverts/season.svg', url: '~/pages/season' },
    { id: '23', title: '支付宝推广', url: 'otherAd://?type=zfb', showAdvertCount: '3' },
    { id: '24', title: '开店服务', url: 'ad://icloud/?adpid=1700000001', showAdvertCount: '3' },
  ].map((advert) => ({ showAdvertCount: '2', account: '13800017001', ...advert })),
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
}))

/** the splash advert's configuration, when there is one */
const splash = table<{ intervalMin: string; showCoutDaily: string; timePeriodList: object[] }[]>('splash', () => [])

/** The home page's adverts by position, with the sandbox's address in place of "~". */
api('/appAdvertApi/homePageAdvert', ({ user, db, origin }) => {
  // An advert without an account takes the user's own login name as default and so passes for
  // everybody.
  const seen = Object.entries(adverts(db)).map(([position, all]) => [
    position,
    all.filter(({ account = user.loginName }) => account === user.loginName),
  ])
  return JSON.parse(JSON.stringify(Object.fromEntries(seen)).replaceAll('"~/', `"${origin}/sandbox/`))
})

api('/appAdvertApi/openAppAdvert', ({ db }) => splash(db))

/** The partner's page for a banner; its popup shows with "0" only. */
api('/business/clueAli/promotionQuery', ({ origin }) => ({ popUrl: `${origin}/sandbox/pages/partner?from=banner` }))
api('/business/clueAli/indirectQuery', ({ user, origin }) => {
  if (user.loginName !== '13800017001') return { show: '1' }
  // The names on the left follow the order of the parts: `popBtnImg` ends in `partnerButton.svg`.
  const [popBodyImg, popBtnImg, popBrandImg] = ['Body', 'Button', 'Brand'].map(
    (part) => `${origin}/sandbox/images/adverts/partner${part}.svg`,
  )
  return { show: '0', popUrl: `${origin}/sandbox/pages/partner?from=popup`, popBodyImg, popBtnImg, popBrandImg }
})
