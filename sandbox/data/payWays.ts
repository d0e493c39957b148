export interface PayWay {
  payWay: string
  tag: string
  payWayName: string
  takenBy: 'plate' | 'terminal' | 'app'
}

/** A line is a way to pay: code|channel|taken by|how many of a hundred payments|name */
const lines = `
4|2|plate|32|扫码牌微信支付
6|1|plate|18|扫码牌支付宝支付
3|9|plate|5|扫码牌银联二维码支付
61|12|plate|1|数字人民币支付(扫码牌)
2|2|terminal|10|POS扫微信支付
1|1|terminal|6|POS扫支付宝支付
0|9|terminal|2|POS扫银联二维码
51|13|terminal|2|刷脸支付宝支付
60|12|terminal|2|数字人民币支付
01|4|terminal|5|普通刷卡
04|5|terminal|3|免签免密
05|5|terminal|1|闪付标准类
2|2|app|5|收款功能微信支付
1|1|app|4|收款功能支付宝支付
0|9|app|1|收款功能银联二维码支付
8|2|app|3|小程序普通交易`

/** A hundred payments of an ordinary day. */
export const payWays = lines
  .trim()
  .split('\n')
  .flatMap((line) => {
    const [payWay, tag, takenBy, share, payWayName] = line.split('|')
    return Array<PayWay>(Number(share)).fill({ payWay, tag, payWayName, takenBy } as PayWay)
  })

export const isCard = (tag: string) => ['3', '4', '5'].includes(tag)

export const cards = [
  { cardNo: '622202******4471', bankName: '中国工商银行', cardType: '01', accType: '借记卡' },
  { cardNo: '621700******0938', bankName: '中国建设银行', cardType: '01', accType: '借记卡' },
  { cardNo: '622588******2206', bankName: '招商银行', cardType: '02', accType: '贷记卡' },
]

/**
 * One trade in every other state, at one merchant, yesterday from noon on; their order numbers are the first of all.
 * A line is code|channel|status|yuan|name; what went back went back to the payment above it.
 */
export const rareTrades = `
01|3|0|320|普通刷卡
4|2|2|58|扫码牌微信支付
4|2|1|45|扫码牌微信支付
4|2|3|-45|退款
01|3|1|90|普通刷卡
03|3|8|-90|撤销
01|3|7|66|普通刷卡
03|3|7|-66|撤销
01|4|98|35|普通刷卡
03|4|98|-35|撤销
6|1|e|80|扫码牌支付宝支付
6|1|f|-30|退款
01|3|e|210|普通刷卡
02|3|g|-110|退货
07|4|1|500|预授权
09|4|7|-500|预授权撤销
07|4|1|500|预授权
08|4|1|480|预授权完成
15|4|7|-480|预授权完成撤销
11|4|1|300|担保
13|4|7|-300|担保撤销
11|4|1|300|担保
12|4|1|300|担保完成
14|4|7|-300|担保完成撤销
06|5|1|26|闪付优惠类
9|2|1|99|卡券购买
10|2|1|99|卡券核销
81|1|1|78|优惠买单`
