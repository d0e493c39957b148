import { Api, type Params, type V2Answer } from '@/core/api'
import type { HookMaker } from '@/core/api/services'
import { NotSent, refusalOf } from '@/core/refusal'
import { sessionOver } from '@/core/session'
import { hideLoading, showLoading, showToast, toast } from '@/platform/feedback'
import { emit } from '@/platform/pages'
import { pageRefresh, type DeviceRow } from './device'
import { candidateFields, interconnectRecord, type InterconnectSubject } from './interconnectFields'

/** What the backend makes of a scanned text. */
export interface DeviceJudgement {
  /** the serial as the backend knows it */
  equipSn?: string
  /** its equip type */
  type?: string
  /** "1" bound to a merchant already */
  bindStatus?: string
  terTypeName?: string
  /** "3" can be put on a network */
  terName?: string
}

/** Whether a terminal must be activated, and how. */
export interface Activation {
  /** "1" it must, "0" it is activated */
  needAuth?: string
  /** attempts that are left today */
  dayAuthTimes?: string
  /** "0" by one face, else by two */
  authType?: string
  /** the number of its policy */
  recashNo?: string
}

export interface BindOutcome {
  bindVo?: Activation
}

const { request } = Api

/** Gives the whole answer. `hideLoading` among the fields keeps the indicator away. */
const answerOf =
  <Usual = unknown>(hook: HookMaker, fixed?: Params) =>
  <Data = Usual>(fields: Params = {}) =>
    hook<Data>({ hideLoading: Object(fields).hideLoading }).runAsync({ ...fields, ...fixed })

/** Gives its data. */
const dataOf =
  <Usual = unknown>(hook: HookMaker, fixed?: Params) =>
  async <Data = Usual>(fields?: Params) =>
    (await answerOf(hook, fixed)<Data>(fields)).data

/** Gives one text of its data, or "". */
const textOf = (hook: HookMaker, name: string) => async (fields: Params) =>
  (await dataOf<Record<string, string> | undefined>(hook)(fields))?.[name] ?? ''

const direct =
  (send: <Data>(params: Params) => Promise<V2Answer<Data>>, fixed?: Params) =>
  <Data>(fields: Params) =>
    send<Data>({ ...fields, ...fixed })

/** a white line of 540 pixels: the backend wants a picture, and does not look at it */
const authImg =
  'iVBORw0KGgoAAAANSUhEUgAAAhwAAAABCAIAAAAaS+BHAAAAAXNSR0IArs4c6QAAAAlwSFlzAAAOxAAADsQBlSsOGwAAABZJREFUeJxj+D8KRsEoGAWjYBRQCQAAGs1OB+yGqEcAAAAASUVORK5CYII='

/** Every call of the device pages. Each takes the backend's fields, and fails with what the request has failed with. */
export const DeviceRequest = {
  queryMercEquipList: answerOf<DeviceRow[]>(request.queryMercEquipList, { opScene: '10' }),
  queryMercStoreEquipList: answerOf<DeviceRow[]>(request.queryMercStoreEquipList, { equipType: ['1', '2', '3'] }),
  getEquipMercDeviceList: answerOf<DeviceRow[]>(request.getEquipMercDeviceList, { opScene: '00', equipType: ['2'] }),
  async getEquipDetailInfo<Detail extends { codeAmts?: string }>(fields: Params) {
    const detail = await dataOf<(Detail & { codeAmt?: string }) | undefined>(request.getEquipDetailInfo)(fields)
    return detail && { ...detail, codeAmts: detail.codeAmts || detail.codeAmt }
  },
  async queryEquipClassList<Row extends { equipClass: string }>() {
    const rows = await dataOf<Row[] | undefined>(request.queryEquipClassList)({ currentPage: '1', pageSize: '500' })
    return rows?.map((row) => ({ ...row, content: row.equipClass }))
  },
  /** The backend sends these devices their settings; nobody waits for it. */
  updateEquipInfoPush(rows?: DeviceRow[]) {
    if (rows) request.updateEquipInfoPush().run({ equipSns: rows.map((row) => row.equipSn) })
  },

  setDeviceName: answerOf(request.updateEquipName),
  updatePosName: answerOf(request.updatePosName),
  updateCodeAmts: answerOf(request.updateCodeAmts),
  updateRemarkInfo: answerOf(request.updateRemarkInfo),
  queryCodeUrlInfo: textOf(request.queryCodeUrlInfo, 'codeUrl'),
  doPrintConfigOper: answerOf(request.doPrintConfigOper),

  judgeDeviceType: dataOf<DeviceJudgement>(request.judgeDeviceType),
  bindMht,
  unitCloudBox,
  doLinkageOrUnLinkCode: answerOf(request.doLinkageOrUnLinkCode),
  queryEquipLinkageCodelist: dataOf<DeviceRow[] | undefined>(request.queryEquipLinkageCodelist),
  storeLinkageOrUnLinkCode: answerOf(request.storeLinkageOrUnLinkCode, { batch: false }),
  queryMercEquipListNew: <Fields extends InterconnectSubject>(fields: Fields) =>
    answerOf<DeviceRow[]>(request.queryMercEquipList)(candidateFields(fields)),
  /** Gives the answer's message. */
  async equipBindRef(rows: DeviceRow[], subject: InterconnectSubject) {
    const list = rows.map((row) => interconnectRecord(subject, row))
    return (await answerOf(request.equipBindRef)({ list, batch: false })).msg
  },

  queryPosAuthInfo: async (fields: Params, hideToast?: boolean) =>
    (await request.queryPosAuthInfo<Activation | undefined>(fields, hideToast)).data,
  queryPosDoubleAuthInfo: direct(request.queryPosDoubleAuthInfo, { accessType: '0' }),
  queryPosSingleAuthInfoXcx: direct(request.queryPosSingleAuthInfoXcx, { accessType: '0' }),
  queryPosSingleAuthInfo: direct(request.queryPosSingleAuthInfo, { accessType: '0', authImg }),
  operPosSingleAuth: request.operPosSingleAuth,
  queryAuthenticationList: request.queryAuthenticationList,

  querySpeakersbroadList: dataOf(request.querySpeakersbroadList),
  operSpeakersDialect: dataOf(request.operSpeakersDialect),
  operSpeakersPayWay: answerOf(request.operSpeakersPayWay),
  getLgListInfo: dataOf(request.getLgListInfo),
  updateUseLg: answerOf(request.updateUseLg),
  lgTryListen: textOf(request.lgTryListen, 'lgTryUrl'),
  pushResult: answerOf(request.pushResult),

  getMarketingList: answerOf(request.getMarketingList),
  useMarketing: answerOf(request.useMarketing),
  deleteMarketing: answerOf(request.deleteMarketing),
  getUpdateInfo: dataOf(request.getUpdateInfo),
  insertOrUpdateMarketing: answerOf(request.insertOrUpdateMarketing),
  marketingTryListen: dataOf(request.marketingTryListen),
  onlyTryListen: dataOf(request.onlyTryListen),
  /** Nobody waits for it. */
  marketingDeleteFile(broadcastUrl?: string) {
    if (broadcastUrl) request.marketingDeleteFile().run({ broadcastUrl })
  },

  changeBatchFlag: dataOf(request.changeBatchFlag, { status: '1' }),
  batchPreAdd: dataOf(request.batchPreAdd, { hyType: '01' }),
  batchAddConfirm: dataOf(request.batchAddConfirm, { hyType: '01' }),
  batchDetail: dataOf(request.batchDetail),
  batchHistoryList: answerOf(request.batchHistoryList),

  chargeDescBySn: textOf(request.chargeDescBySn, 'chargeDesc'),
  netFeeMerList: answerOf(request.netFeeMerList),
  netFeeStagePayList: answerOf(request.netFeeStagePayList),
}

/** Reads like a refusal of the backend's, for an answer that is as good as one. */
const refusal = (msg: string) => ({ code: 'refused', msg })

interface Binding {
  equipType?: string
  equipSn: string
  custId: string
  storeId?: string
  hideLoading?: boolean
}

/** A success without the device's entry has bound nothing. The caller tells a failure: `tellBindFailure`. */
async function bindMht({ equipType, equipSn, custId, storeId, hideLoading }: Binding) {
  const { data } = await request
    .bindMht<{ SUCCESS_LIST?: BindOutcome[] } | undefined>({ hideToast: true, hideLoading })
    .runAsync({ type: equipType, bindScene: '04', batch: 'false', bindList: [{ equipSn, custId, storeId }] })
  const outcome = data?.SUCCESS_LIST?.[0]
  if (!outcome) throw refusal('设备绑定失败')
  return outcome
}

/** Without an answer the device may well be bound, if the request could leave. */
export function tellBindFailure(failure: unknown) {
  if (failure === sessionOver || failure instanceof NotSent) return
  if (refusalOf(failure)) return toast(Object(failure).msg || '设备绑定失败')
  toast('未收到绑定结果，请在设备列表中确认')
  emit(pageRefresh)
}

interface CloudBoxLink {
  /** the scanned text */
  linkEquipSn: string
  /** "1" a sound box is asked for, "2" a printer */
  type: string
  custId: string
  equipSn: string
  equipType: string
}

/** Links a scanned sound box or printer to a payment device, binding it first if need be. It tells its failures. */
async function unitCloudBox({ linkEquipSn, type, custId, equipSn, equipType }: CloudBoxLink) {
  showLoading()
  try {
    const scanned = await dataOf<DeviceJudgement | undefined>(request.judgeDeviceType)({
      equipSn: linkEquipSn,
      custId,
      hideLoading: true,
    })
    if (scanned?.type !== '1') {
      const title = `请扫描${type === '1' ? '音箱' : '云打印机'}二维码`
      showToast({ title, duration: 2000 })
      throw refusal(title)
    }
    const serial = scanned.equipSn ?? ''
    if (scanned.bindStatus !== '1') {
      await bindMht({ equipType: '1', equipSn: serial, custId, hideLoading: true }).catch((failure) => {
        tellBindFailure(failure)
        throw failure
      })
    }
    const link = { codeEquipSnList: [serial], equipSn, equipType, optType: '0', hideLoading: true }
    return await answerOf(request.doLinkageOrUnLinkCode)(link)
  } finally {
    hideLoading()
  }
}
