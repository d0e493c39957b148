import type { AdminType, User } from './types.ts'

interface Right {
  authName: string
  /** the account types that can have it; without any, all */
  types?: AdminType[]
  /** the menus that only its holders have, and the writes that are refused to all others */
  opens?: string
}

/** A right that an owner gives to his staff, or takes from them. */
export interface Authority extends Right {
  authId: string
  /** "0" cannot be given or taken in the app, and is not shown there */
  editFlag?: '0'
  /** of the app's authorities with the same one, an account has one */
  groupFlag?: string
  /** the web menus that come with it */
  association?: string[]
  /** what the app asks for */
  powers?: string[]
  children?: Authority[]
}

export const managers: AdminType[] = ['02', '04', '07']

const linking = '/equip/ref /equipMerc/doLinkageOrUnLinkCode'
const refunding = 'TMR_JYGJ_ZJGL_TK /pay/billing/amountEstimate 600002 635001'

export const appRights: Authority[] = [
  { authId: 'A01', authName: '扫码收款', powers: ['SK_POWER'], opens: 'TMR_JYGJ_ZJGL_SMSK 620003' },
  { authId: 'A02', authName: '顾客信息', powers: ['CUSTOMER_POWER'], opens: '631020 631021' },
  {
    authId: 'A03',
    authName: '账单查询',
    powers: ['TXN_POWER'],
    association: ['M11'],
    opens: 'TMR_JYGJ_ZJGL_SSLS TMR_JYGJ_ZJGL_LSTJ TMR_JYGJ_ZJGL_TKJL',
  },
  { authId: 'A04', authName: '不可退款', groupFlag: 'refund' },
  { authId: 'A05', authName: '当日退款', groupFlag: 'refund', powers: ['DAY_REF_POWER'], opens: refunding },
  {
    authId: 'A06',
    authName: '任意退款',
    groupFlag: 'refund',
    powers: ['DAY_REF_POWER', 'REF_POWER'],
    association: ['M12', 'M13'],
    opens: refunding,
  },
  {
    authId: 'A07',
    authName: '经营报告',
    powers: ['REPORT_POWER'],
    association: ['M30'],
    opens: 'TMR_JYGJ_ZJGL_JYBB',
  },
  {
    authId: 'A08',
    authName: '添加员工',
    types: managers,
    powers: ['ADD_POWER'],
    association: ['M21'],
    opens: '/merchantStaff/roleListForSelect /merchantStaff/appSaveStaff',
  },
  {
    authId: 'A09',
    authName: '添加设备',
    types: ['04'],
    powers: ['ADD_EQUIP_POWER'],
    association: ['M22'],
    opens: `TMR_JYGJ_DPGL_MDSB /equipBind/bindMht /equipMerc/storeLinkageOrUnLinkCode 610008 610022 ${linking}`,
  },
  {
    authId: 'A10',
    authName: '收银台管理',
    types: managers,
    powers: ['CASH_POWER', 'POST_POWER'],
    opens: 'TMR_JYGJ_DPGL_SYT TMR_JYGJ_DPGL_SYTJB /equip/addEquipCashier 660121 660122',
  },
  {
    authId: 'A11',
    authName: '台牌管理',
    types: managers,
    powers: ['TP_POWER'],
    opens: `/equipMerc/updateEquipName /equipMerc/updatePosName /equipMerc/updateCodeAmts /equipMerc/updateRemarkInfo
      /equipMerc/doPrintConfigOper /equipMerc/operSpeakersDialect /equipMerc/operSpeakersPayWay
      /equip/equipMerc/updateUseLg /equip/equipMerc/insertOrUpdateMarketing /equip/equipMerc/deleteMarketing
      /equip/equipMerc/useMarketing ${linking}`,
  },
  {
    authId: 'A12',
    authName: '提现',
    types: ['02'],
    powers: ['TX_POWER'],
    opens: `TMR_JYGJ_ZJGL_JSTX /pay/billing/withdraw /risk/mhtD0Manage/applyD0 /risk/mhtD0Manage/closeD0
      /risk/mhtD0Manage/setD0WithDrawCfg /risk/mhtD0Manage/setRetainMoneyCfg /risk/mhtD0Manage/codePlateMhtD0Apply
      /risk/mhtD0Manage/faceOpenD0 /risk/mhtD0Manage/faceOpenD0Appeal`,
  },
  { authId: 'A13', authName: '消息通知', editFlag: '0' },
]

/** What comes with the type of an account. */
const ofTypes: Right[] = [
  {
    authName: '门店管理',
    types: ['02'],
    opens: 'TMR_JYGJ_DPGL_MDGL /merchantStore/saveStore /merchantStore/updateStore /merchantStore/bindings',
  },
  { authName: '结算记录', types: managers, opens: 'TMR_JYGJ_ZJGL_DZCX' },
  { authName: '交接班结算', types: managers, opens: '/merchant/handover/handoverAndSettle' },
]

export const rights: Right[] = [...appRights, ...ofTypes]

export const openTo = <R extends Right>(type: AdminType, rights: R[]) =>
  rights.filter(({ types }) => !types || types.includes(type))

type Holder = Pick<User, 'adminType' | 'roleIds'>

/** The app's authorities that count for this account; an owner has them all. */
const heldBy = ({ adminType, roleIds }: Holder) =>
  adminType === '00' ? appRights : openTo(adminType, appRights).filter(({ authId }) => roleIds.includes(authId))

/** The twelve powers, "0" or "1". */
export function powersOf(user: Holder) {
  const granted = heldBy(user).flatMap(({ powers = [] }) => powers)
  const all = appRights.flatMap(({ powers = [] }) => powers)
  return Object.fromEntries(all.map((power) => [power, granted.includes(power) ? '1' : '0']))
}

/** The name of the right that a menu, or a write, asks for and this user has not. */
export function missingRight(user: Holder, opened?: string) {
  if (!opened || user.adminType === '00') return
  const asked = rights.filter(({ opens = '' }) => opens.split(/\s+/).includes(opened))
  const held: Right[] = [...heldBy(user), ...openTo(user.adminType, ofTypes)]
  return asked.some((right) => held.includes(right)) ? undefined : asked[0]?.authName
}
