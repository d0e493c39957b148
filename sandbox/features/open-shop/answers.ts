/*
 * Answers the app's calls about the shop service: its record, applying, withdrawing, renewal, the
 * list of terms and the fee notice. Most handlers go through shopNamed, which finds the merchant
 * and has shopOf bring its applications up to date, so even a reading call may store renewals.
 * Changes are made on the stored application itself, and views.ts shapes the replies. A state is
 * not written anywhere: handlers ask stateOf or its helpers with the current clock.
 */
import { regionTree } from '../../data/regions.ts'
import { gm, refuse, type SignedIn } from '../../handlers.ts'
import { oldPage } from '../../oldRows.ts'
import { merchantOf, mustBeOwner } from '../merchants/profiles.ts'
import { application, isIn, isOpen, isPaid, packageOf, packages, stateOf, trialId } from './applications.ts'
import { applications } from './seeds.ts'
import { feeNotice, orderDetail, serviceRecord, shopOf, termRow } from './views.ts'

const shopNamed = (context: SignedIn, custId?: string) => shopOf(context.db, merchantOf(context, custId), context.now)

/**
 * The search covers this one merchant's applications, so the id of another merchant's order is
 * refused as unknown.
 */
function applicationNamed(context: SignedIn, custId?: string, id = context.p.DETAIL_ID) {
  const shop = shopNamed(context, custId)
  const one = shop.all.find(({ detailId }) => detailId === id)
  if (!one) throw refuse('152701', '订单不存在')
  return { shop, one }
}

gm('630230', (context) => serviceRecord(shopNamed(context)))

gm('630233', (context) => {
  const { shop, one } = applicationNamed(context)
  return orderDetail(shop, one)
})

gm('630232', (context) => {
  const { db, p, now } = context
  mustBeOwner(context)
  const { merchant, all, running, isNew } = shopNamed(context)
  const { PACKAGE_ID, BUILDING_AREA, AREA_ID, BUS_ADDR, PHONE } = p
  const isUpgrade = p.IS_UPD_PACKAGE === '1'
  // A plain index would also find inherited names such as "toString"; hasOwn admits the listed ids
  // alone.
  const bought = Object.hasOwn(packages, PACKAGE_ID) ? packages[PACKAGE_ID] : undefined
  if (!bought || bought[1] !== p.BILLING_MODEL) throw refuse('152702', '套餐不存在')
  if (all.some(isOpen(now))) throw refuse('152703', '已有申请正在处理，请勿重复提交')
  if (PACKAGE_ID === trialId && !isNew) throw refuse('152704', '每个商户号仅可免费体验一次')
  // Written as a negation because a missing or non-numeric area becomes NaN, which a test for <= 0
  // would let through. An area of 260 is accepted here and fails later, once the audit time has
  // passed.
  if (!(Number(BUILDING_AREA) > 0)) throw refuse('152705', '建筑面积不正确')
  // The flag must agree with the facts: a running service takes upgrades alone, and without one an
  // upgrade has nothing to replace.
  if (isUpgrade !== !!running) throw refuse('152706', running ? '服务已开通' : '没有可升级的套餐')
  if (running && packageOf(running).edition === bought[0]) throw refuse('152707', '已是当前版本')

  const one = application(merchant.custId, PACKAGE_ID, now, {
    isUpgrade,
    form: { BUILDING_AREA, AREA_ID, BUS_ADDR, PHONE },
  })
  // two of them may be made at one moment of a clock that was set back
  one.detailId += all.length
  applications(db).push(one)
  return { DETAIL_ID: one.detailId }
})

gm('630234', (context) => {
  mustBeOwner(context)
  const { one } = applicationNamed(context)
  // "waiting" counts as both paid and open, so the paid test has to come first. What gets past
  // both tests is "auditing" or "passed".
  if (isPaid(context.now)(one)) throw refuse('152708', '服务已扣费，无法撤销')
  if (!isOpen(context.now)(one)) throw refuse('152709', '申请已失效')
  one.withdrawnAt = +context.now
})

gm('630238', (context) => {
  const { one } = applicationNamed(context)
  if (stateOf(one, context.now) === 'failed') one.isChecked = true
})

gm('630235', (context) => {
  const { now, p } = context
  const { all } = shopNamed(context)
  // Running and coming terms are listed before ended ones, newest first within each group.
  // Applications in audit, passed or failed are left out.
  const groups = [isIn(now, 'valid', 'waiting'), isIn(now, 'expired', 'withdrawn', 'terminated')]
  return oldPage(
    'DATA',
    groups.flatMap((fits) => all.filter(fits)).map((one) => termRow(one, now)),
    p,
  )
})

gm('630236', (context) => {
  mustBeOwner(context)
  const { shop, one } = applicationNamed(context)
  // Comparing by identity works because both come from the same list in shop.all.
  if (one !== shop.running) throw refuse('152710', '服务未生效，无法设置自动续费')
  if (!['0', '1', '2'].includes(context.p.AUTO_RENEWAL)) throw refuse('152711', '续费方式不正确')
  one.renewal = context.p.AUTO_RENEWAL
})

// renewals are charged on the 22nd
gm('630239', ({ now }) => ({ DATA: { CHARGE_TIME: now.add(now.date() > 22 ? 1 : 0, 'month').format('YYYY-MM-22') } }))

gm('630240', (context) => ({ URL: `${context.origin}/sandbox/pages/loan?CUST_ID=${merchantOf(context).custId}` }))

gm('630242', (context) => {
  const { ORDER_NO } = context.p
  // The order number comes without a merchant, so the application itself tells which one to load;
  // passing ORDER_NO on replaces the default DETAIL_ID.
  const custId = applications(context.db).find(({ detailId }) => detailId === ORDER_NO)?.custId
  if (!custId) throw refuse('152701', '订单不存在')
  const { shop, one } = applicationNamed(context, custId, ORDER_NO)
  return feeNotice(shop, one)
})

gm('760039', ({ p }) => {
  // A name missing at one level leaves the levels below undefined, so an area that is found proves
  // that its province and city were found too.
  const province = regionTree.find(({ label }) => label === p.PRO_NAME)
  const city = province?.children?.find(({ label }) => label === p.CITY_NAME)
  const area = city?.children?.find(({ label }) => label === p.AREA_NAME)
  if (!area) throw refuse('152712', '未查询到地区信息')
  return { PRO_CODE: province!.value, CITY_CODE: city!.value, AREA_CODE: area.value }
})
