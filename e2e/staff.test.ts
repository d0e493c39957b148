/*
 * Adds, edits and views staff through the screen, then checks both what the page shows and which
 * requests the sandbox logged. The sandbox is the shared state: a failure or a hold has to be set
 * before the tap that is to meet it. A tap expected to change the page goes through go, which
 * waits until the old page is no longer on top; a refused tap is a plain one, as go would wait in
 * vain.
 */
import { expect, tapTwice, test } from './app'
import { card, go, inDialog, pageButton, row, search, sent, tick } from './steps'
import { amount, confirm, question, typePassword } from './steps/refunds'
import { beginClerk, chief, chooseDevices, edit, folder, openList, shownPassword, value } from './steps/staff'

const badPassword = '退款密码必须由6位数字，请更改后提交'

test('a new clerk gets a merchant, a device and the right to refund, and refunds', async ({ phone, sandbox }) => {
  const { top, toast } = phone
  await phone.signIn('13800000002')
  await go(phone, phone.page.getByText('经营工具').last())
  await go(phone, top.getByText('员工管理'))
  await expect(top).toContainText('暂无数据')
  await beginClerk(phone, ['林记肠粉'])
  await pageButton(phone, '提交').tap()
  await expect(toast).toHaveText('请选择设备')
  await go(phone, row(phone, '关联设备'))
  await chooseDevices(phone, '林记肠粉', /收银一号机/)
  await expect(value(phone, '关联设备')).toHaveText('收银一号机')
  await pageButton(phone, '任意退款').tap()
  await expect(pageButton(phone, '不可退款')).toHaveAttribute('aria-pressed', 'false')

  // Puts 'taken01' in use, so that the third row below is refused for its name and not for its
  // form.
  await sandbox.change('users', { loginName: '13800000006' }, { loginName: 'taken01' })
  // One fault per row, with the rest of the form valid. The first two must be stopped in the form
  // itself: the log checked further down holds no request for them.
  for (const [loginName, password, said] of [
    ['zhouzhixia', '246810', '登录账户必须含有英文+数字'],
    ['zhou01', '24681a', badPassword],
    ['taken01', '246810', '登录账号已存在'],
  ]) {
    await top.getByLabel('登录账号').fill(loginName!)
    await top.getByLabel('管理员密码').fill(password!)
    await pageButton(phone, '提交').tap()
    await expect(toast).toContainText(said!)
  }
  // The trailing space must be cut: the log below has 'zhou01' without it.
  await top.getByLabel('登录账号').fill('zhou01 ')
  await tapTwice(pageButton(phone, '提交'))
  // Has to be read before 完成 closes the dialog. This is the password for signing in; the '246810'
  // typed in the form is asked for later, at the refund.
  const password = await shownPassword(phone)
  await go(phone, inDialog(phone, '完成'))
  await expect(card(phone, 'zhou01')).toContainText('周知夏')
  // The lists are matched at full length, so this also proves that the two taps sent one request.
  expect(await sent(sandbox, 'appSaveStaff')).toMatchObject([{ loginName: 'taken01' }, { loginName: 'zhou01' }])

  await phone.signIn('zhou01', password)
  await phone.open('/v2/pages/workbenches/tran/TransactionList')
  await go(phone, top.locator('.trade', { hasText: '+' }).first())
  await go(phone, pageButton(phone, '退款'))
  await amount(phone).fill('1')
  await pageButton(phone, '确认').tap()
  await typePassword(phone, '246810')
  await confirm(phone, question).tap()
  await expect(top.locator('h2')).toHaveText('-1.00')
})

test('a new store gets its manager, from the page that tells of it', async ({ phone }) => {
  const { top } = phone
  await phone.signIn('13800000002')
  await go(phone, phone.page.getByText('经营工具').last())
  await go(phone, top.getByText('门店管理'))
  await go(phone, pageButton(phone, '新增门店'))
  // Five characters, the shortest name that the placeholder allows.
  await top.getByPlaceholder('5-20个字符').fill('海边小屋店')
  await go(phone, pageButton(phone, '确定'))
  await go(phone, pageButton(phone, '创建门店员工'))
  await pageButton(phone, '添加').tap()
  await go(phone, inDialog(phone, '门店店长'))
  await go(phone, row(phone, '所属门店'))
  await tick(phone, '海边小屋店').tap()
  await go(phone, pageButton(phone, '确认'))
  await top.getByLabel('员工名称').fill('周知夏')
  await top.getByLabel('管理员密码').fill('246810')
  await pageButton(phone, '提交').tap()
  await go(phone, inDialog(phone, '完成'))
  await expect(card(phone, '周知夏')).toContainText('所属门店: 海边小屋店')
})

test('devices go with their merchant; an add whose answer is lost is found', async ({ phone, sandbox }) => {
  await openList(phone)
  await beginClerk(phone, ['阿芳花艺', '新桥五金', '小满书屋'])
  await go(phone, row(phone, '关联设备'))
  await chooseDevices(phone, /阿芳花艺/)
  await pageButton(phone, '提交').tap()
  await go(phone, inDialog(phone, '去关联'))
  await chooseDevices(phone, '新桥五金', /前台码牌/)
  // The whole group of 阿芳花艺 gives two devices and 新桥五金 one; 小满书屋 has none. Taking 阿芳花艺 away below
  // must take its two along, which leaves 前台码牌.
  await expect(value(phone, '关联设备')).toHaveText('已选择 3 台')

  await go(phone, row(phone, '所属商户'))
  await pageButton(phone, '编辑').tap()
  await tick(phone, '阿芳花艺').tap()
  // No button confirms the change: going back is enough.
  await phone.back()
  await expect(value(phone, '所属商户')).toHaveText('已选择 2 家')
  await expect(value(phone, '关联设备')).toHaveText('前台码牌')

  // the back key closes the question, and leaves the form
  await pageButton(phone, '提交').tap()
  await expect(inDialog(phone, '暂不处理')).toBeVisible()
  await phone.back()
  await expect(phone.top.getByRole('dialog')).toHaveCount(0)
  await expect(phone.top.getByLabel('员工名称')).toHaveValue('周知夏')
  expect(await sent(sandbox, 'appSaveStaff')).toEqual([])

  // The clerk is saved but the answer never arrives, so the page has to find out by itself. A
  // dialog follows, not a page, hence the plain tap below.
  await sandbox.fail({ path: '/merchantStaff/appSaveStaff', kind: 'lost' })
  await pageButton(phone, '提交').tap()
  await inDialog(phone, '暂不处理').tap()
  await expect(phone.top.getByText('员工“周知夏”已添加')).toBeVisible()
  await go(phone, inDialog(phone, '确认'))
  await expect(card(phone, '周知夏')).toContainText('商户简称: 新桥五金')
  expect((await sent(sandbox, 'checkCustCode')).at(-1)).toMatchObject({ custIds: ['826440358010014'] })
})

test('one right is taken away and every other kept; a failed load saves nothing', async ({ phone, sandbox }) => {
  await openList(phone)
  await sandbox.fail({ path: '/merchantStaff/staffAppDetail', kind: 'network' })
  await edit(phone, '13800000003')
  await expect(pageButton(phone, '重新加载')).toBeVisible()
  // Without the loaded rights a save would send a form that does not hold them, so neither button
  // may be there.
  await expect(pageButton(phone, '保存').or(pageButton(phone, '删除'))).toHaveCount(0)
  await pageButton(phone, '重新加载').tap()

  await tick(phone, '交易查询').tap()
  await tapTwice(pageButton(phone, '保存'))
  // Waits for the list, which comes after the save; a second request from the double tap would
  // land in more.
  await expect(phone.top).toHaveAttribute('data-route', `${folder}/index`)
  const [saved, ...more] = await sent(sandbox, 'appUpdateStaff')
  expect(more).toEqual([])
  expect(saved).toMatchObject({ adminPwd: '', menuIds: ['M12', 'M13', 'M21', 'M22', 'M30', 'M41', 'M42'] })
  expect(saved!.roleIds).toEqual(expect.arrayContaining(['A03', 'A13']))
})

test('a merchant given by a save without an answer can be taken back', async ({ phone, sandbox }) => {
  await openList(phone)
  await edit(phone, '13800016002')
  await go(phone, row(phone, '所属商户'))
  await go(phone, pageButton(phone, '新增'))
  await tick(phone, '拾光咖啡南山店').tap()
  await go(phone, pageButton(phone, '确认'))
  await phone.back()
  // The sandbox keeps the third merchant although the page gets no answer. The form must therefore
  // treat it as given, or taking it away below would send nothing and the card would show three,
  // not two.
  await sandbox.fail({ path: '/merchantStaff/appUpdateStaff', kind: 'lost' })
  await pageButton(phone, '保存').tap()
  await inDialog(phone, '确认').tap()

  await phone.top.getByLabel('店长姓名').fill('周知夏')
  await go(phone, row(phone, '所属商户'))
  await pageButton(phone, '编辑').tap()
  await tick(phone, '拾光咖啡南山店').tap()
  await phone.back()
  await expect(value(phone, '所属商户')).toHaveText('已选择 2 家')
  await go(phone, pageButton(phone, '保存'))
  await expect(card(phone, '周知夏')).toContainText('商户简称: 2家')
})

test('a store manager moves to other stores, through paging and search', async ({ phone, sandbox }) => {
  const { top } = phone
  await openList(phone, chief)
  await edit(phone, '13800016100')
  await go(phone, row(phone, '所属门店'))
  await pageButton(phone, '编辑').tap()
  // Anchored, since a bare '1号档口' would also match 11号档口 and 21号档口.
  for (const name of [/^1号档口/, /^2号档口/]) await tick(phone, name).tap()
  await expect(tick(phone, /^1号档口/)).toContainText('MD3160001')
  await tick(phone, /^20号档口/).scrollIntoViewIfNeeded()
  await expect(top.getByRole('checkbox')).toHaveCount(25)
  await expect(top.locator('.card-note')).toHaveText(['远航食堂', '远航小吃'])
  await tick(phone, /^25号档口/).tap()
  await tapTwice(pageButton(phone, '确定'))
  await expect(top.locator('h1')).toHaveText('已关联门店')

  await go(phone, pageButton(phone, '新增'))
  await search(phone, '没有这家')
  await expect(top).toContainText('暂无数据')
  await search(phone, '远航小吃')
  await expect(top.getByRole('checkbox')).toHaveCount(3)
  await tick(phone, /^25号档口/).tap()
  // Empties the search, not the choice: 25号档口 stays chosen while the full list returns.
  await pageButton(phone, '清空').tap()
  await expect(tick(phone, /^1号档口/)).not.toBeChecked()
  await go(phone, pageButton(phone, '确认'))
  await go(phone, pageButton(phone, '返回'))
  await expect(value(phone, '所属门店')).toHaveText('已选择 23 家')

  await go(phone, pageButton(phone, '保存'))
  await expect(card(phone, '13800016100')).toContainText('所属门店: 23家')
  // Of 25 stores three are unticked and 25号档口 is added again: 25 - 3 + 1 = 23. Taken and given
  // back, that store cancels out and is in neither list.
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
  await tapTwice(tick(phone, '1号档口'))
  await expect(tick(phone, '1号档口')).toBeChecked()
  await sandbox.hold('/merchantStaff/merchantCodeList')
  // Not awaited yet: the loading text has to be seen while the answer is held.
  const late = tapTwice(pageButton(phone, '点击加载更多'), { wait: 150, later: true })
  await expect(card(phone, '1号档口')).toContainText('加载中')
  await sandbox.release('/merchantStaff/merchantCodeList')
  await late
  // The tick marked the loaded devices; those that come later are not chosen, so the group is
  // marked in part and the form counts 50.
  await expect(tick(phone, '1号档口')).toHaveAttribute('aria-checked', 'mixed')
  await go(phone, pageButton(phone, '确认'))
  await expect(value(phone, '关联设备')).toHaveText('已选择 50 台')

  await go(phone, row(phone, '所属门店'))
  await pageButton(phone, '编辑').tap()
  await tick(phone, '1号档口').tap()
  // 2号档口 has no devices, so none is left once 1号档口 goes. With the count lost as well, the form
  // must still refuse to save.
  await sandbox.fail({ path: '/merchantStaff/countMerchantCode', kind: '999999' })
  await phone.back()
  await expect(value(phone, '关联设备')).toHaveText('请选择设备')
  await pageButton(phone, '保存').tap()
  await expect(phone.toast).toHaveText('请选择关联设备')
  expect(await sent(sandbox, 'appUpdateStaff')).toEqual([])
})

test('a manager only looks at another, and adds clerks without being asked', async ({ phone, sandbox }) => {
  const { top } = phone
  await openList(phone, '13800000003')
  await expect(pageButton(phone, '角色管理')).toHaveCount(0)
  await go(phone, card(phone, '13800016006').getByRole('button', { name: '查看详情' }))
  await expect(pageButton(phone, '扫码收款')).toBeDisabled()
  await expect(top.locator('input, footer')).toHaveCount(0)
  await go(phone, row(phone, '关联设备'))
  await expect(top.getByRole('checkbox')).toBeDisabled()
  await expect(pageButton(phone, '确认')).toHaveCount(0)
  await phone.back()
  await phone.back()

  // without a proposed name or a tree there is still a form
  const isLost = (name: string, times = 1) => sandbox.fail({ path: `/merchantStaff/${name}`, kind: '999999', times })
  // The first opening fails on roleAuthTreeIds. The reload gets that one, but loses the name and
  // the tree a second time, so the form stands without them; the tap on 权限配置 asks for the tree a
  // third time and gets it.
  await Promise.all([isLost('roleAuthTreeIds'), isLost('genStaffCust', 2), isLost('userAuthTree', 2)])
  await go(phone, pageButton(phone, '添加'))
  await expect(pageButton(phone, '重新加载')).toBeVisible()
  await expect(pageButton(phone, '提交')).toHaveCount(0)
  await pageButton(phone, '重新加载').tap()
  await expect(top.getByLabel('登录账号')).toHaveValue('')
  await expect(pageButton(phone, '扫码收款')).toHaveCount(0)
  await row(phone, '权限配置').tap()
  await expect(pageButton(phone, '扫码收款')).toBeVisible()

  await go(phone, row(phone, '所属商户'))
  await search(phone, '花艺')
  await expect(top.getByRole('checkbox')).toHaveCount(1)
  await top.getByRole('searchbox').tap()
  await pageButton(phone, '取消').tap()
  await expect(top.getByRole('checkbox')).toHaveCount(5)
})
