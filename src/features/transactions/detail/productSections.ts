import { decimal } from '@/core/money'
import { yuanAmountText } from '../orderTexts'
import type { TradeDetail } from '../tradeDetail'
import { yuan } from './detailRows'
import type { Section } from './sections'

/** What was bought with one order. */
export const productSections = ({ orderNo, codeNo, productDetails = [], txAmt, disTxAmt }: TradeDetail): Section[] => [
  [
    { label: '交易单号', value: orderNo },
    { label: '收银终端号', value: codeNo },
  ],
  [
    { heading: '交易订单详情' },
    ...productDetails.map(({ title = '', productId = '', price, productCount = '' }) => ({
      product: title,
      line: `商品编号：${productId}`,
      price: `${yuanAmountText(price)} * ${productCount}`,
    })),
  ],
  [yuan('订单总额', txAmt), yuan('优惠金额', disTxAmt), yuan('实付总额', decimal(txAmt).minus(decimal(disTxAmt)))],
]
