import { page } from '@/platform/pages/route'

export default [
  page('v2/pages/workbenches/deviceManagement/index', () => import('./list/DeviceListPage.vue')),
  page('v2/pages/workbenches/deviceManagement/searchDevice', () => import('./list/SearchDevicePage.vue')),
  page('v2/pages/workbenches/deviceManagement/setupPlaque', () => import('./settings/SetupPlaquePage.vue')),
  page('v2/pages/workbenches/deviceManagement/devNameTips', () => import('./settings/DevNameTipsPage.vue')),
  page('v2/pages/workbenches/deviceManagement/deviceBindStore', () => import('./settings/DeviceBindStorePage.vue')),
  page('v2/pages/workbenches/deviceManagement/lookCodePlate', () => import('./plate/CodePlatePage.vue')),
  page('v2/pages/workbenches/deviceManagement/setFixed', () => import('./plate/SetFixedPage.vue')),
  page('v2/pages/workbenches/deviceManagement/relateVoice', () => import('./plate/RelateVoicePage.vue')),
  page('v2/pages/workbenches/deviceManagement/batch/batchSettle', () => import('./batch/BatchSettlePage.vue')),
  page(
    'v2/pages/workbenches/deviceManagement/batch/batchDeviceSelect',
    () => import('./batch/BatchDeviceSelectPage.vue'),
  ),
  page('v2/pages/workbenches/deviceManagement/batch/historyList', () => import('./batch/BatchHistoryPage.vue')),
  page('v2/pages/workbenches/deviceManagement/openBatchSettle', () => import('./batch/OpenBatchSettlePage.vue')),
]
