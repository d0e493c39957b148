/*
 * Adds three device entries to the menu and answers the device lists. The three list requests give
 * the same rows for the same filters, except that queryMercEquipList with `opScene` "11" lists
 * link candidates for one device instead, with the flags of the pair.
 */
import { menuLine } from '../../data/menus.ts'
import { api, page, type SignedIn } from '../../handlers.ts'
import { candidateRows } from './links.ts'
import { askedDevices, deviceRow } from './records.ts'

const folder = 'pages/workbenches/deviceManagement'
menuLine('TMR_JYGJ_DPGL', `TMR_JYGJ_DPGL_MDSB|门店设备|printer|/v2/${folder}/associateStore/SelectStoreList`)
menuLine('TMR_JYGJ_DPGL', `TMR_JYGJ_DPGL_ZDJH|终端激活认证|role|/v2/${folder}/terAuth/index|m`)
menuLine('TMR_JYGJ_DPGL', `TMR_JYGJ_DPGL_YXPW|音箱配网|speaker|/${folder}/voiceNetConfig/index|m`)

const askedRows = (context: SignedIn) => askedDevices(context).map((device) => deviceRow(context.db, device))

api('/equipMerc/queryMercEquipList', (context) =>
  page((context.p.opScene === '11' ? candidateRows : askedRows)(context), context.p),
)
api('/equipMerc/queryMercStoreEquipList', (context) => page(askedRows(context), context.p))
api('/equip/getEquipMercDeviceList', (context) => page(askedRows(context), context.p))

/** The sandbox's devices always have their settings. */
api('/equip/equipMerc/updateEquipInfoPush', () => {})
