import { StoreUtils } from '@/core/stores'

/** A choice of a form: its code, and what the user reads. */
export interface SelectorOption {
  id: string
  name: string
}

const orgCerts: Record<string, string> = {
  1: '事业单位法人证书',
  2: '统一社会信用代码证书',
  3: '有偿服务许可证（军队医院适用）',
  4: '医疗机构执业许可证（军队医院适用）',
  5: '企业营业执照（挂靠企业的党组织适用）',
  6: '机构组织代码证（政府机关适用）',
  7: '其他证书/批文/证明',
  8: '社会团体法人登记证书',
  9: '民办非企业单位登记证书',
  10: '基金会法人登记证书',
  11: '慈善组织公开募捐资格证书',
  12: '农民专业合作社法人营业执照',
  13: '宗教活动场所登记证书',
  14: '基层群众性自治组织特别法人统一信用代码证',
  15: '执业许可证/执业证',
  16: '农村集体经济组织登记证',
}
/** by main type */
const offeredCerts: Record<string, string[]> = {
  3: ['1', '2', '6', '7'],
  5: ['8', '9', '10', '16', '13', '15', '14', '7'],
}

export const orgCertName = (mainType: string, code: string) =>
  mainType === '3' && code === '7' ? '政府部门下发的其他有效证书文件' : (orgCerts[code] ?? '')

export const orgCertOptions = (mainType: string): SelectorOption[] =>
  (offeredCerts[mainType] ?? []).map((id) => ({ id, name: orgCertName(mainType, id) }))

const settleTypes: Record<string, string> = { '01': '对公结算', '02': '同法人结算', '03': '非法人结算' }

export const settleTypeName = (code: string) => settleTypes[code] ?? ''

/** The small traders' line has no corporate accounts. */
export const settleTypeOptions = (prodLineId: string): SelectorOption[] =>
  (prodLineId === 'C' ? ['02', '03'] : ['02', '03', '01']).map((id) => ({ id, name: settleTypeName(id) }))

/** The kinds of a person's papers; "0" is the mainland identity card. */
export const certTypeOptions = (): SelectorOption[] =>
  StoreUtils.multiSubListsStore.getModelList('CERT_TYPE').map(({ code = '', text = '' }) => ({ id: code, name: text }))
