/*
 * Ties the addresses of the device pages to the components that show them. Each component stands
 * behind a function with a dynamic import, so its module is asked for only when that function is
 * called. Some components serve two addresses, and a preset on one of the two then tells the
 * component which way it was opened. The addresses follow a folder layout of their own, which need
 * not match the folders of the components: `setFixed` lies directly under `deviceManagement`,
 * while its component is in `./plate`.
 */
import { page } from '@/platform/pages/route'

/**
 * One object for the addresses ending in "Search" whose component also serves the plain address,
 * such as `SelectStoreList` and `SelectStoreListSearch`. A change to it reaches all of those pages
 * at once, so a setting for a single page needs a preset of its own. `searchDevice` goes without
 * it, because it has a component of its own.
 */
const searching = { preset: { searching: true } }

/**
 * An address is a contract with the code that opens it. `settingsOf` builds `setFixed`,
 * `deviceBindStore`, `netServerFee`, `terAuth/devAuthIndex` and others as strings from its own
 * `folder`, so an address renamed here must be renamed there too, odd spellings such as
 * `connectting` included. Two prefixes are in use: `CodeDetail` and the `voiceNetConfig` pages
 * start with `pages/`, the others with `v2/pages/`. Where a component stands twice, the preset is
 * the sole difference between the entries: `CodeDetail` is `lookCodePlate` with `digital`, and
 * `indexAP` is `index` with `isAp`.
 */
export default [
  page('v2/pages/workbenches/deviceManagement/index', () => import('./list/DeviceListPage.vue')),
  page('v2/pages/workbenches/deviceManagement/searchDevice', () => import('./list/SearchDevicePage.vue')),
  page('v2/pages/workbenches/deviceManagement/setupPlaque', () => import('./settings/SetupPlaquePage.vue')),
  page('v2/pages/workbenches/deviceManagement/devNameTips', () => import('./settings/DevNameTipsPage.vue')),
  page('v2/pages/workbenches/deviceManagement/deviceBindStore', () => import('./settings/DeviceBindStorePage.vue')),
  page('v2/pages/workbenches/deviceManagement/lookCodePlate', () => import('./plate/CodePlatePage.vue')),
  page('pages/digital/CodeDetail', () => import('./plate/CodePlatePage.vue'), { preset: { digital: true } }),
  page('v2/pages/workbenches/deviceManagement/setFixed', () => import('./plate/SetFixedPage.vue')),
  page('v2/pages/workbenches/deviceManagement/relateVoice', () => import('./plate/RelateVoicePage.vue')),
  page('v2/pages/workbenches/deviceManagement/batch/batchSettle', () => import('./batch/BatchSettlePage.vue')),
  page(
    'v2/pages/workbenches/deviceManagement/batch/batchDeviceSelect',
    () => import('./batch/BatchDeviceSelectPage.vue'),
  ),
  page('v2/pages/workbenches/deviceManagement/batch/historyList', () => import('./batch/BatchHistoryPage.vue')),
  page('v2/pages/workbenches/deviceManagement/openBatchSettle', () => import('./batch/OpenBatchSettlePage.vue')),

  page(
    'v2/pages/workbenches/deviceManagement/bindDevice/chooseBindMerchantNew',
    () => import('./bind/ChooseBindMerchantNewPage.vue'),
  ),
  page(
    'v2/pages/workbenches/deviceManagement/bindDevice/chooseBindMerchant',
    () => import('./bind/ChooseBindMerchantPage.vue'),
  ),
  page('v2/pages/workbenches/deviceManagement/bindDevice/bindResult', () => import('./bind/BindResultPage.vue')),
  page('v2/pages/workbenches/deviceManagement/terAuth/index', () => import('./activation/ActivationListPage.vue')),
  page('v2/pages/workbenches/deviceManagement/terAuth/devAuthIndex', () => import('./activation/DevAuthIndexPage.vue')),
  page(
    'v2/pages/workbenches/deviceManagement/terAuth/singleAuthConfirm',
    () => import('./activation/SingleAuthConfirmPage.vue'),
  ),
  page(
    'v2/pages/workbenches/deviceManagement/terAuth/devAuthResult',
    () => import('./activation/DevAuthResultPage.vue'),
  ),

  page(
    'v2/pages/workbenches/deviceManagement/associateStore/SelectStoreList',
    () => import('./store/SelectStorePage.vue'),
  ),
  page(
    'v2/pages/workbenches/deviceManagement/associateStore/SelectStoreListSearch',
    () => import('./store/SelectStorePage.vue'),
    searching,
  ),
  page(
    'v2/pages/workbenches/deviceManagement/associateStore/AssociateDevice',
    () => import('./store/AssociateDevicePage.vue'),
  ),
  page(
    'v2/pages/workbenches/deviceManagement/associateStore/AssociateDeviceSearch',
    () => import('./store/AssociateDevicePage.vue'),
    searching,
  ),
  page(
    'v2/pages/workbenches/deviceManagement/contextDeviceTaiPai/contextTaiPaiList',
    () => import('./linked/LinkedPlatesPage.vue'),
  ),
  page(
    'v2/pages/workbenches/deviceManagement/contextDeviceTaiPai/contextTaiPaiListSearch',
    () => import('./linked/LinkedPlatesPage.vue'),
    searching,
  ),
  page(
    'v2/pages/workbenches/deviceManagement/contextDeviceTaiPai/addContextTaiPai',
    () => import('./linked/LinkablePlatesPage.vue'),
  ),
  page(
    'v2/pages/workbenches/deviceManagement/contextDeviceTaiPai/addContextTaiPaiSearch',
    () => import('./linked/LinkablePlatesPage.vue'),
    searching,
  ),
  page(
    'v2/pages/workbenches/deviceManagement/contextDeviceTaiPai/associateDeviceSet',
    () => import('./interconnect/InterconnectPage.vue'),
  ),
  page(
    'v2/pages/workbenches/deviceManagement/contextDeviceTaiPai/associateDeviceSetSearch',
    () => import('./interconnect/InterconnectPage.vue'),
    searching,
  ),
  page(
    'v2/pages/workbenches/deviceManagement/contextDeviceTaiPai/associateDeviceFilter',
    () => import('./interconnect/DeviceFilterPage.vue'),
  ),

  page('v2/pages/workbenches/deviceManagement/netServerFee', () => import('./fee/NetServerFeePage.vue')),
  page('v2/pages/workbenches/deviceManagement/netServerFeeRecord', () => import('./fee/NetServerFeeRecordPage.vue')),

  page(
    'v2/pages/workbenches/deviceManagement/broadcastSettings/broadcastSettings',
    () => import('./voice/BroadcastSettingsPage.vue'),
  ),
  page(
    'v2/pages/workbenches/deviceManagement/broadcastSettings/voiceSetting',
    () => import('./voice/VoiceSettingPage.vue'),
  ),
  page(
    'v2/pages/workbenches/deviceManagement/broadcastSettings/marketingBroadcastSet',
    () => import('./marketing/MarketingListPage.vue'),
  ),
  page(
    'v2/pages/workbenches/deviceManagement/broadcastSettings/marketingAdd',
    () => import('./marketing/MarketingAddPage.vue'),
  ),

  page('pages/workbenches/deviceManagement/voiceNetConfig/index', () => import('./wifi/NetConfigStepsPage.vue')),
  page('pages/workbenches/deviceManagement/voiceNetConfig/indexAP', () => import('./wifi/NetConfigStepsPage.vue'), {
    preset: { isAp: true },
  }),
  page('pages/workbenches/deviceManagement/voiceNetConfig/wifi', () => import('./wifi/WifiPage.vue')),
  page('pages/workbenches/deviceManagement/voiceNetConfig/connectting', () => import('./wifi/ConnectingPage.vue')),
  page('pages/workbenches/deviceManagement/voiceNetConfig/result', () => import('./wifi/NetConfigResultPage.vue')),
]
