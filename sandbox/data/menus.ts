import { managers, missingRight } from './rights.ts'
import type { User } from './types.ts'

interface MenuNode {
  menuAccess: string
  menuName: string
  menuPath: string
  component: string
  frameworkType: string
  clickFlag: string
  handlerType: string
  menuId: string
  icon: string
  children: MenuNode[]
}

/**
 * A line is a node under the one that is set further in: key|name|icon|route or web address|marks.
 * An icon is one of the app's, a file of pictures/, or the code of a picture that the app brings.
 * Marks: "?" asks the backend before it opens, "!" opens even when that refuses, "m" is for managers and owners, "o" for owners only.
 * A menu that rights.ts names is there only for those who hold the right.
 */
const lines = `
TMR_SY|首页
  TMR_SY_CYFW|常用服务
    TMR_JYGJ_ZJGL_SMSK|扫码收款|collect|/pages/workbenches/pay/index|?
    TMR_JYGJ_ZJGL_TK|退款|refund|/pages/workbenches/refund/refundSearch/refundSearch
    TMR_JYGJ_ZJGL_DZCX|结算记录|settle|/v2/pages/workbenches/withdrawal/index|?
    TMR_JYGJ_DPGL_SBGL|收款码|qrcode|/v2/pages/workbenches/deviceManagement/index
    TMR_JYGJ_ZJGL_JYBB|经营报告|report|/h5_project/operating-report/index
TMR_JYGJ|经营工具
  TMR_JYGJ_ZJGL|资金管理
    TMR_JYGJ_ZJGL_SMSK|扫码收款|collect|/pages/workbenches/pay/index|?
    TMR_JYGJ_ZJGL_SSLS|实时流水|tools/live|/v2/pages/workbenches/tran/TransactionList
    TMR_JYGJ_ZJGL_LSTJ|流水统计|tools/sums|/v2/pages/workbenches/tran/SelectBilList|m
    TMR_JYGJ_ZJGL_TK|退款|refund|/pages/workbenches/refund/refundSearch/refundSearch
    TMR_JYGJ_ZJGL_TKJL|退款记录|slip|/pages/workbenches/refund/refundRecord/refundRecord
    TMR_JYGJ_ZJGL_JSTX|结算提现|withdraw|/v2/pages/workbenches/settle/index
    TMR_JYGJ_ZJGL_DZCX|到账查询|settle|/v2/pages/workbenches/withdrawal/index|?
    TMR_JYGJ_ZJGL_JYBB|经营报表|report|/h5_project/operating-report/index
    TMR_JYGJ_ZJGL_ZB|账本汇总|book|/pages/home/books/index|m
      TMR_JYGJ_ZJGL_ZB_SHZB|商户账本|merchant|/pages/home/books/merchant/merListView
      TMR_JYGJ_ZJGL_ZB_SYT|收银台账本|desk|/pages/home/books/cash/cashListView
      TMR_JYGJ_ZJGL_ZB_YGJY|员工账本|staff|/pages/home/books/staff/staffListView
      TMR_JYGJ_ZJGL_ZB_TXZB|提现账本|withdraw|/pages/home/books/withdrawal/recordListView
    TMR_JYGJ_ZJGL_JJB|交接班|shift|/pages/workbenches/shift/index
    TMR_JYGJ_ZJGL_CJSK|超级收款查询|tools/find|/pages/workbenches/superPosManager/index|m
    TMR_JYGJ_ZJGL_SZRMB|数字人民币|tools/coin|/pages/digital/index|o
    TMR_JYGJ_ZJGL_CBJ|备用金|tools/safe|/pages/workbenches/imprest/index|?o
  TMR_JYGJ_DPGL|店铺管理
    TMR_JYGJ_DPGL_SBGL|设备管理|terminal|/v2/pages/workbenches/deviceManagement/index
    TMR_JYGJ_DPGL_MDGL|门店管理|store|/v2/pages/storeMgr/index
    TMR_JYGJ_DPGL_YGGL|员工管理|staff|/v2/pages/workbenches/staffManage/index|m
    TMR_JYGJ_DPGL_SYT|收银台|desk|/v2/pages/workbenches/cashier/index
    TMR_JYGJ_DPGL_SYTJB|收银台(旧版)|desk|/pages/workbenches/cashier/cashierListPage/cashierListPage
    TMR_JYGJ_DPGL_SXF|手续费发票|invoice|/pages/invoice/index|o
      TMR_JYGJ_DPGL_SXF_DAY|按日开票|invoice|/pages/invoice/index
    TMR_JYGJ_DPGL_TZSZ|到账通知|notice|/pages/workbenches/tradeNotificationSetting/index
    TMR_JYGJ_DPGL_ZN|使用指南|help|~/pages/guide?isNeedUserId=1&isNeedCurrentCustId=1
  TMR_JYGJ_YXGJ|营销工具
    TMR_JYGJ_YXGJ_SM|扫码核销|collect|/pages/workbenches/merWriteOff/index
    TMR_JYGJ_YXGJ_YHQGL|优惠券管理|coupon|~/pages/coupons|m
    TMR_JYGJ_YXGJ_QLYJL|客户运营|tools/customers|~/pages/marketing|m
    TMR_JYGJ_YXGJ_JYZS|经营助手|service|~/pages/assistant|m
    TMR_JYGJ_YXGJ_TG|团购门店|store|/pages/workbenches/tiktok/index|m
    TMR_JYGJ_YXGJ_HDJL|活动奖励|tools/gift|/pages/workbenches/activity/index|?!o
  TMR_JYGJ_ZZFW|增值服务
    TMR_JYGJ_ZJGL_SVNA|开店服务|store|/pages/simpleOpenShop/index|o
    TMR_JYGJ_ZJGL_PVR|点餐服务|book|~/pages/ordering|m
    TMR_JYGJ_ZJGL_PYP|朋友拍|tools/photo|~/pages/pictures|m
    TMR_YSK|易收款|collect|~/pages/partner|m
    TMR_JYGJ_ZZFW_GD|更多服务|tools/more|~/pages/services
  TMR_JYGJ_JRFW|金融服务
    TMR_JYGJ_JRFW_XFD|消费贷|1|~/pages/loans|o
    TMR_JYGJ_JRFW_SYD|生意贷|2|~/pages/businessLoans|o
    TMR_JYGJ_JRFW_LC|理财|3|~/pages/savings|o
    TMR_JYGJ_JRFW_XYK|信用卡|4|~/pages/cards|o
`
  .trim()
  .split('\n')
  .map((line, i) => ({ line, menuId: String(5001 + i) }))

const depthOf = (line: string) => line.search(/\S/) / 2

/** An area's own menu, written as a line above: the last one under the menu with the key `parent`. */
export function menuLine(parent: string, line: string) {
  const at = lines.findIndex((other) => other.line.trim().startsWith(`${parent}|`))
  if (at < 0) throw new Error(`No menu ${parent}`)
  const depth = depthOf(lines[at]!.line)
  const next = lines.findIndex((other, i) => i > at && depthOf(other.line) <= depth)
  const added = { line: '  '.repeat(depth + 1) + line, menuId: String(5001 + lines.length) }
  lines.splice(next < 0 ? lines.length : next, 0, added)
}

/** The menus that this user may see. */
export function menuTree(user: User, origin: string): MenuNode[] {
  const isOwner = user.adminType === '00'
  const top: MenuNode[] = []
  /** the lists that lines of each depth go to; none below a menu that is left out */
  const lists: (MenuNode[] | undefined)[] = [top]
  const iconAt = (name: string) => `${origin}/sandbox/images/${name.includes('/') ? name : `icons/${name}`}.svg`
  lines.forEach(({ line, menuId }) => {
    const depth = depthOf(line)
    const [menuAccess = '', menuName = '', icon = '', place = '', marks = ''] = line.trim().split('|')
    const hidden =
      user.lacksMenus?.includes(menuAccess) ||
      (marks.includes('o') && !isOwner) ||
      (marks.includes('m') && !isOwner && !managers.includes(user.adminType)) ||
      missingRight(user, menuAccess)
    const isWeb = place.startsWith('~')
    const node: MenuNode = {
      menuAccess,
      menuName,
      menuPath: isWeb ? place.replace('~', `${origin}/sandbox`) : '',
      component: isWeb ? '' : place,
      frameworkType: isWeb ? '2' : '0',
      clickFlag: marks.includes('?') ? '1' : '0',
      handlerType: marks.includes('!') ? '1' : '0',
      menuId,
      icon: /^\d?$/.test(icon) ? icon : iconAt(icon),
      children: [],
    }
    if (!hidden) lists[depth]?.push(node)
    lists[depth + 1] = hidden ? undefined : node.children
  })
  return top
}
