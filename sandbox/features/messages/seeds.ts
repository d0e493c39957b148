/*
 * Fills the sandbox with two owners for trying out messages, reminders and dialogs, and registers
 * three popups for one of them. Within the seeding, users come first, since merchants are added to
 * a user, devices to a merchant, and the reminder lists take the ids of merchants already made.
 * The popups stand apart from it: each is a callback that is handed the signed-in user and picks
 * the right one by login name.
 */
import { seeds } from '../../data/seeds.ts'
import { demandActivation } from '../devices/activation.ts'
import { profileOf } from '../merchants/profiles.ts'
import { sent } from './inbox.ts'
import { send } from './messages.ts'
import { isNews, popup } from './popups.ts'
import { misplaced, platesSent } from './reminders.ts'

seeds(17, ({ db, now, add }) => {
  // every kind of dialog waits for her, but the fee notice: she has yet to buy the package
  const owner = add.user(1, '万事通', '00')
  const shop = add.merchant(owner, '万家灯火&小馆')
  demandActivation(db, add.device(shop, 'terminal').equipSn, 'single')
  add.trades(shop, 3)
  platesSent(db).push(shop.custId)
  send(db, owner, {
    ...sent(now, 0, 'N1701', 'system_notice'),
    title: '系统升级通知',
    guidePrompt: '本周日凌晨2:00至4:00系统升级，期间提现暂停，收款不受影响。',
    content: '<p>本周日凌晨2:00至4:00系统升级。</p><ul><li>收款不受影响</li><li>提现暂停，升级后恢复</li></ul>',
    popsUp: true,
  })
  send(db, owner, {
    ...sent(now, 0, 'V1701', 'service_notice'),
    title: '您的收款台牌已寄出',
    guidePrompt: '收到后请在首页扫码绑定。',
    popsUp: true,
  })

  // his reminders name merchants, and he has read nothing for months
  const chainOwner = add.user(2, '连长青', '00')
  const branches = ['总店', '海岸城购物中心负一层旗舰店', '车公庙店', '东门店', '蛇口店'].map((place) =>
    add.merchant(chainOwner, `长青茶餐厅${place}`),
  )
  demandActivation(db, add.device(branches[0]!, 'terminal').equipSn, 'single')
  // One message for each of 120 days, numbered `V2001` to `V2120`. Unlike the two notices above,
  // none sets `popsUp`.
  for (let days = 1; days <= 120; days++)
    send(db, chainOwner, {
      ...sent(now, days, `V${2000 + days}`, 'service_notice'),
      title: '经营日报已生成',
      guidePrompt: '各门店昨日的营业额、笔数与客单价已汇总完毕，可在经营报告中查看，并与上周同期对比，了解经营变化。',
    })

  misplaced(db).push(...[shop, ...branches].map(({ custId }) => custId))
  // Dossiers read `'00'` as the end of the licence. It is counted from the sandbox's clock, not
  // fixed, so a seeding on the 5th lets both licences end on the 15th.
  for (const merchant of [shop, branches[1]!])
    profileOf(db, merchant).ends['00'] = now.add(10, 'day').format('YYYYMMDD')
})

// What the first of the two is told besides.
popup((context) => {
  // `&&` stops at the login name, so `isNews` is not even asked for other users; the callback then
  // returns false instead of a dialog.
  const isDue = context.user.loginName === '13800017001' && isNews(context, 'prices')
  return isDue && { popType: '07', data: { custPriceShowUp: '1' } }
})
popup((context) => {
  const isDue = context.user.loginName === '13800017001' && isNews(context, 'version')
  const data = { showType: '1', isForce: '1', outsizeVersion: '4.4.0', content: '|支持小票云打印|结算记录更清晰' }
  return isDue && { popType: '09', data: { ...data, jumpUrl: `${context.origin}/sandbox/pages/store` } }
})
popup(({ user }, shop) => {
  const textContent = '结算账户户名与营业执照不一致，刷卡报备未通过，请修改后重新提交'
  // Built before `shop` is tested, hence the `?.`; without a merchant the next line returns no
  // dialog.
  const data = { custId: shop?.custId, busName: shop?.busName }
  return user.loginName === '13800017001' && shop && { popType: '13', data, textContent }
})
