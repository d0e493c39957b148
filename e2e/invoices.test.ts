import { expect, tapTwice, test, type Phone } from './app'
import {
  answer,
  arrive,
  button,
  card,
  dialog,
  dialogsGone,
  go,
  inDialog,
  openTool,
  row,
  search,
  sent,
  textbox,
  tick,
} from './steps'

const issue = '/report/invoice/issueInvoice'
const noResult = '未收到开票结果，请先在开票历史中核对'

const total = ({ top }: Phone) => top.locator('.total')
const back = (phone: Phone) => go(phone, button(phone, '返回'))
const openPicker = ({ top }: Phone) => top.getByRole('heading', { level: 1 }).first().tap()

async function openPeriods(phone: Phone, account = '13800000001') {
  await phone.signIn(account)
  await openTool(phone, '手续费发票')
  await expect(tick(phone, '2026年02月')).toBeVisible()
}

/** of an owner who has had no invoice yet */
async function fillInForm(phone: Phone) {
  await textbox(phone, '发票抬头').fill('林记肠粉店')
  await textbox(phone, '发票税号').fill('9144 0300 MA5')
  await textbox(phone, '电子邮箱').fill('lin.ji@example.com')
}

async function openInvoice(phone: Phone, text: string) {
  await openPeriods(phone)
  await phone.open('pages/invoice/history?custId=826440358010014&refName=新桥五金')
  await go(phone, card(phone, text).first())
}

test('months of two merchants are invoiced once, and come back when the invoice is void', async ({
  phone,
  sandbox,
}) => {
  await openPeriods(phone)
  await tick(phone, '2025年12月').tap()
  await openPicker(phone)
  await tick(phone, '拾光咖啡福田店').tap()
  await inDialog(phone, '确认(2家商户)').tap()
  await expect(total(phone)).toContainText(/0.00元\s*已选0个月/)
  await go(phone, button(phone, '合并商户 2'))
  await expect(card(phone, '拾光咖啡福田店')).toBeVisible()
  await back(phone)

  await tick(phone, '2026年02月').tap()
  await tick(phone, '2026年01月').tap()
  await expect(total(phone)).toContainText('已选2个月')
  const amount = await total(phone).locator('b').innerText()
  await go(phone, '下一步')
  await expect(row(phone, '开票金额')).toContainText(amount)
  await expect(phone.top.getByRole('button', { name: '深圳市拾光咖啡' })).toBeVisible()
  const place = await textbox(phone, '电子邮箱').boundingBox()
  const offer = phone.top.getByRole('button', { name: '91440300MA58010001' })
  await textbox(phone, '发票税号').tap()
  await expect(offer).toBeVisible()
  await textbox(phone, '发票税号').fill('91440300MA5')
  await expect(offer).toHaveCount(0)
  expect(await textbox(phone, '电子邮箱').boundingBox()).toEqual(place)
  await textbox(phone, '发票税号').fill('')
  expect(await textbox(phone, '电子邮箱').boundingBox()).toEqual(place)
  await offer.tap()
  await expect(textbox(phone, '发票抬头')).toHaveValue(/^深圳市拾光咖啡/)
  await textbox(phone, '电子邮箱').fill('caiwu@example.com')
  await tapTwice(button(phone, '提交'))
  await arrive(phone, '/apply-success')
  await back(phone)
  await go(phone, '提交')
  await arrive(phone, '/apply-success')
  expect(await sent(sandbox, issue)).toMatchObject([{ invoiceDateList: ['202602', '202601'], invoiceLine: '03' }])

  await phone.back()
  await arrive(phone, '/invoice/index')
  await expect(total(phone)).toContainText('已选0个月')
  await expect(tick(phone, '2026年02月')).toHaveCount(0)

  await sandbox.clock('2026-03-16T18:35:00+08:00')
  await go(phone, '开票历史')
  await go(phone, card(phone, `${amount.replaceAll(',', '')} 元(合并开票)`))
  await go(phone, '总计2个月')
  await expect(row(phone, '2026年01月')).toBeVisible()
  await back(phone)
  await button(phone, '作废发票').tap()
  await tick(phone, '销货退回').tap()
  await tapTwice(inDialog(phone, '确认'))
  await expect(phone.top.getByRole('heading', { name: '作废中' })).toBeVisible()
  await expect(button(phone, '作废发票')).toHaveCount(0)
  expect((await sent(sandbox, issue)).slice(1)).toMatchObject([{ invoiceType: '2', redReason: '2' }])

  await sandbox.clock('2026-03-16T18:40:00+08:00')
  await back(phone)
  await expect(card(phone, '已作废')).toBeVisible()
  await back(phone)
  await expect(tick(phone, '2026年02月')).not.toBeChecked()
})

test('half a range changes nothing; a whole one lists its days', async ({ phone, sandbox }) => {
  await openPeriods(phone)
  await button(phone, '下一步').tap()
  await expect(phone.toast).toHaveText('开票金额需为正数才可开票')
  await tick(phone, '2026年02月').tap()
  const day = (n: string) =>
    dialog(phone).locator('section', { hasText: '2026年03月' }).getByRole('button', { name: n, exact: true })
  await button(phone, '按月开票').tap()
  await phone.top.getByRole('tab', { name: '按日开票' }).tap()
  await day('2').tap()
  await inDialog(phone, '确认').tap()
  await expect(phone.toast).toHaveText('请选择结束日期')
  await expect(total(phone)).toContainText('已选1个月')
  await day('4').tap()
  await tapTwice(inDialog(phone, '确认'))
  await expect(total(phone)).toContainText('已选0天')
  await tick(phone, '全选').tap()
  await expect(total(phone)).toContainText('已选3天')
  await expect(button(phone, '2026-03-02至2026-03-04')).toBeVisible()
  expect(await sent(sandbox, '/getPendingInvoicesList')).toMatchObject([
    { invoiceDateType: '1', invoiceStartDate: '' },
    { invoiceDateType: '0', invoiceStartDate: '20260302', invoiceEndDate: '20260304' },
  ])
})

test('another tax subject can only take the place of the chosen; a tab begins anew unasked', async ({ phone }) => {
  await openPeriods(phone)
  await openPicker(phone)
  await tick(phone, '阿芳花艺').tap()
  await answer(phone, '不属于同一个纳税主体', '切换商户')
  await expect(tick(phone, '阿芳花艺')).toBeChecked()
  await expect(tick(phone, '拾光咖啡南山店')).not.toBeChecked()
  await phone.top.getByRole('tab', { name: '按商户简称' }).tap()
  await inDialog(phone, '确认(0家门店)').tap()
  await expect(phone.toast).toHaveText('请选择门店')
})

test('a licence of 52 merchants gives 50, and its owner has no day mode', async ({ phone }) => {
  await openPeriods(phone, '13800026001')
  await openPicker(phone)
  await tick(phone, '91440300MA5WJ0026X').tap()
  await expect(inDialog(phone, '确认(50家商户)')).toBeVisible()
  await tick(phone, '万家药房52号店').tap()
  await expect(inDialog(phone, '确认(51家商户)')).toBeVisible()
  await tick(phone, '万家药房52号店').tap()
  await inDialog(phone, '确认(50家商户)').tap()
  await expect(button(phone, '合并商户 50')).toBeVisible()
  await button(phone, '按月开票').tap()
  await expect(dialog(phone, '请选择月份')).toBeVisible()
})

test('nothing goes out without an invoice type, a tax number or a good address', async ({ phone, sandbox }) => {
  await openPeriods(phone, '13800000002')
  await tick(phone, '2026年02月').tap()
  await sandbox.fail({ path: '/report/invoice/getInvoiceTaxInfo', kind: 'network' })
  await go(phone, '下一步')
  await sandbox.fail({ path: '/report/invoice/getInvoiceTaxInfo', kind: 'empty' })
  await button(phone, '重新加载').tap()
  await expect(phone.top).toContainText('未查到开票信息')
  await expect(button(phone, '提交')).toHaveCount(0)
  await button(phone, '重新加载').tap()
  await expect(row(phone, '发票类型')).toContainText('全电普票')
  await textbox(phone, '发票抬头').fill('林记肠粉店')
  await button(phone, '提交').tap()
  await expect(phone.toast).toHaveText('请输入发票税号')
  await fillInForm(phone)
  await textbox(phone, '电子邮箱').fill('lin@ji')
  await button(phone, '提交').tap()
  await expect(phone.toast).toHaveText('请输入正确的电子邮箱')
  expect(await sent(sandbox, issue)).toEqual([])
})

test('a merchant that is offered no digital invoice applies on paper', async ({ phone, sandbox }) => {
  await sandbox.change('merchants', { refName: '林记肠粉' }, { busNo: '' })
  await openPeriods(phone, '13800000002')
  await tick(phone, '全选').tap()
  await go(phone, '下一步')
  for (const label of ['发票抬头', '发票税号', '单位地址', '单位电话', '开户银行', '收件人', '手机号码'])
    await textbox(phone, label).fill('123')
  await button(phone, '提交').tap()
  await expect(phone.toast).toHaveText('请输入收件地址')
  await textbox(phone, '收件地址').fill('中心路18号')
  await button(phone, '提交').tap()
  await answer(phone, '小微商户暂不支持开具发票', '我知道了')
  expect(await sent(sandbox, issue)).toMatchObject([{ buyerBank: '123', recipientAddress: '中心路18号' }])
})

test('after a refusal the form goes out again; after a lost answer it leads to the history', async ({
  phone,
  sandbox,
}) => {
  await openPeriods(phone, '13800000002')
  await tick(phone, '全选').tap()
  await go(phone, '下一步')
  await fillInForm(phone)
  await sandbox.fail({ path: issue, kind: '260099', msg: '当前不在开票时间内' })
  await button(phone, '提交').tap()
  await answer(phone, '当前不在开票时间内', '我知道了')
  await dialogsGone(phone)
  await sandbox.fail({ path: issue, kind: 'lost' })
  await button(phone, '提交').tap()
  await answer(phone, noResult)
  await dialogsGone(phone)
  await go(phone, '提交')
  await expect(card(phone, '申请时间')).toHaveCount(1)
  await back(phone)
  await go(phone, '提交')
  await arrive(phone, '/history')
  expect(await sent(sandbox, issue)).toHaveLength(2)
})

test('an invoice is sent again; a lost answer to its invalidation leads back to the history', async ({
  phone,
  sandbox,
}) => {
  await sandbox.fail({ path: '/report/invoice/getInvoiceDetail', kind: 'network' })
  await openInvoice(phone, '增值税电子普通发票')
  await expect(button(phone, '重新加载')).toBeVisible()
  await expect(button(phone, '作废发票')).toHaveCount(0)
  await button(phone, '重新加载').tap()

  await button(phone, '重发邮箱').tap()
  await expect(textbox(phone, '重发邮箱')).toBeFocused()
  await textbox(phone, '重发邮箱').fill('kuai.ji@example.com')
  await answer(phone, '重发邮箱')
  await expect(phone.toast).toHaveText('请输入正确的电子邮箱')
  await textbox(phone, '重发邮箱').fill(' kuai-ji@example.com ')
  await answer(phone, '重发邮箱')
  await expect(row(phone, '电子邮箱')).toContainText('kuai-ji@example.com')
  expect(await sent(sandbox, '/reSendInvoiceToEmail')).toMatchObject([{ custId: '826440358010014' }])
  await dialogsGone(phone)

  await sandbox.fail({ path: issue, kind: 'lost' })
  await button(phone, '作废发票').tap()
  await answer(phone, '是否确定作废此发票')
  await expect(phone.toast).toHaveText('未收到作废结果，请核对发票状态')
  await arrive(phone, '/history')
  await expect(card(phone, '增值税电子普通发票').first()).toContainText('作废中')
})

test('an application on paper cannot be cancelled yet, and says so', async ({ phone, sandbox }) => {
  await openInvoice(phone, '待审核')
  await button(phone, '取消申请').tap()
  await answer(phone, '是否确定取消申请')
  await expect(phone.toast).toHaveText('功能建设中，敬请期待')
  expect(await sent(sandbox, issue)).toEqual([])
})

test('a fully digital invoice shows its PDF', async ({ phone }) => {
  await openInvoice(phone, '作废失败')
  await row(phone, '预览').tap()
  await expect(phone.page.locator('iframe')).toHaveAttribute('src', /invoice\.pdf/)
})

test('a name with "%" and "&" reaches the history as it is', async ({ phone }) => {
  const name = '100%鲜榨果汁&酸奶吧'
  await openPeriods(phone)
  await openPicker(phone)
  await expect(dialog(phone, '按营业执照')).toBeVisible()
  await search(phone, '100%')
  await tick(phone, name).tap()
  await answer(phone, '不属于同一个纳税主体', '切换商户')
  await expect(tick(phone, name)).toBeChecked()
  await inDialog(phone, '确认(1家商户)').tap()
  await go(phone, '开票历史')
  await expect(phone.top.getByText(name)).toBeVisible()
})
