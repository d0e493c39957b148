/*
 * Gathers the ways to open pages of the open-shop service and the partner pages linked from it.
 * Ways inside the service go through `goTo`, which adds the common path prefix, while the others
 * open an address in the in-app browser. Those addresses come from the settings, except for the
 * loan page, whose address is requested at the moment of the tap.
 */
import { useGMLoanLink } from '@/core/old-api'
import type { OrderDetail } from '@/core/stores'
import { app, type RoutePath } from '@/platform/pages'
import { settings } from '@/settings'
import { openInAppBrowser } from '@/shell/links/webPages'
import type { Edition } from './editions'
import { service, stay } from './requests'

/**
 * Takes the part after the prefix, so 'pages/simpleOpenShop/menuSelect' gives 'menuSelect'. Other
 * routes become `never` and drop out of the union, so a name without a route does not compile.
 */
type NameIn<Route> = Route extends `pages/simpleOpenShop/${infer Name}` ? Name : never

const goTo = (name: NameIn<RoutePath>, query?: object, args?: object) =>
  app.open(`pages/simpleOpenShop/${name}`, { query, args })

const { policyQuery, insuranceTerms, claims, loanProduct } = settings.openShop

/** The ways between the service's pages, and to those of its partners. */
export const JumpHelper = {
  gotoMenuSelect: ({ type }: Edition) => goTo('menuSelect', { currentMenu: type }),
  gotoPurchareService: ({ type }: Edition) => goTo('purchareServices', { currentMenu: type }),
  /** `isJustSent`: the store does not know the application's state yet */
  gotoAuditResult: (isJustSent: boolean) => goTo('auditResult', { Default: String(isJustSent) }),
  /** from "record" it cannot be withdrawn */
  gotoMenuDetail: (CUST_ID = '', DETAIL_ID = '', from: 'record' | '' = '') =>
    goTo('applyDetail', { CUST_ID, DETAIL_ID, from }),
  gotoOpenRecord: () => goTo('openRecord'),

  gotoLookRights: ({ type }: Edition) => goTo('lookRights', { menuType: type }),
  // The page gets single values of the order in its query, and an order without a policy number
  // sends ''.
  gotoSafeProperty: (order: OrderDetail) =>
    goTo('SafeProperty', {
      startTime: order.OPEN_TIME,
      endTime: order.SERVICE_DEADLINE_TIME,
      policyNo: order.POLICY_NUMBER ?? '',
      packageVersion: order.PACKAGE_VERSION,
    }),
  gotoCustomerAccidentProtection: () => goTo('customerAccidentProtection'),
  // The whole order travels in `args`, with no query.
  gotoFreeFee: (data: OrderDetail) => goTo('freeFee', undefined, { data }),
  gotoComsumeInstallment: () => goTo('comsumeInstallment'),
  gotoComsumePay: () => goTo('comsumePay'),

  gotoAuthorizeAgreement: () => goTo('authorizeAgreement'),
  gotoruleAgreement: () => goTo('ruleAgreement'),
  gotoserviceContent: () => goTo('serviceContent'),

  gotoRecordList: (custID: string) => goTo('Invoicing/recordList', { custID }),
  gotoIssueInvoice: () => goTo('Invoicing/IssueInvoice'),
  gotoIssueDetail: () => goTo('Invoicing/IssueDetail'),

  gotoPolicyQuery: () => openInAppBrowser(policyQuery, '保单查询'),
  gotoServiceAgree: () => openInAppBrowser(insuranceTerms, '特别服务约定和说明', { type: 'typePDFUrl' }),
  gotoApplyPay: () => openInAppBrowser(claims, '理赔流程'),
  // `manual` leaves the request to `runAsync`. `stay` is the second argument of `then`, so it
  // handles a failed request but not a failure to open the browser.
  gotoLoanProduct: (CUST_ID?: string) =>
    useGMLoanLink<{ URL?: string }>({ manual: true })
      .runAsync({ CUST_ID, ...service })
      .then(({ URL = '' }) => openInAppBrowser(URL, loanProduct), stay),
}
