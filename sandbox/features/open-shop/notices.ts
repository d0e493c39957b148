/*
 * Tells an owner about the shop service by a message and two home page popups. As time passes,
 * each application in state "passed" is announced once, with isAnnounced as the mark that stops a
 * repeat. The fee popup stores no mark: it is worked out anew from the clock and vanishes when the
 * state moves on to "waiting".
 */
import { merchantsOf } from '../../data/scope.ts'
import { asTimePasses } from '../../handlers.ts'
import { timeText } from '../../time.ts'
import { send } from '../messages/messages.ts'
import { popup } from '../messages/popups.ts'
import { isIn, isOpen, trialId } from './applications.ts'
import { applications, invited } from './seeds.ts'
import { shopOf } from './views.ts'

// An owner hears by a message that an application has passed,
asTimePasses(({ db, now }) => {
  for (const one of applications(db).filter(isIn(now, 'passed'))) {
    if (one.isAnnounced) continue
    // Set before the owner is looked up, so an application without one is skipped for good and not
    // tried again.
    one.isAnnounced = true
    const merchant = db.merchants.find(({ custId }) => custId === one.custId)
    const owner = db.users.find(({ userId }) => userId === merchant?.bossId)
    if (!merchant || !owner) continue
    send(db, owner, {
      flowId: one.detailId,
      categoriesCode: 'service_notice',
      sendTime: timeText(one.decidedAt),
      readedStatus: one.isQuiet ? '1' : '0',
      title: 'Solvenna服务费缴费通知',
      guidePrompt: `${merchant.refName}的开通申请已审核通过，请留意扣费时间。`,
      url: 'intent://pages/message/openshopDetail',
      extras: { flowId: one.detailId },
    })
  }
})

// and on the home page until its fee is charged.
popup(({ db, user, now }, merchant) => {
  // The trial costs "0", so there is no fee to remind of.
  const due = applications(db).filter((one) => isIn(now, 'passed')(one) && !one.isQuiet && one.packageId !== trialId)
  const data = (merchant ? [merchant] : merchantsOf(db, user))
    .filter(({ custId, bossId }) => bossId === user.userId && due.some((one) => one.custId === custId))
    .map(({ refName }) => ({ refName }))
  return data.length > 0 && { popType: '06', data }
})

// Only he can take up the offer.
popup(({ db, user, now }, merchant) => {
  // Without a merchant the optional chain gives undefined, which differs from the user's id, so
  // this returns before merchant.custId is read.
  if (merchant?.bossId !== user.userId || !invited(db).includes(merchant.custId)) return
  const { isNew, all } = shopOf(db, merchant, now)
  return isNew && !all.some(isOpen(now)) && { popType: '10', data: { easyStoreBuyFlag: '1' } }
})
