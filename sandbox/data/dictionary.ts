/** A line is a group's entry: code|text|valueOne|valueTwo|remark. "~" is the address of the sandbox. */
const groups: Record<string, string> = {
  TMRAPP_SWITCH: `
    TMRAPP_FINGER_FACE_SWITCH|指纹/面容登录|1
    TMRAPP_REGIST_SWITCH|注册|1`,
  MERCHANT_ROLE_TYPE: `
    00|老板
    01|店员
    02|店长
    04|门店管理员
    07|门店店长
    08|门店店员`,
  ACCOUNT_TYPE: `
    01|对公账户
    02|法人账户
    03|非法人账户`,
  TASK_TYPE: `
    1|提升单笔限额
    2|提升单日限额
    3|提升单月限额`,
  USR_STATUS: `
    0|未进件
    1|审核中
    2|审核通过
    3|审核不通过`,
  APP_MRCH_PAY_ICON: `
    1|支付宝|~/images/pay/alipay.svg
    2|微信|~/images/pay/wechat.svg
    3|银行卡|~/images/pay/card.svg
    9|云闪付|~/images/pay/unionpay.svg
    12|数字人民币|~/images/pay/digital.svg
    99|退款|~/images/pay/refund.svg`,
  APP_MRCH_TRADE_PAY_TYPE: `
    1|支付宝
    2|微信
    3|刷卡
    4|插卡
    5|挥卡
    6|刷脸
    9|银联二维码
    12|数字人民币`,
  BUS_TYPE: `
    1|个体工商户
    2|企业
    3|事业单位/政府机关
    4|小微商户
    5|其他组织机构`,
  CERT_TYPE: `
    0|居民身份证
    1|护照
    2|港澳居民来往内地通行证
    3|台湾居民来往大陆通行证
    4|外国人永久居留身份证`,
  BENEFICIAR_TYPE: `
    00|同法人
    01|非法人`,
  DEAL_STATUS: `
    0|交易失败
    1|交易成功
    2|已退款`,
  MERCHANT_GLOBAL_CONFIG: `
    CERT_EXPIRY_CONFIG|证件最短剩余有效期（天）|60`,
  TMR_OPERATION_REPORT: `
    1|支付宝|||#3566A8
    2|微信|||#2B7A5B
    3|银行卡|||#4A546F
    9|云闪付|||#8C4A62
    12|数字人民币|||#A1463C
    99|其他|||#6B6B6B`,
  Reward_Program: `
    04|领取奖励|奖励领取后将计入奖励金余额，是否确认领取？`,
  TMR_ACTIVITY_STATUS: `
    0|未开始|#666666|#F6F6F9
    1|进行中|#FF7922|#FEF4ED
    2|已达标|#32AF83|#E9F3EF
    3|未达标|#FE4800|#FFF5F1`,
  TMR_ACTIVITY_NODE_STATUS: `
    0|考核中|#FF7922
    1|已达标|#32AF83
    2|未达标|#FE4800
    3|待考核|#666666`,
  THIRD_PARTY_BUSINESS_TYPE: `
    1|团购
    2|外卖
    3|点餐`,
  HIDE_NAV_LIST: `
    1|经营助手|~/pages/assistant`,
  O_ORDER_STATUS: `
    0|退款失败
    1|退款成功
    2|退款中
    3|退款失败
    4|退款成功
    5|退款成功
    f|退款成功
    g|退款成功`,
  INVOICE_TIME_TYPE: `
    1|每月
    2|每季度首月
    3|每日`,
  MER_INVOICE_LIMIT: `
    0|合并开票商户数上限|50
    1|按月开票最长月数|12
    2|按日开票最长天数|90`,
  TMR_APP_PROMPT: `
    TMR_INVOICE_DEFAULT_TIP_MONTH|按月开票提示|默认展示近一年未开票数据
    TMR_INVOICE_DEFAULT_TIP_DAY|按日开票提示|默认展示近三个月未开票数据`,
  APP_OPEN_APP_NAME: `
    weixin://|微信
    alipays://|支付宝`,
}

/** An area's own groups, written as above. Lines for a group that is there already are added to it. */
export function dictionaryGroups(more: Record<string, string>) {
  // The added lines are trimmed because an empty line between old and new would become an entry
  // with an empty code; the line break in front of a new group is trimmed when it is read. The
  // change is made to the module's own table, so it lasts as long as the process, and a reset of
  // the data doesn't undo it.
  for (const [key, lines] of Object.entries(more)) groups[key] = `${groups[key] ?? ''}\n${lines.trim()}`
}

/**
 * Makes a pair for Object.fromEntries, so of two lines with the same code in a group the later one
 * wins, also when an area has added it.
 */
const entry = (line: string, i: number) => {
  // Parts that a line leaves out become empty texts: "1|支付宝|||#3566A8" has only code, text and
  // remark. A "|" can't be part of a text, and whatever follows a fifth part is dropped.
  const [code = '', text = '', valueOne = '', valueTwo = '', remark = ''] = line.trim().split('|')
  // The position is kept because an object lists keys such as "12" by number and not as written.
  // 云闪付 among the pay icons has code 9 but codeSort 4.
  return [code, { code, text, valueOne, valueTwo, remark, codeSort: String(i + 1) }]
}

/** The asked-for groups, each by code. */
export const dictionary = (keys: string[], origin: string) =>
  Object.fromEntries(
    keys
      .filter((key) => Object.hasOwn(groups, key))
      .map((key) => [
        key,
        Object.fromEntries(groups[key]!.replaceAll('~', `${origin}/sandbox`).trim().split('\n').map(entry)),
      ]),
  )
