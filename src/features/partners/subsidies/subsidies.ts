/*
 * Turns a subsidy record into the lines and quota blocks of the list card and of the detail page.
 * Both pages split by `isBank`, as a bank's activity has a usable quota where others show what is
 * used. The card leaves out quotas that add nothing, and blocks that end up empty; the detail
 * keeps its blocks and puts a dash for what is missing. Amounts stay strings until they are
 * formatted, and quotas are compared by their whole yuan.
 */
import { formatDateOrEmpty } from '@/core/dates'
import { decimal, formatAmount, formatTenThousand } from '@/core/money'
import { codeText, type CodeTable, type Figure } from '@/kit/rows'

/** One merchant's part in an activity that subsidises its fees. Each quota is followed by what is used of it. */
export interface SubsidyRecord {
  custId?: string
  refName?: string
  btId?: string
  period?: string
  isBankSubsidy?: string
  btStatus?: string
  beginDate?: string
  endDate?: string
  /** who pays for it */
  discountFlag?: string
  totalSubsidy?: string
  subTotalSubsidy?: string
  txamtTotalSubsidy?: string
  subTotalTxamt?: string
  monthTotalSubsidy?: string
  subMonthTotalSubsidy?: string
  txamtMonthSubsidy?: string
  subMonthTxamt?: string
  /** of a bank's activity */
  usableQuota?: string
  monthStatTime?: string
  monthEndTime?: string
}

/** Quotas, under the days that they count for. */
export interface QuotaBlock {
  days?: string
  figures: Figure[]
}

export const states: CodeTable = { 0: ['已生效', 'good'], 2: ['待生效', 'wait'], 1: ['已失效', 'quiet'] }
/**
 * The order is spelled out because an object's integer keys are enumerated in ascending order,
 * which would put 1 before 2.
 */
export const stateChips = {
  title: '补贴状态',
  items: ['0', '2', '1'].map((value) => ({ value, text: codeText(states, value) })),
}

export const isBank = (record: SubsidyRecord) => record.isBankSubsidy === '1'

/**
 * A quota of this many yuan or more counts as unlimited.
 */
const noLimit = 99_999_999
/** Quotas go by their whole yuan. One that is empty is neither limited nor unlimited, and equals no other. */
const whole = (quota = '') => parseInt(quota, 10)
/** A quota without a limit says nothing beside one that has a limit. */
const isTelling = (quota?: string, other?: string) => !!quota && !(whole(quota) >= noLimit && whole(other) < noLimit)

/**
 * Only '' gives the dash. An undefined amount parses to NaN, which is not at the limit, and goes
 * on to be formatted as 0.00.
 */
export const listAmount = (amount?: string) =>
  amount === '' ? '-' : whole(amount) >= noLimit ? '不限' : formatAmount(amount)

const listDays = (...ends: (string | undefined)[]) => ends.map((end) => formatDateOrEmpty(end, 'YYYY-MM-DD')).join('至')

export const cardLines = (record: SubsidyRecord) => [
  `商户编号：${record.custId ?? ''}`,
  `${isBank(record) ? '银行活动编号' : '活动编号'}：${record.btId ?? ''}`,
  `活动时间：${listDays(record.beginDate, record.endDate)}`,
]

/**
 * Builds both variants and picks one at the end. In each, a total quota is weighed against its
 * monthly counterpart, amounts against amounts and trades against trades.
 */
export function cardBlocks(r: SubsidyRecord): QuotaBlock[] {
  const figure = (label: string, amount?: string) => ({ label: `${label}(元)`, value: listAmount(amount) })
  // A quota and its used part come or go together. With a total of 99999999 and 5000 a month, the
  // total is left out; with no monthly quota it stays and reads as unlimited.
  const pair = (label: string, quota?: string, used?: string, other?: string) =>
    isTelling(quota, other) ? [figure(label, quota), figure('已使用', used)] : []
  // A monthly quota equal to the total would only repeat it, as 50.9 does beside 50. Two missing
  // ones are not equal, since NaN differs from itself, but `pair` then drops the missing quota.
  const monthly: typeof pair = (label, quota, used, total) =>
    whole(quota) === whole(total) ? [] : pair(label, quota, used, total)

  const ordinary = [
    {
      figures: [
        ...pair('总补贴额度', r.totalSubsidy, r.subTotalSubsidy, r.monthTotalSubsidy),
        ...pair('总交易额度', r.txamtTotalSubsidy, r.subTotalTxamt, r.txamtMonthSubsidy),
      ],
    },
  ]
  // The usable quota is shown in any case, so a bank's card has at least its first block. A total
  // of '' is left out, not shown as a dash.
  const bank = [
    { figures: [...(r.totalSubsidy ? [figure('总补贴额度', r.totalSubsidy)] : []), figure('可用额度', r.usableQuota)] },
    {
      days: `月统计时间：${listDays(r.monthStatTime, r.monthEndTime)}`,
      figures: [
        ...monthly('月补贴额度', r.monthTotalSubsidy, r.subMonthTotalSubsidy, r.totalSubsidy),
        ...monthly('月交易额度', r.txamtMonthSubsidy, r.subMonthTxamt, r.txamtTotalSubsidy),
      ],
    },
  ]
  // A block without figures goes as a whole, so no month heading stands over nothing.
  return (isBank(r) ? bank : ordinary).filter(({ figures }) => figures.length)
}

/**
 * A code outside this table reads as "无" in the detail.
 */
const funders = { 1: '服务商补贴', 2: '公司补贴', 11: '落地机构补贴' }

export const detailLines = (record: SubsidyRecord) => [
  `商户编号：${record.custId ?? ''}`,
  `补贴类型：${codeText(funders, record.discountFlag, '无')}`,
  `${isBank(record) ? '银行活动编号' : '活动ID'}：${record.btId ?? ''}`,
]

export function detailAmount(amount?: string) {
  if (!amount) return '-'
  // The border itself stays in yuan: "99999.99" reads 99,999.99元, "100000" reads 10.00万元.
  return decimal(amount).gt('99999.99') ? `${formatTenThousand(amount)}万元` : `${formatAmount(amount)}元`
}

/**
 * The text is cut, not parsed: "2026-01-01 00:00:00" gives "2026-01-01". That relies on ends that
 * begin with a dashed date; an absent end becomes a dash.
 */
const detailDays = (...ends: (string | undefined)[]) => ends.map((end) => end?.slice(0, 10) ?? '-').join('至')

/**
 * Unlike the card, this does not weigh total against monthly quotas: an ordinary record gets both
 * blocks with all four pairs.
 */
export function detailBlocks(r: SubsidyRecord): QuotaBlock[] {
  const days = `活动时间：${detailDays(r.beginDate, r.endDate)}`
  if (isBank(r)) {
    // Here "-" also stands for no total. A bank's amounts are shown as they come, with the unit in
    // the label.
    const total = r.totalSubsidy && r.totalSubsidy !== '-' ? [{ label: '总补贴额度(元)', value: r.totalSubsidy }] : []
    return [{ days, figures: [...total, { label: '可用额度(元)', value: r.usableQuota || '-' }] }]
  }
  // What is used counts only beside a quota: without one, `quota && used` is empty and both
  // figures read as a dash, even if 5 is recorded as used.
  const pair = (label: string, quota?: string, used?: string) => [
    { label, value: detailAmount(quota) },
    { label: '已使用', value: detailAmount(quota && used) },
  ]
  return [
    {
      days,
      figures: [
        ...pair('总补贴额度', r.totalSubsidy, r.subTotalSubsidy),
        ...pair('总交易额度', r.txamtTotalSubsidy, r.subTotalTxamt),
      ],
    },
    {
      days: `月统计时间：${r.monthStatTime && r.monthEndTime ? detailDays(r.monthStatTime, r.monthEndTime) : '-'}`,
      figures: [
        ...pair('月补贴额度', r.monthTotalSubsidy, r.subMonthTotalSubsidy),
        ...pair('月交易额度', r.txamtMonthSubsidy, r.subMonthTxamt),
      ],
    },
  ]
}
