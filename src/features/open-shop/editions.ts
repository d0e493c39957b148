export const EditionType = { type_ty: 1, type_bz: 2, type_sj: 3, type_zx: 4 } as const

export const BillingMode = { month: '1', year: '2' } as const
export type BillingMode = (typeof BillingMode)[keyof typeof BillingMode]

/** The second product line has another name in the agreements, and no credit product. */
export const isSecondProductLine: boolean = false

export interface Edition {
  type: number
  type_name: string
  type_tip: string
  /** the property cover, in 10,000 yuan */
  save_money: string
  /** the most that is paid for a day on which business is interrupted */
  per_day_money: string
  /** only then is `per_day_money` shown */
  coversInterruption?: boolean
  /** transactions without a fee, each month */
  fee_free_count: string
  /** prices in yuan */
  month: string
  year: string
}

export const trial: Edition = {
  type: EditionType.type_ty,
  type_name: '体验版',
  type_tip: '免费体验1个月',
  save_money: '5',
  per_day_money: '0元/天',
  fee_free_count: '10',
  month: '0',
  year: '0',
}

export const standard: Edition = {
  type: EditionType.type_bz,
  type_name: '标准版',
  type_tip: '小本经营 安全又省心',
  save_money: '15',
  per_day_money: '100元/天',
  coversInterruption: true,
  fee_free_count: '30',
  month: '25',
  year: '288',
}

export const editionPricesNoTrial: Edition[] = [
  standard,
  {
    type: EditionType.type_sj,
    type_name: '升级版',
    type_tip: '服务升级 安心升级',
    save_money: '45',
    per_day_money: '200元/天',
    fee_free_count: '50',
    month: '35',
    year: '388',
  },
  {
    type: EditionType.type_zx,
    type_name: '尊享版',
    type_tip: '尊享服务 Solvenna',
    save_money: '55',
    per_day_money: '200元/天',
    coversInterruption: true,
    fee_free_count: '80',
    month: '45',
    year: '488',
  },
]

export const openShopEditions = [trial, ...editionPricesNoTrial]

/** As they are offered: the trial has words in place of its prices. */
export const editionPrices = [{ ...trial, month: '首月', year: '免费体验' }, ...editionPricesNoTrial]

/** One that the backend knows and this app does not: better no figures than those of another. */
const unknown: Edition = {
  type: 0,
  type_name: '',
  type_tip: '',
  save_money: '',
  per_day_money: '',
  fee_free_count: '',
  month: '',
  year: '',
}

export const editionOf = (version?: string | number, otherwise = unknown) =>
  openShopEditions.find(({ type }) => type === Number(version)) ?? otherwise

export const isTrial = ({ type }: Edition) => type === trial.type

/** What follows an edition when it is renewed or bought again: there is one trial only. */
export const sequelOf = (edition: Edition) => (isTrial(edition) ? standard : edition)

export const trialTerms = '新用户首月免费，当月22-26日自动续费，次月升级为标准版，续费前可随时取消。'

export const periodOf = (billing?: string) => (billing === BillingMode.year ? '年' : '月')

/** By edition: the id by month, and the id by year. */
const openShopPackageIds: Record<number, string[]> = {
  [EditionType.type_ty]: ['0001'],
  [EditionType.type_bz]: ['0002', '0003'],
  [EditionType.type_sj]: ['0004', '0005'],
  [EditionType.type_zx]: ['0006', '0007'],
}

/** What can be bought of an edition. */
export interface Package {
  id: string
  name: string
  billing: BillingMode
  price: string
}

export const packagesOf = (edition: Edition) =>
  (openShopPackageIds[edition.type] ?? []).map((id, isYearly): Package => {
    const billing = isYearly ? BillingMode.year : BillingMode.month
    const name = `${edition.type_name}-${isTrial(edition) ? '单' : '包'}${periodOf(billing)}`
    return { id, name, billing, price: isYearly ? edition.year : edition.month }
  })

/** `running` is the edition that is to be upgraded, if one is. */
export const editionsOffered = (isNewUser: boolean, running?: Edition) =>
  (running ? isTrial(running) : isNewUser) ? editionPrices : editionPricesNoTrial

/** In an upgrade the running edition and the trial can only be looked at. */
export const canTake = (chosen: Edition, running?: Edition) =>
  !running || (chosen.type !== running.type && !isTrial(chosen))
