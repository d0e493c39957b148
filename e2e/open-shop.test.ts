import { custIdOf } from '../sandbox/data/merchants'
import { expect, tapTwice, test, type Phone } from './app'
import { drag } from './phone'
import {
  answer,
  arrive,
  button,
  card,
  dialog,
  go,
  lastSent,
  openTab,
  openTool,
  pageButton,
  row,
  sent,
  textbox,
  tick,
} from './steps'

const entry = '/pages/simpleOpenShop/index'
const apply = '630232'
const status = '630230'
const detail = '630233'
const withdraw = '630234'
const renew = '630236'

/** of the first owner, by their place in his list */
const shops = { new: 1, auditing: 3, failed: 5, unplaced: 11, standard: 14, veteran: 64 }

async function visit(phone: Phone, shop: keyof typeof shops, page: string) {
  await phone.open(`${entry}?CUST_ID=${custIdOf('U1001', shops[shop])}`)
  await arrive(phone, page)
}

async function enter(phone: Phone, shop: keyof typeof shops, page: string) {
  await phone.signIn('13800000001')
  await visit(phone, shop, page)
}

const afterAudit = '2026-03-16T18:40:00+08:00'

const confirm = (phone: Phone) => dialog(phone, '订单信息').getByRole('button', { name: '确认提交' })

/** from the edition choice to the last look at the order */
async function order(phone: Phone, edition: string, area = '86') {
  await phone.top.getByRole('radio', { name: edition }).tap()
  await go(phone, '下一步')
  await textbox(phone, '建筑面积').fill(area)
  await tick(phone, '我已阅读并同意').tap()
  await button(phone, '提交订单申请').tap()
  await expect(dialog(phone, '订单信息')).toContainText(`${area}平方米`)
}

test('from the offer on the home page through a purchase to the opened page', async ({ phone, sandbox }) => {
  const { page, top } = phone
  const CUST_ID = custIdOf('U1002', 1)
  await sandbox.set({ openShopInvited: [CUST_ID] })
  await phone.signIn('13800000002')
  await go(phone, dialog(phone, 'Solvenna开店服务').getByRole('button', { name: '立即了解' }))
  await arrive(phone, '/UnOpen')
  await expect(top.getByRole('button', { name: '林记肠粉' }), 'no switch').toHaveCount(0)
  await expect(card(phone, '体验版权益')).not.toContainText('顾客意外保障')
  await drag(page, [320, 150], [60, 150])
  await expect(card(phone, '标准版权益')).toContainText('顾客意外保障')

  await go(phone, '立即开通')
  await top.getByRole('button', { name: '店铺财产保障' }).tap()
  await answer(phone, '最高赔偿100元/天', '我知道了')
  await go(phone, '下一步')
  await row(phone, '套餐选择').tap()
  await dialog(phone, '标准版-包年').getByText('标准版-包年').tap()
  await expect(row(phone, '服务单价')).toContainText('￥288/年')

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
  expect(await sent(sandbox, apply)).toMatchObject([
    { CUST_ID, PACKAGE_ID: '0003', BILLING_MODEL: '2', AREA_ID: '440304', LONGITUDE: '114.0611', IS_UPD_PACKAGE: '0' },
  ])
  await phone.back()
  await arrive(phone, '/home/index')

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

test('an incomplete form gets its first toast and keeps what was typed', async ({ phone }) => {
  await enter(phone, 'unplaced', '/UnOpen')
  await go(phone, '立即开通', '下一步')
  await textbox(phone, '详细地址').fill('光明大街1号')
  await button(phone, '提交订单申请').tap()
  await expect(phone.toast).toHaveText('请输入建筑面积')
  await textbox(phone, '建筑面积').fill('40')
  await go(phone, '《Solvenna服务须知》')
  await phone.back()
  await button(phone, '提交订单申请').tap()
  await expect(phone.toast).toHaveText('请选择地区')
  await expect(textbox(phone, '详细地址')).toHaveValue('光明大街1号')
  await expect(tick(phone, '我已阅读并同意')).not.toBeChecked()
})

test('a lost answer leaves one application', async ({ phone, sandbox }) => {
  await enter(phone, 'new', '/UnOpen')
  await go(phone, '立即开通')
  await order(phone, '尊享版')
  await sandbox.fail({ path: apply, kind: 'lost' })
  await sandbox.fail({ path: status, kind: 'network' })
  await confirm(phone).tap()
  await answer(phone, '未收到申请结果')
  await confirm(phone).tap()
  await arrive(phone, '/auditResult')
  await expect(phone.top).toContainText('审核中')
  expect(await sent(sandbox, apply)).toHaveLength(1)
})

for (const isLost of [false, true])
  test(`an application is withdrawn${isLost ? ', and the answer is lost' : ''}`, async ({ phone, sandbox }) => {
    await enter(phone, 'auditing', '/auditResult')
    await sandbox.fail({ path: detail, kind: 'network' })
    await go(phone, '申请详情')
    await expect(button(phone, '重新加载')).toBeVisible()
    await expect(button(phone, '撤销申请')).toHaveCount(0)
    await button(phone, '重新加载').tap()
    await button(phone, '撤销申请').tap()
    if (isLost) await sandbox.fail({ path: withdraw, kind: 'lost' })
    await answer(phone, '确认撤销申请？')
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
  await expect(button(phone, '重新加载')).toBeVisible()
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
  await visit(phone, 'failed', '/UnOpen')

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
  await arrive(phone, '/Opened')
  await expect(button(phone, '升级审核中')).toBeVisible()
  expect(await sent(sandbox, apply)).toMatchObject([{ IS_UPD_PACKAGE: '1', PACKAGE_ID: '0006' }])

  await sandbox.clock(afterAudit)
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
  await expect(phone.top).not.toContainText('升级失败')
})

test('renewal goes on and off, and is never shown as what it may not be', async ({ phone, sandbox }) => {
  const renewal = row(phone, '自动续费：')
  await enter(phone, 'standard', '/Opened')
  await go(phone, '2026.03.31 到期')
  async function turnOn(option: string) {
    await renewal.tap()
    await tick(phone, option).tap()
    await tick(phone, '同意以下协议').tap()
    await answer(phone, '开启自动续费')
  }
  await turnOn('连续包年')
  await expect(renewal).toHaveText('自动续费：已开启 (包年模式)')
  expect(await lastSent(sandbox, renew)).toMatchObject({ AUTO_RENEWAL: '2', OPER_ID: '13800000001' })

  await sandbox.fail({ path: renew, kind: 'lost' })
  await tapTwice(renewal)
  await expect(renewal).toHaveText('自动续费：已关闭')
  expect(await sent(sandbox, renew)).toHaveLength(2)

  await sandbox.fail({ path: renew, kind: 'lost' })
  await sandbox.fail({ path: detail, kind: 'network' })
  await turnOn('连续包月')
  await expect(renewal).toContainText('状态待确认')
  await pageButton(phone, '重新加载').tap()
  await expect(renewal).toHaveText('自动续费：已开启 (包月模式)')
  await phone.back()
  await expect(phone.top).toContainText('2026.03.31将自动续费')
})

test('the records come page by page, and a finished term is read once for its rights', async ({ phone, sandbox }) => {
  const { top } = phone
  await enter(phone, 'veteran', '/Opened')
  await go(phone, '将自动续费')
  await top.getByRole('button', { name: '展开已完成的订单记录' }).tap()
  await top.getByText('《Solvenna服务细则》').scrollIntoViewIfNeeded()
  await expect(top.locator('.card')).toHaveCount(26)
  await card(phone, '体验版').getByText('查看服务权益').tap()
  await go(phone, '店铺财产保障')
  await expect(top).toContainText('5万元')
  await phone.back()
  await go(phone, '免收单手续费')
  await expect(top).toContainText('最高10笔/月')
  expect(await sent(sandbox, detail)).toHaveLength(2)
  expect(await sent(sandbox, '630235')).toHaveLength(2)
})

test('the fee notice opens from its message', async ({ phone, sandbox }) => {
  await phone.signIn('13800000001')
  await openTab(phone, '消息')
  await go(phone, phone.top.getByText('服务通知'))
  await sandbox.fail({ path: '630242', kind: 'network' })
  await go(phone, phone.top.getByText('拾光咖啡盐田店的开通申请'))
  await button(phone, '重新加载').tap()
  await expect(row(phone, '交费金额')).toContainText('488元')
  await button(phone, '设置留存资金').tap()
  await expect(phone.toast).toHaveText('需先选择一个商户')
})

test('a passed application is told on the home page, and its message leads to the retained funds', async ({
  phone,
  sandbox,
}) => {
  const { top } = phone
  await phone.signIn('13800000002')
  await openTool(phone, '开店服务')
  await arrive(phone, '/UnOpen')
  await go(phone, '立即开通')
  await order(phone, '标准版')
  await confirm(phone).tap()
  await arrive(phone, '/auditResult')
  await sandbox.clock(afterAudit)
  await phone.back()
  await expect(dialog(phone, 'Solvenna服务开通审核通过')).toContainText('林记肠粉')
  await answer(phone, 'Solvenna服务开通审核通过')
  await openTab(phone, '消息')
  await go(phone, top.getByText('服务通知'), top.getByText('林记肠粉的开通申请'))
  await expect(row(phone, '交费金额')).toContainText('25元')
  await go(phone, button(phone, '设置留存资金'))
  await arrive(phone, '/withdrawSetting')
})

test('the rights lead to the pages of the partners', async ({ phone, sandbox }) => {
  const { page, top } = phone
  async function expectOutside(address: RegExp) {
    await expect(page.locator('iframe')).toHaveAttribute('src', address)
    await phone.back()
    await expect(page.locator('iframe')).toHaveCount(0)
  }
  await enter(phone, 'standard', '/Opened')
  await tapTwice(top.getByRole('button', { name: '信贷息费减免' }))
  await expectOutside(new RegExp(`/loan\\?CUST_ID=${custIdOf('U1001', shops.standard)}$`))
  expect(await sent(sandbox, '630240')).toHaveLength(1)
  await go(phone, '顾客意外保障')
  await button(phone, '申请理赔').tap()
  await expectOutside(/\/project\/process\.html$/)
  await top.getByText('特别服务约定和说明').tap()
  await expectOutside(/baoxiantk\.pdf/)
})

test('the sample invoice needs an order and all its fields', async ({ phone }) => {
  await phone.signIn('13800000002')
  await phone.open('/pages/simpleOpenShop/Invoicing/index')
  await expect(button(phone, '开发票')).toBeDisabled()
  await tick(phone, '已完成').tap()
  await go(phone, button(phone, '开发票'))
  for (const name of ['发票抬头', '纳税人识别号', '电子邮箱', '电话', '联系电话', '开户银行', '银行账号']) {
    await expect(button(phone, '确认发票')).toBeDisabled()
    await phone.top.getByRole('textbox', { name, exact: true }).fill('1')
  }
  await button(phone, '确认发票').tap()
  await expect(phone.toast).toHaveText('功能建设中，敬请期待')
})

test('the entry tries again; storage holds nothing readable, and nothing after the session', async ({
  phone,
  sandbox,
}) => {
  const { page, top } = phone
  await phone.signIn('13800000001')
  await sandbox.fail({ path: status, kind: 'network' })
  await phone.open(`${entry}?OPEN_SOURCE=ZY`)
  await button(phone, '重新加载').tap()
  await arrive(phone, '/UnOpen')
  await expect(top.locator('.navbar')).toContainText('南山店')
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toMatch(/44030119850612|科苑路|CRED_NO/)

  await sandbox.end('13800000001')
  await top.getByRole('button', { name: '南山店' }).tap()
  await arrive(phone, '/login/index')
  await page.reload()
  await phone.still()
  await phone.signIn('13800000002')
  await phone.open('/pages/simpleOpenShop/purchareServices?currentMenu=2')
  await expect(row(phone, '法人身份证号')).toHaveText(/法人身份证号\s*-/)
})
