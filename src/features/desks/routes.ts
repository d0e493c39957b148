/*
 * Maps the paths of the shift and desk pages to their components, which are imported through
 * functions rather than at the top. Several paths lead to one component, and a preset tells the
 * component which variant is wanted: searching, older, or both.
 */
import { page } from '@/platform/pages/route'

/**
 * Loaders used by more than one path are named here, so that those paths stay on the same
 * component; a page with a single path has its import inline. Evaluating this module imports no
 * page by itself, since each import waits inside its function.
 */
const printers = () => import('./handover/PrinterPage.vue')
const records = () => import('./handover/RecordsPage.vue')
const linkedDevices = () => import('./details/LinkedDevicesPage.vue')
const linkedCashiers = () => import('./details/LinkedCashiersPage.vue')
const list = () => import('./setup/DeskListPage.vue')
const add = () => import('./setup/AddDeskPage.vue')
const edit = () => import('./setup/EditDeskPage.vue')
const devices = () => import('./setup/DevicePickerPage.vue')
const cashiers = () => import('./setup/CashierPickerPage.vue')
const tips = () => import('./DeviceTipsPage.vue')

const searching = { preset: { searching: true } }
const older = { preset: { older: true } }
/**
 * Only the device and cashier pickers of the older group have a search path of their own, so only
 * they need both flags at once.
 */
const olderSearch = { preset: { older: true, searching: true } }

/**
 * Other code opens pages by these texts: useHandover uses shift/checkDefPrinter and
 * shift/recordsDetails, and the current set under setup uses the v2 paths. A path changed here has
 * to change there too. The list, add, edit and picker pages appear twice, under v2 without a
 * preset and again with the older one; the tips page is the same for both and takes none.
 */
export default [
  page('pages/workbenches/shift/index', () => import('./handover/HandoverPage.vue')),
  page('pages/workbenches/shift/selectCashier', () => import('./handover/DeskChoicePage.vue')),
  page('pages/workbenches/shift/explain', () => import('./handover/ExplainPage.vue')),
  page('pages/workbenches/shift/checkDefPrinter', printers),
  page('pages/workbenches/shift/search/checkDefPrinter', printers, searching),
  page('pages/workbenches/shift/recordsList', records),
  page('pages/workbenches/shift/search/recordsList', records, searching),
  page('pages/workbenches/shift/recordsDetails', () => import('./handover/ReceiptPage.vue')),
  page('pages/workbenches/shift/cashierDetails', () => import('./details/DeskDetailsPage.vue')),
  page('pages/workbenches/shift/bindCollEquipList', linkedDevices),
  page('pages/workbenches/shift/search/bindCollEquipList', linkedDevices, searching),
  page('pages/workbenches/shift/bindCashierPeopleList', linkedCashiers),
  page('pages/workbenches/shift/search/bindCashierPeopleList', linkedCashiers, searching),
  page('pages/workbenches/shift/filter/cashierFlowFilter', () => import('./flow/DeskFlowPage.vue')),

  page('v2/pages/workbenches/cashier/index', list),
  page('v2/pages/workbenches/cashier/add', add),
  page('v2/pages/workbenches/cashier/edit', edit),
  page('v2/pages/workbenches/cashier/collectionDevice', devices),
  page('v2/pages/workbenches/cashier/collectionDeviceTips', tips),
  page('v2/pages/workbenches/cashier/cashierPeople', cashiers),

  page('pages/workbenches/cashier/cashierListPage/cashierListPage', list, older),
  page('pages/workbenches/cashier/cashierAddPage', add, older),
  page('pages/workbenches/cashier/cashierEditPage', edit, older),
  page('pages/workbenches/cashier/cashierAddMerchantPage', () => import('./setup/OwnerPickerPage.vue')),
  page('pages/workbenches/cashier/cashierBindCollectionDevicePage', devices, older),
  page('pages/workbenches/cashier/search', devices, olderSearch),
  page('pages/workbenches/cashier/cashierBindCollectionDeviceTipPage/cashierBindCollectionDeviceTipPage', tips),
  page('pages/workbenches/cashier/cashierBindCollectionPersonPage', cashiers, older),
  page('pages/workbenches/cashier/personSearch', cashiers, olderSearch),
]
