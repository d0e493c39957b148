import { expect, test, type Phone } from './app'
import { dialog, search } from './steps'

const owner = '13800000001'
const merchants = '/mhtmanger/queryAppMerchantList'

const mark = (phone: Phone, name: string) => dialog(phone).getByRole('checkbox', { name })
async function leave(phone: Phone) {
  await phone.page.touchscreen.tap(200, 60)
  await expect(dialog(phone)).toHaveCount(0)
}

test.beforeEach(async ({ phone }) => {
  await phone.signIn(owner)
  await phone.open('/pages/index/test?show=Choice')
})

test('a chain and a merchant found by search become the scope of a page', async ({ phone }) => {
  const title = phone.top.getByRole('button', { name: '流水查询' })
  await title.tap()
  await expect(phone.top.getByRole('button', { name: '确认(66家商户)' })).toBeVisible()
  await phone.top.getByText('全选').tap()
  await mark(phone, 'L80010001').tap()
  await search(phone, '花艺')
  await mark(phone, '阿芳花艺').tap()
  await phone.top.getByRole('button', { name: '确认(13家商户)' }).tap()
  await expect(title).toContainText('部分商户')

  // what is ticked and left does not count
  await title.tap()
  await expect(mark(phone, 'L80010001')).toBeChecked()
  await mark(phone, 'L80010001').tap()
  await leave(phone)
  await title.tap()
  await expect(phone.top.getByRole('button', { name: '确认(13家商户)' })).toBeVisible()
})

test('a page hands one store back to its opener', async ({ phone }) => {
  await phone.top.getByText('整页单选门店').tap()
  await phone.still()
  await phone.top.getByRole('button', { name: '确认' }).tap()
  await expect(phone.toast).toHaveText('请选择门店')
  await search(phone, '福田')
  await phone.top.getByRole('checkbox', { name: '露台' }).tap()
  await phone.top.getByRole('button', { name: '确认' }).tap()
  await phone.still()
  await expect(phone.top.locator('pre')).toContainText('"storeId": "MD2602002"')
})

test('a picker without its first rows stays closed and opens at the next tap', async ({ phone, sandbox }) => {
  await sandbox.fail({ path: merchants, kind: '199999' })
  const button = phone.top.getByText('单选商户')
  await button.tap()
  await expect(phone.toast).toBeVisible()
  await expect(dialog(phone)).toHaveCount(0)
  await button.tap()
  await expect(dialog(phone)).toBeVisible()
})

test('while further pages come the user goes on choosing, and 重置 begins anew', async ({ phone, sandbox }) => {
  await phone.top.getByText('单选商户').tap()
  await expect(dialog(phone)).toBeVisible()
  await sandbox.hold(merchants)
  const more = dialog(phone).getByText('加载中')
  const row = dialog(phone).getByRole('checkbox').last()
  await expect(async () => {
    await row.scrollIntoViewIfNeeded()
    await expect(more).toBeVisible({ timeout: 200 })
  }).toPass()
  await row.tap()
  await expect(row).toBeChecked()
  await sandbox.release(merchants)
  await expect(more).toHaveCount(0)

  await phone.top.getByRole('searchbox').fill('不找了')
  await phone.top.getByRole('button', { name: '重置' }).tap()
  await expect(phone.top.getByRole('searchbox')).toHaveValue('')
  await expect(dialog(phone).getByRole('checkbox', { checked: true })).toHaveCount(0)
})

test('merchants of another chain take the place of the chosen ones', async ({ phone }) => {
  await phone.top.getByText('旧接口').tap()
  await mark(phone, 'L80010001').tap()
  await mark(phone, '阿芳花艺').tap()
  await phone.top.getByRole('button', { name: '切换商户' }).tap()
  await expect(dialog(phone).getByRole('checkbox', { checked: true })).toHaveText([/阿芳花艺/])
  await phone.top.getByRole('button', { name: '确认' }).tap()
  await leave(phone)
  await expect(phone.top.locator('pre')).toContainText('"REF_NAME": "阿芳花艺"')
})
