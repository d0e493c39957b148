/*
 * Ties each page path of the shop service to the component that shows it, along with the values
 * some paths hand over in advance. Every component sits behind a function that calls import(), so
 * building this table loads none of them. Several paths may share one component and differ only in
 * their preset. The paths are also written out or put together elsewhere, so their spelling has to
 * stay as it is, oddities included.
 */
import { page } from '@/platform/pages/route'

/**
 * Shared by three paths; the preset kind, a key of openShopRights, tells the page which right is
 * meant.
 */
const RightPage = () => import('./rights/RightPage.vue')
/**
 * Three papers come through this one page, chosen by the preset paper.
 */
const AgreementPage = () => import('./texts/AgreementPage.vue')
/**
 * The same page serves two paths, and only IssueDetail presets readonly.
 */
const InvoicePage = () => import('./invoicing/InvoicePage.vue')

/**
 * The names returned by pageOf (UnOpen, Opened, auditResult) are appended to pages/simpleOpenShop/
 * by useRouting, so renaming one of these paths means changing pageOf as well.
 */
export default [
  page('pages/simpleOpenShop/index', () => import('./EntryPage.vue')),
  page('pages/simpleOpenShop/UnOpen', () => import('./UnOpenPage.vue')),
  page('pages/simpleOpenShop/Opened', () => import('./OpenedPage.vue')),

  page('pages/simpleOpenShop/menuSelect', () => import('./purchase/MenuSelectPage.vue')),
  page('pages/simpleOpenShop/purchareServices', () => import('./purchase/PurchasePage.vue')),
  page('pages/simpleOpenShop/sunmitSuccess', () => import('./purchase/SubmittedPage.vue')),
  page('pages/simpleOpenShop/auditResult', () => import('./purchase/AuditResultPage.vue')),
  page('pages/simpleOpenShop/applyDetail', () => import('./purchase/ApplyDetailPage.vue')),
  page('pages/message/openshopDetail', () => import('./purchase/FeeNoticePage.vue')),

  page('pages/simpleOpenShop/openRecord', () => import('./records/OpenRecordPage.vue')),

  page('pages/simpleOpenShop/lookRights', () => import('./rights/LookRightsPage.vue')),
  page('pages/simpleOpenShop/SafeProperty', () => import('./rights/SafePropertyPage.vue')),
  page('pages/simpleOpenShop/freeFee', () => import('./rights/FreeFeePage.vue')),
  page('pages/simpleOpenShop/customerAccidentProtection', RightPage, { preset: { kind: 'detailType_gkywbz' } }),
  page('pages/simpleOpenShop/comsumeInstallment', RightPage, { preset: { kind: 'detailType_gkxf' } }),
  page('pages/simpleOpenShop/comsumePay', RightPage, { preset: { kind: 'detailType_gklj' } }),
  page('pages/simpleOpenShop/commonProblem', () => import('./rights/CommonProblemPage.vue')),

  page('pages/simpleOpenShop/authorizeAgreement', AgreementPage, { preset: { paper: 'authorisation' } }),
  page('pages/simpleOpenShop/ruleAgreement', AgreementPage, { preset: { paper: 'rules' } }),
  page('pages/simpleOpenShop/serviceContent', AgreementPage, { preset: { paper: 'notice' } }),

  page('pages/simpleOpenShop/Invoicing/index', () => import('./invoicing/PaidOrdersPage.vue')),
  page('pages/simpleOpenShop/Invoicing/IssueInvoice', InvoicePage),
  page('pages/simpleOpenShop/Invoicing/IssueDetail', InvoicePage, { preset: { readonly: true } }),
  page('pages/simpleOpenShop/Invoicing/recordList', () => import('./invoicing/InvoiceRecordsPage.vue')),
  page('pages/simpleOpenShop/Invoicing/submitResult', () => import('./invoicing/InvoiceResultPage.vue')),
]
