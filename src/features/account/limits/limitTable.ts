import { decimal } from '@/core/money'
import { businesses, isOpenIn, type Block, type Business, type QuotaRecord } from '@/features/merchants/quota'
import icon_sked_bbtx from '@/theme/pictures/icon_sked_bbtx.svg'
import icon_sked_djk from '@/theme/pictures/icon_sked_djk.svg'
import icon_sked_jjk from '@/theme/pictures/icon_sked_jjk.svg'
import icon_sked_skze from '@/theme/pictures/icon_sked_skze.svg'
import smzeIcon from '@/theme/pictures/smzeIcon.svg'
import wxIcon from '@/theme/pictures/wxIcon.svg'
import ysfIcon from '@/theme/pictures/ysfIcon.svg'
import zfbIcon from '@/theme/pictures/zfbIcon.svg'

interface Section {
  typeName: string
  icon: string
  /** of one payment, a day and a month; "" where there is no such limit */
  fields: string[]
  /** the same for credit cards, which the others cannot be set below */
  creditFields?: string[]
}
interface Tab extends Business {
  tabTitle: string
  /** set while an application that changes this tab is under review */
  auditFlag: string
  sections: Section[]
}

const periods = ['单笔', '单日', '单月']
const fieldsOf = (head: string) => [`${head}Limit`, `${head}DayLimit`, `${head}MonthLimit`]

/** Every limit there is: the pages, the application and its records all follow this table. */
const limitTable: Tab[] = [
  {
    tabTitle: '扫码交易',
    ...businesses.scan,
    // in spite of its name
    auditFlag: 'posLimitAuditFlag',
    sections: [
      { typeName: '微信', icon: wxIcon, fields: fieldsOf('t'), creditFields: fieldsOf('tDj') },
      { typeName: '支付宝', icon: zfbIcon, fields: fieldsOf('a'), creditFields: fieldsOf('aDj') },
      { typeName: '云闪付', icon: ysfIcon, fields: fieldsOf('u') },
      { typeName: '扫码总额', icon: smzeIcon, fields: ['', 'qrTotalDay', 'qrTotalMonth'] },
    ],
  },
  {
    tabTitle: '刷卡交易',
    ...businesses.card,
    auditFlag: 'cardLimitAuditFlag',
    sections: [
      { typeName: '借记卡', icon: icon_sked_jjk, fields: fieldsOf('inDebit') },
      { typeName: '贷记卡', icon: icon_sked_djk, fields: fieldsOf('inCredit') },
      { typeName: '刷卡总额', icon: icon_sked_skze, fields: ['', 'posTotalDay', 'posTotalMonth'] },
    ],
  },
  {
    tabTitle: '笔笔提现',
    ...businesses.withdrawal,
    auditFlag: 'withdrawLimitAuditFlag',
    sections: [{ typeName: '提现', icon: icon_sked_bbtx, fields: ['singMaxTxamt', 'dayMaxTxamt', 'monthMaxTxamt'] }],
  },
]

export interface LimitItem {
  titleName: string
  /** its field in the record */
  uploadKeyStrAfter: string
  /** the limit in force; "" when there is none */
  uploadKeyStrPreValue: string
  /** what is applied for, without commas; "" when it is to stay */
  changevalue: string
  /** the limit for credit cards, where there is one */
  topTopTitleName?: string
  topTopLimitValue?: string
}
export interface LimitSection {
  typeName: string
  icon: string
  itemArr: LimitItem[]
}
export interface LimitTab {
  tabTitle: string
  block: Block
  canEdit: boolean
  sectionModelArr: LimitSection[]
}

function filled({ tabTitle, block, auditFlag, sections }: Tab, quota: QuotaRecord, applied: QuotaRecord): LimitTab {
  const limits = quota[block] ?? {}
  const item = (field: string, period: string, creditField = ''): LimitItem => ({
    titleName: `${period}最高额度`,
    uploadKeyStrAfter: field,
    uploadKeyStrPreValue: limits[field] ?? '',
    changevalue: applied[block]?.[field] ?? '',
    ...(!decimal(limits[creditField]).eq(0) && {
      topTopTitleName: `${period}贷记卡最高限额`,
      topTopLimitValue: limits[creditField],
    }),
  })
  const sectionModelArr = sections.map(({ typeName, icon, fields, creditFields }) => ({
    typeName,
    icon,
    itemArr: fields.flatMap((field, i) => (field ? item(field, periods[i]!, creditFields?.[i]) : [])),
  }))
  return { tabTitle, block, canEdit: limits[auditFlag] !== '0', sectionModelArr }
}

const tabsOfCLine = limitTable.filter(({ block }) => block === 'tranLimitParam')

/** The C line always has its two tabs. What was applied for `earlier` fills the tabs that can be changed. */
export const buildLimitTabs = (isCLine: boolean, quota: QuotaRecord, earlier?: QuotaRecord | null) =>
  (isCLine ? tabsOfCLine : limitTable.filter(isOpenIn(quota))).map((tab) => {
    const plain = filled(tab, quota, {})
    return plain.canEdit && earlier ? filled(tab, quota, earlier) : plain
  })

/** Of a record: only the limits that `after` names, each beside what it was before. */
export const appliedTabs = (isCLine: boolean, before: QuotaRecord, after: QuotaRecord): LimitTab[] =>
  (isCLine ? tabsOfCLine : limitTable)
    .map((tab) => filled(tab, before, after))
    .map((tab) => ({
      ...tab,
      sectionModelArr: tab.sectionModelArr
        .map((section) => ({ ...section, itemArr: section.itemArr.filter((item) => item.changevalue) }))
        .filter(({ itemArr }) => itemArr.length),
    }))
