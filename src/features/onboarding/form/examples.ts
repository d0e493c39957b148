/*
 * Supplies the sample pictures shown beside an upload: a fixed table for common papers and shop
 * photos, and a lookup in the dictionary store for a unit's certificate, whose kinds vary.
 */
import { remoteImageUrl } from '@/core/remoteImageUrl'
import { StoreUtils } from '@/core/stores'

/** How a photo should look. `des` ends in a comma: a warning follows it. */
export interface PictureExample {
  /**
   * The heading of the example.
   */
  tips: string
  des: string
  imgUrl: string
}

/**
 * The address is built once, when the module loads, from a bare file name.
 */
const example = (tips: string, des: string, file: string): PictureExample => ({
  tips,
  des,
  imgUrl: remoteImageUrl(file, 'cret'),
})
const whole = '全貌清晰，信息可见；无缺角，无反光，'

export const examples = {
  licence: example('营业执照示例', whole, 'icon_epd_business_license.png'),
  permit: example('开户许可证示例', whole, 'icon_epd_opening_license.png'),
  idCardFront: example(
    '身份证正面示例',
    '原件拍摄，四角齐全，姓名身份证号清晰，无反光无遮挡，',
    'icon_epd_idcard1.png',
  ),
  idCardBack: example('身份证反面示例', '原件拍摄，四角齐全，有效期及签发机关清晰可见，', 'icon_epd_idcard2.png'),
  bankCard: example('银行卡正面示例', '原件拍摄，卡号清晰，无反光无遮挡，', 'icon_epd_bank_card.png'),
  doorHeaderPhoto: example(
    '门头照示例',
    '门店招牌全名清晰可见，现场真实拍摄无遮挡，与店内环境及收银台照连贯一致，',
    'icon_epd_store_front.png',
  ),
  indoorScenePhoto: example(
    '店内照示例',
    '全景展示营业场景，光线充足无杂物，禁止使用效果图，与门头及收银台照连贯一致，',
    'icon_epd_store_indoor.png',
  ),
  cashierPhoto: example(
    '收银台照示例',
    '收银台与收银设备（如POS机/二维码）清晰同框，二维码不可PS，与店内环境及门头照连贯一致，',
    'icon_epd_cashier.png',
  ),
}

/** of a unit's certificate, where the dictionary has one */
export function certificateExample(cretType: string): PictureExample | undefined {
  // Name and picture are both required, or there is no example; the description may be empty. Here
  // `valueTwo` is used as the address unchanged, unlike the file names in the table.
  const { remark, valueOne = '', valueTwo } = StoreUtils.multiSubListsStore.getModel('CRET_TYPE', cretType)
  return remark && valueTwo ? { tips: `${remark}示例`, des: valueOne, imgUrl: valueTwo } : undefined
}
