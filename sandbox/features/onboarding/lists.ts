/*
 * Holds the fixed lists that the application forms choose from: dictionary groups, business
 * categories and countries. The categories and countries are written as compact text and parsed
 * once on loading, then served through the API and looked up by code when a record is told. The
 * separators in the text are therefore part of the data: a stray space or bar would shift the
 * parts that follow.
 */
import { dictionaryGroups } from '../../data/dictionary.ts'
import { api } from '../../handlers.ts'
import { posParameters } from '../posParams.ts'

// "0": owners are offered 新增商户; a first application takes a device's code too
posParameters({ TMRAPP_APPLY_GUDINGRUKOU: '0', TMRAPP_APPLY_TWO_TYPES: '1' })

/** With a sample picture, and the words under it. */
const sampled = (code: number, name: string) =>
  `${code}|${name}|全貌清晰，信息可见；无缺角，无反光，|~/images/cret/certificate.png|${name}`

// One entry a line, its parts divided by bars. `String.raw` keeps the `\n` in the last prompt as
// two characters; as a real line break it would cut that entry in two.
dictionaryGroups({
  CRET_TYPE: `
    ${sampled(1, '事业单位法人证书')}
    ${sampled(2, '统一社会信用代码证书')}
    3|有偿服务许可证（军队医院适用）
    4|医疗机构执业许可证（军队医院适用）
    5|企业营业执照（挂靠企业的党组织适用）
    6|机构组织代码证（政府机关适用）
    7|其他证书/批文/证明
    ${sampled(8, '社会团体法人登记证书')}
    ${sampled(9, '民办非企业单位登记证书')}
    ${sampled(10, '基金会法人登记证书')}
    11|慈善组织公开募捐资格证书
    12|农民专业合作社法人营业执照
    13|宗教活动场所登记证书
    14|基层群众性自治组织特别法人统一信用代码证
    15|执业许可证/执业证
    16|农村集体经济组织登记证`,
  AGENT_PROMPT: String.raw`
    SIGNING_CXW_BusName|请填写门头招牌上的名称，不含地区与括号。|商户名称
    SIGNING_BXW_BusName|请填写与门头招牌一致的名称。|商户名称
    SIGNING_GE_TI_BUS_NAME_TIP|请与营业执照一致；执照上没有名称的，请填写“个体户+经营者姓名”。|商户名称
    SIGNING_ADDRESS_TIP|请填写实际经营地址，具体到门牌号，不必重复省、市、区。|详细地址
    SIGNING_XW_Operator|经营者须为店铺的实际经营人，并与结算账户的开户人一致。
    SIGNING_Beneficiar|受益人是指最终拥有或实际控制企业的自然人。\n持股超过25%的股东均须填写。`,
  MER_RECT_TYPES: `
    1|证件到期更新
    2|营业执照更新
    3|经营场所核实
    4|证件照片补录
    5|结算账户更新
    6|受益人信息补充`,
})

/** A line is a minor class: major|minor|its categories, each its code and its name. */
const categoryLines = `
餐饮|正餐|5812就餐场所和餐馆 5811包办伙食、宴会承包商
餐饮|小吃饮品|5814快餐店 5462面包房、糕点商店 5813饮酒场所（酒吧、酒馆、夜总会、鸡尾酒大厅、迪斯科舞厅）
零售|超市便利|5411大型仓储式超级市场 5331各类杂货店、便利店 5499各类食品店及专门食品零售店
零售|服饰百货|5691成人成衣店 5661鞋店 5311百货商店 5977化妆品商店
零售|专卖店|5992花店 5942书店 5251五金商店 5912药店 8043眼镜店
生活服务|美容健身|7230美容理发店 7997健身会所
生活服务|维修洗护|7538汽车服务商店 7210洗衣店
生活服务|住宿|7011住宿服务（旅馆、酒店、民宿）
公共事业|教育|8211中小学校 8220普通高校 8351儿童保育服务
公共事业|医疗与公益|8062公立医院 8398慈善和社会公益服务组织 9399政府服务`

/**
 * `trim` removes the line break that opens the text, which would otherwise become an empty first
 * class and move every number below by one.
 */
const minors = categoryLines
  .trim()
  .split('\n')
  .map((line, i) => {
    const [major = '', label = '', rest = ''] = line.split('|')
    // Categories are parted by single spaces, so a name must not contain one; the names use `、`
    // and full-width brackets instead.
    const children = rest.split(' ').map((text) => {
      const mccCode = text.slice(0, 4)
      // `5814快餐店` gives the label 快餐店, the value `M5814` and the code 5814. A dossier stores the
      // value with its `M`.
      return { label: text.slice(4), value: `M${mccCode}`, mccCode }
    })
    // The number is the line's position, so a line inserted in the middle renumbers all classes
    // after it. The values of categories do not depend on position.
    return { major, node: { label, value: `S${i + 1}`, children } }
  })

/**
 * Undefined for a value that is not in the list.
 */
export const categoryName = (value: string) =>
  minors.flatMap(({ node }) => node.children).find((category) => category.value === value)?.label

/** Public services are for institutions only. */
api('/mcc/getAllStpBusMccTree', ({ p }) =>
  [...new Set(minors.map(({ major }) => major))]
    .filter((label) => label !== '公共事业' || ['3', '5'].includes(p.busType))
    .map((label, i) => ({
      label,
      value: `L${i + 1}`,
      children: minors.filter(({ major }) => major === label).map(({ node }) => node),
    })),
)

/**
 * The first three letters are the code, the rest is the name: `SGP新加坡` becomes id 2, code SGP. Ids
 * follow the position, so new countries belong at the end.
 */
const countries =
  'CHN中国 SGP新加坡 MYS马来西亚 THA泰国 VNM越南 JPN日本 KOR韩国 IND印度 RUS俄罗斯 GBR英国 FRA法国 DEU德国 ITA意大利 ESP西班牙 USA美国 CAN加拿大 BRA巴西 AUS澳大利亚 NZL新西兰 ZAF南非'
    .split(' ')
    .map((text, i) => ({ countryId: String(i + 1), countryCode: text.slice(0, 3), countryName: text.slice(3) }))

export const countryName = (code: string) => countries.find(({ countryCode }) => countryCode === code)?.countryName

api('/system/countryInfo/list', () => countries)
