/*
 * Browser tests for buying the service: the offer, the order form, the audit, withdrawal and
 * upgrades. A test enters as a merchant in a given state, places or withdraws an application, and
 * moves the sandbox clock when the outcome of an audit is needed. Many tests lose an answer on
 * purpose and then count the requests, since an application must neither be sent twice nor be
 * shown in a state that is not confirmed.
 */
import { custIdOf } from '../sandbox/data/merchants'
import { expect, tapTwice, test } from './app'
import { drag } from './phone'
import { answer, arrive, button, card, dialog, go, openTool, row, sent, textbox, tick } from './steps'
import { afterAudit, confirm, detail, enter, order, status, visit } from './steps/open-shop'

const apply = '630232'
const withdraw = '630234'

test('from the offer on the home page through a purchase to the opened page', async ({ phone, sandbox }) => {
  const { page, top } = phone
  const CUST_ID = custIdOf('U1002', 1)
  // The invitation has to exist before signing in, as the home page shows the offer right after
  // it.
  await sandbox.set({ openShopInvited: [CUST_ID] })
  await phone.signIn('13800000002')
  await go(phone, dialog(phone, 'Solvenna开店服务').getByRole('button', { name: '立即了解' }))
  await arrive(phone, '/UnOpen')
  await expect(top.getByRole('button', { name: '林记肠粉' }), 'no switch').toHaveCount(0)
  await expect(card(phone, '体验版权益')).not.toContainText('顾客意外保障')
  // A swipe to the left, from x 320 to 60, brings the card of the next edition into view.
  await drag(page, [320, 150], [60, 150])
  await expect(card(phone, '标准版权益')).toContainText('顾客意外保障')

  await go(phone, '立即开通')
  await top.getByRole('button', { name: '店铺财产保障' }).tap()
  await answer(phone, '最高赔偿100元/天', '我知道了')
  await go(phone, '下一步')
  await row(phone, '套餐选择').tap()
  await dialog(phone, '标准版-包年').getByText('标准版-包年').tap()
  await expect(row(phone, '服务单价')).toContainText('￥288/年')

  // Set before the address row is tapped, which needs the location. The void keeps evaluate from
  // handing the assigned value back.
  await page.evaluate(() => void (window.__phone.permissions!.location = 1))
  await row(phone, '经营地址').tap()
  await page.getByRole('button', { name: '福田区' }).tap()
  await expect(row(phone, '经营地址')).toContainText('广东省 深圳市 福田区')
  await textbox(phone, '建筑面积').fill('86')
  await tick(phone, '我已阅读并同意').tap()
  await button(phone, '提交订单申请').tap()
  await tapTwice(confirm(phone))
  await arrive(phone, '/auditResult')
  await expect(top).toContainText('审核中')
  // An array must match in length too, so the double tap made one application. The choices can be
  // followed into it: the yearly package gives BILLING_MODEL 2, 福田区 gives AREA_ID 440304, and a
  // first purchase has IS_UPD_PACKAGE 0.
  expect(await sent(sandbox, apply)).toMatchObject([
    { CUST_ID, PACKAGE_ID: '0003', BILLING_MODEL: '2', AREA_ID: '440304', LONGITUDE: '114.0611', IS_UPD_PACKAGE: '0' },
  ])
  await phone.back()
  await arrive(phone, '/home/index')

  // One day into the term: bought for a year, it runs from 2026.04.01 to 2027.03.31.
  await sandbox.clock('2026-04-02T09:00:00+08:00')
  await phone.signIn('13800000002')
  await openTool(phone, '开店服务')
  await arrive(phone, '/Opened')
  await expect(top).toContainText('2027.03.31 到期')
  await go(phone, '店铺财产保障')
  await expect(row(phone, '有效期')).toContainText('2026.04.01-2027.03.31')
  await row(phone, '保单编号').tap()
  await expect(page.locator('iframe')).toHaveAttribute('src', /shome\/#\/policy-query$/)
})

test('the back key leads from the offer to the home page', async ({ phone }) => {
  await enter(phone, 'new', '/UnOpen')
  await go(phone, '立即开通')
  await phone.back()
  await arrive(phone, '/UnOpen')
  await phone.back()
  await arrive(phone, '/home/index')
})

test('an incomplete form gets its first toast and keeps what was typed', async ({ phone }) => {
  await enter(phone, 'unplaced', '/UnOpen')
  await go(phone, '立即开通', '下一步')
  await textbox(phone, '详细地址').fill('光明大街1号')
  await button(phone, '提交订单申请').tap()
  // Area, region and consent are all still open, but only the first gap is told. Once the area is
  // filled in, the next submit names the region.
  await expect(phone.toast).toHaveText('请输入建筑面积')
  await textbox(phone, '建筑面积').fill('40')
  await go(phone, '《Solvenna服务须知》')
  await phone.back()
  await button(phone, '提交订单申请').tap()
  await expect(phone.toast).toHaveText('请选择地区')
  await expect(textbox(phone, '详细地址')).toHaveValue('光明大街1号')
  // Having opened the terms does not count as agreeing to them: the box stays empty until it is
  // ticked.
  await expect(tick(phone, '我已阅读并同意')).not.toBeChecked()
})

test('a lost answer leaves one application', async ({ phone, sandbox }) => {
  await enter(phone, 'new', '/UnOpen')
  await go(phone, '立即开通')
  await order(phone, '尊享版')
  await sandbox.fail({ path: apply, kind: 'lost' })
  // With the status unreadable as well, the app cannot tell whether the application arrived and
  // leaves the user on the form. The second confirmation must then find the first application
  // instead of sending another.
  await sandbox.fail({ path: status, kind: 'network' })
  await confirm(phone).tap()
  await answer(phone, '未收到申请结果')
  await confirm(phone).tap()
  await arrive(phone, '/auditResult')
  await expect(phone.top).toContainText('审核中')
  expect(await sent(sandbox, apply)).toHaveLength(1)
})

// Both runs end on the same page with one request; the lost answer only adds a dialog on the way.
for (const isLost of [false, true])
  test(`an application is withdrawn${isLost ? ', and the answer is lost' : ''}`, async ({ phone, sandbox }) => {
    await enter(phone, 'auditing', '/auditResult')
    await sandbox.fail({ path: detail, kind: 'network' })
    await go(phone, '申请详情')
    await expect(button(phone, '重新加载')).toBeVisible()
    // Without the details there must be no way to withdraw. The button appears after the reload
    // has succeeded.
    await expect(button(phone, '撤销申请')).toHaveCount(0)
    await button(phone, '重新加载').tap()
    await button(phone, '撤销申请').tap()
    // Set only now, after the details have been read, so that the loss meets the withdrawal alone.
    if (isLost) await sandbox.fail({ path: withdraw, kind: 'lost' })
    await answer(phone, '确认撤销申请？')
    if (isLost) await answer(phone, '未收到撤销结果')
    await arrive(phone, '/UnOpen')
    expect(await sent(sandbox, withdraw)).toHaveLength(1)
  })

test('while the end of a withdrawal cannot be read, the application does not stand on screen', async ({
  phone,
  sandbox,
}) => {
  await enter(phone, 'auditing', '/auditResult')
  await go(phone, '申请详情')
  await button(phone, '撤销申请').tap()
  await sandbox.fail({ path: withdraw, kind: 'lost' })
  await sandbox.fail({ path: status, kind: 'network' })
  await answer(phone, '确认撤销申请？')
  await answer(phone, '未收到撤销结果')
  await expect(button(phone, '重新加载')).toBeVisible()
  // The withdrawal may have taken effect, so the old details must give way to a reload, which then
  // finds the application gone.
  await expect(phone.top).not.toContainText('价格明细')
  await button(phone, '重新加载').tap()
  await arrive(phone, '/UnOpen')
})

test('a failed audit is told once; the switch leads to another merchant, or changes nothing', async ({
  phone,
  sandbox,
}) => {
  const { top } = phone
  await enter(phone, 'failed', '/auditResult')
  await expect(top).toContainText('审核失败')
  await go(phone, top.locator('main').getByRole('button', { name: '返回' }))
  await arrive(phone, '/UnOpen')
  // Entering again leads straight to the offer, because the failure has already been read.
  await visit(phone, 'failed', '/UnOpen')

  // Starts from the button that bears the current merchant's name. The second call therefore also
  // proves that the failed switch left 华强北店 in place.
  async function choose() {
    await top.getByRole('button', { name: '华强北店' }).tap()
    await dialog(phone, '选择商户').getByText('新桥五金').tap()
    await dialog(phone, '选择商户').getByRole('button', { name: '确认' }).tap()
  }
  await sandbox.fail({ path: detail, kind: 'network' })
  await choose()
  await expect(phone.toast).toContainText('网络')
  await choose()
  await arrive(phone, '/Opened')
  await expect(top.locator('.navbar')).toContainText('新桥五金')
})

test('an upgrade passes, also when its answer is lost', async ({ phone, sandbox }) => {
  await enter(phone, 'standard', '/Opened')
  await go(phone, '去升级')
  await expect(button(phone, '下一步'), 'not for the running edition').toHaveCount(0)
  await order(phone, '尊享版')
  await sandbox.fail({ path: apply, kind: 'lost' })
  await confirm(phone).tap()
  // Unlike a first purchase, an upgrade leads back to the opened page, as the running package
  // stays in use during the audit.
  await arrive(phone, '/Opened')
  await expect(button(phone, '升级审核中')).toBeVisible()
  expect(await sent(sandbox, apply)).toMatchObject([{ IS_UPD_PACKAGE: '1', PACKAGE_ID: '0006' }])

  await sandbox.clock(afterAudit)
  // Entered anew after the clock has moved, so that the page reads the finished audit.
  await visit(phone, 'standard', '/Opened')
  await go(phone, button(phone, '升级通过, 待扣费'))
  await expect(row(phone, '应交金额')).toContainText('45元')
  await phone.back()
  await arrive(phone, '/Opened')
  await expect(button(phone, '去升级')).toHaveCount(0)
})

test('an upgrade fails, and the package runs on', async ({ phone, sandbox }) => {
  await enter(phone, 'standard', '/Opened')
  await go(phone, '去升级')
  await order(phone, '升级版', '201')
  await confirm(phone).tap()
  await expect(button(phone, '升级审核中')).toBeVisible()

  await sandbox.clock(afterAudit)
  await visit(phone, 'standard', '/Opened')
  await go(phone, button(phone, '升级失败'), phone.top.locator('main').getByRole('button', { name: '返回' }))
  await arrive(phone, '/Opened')
  // Once the result page has been opened and left, the failure is no longer shown.
  await expect(phone.top).not.toContainText('升级失败')
})
