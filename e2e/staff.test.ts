import { expect, tapTwice, test, type Phone } from './app'
import { button, card, folder, go, inDialog, openList, row, searchFor, sent, tick } from './staff'

const chief = '13800016001'
const badPassword = '退款密码必须由6位数字，请更改后提交'
const value = (phone: Phone, label: string) => row(phone, label).locator('.value')
const shownPassword = async ({ top }: Phone) => /密码[:：](\w+)/.exec(await top.getByRole('dialog').innerText())![1]!

async function beginClerk(phone: Phone, merchants: string[]) {
  await button(phone, '添加').tap()
  await go(phone, phone.top.getByRole('dialog').getByText('店员', { exact: true }))
  await go(phone, row(phone, '所属商户'))
  for (const name of merchants) await tick(phone, name).tap()
  await go(phone, button(phone, '确认'))
  await phone.top.getByLabel('员工名称').fill('周知夏')
  await phone.top.getByLabel('管理员密码').fill('246810')
}
async function chooseDevices(phone: Phone, ...names: (string | RegExp)[]) {
  for (const name of names) await (typeof name === 'string' ? phone.top.getByText(name) : tick(phone, name)).tap()
  await go(phone, button(phone, '确认'))
}
async function edit(phone: Phone, loginName: string) {
  await go(phone, phone.top.locator('.card-row', { hasText: loginName }).getByRole('button', { name: '编辑资料' }))
}

test('a new clerk gets a merchant, a device and the right to refund, and refunds', async ({ phone, sandbox }) => {
  const { top, toast } = phone
  await phone.signIn('13800000002')
  await go(phone, phone.page.getByText('经营工具').last())
  await go(phone, top.getByText('员工管理'))
  await expect(top).toContainText('暂无数据')
  await beginClerk(phone, ['林记肠粉'])
  await button(phone, '提交').tap()
  await expect(toast).toHaveText('请选择设备')
  await go(phone, row(phone, '关联设备'))
  await chooseDevices(phone, '林记肠粉', /收银一号机/)
  await expect(value(phone, '关联设备')).toHaveText('收银一号机')
  await button(phone, '任意退款').tap()
  await expect(button(phone, '不可退款')).toHaveAttribute('aria-pressed', 'false')

  await sandbox.change('users', { loginName: '13800000006' }, { loginName: 'taken01' })
  for (const [loginName, password, said] of [
    ['zhouzhixia', '246810', '登录账户必须含有英文+数字'],
    ['zhou01', '24681a', badPassword],
    ['taken01', '246810', '登录账号已存在'],
  ]) {
    await top.getByLabel('登录账号').fill(loginName!)
    await top.getByLabel('管理员密码').fill(password!)
    await button(phone, '提交').tap()
    await expect(toast).toContainText(said!)
  }
  await top.getByLabel('登录账号').fill('zhou01')
  await tapTwice(button(phone, '提交'))
  const password = await shownPassword(phone)
  await go(phone, inDialog(phone, '完成'))
  await expect(card(phone, 'zhou01')).toContainText('周知夏')
  expect(await sent(sandbox, 'appSaveStaff')).toMatchObject([{ loginName: 'taken01' }, { loginName: 'zhou01' }])

  await phone.signIn('zhou01', password)
  await phone.open('/v2/pages/workbenches/tran/TransactionList')
  await go(phone, top.locator('.trade', { hasText: '+' }).first())
  await go(phone, button(phone, '退款'))
  await top.getByPlaceholder('请输入退款金额').fill('1')
  await button(phone, '确认').tap()
  await top.getByText('请输入管理密码').tap()
  for (const digit of '246810') await top.locator('.keypad').getByText(digit, { exact: true }).tap()
  await inDialog(phone, '确认').tap()
  await top.getByRole('dialog', { name: '退款确认' }).getByRole('button', { name: '确认' }).tap()
  await expect(top.locator('h2')).toHaveText('-1.00')
})

test('devices go with their merchant; an add whose answer is lost is found', async ({ phone, sandbox }) => {
  await openList(phone)
  await beginClerk(phone, ['阿芳花艺', '新桥五金', '小满书屋'])
  await go(phone, row(phone, '关联设备'))
  await chooseDevices(phone, /阿芳花艺/)
  await button(phone, '提交').tap()
  await go(phone, inDialog(phone, '去关联'))
  await chooseDevices(phone, '新桥五金', /前台音箱/)
  await expect(value(phone, '关联设备')).toHaveText('已选择 3 台')

  await go(phone, row(phone, '所属商户'))
  await button(phone, '编辑').tap()
  await tick(phone, '阿芳花艺').tap()
  await phone.back()
  await expect(value(phone, '所属商户')).toHaveText('已选择 2 家')
  await expect(value(phone, '关联设备')).toHaveText('前台音箱')

  await sandbox.fail({ path: '/merchantStaff/appSaveStaff', kind: 'lost' })
  await button(phone, '提交').tap()
  await inDialog(phone, '暂不处理').tap()
  await expect(phone.top.getByText('员工已添加')).toBeVisible()
  await go(phone, inDialog(phone, '确认'))
  await expect(card(phone, '周知夏')).toContainText('商户简称: 新桥五金')
  expect((await sent(sandbox, 'checkCustCode')).at(-1)).toMatchObject({ custIds: ['826440358010014'] })
})

test('one right is taken away and every other kept; a failed load saves nothing', async ({ phone, sandbox }) => {
  await openList(phone)
  await sandbox.fail({ path: '/merchantStaff/staffAppDetail', kind: 'network' })
  await edit(phone, '13800000003')
  await expect(button(phone, '重新加载')).toBeVisible()
  await expect(button(phone, '保存').or(button(phone, '删除'))).toHaveCount(0)
  await button(phone, '重新加载').tap()

  await tick(phone, '交易查询').tap()
  await tapTwice(button(phone, '保存'))
  await expect(phone.top).toHaveAttribute('data-route', `${folder}/index`)
  const [saved, ...more] = await sent(sandbox, 'appUpdateStaff')
  expect(more).toEqual([])
  expect(saved).toMatchObject({ adminPwd: '', menuIds: ['M12', 'M13', 'M21', 'M22', 'M30', 'M41', 'M42'] })
  expect(saved!.roleIds).toEqual(expect.arrayContaining(['A03', 'A13']))
})

test('a store manager moves to other stores, through paging and search', async ({ phone, sandbox }) => {
  const { top } = phone
  await openList(phone, chief)
  await edit(phone, '13800016100')
  await go(phone, row(phone, '所属门店'))
  await button(phone, '编辑').tap()
  for (const name of [/^1号档口/, /^2号档口/]) await tick(phone, name).tap()
  await tick(phone, /^20号档口/).scrollIntoViewIfNeeded()
  await expect(top.getByRole('checkbox')).toHaveCount(25)
  await expect(top.locator('.caption')).toHaveText(['远航食堂', '远航小吃'])
  await tick(phone, /^25号档口/).tap()
  await tapTwice(button(phone, '确定'))
  await expect(top.locator('h1')).toHaveText('已关联门店')

  await go(phone, button(phone, '新增'))
  await searchFor(phone, '没有这家')
  await expect(top).toContainText('暂无数据')
  await searchFor(phone, '远航小吃')
  await expect(top.getByRole('checkbox')).toHaveCount(3)
  await tick(phone, /^25号档口/).tap()
  await button(phone, '清空').tap()
  await expect(tick(phone, /^1号档口/)).not.toBeChecked()
  await go(phone, button(phone, '确认'))
  await go(phone, button(phone, '返回'))
  await expect(value(phone, '所属门店')).toHaveText('已选择 23 家')

  await go(phone, button(phone, '保存'))
  await expect(card(phone, '13800016100')).toContainText('所属门店: 23家')
  const moved = { addStoreIds: [], delStoreIds: ['MD3160001', 'MD3160002'] }
  expect(await sent(sandbox, 'appUpdateStaff')).toMatchObject([moved])
})

test('a group marks its loaded devices; a clerk left without any is not saved, counted or not', async ({
  phone,
  sandbox,
}) => {
  await openList(phone, chief)
  await edit(phone, '13800016101')
  await go(phone, row(phone, '关联设备'))
  await expect(card(phone, '2号档口')).toContainText('该门店暂无设备')
  await tick(phone, '1号档口').tap()
  await expect(tick(phone, '1号档口')).toBeChecked()
  await button(phone, '点击加载更多').tap()
  await expect(tick(phone, '1号档口')).toHaveAttribute('aria-checked', 'mixed')
  await go(phone, button(phone, '确认'))
  await expect(value(phone, '关联设备')).toHaveText('已选择 50 台')

  await go(phone, row(phone, '所属门店'))
  await button(phone, '编辑').tap()
  await tick(phone, '1号档口').tap()
  await sandbox.fail({ path: '/merchantStaff/countMerchantCode', kind: '999999' })
  await phone.back()
  await expect(value(phone, '关联设备')).toHaveText('请选择设备')
  await button(phone, '保存').tap()
  await expect(phone.toast).toHaveText('请选择关联设备')
  expect(await sent(sandbox, 'appUpdateStaff')).toEqual([])
})

test('a new password stays in sight until the clipboard has it', async ({ phone }) => {
  const { top, page } = phone
  await page.evaluate(() => {
    document.execCommand = () => false
    navigator.clipboard.writeText = () => Promise.reject(new Error('refused'))
  })
  await openList(phone, chief)
  await button(phone, '店员列表(150个)').tap()
  await button(phone, '点击加载更多').tap()
  await top.locator('.clerk', { hasText: '13800016349' }).getByRole('button', { name: '重置密码' }).tap()
  await inDialog(phone, '确认').tap()
  await inDialog(phone, '复制账户密码').tap()
  await expect(inDialog(phone, '完成')).toBeVisible()
  await phone.back()
  const password = await shownPassword(phone)

  await page.evaluate(() => {
    navigator.clipboard.writeText = async (text) => void (document.body.dataset.copied = text)
  })
  await inDialog(phone, '复制账户密码').tap()
  await expect(top.getByRole('dialog')).toHaveCount(0)
  await expect(page.locator('body')).toHaveAttribute('data-copied', `账号：13800016349\n密码：${password}`)
})

test('an account is found and deleted, and the list below knows', async ({ phone }) => {
  await openList(phone)
  await go(phone, button(phone, '请输入员工姓名或登录账号'))
  await searchFor(phone, '赵志强')
  await expect(phone.top.locator('.card')).toHaveCount(1)
  await edit(phone, '13800000005')
  await button(phone, '删除').tap()
  await go(phone, inDialog(phone, '确认'))
  await expect(phone.top).toContainText('暂无数据')
  await go(phone, button(phone, '取消'))
  await expect(card(phone, '13800000010')).toBeVisible()
  await expect(card(phone, '13800000005')).toHaveCount(0)
})

test('a manager only looks at another, and adds clerks without being asked', async ({ phone, sandbox }) => {
  const { top } = phone
  await openList(phone, '13800000003')
  await expect(button(phone, '角色管理')).toHaveCount(0)
  await go(phone, card(phone, '13800016006').getByRole('button', { name: '查看详情' }))
  await expect(button(phone, '扫码收款')).toBeDisabled()
  await expect(top.locator('input, footer')).toHaveCount(0)
  await go(phone, row(phone, '关联设备'))
  await expect(top.getByRole('checkbox')).toBeDisabled()
  await expect(button(phone, '确认')).toHaveCount(0)
  await phone.back()
  await phone.back()

  await sandbox.fail({ path: '/merchantStaff/roleAuthTreeIds', kind: '999999' })
  await go(phone, button(phone, '添加'))
  await expect(button(phone, '重新加载')).toBeVisible()
  await expect(button(phone, '提交')).toHaveCount(0)
  // without a proposed name or a tree there is still a form
  for (const name of ['genStaffCust', 'userAuthTree'])
    await sandbox.fail({ path: `/merchantStaff/${name}`, kind: '999999' })
  await button(phone, '重新加载').tap()
  await expect(top.getByLabel('登录账号')).toHaveValue('')
  await expect(button(phone, '扫码收款')).toHaveCount(0)

  await go(phone, row(phone, '所属商户'))
  await searchFor(phone, '花艺')
  await expect(top.getByRole('checkbox')).toHaveCount(1)
  await top.getByRole('searchbox').tap()
  await button(phone, '取消').tap()
  await expect(top.getByRole('checkbox')).toHaveCount(5)
})

test('the list keeps to its scope', async ({ phone }) => {
  await openList(phone)
  await phone.top.getByText('全部商户').tap()
  await inDialog(phone, '重置').tap()
  for (const name of ['拾光咖啡南山店', '阿芳花艺']) await phone.top.getByRole('dialog').getByText(name).tap()
  await inDialog(phone, '确认').tap()
  await expect(phone.top.locator('.navbar')).toContainText('合并商户')
  await expect(phone.top.locator('.content .card')).toHaveText([/13800000003/, /13800000010/])
  await expect(phone.top.locator('.content').getByRole('search')).toHaveCount(0)
})
