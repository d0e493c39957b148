/*
 * Drives the list of collection orders the way a merchant's user would: filtering by month, state
 * or days picked by hand, changing the merchant, and opening one order to save it. Each test
 * begins with openList, which signs in and waits for twelve orders, and then works in dialogs that
 * are found by their title. The sandbox answers as the backend: a call is made to fail before the
 * step that sends it, and the log tells afterwards what was asked.
 */
import { expect, test, type Phone } from './app'

const sheet = ({ top }: Phone, name: string) => top.getByRole('dialog', { name })
const press = (phone: Phone, where: string, name: string) =>
  sheet(phone, where).getByRole('button', { name, exact: true }).tap()

async function openList(phone: Phone) {
  await phone.signIn('13800000001')
  await phone.top.getByText('经营工具').tap()
  await phone.top.getByText('超级收款查询').tap()
  await expect(phone.top.locator('.order')).toHaveCount(12)
}

test('orders are filtered by month and state; another merchant begins with today', async ({ phone, sandbox }) => {
  const { top } = phone
  await openList(phone)
  await top.getByText('筛选').tap()
  await sheet(phone, '筛选').getByText('选择月份').tap()
  await sheet(phone, '选择月份').getByText('02月').tap()
  await press(phone, '选择月份', '确认')
  await press(phone, '筛选', '付款失败')
  await press(phone, '筛选', '确认')
  // An array asks for exactly three rows, and each of them must match; one order of another state
  // or day would fail it.
  await expect(top.locator('.order')).toHaveText(Array(3).fill(/付款失败.*2026-02-15/))
  await expect(top.locator('.sums')).toContainText('2026-02-01至2026-02-28')

  // Set before the merchant changes, because the change itself asks for the sums. The list still
  // gets its answer, so an empty list stands beside sums that offer a retry.
  await sandbox.fail({ path: '/core/appSupPos/getSum', kind: 'network' })
  await top.locator('.navbar').getByText('拾光咖啡南山店').tap()
  await sheet(phone, '选择商户').getByText('拾光咖啡福田店').tap()
  await press(phone, '选择商户', '确认')
  await expect(top.getByText('暂无数据')).toBeVisible()
  await expect(top.locator('.sums dd')).toHaveText(['重试', '--', '--'])
  const last = (await sandbox.log()).findLast(({ path }) => path.endsWith('getList'))
  expect(last?.params).toMatchObject({ biginTime: '20260316', endTime: '20260316', orderStatus: '00' })

  // The state outlives the change of merchant though the month does not: the days went back to
  // today, 16 March, while 付款失败 is still pressed.
  await top.locator('.navbar').getByText('筛选').tap()
  await expect(sheet(phone, '筛选').getByRole('button', { pressed: true })).toHaveText(['全部', '付款失败'])
})

test('a start that is picked leaves the end alone', async ({ phone }) => {
  await openList(phone)
  await phone.top.getByText('筛选').tap()
  await sheet(phone, '筛选').getByText('自定义').tap()
  await sheet(phone, '筛选').getByText('开始时间').tap()
  await sheet(phone, '选择开始时间').getByText('02月').tap()
  await press(phone, '选择开始时间', '确认')
  await press(phone, '筛选', '确认')
  await expect(phone.top.locator('.sums')).toContainText('2026-02-16至2026-03-16')

  // but days that end before they start are not asked for
  await phone.top.locator('.navbar').getByText('筛选').tap()
  // The end moves to 16 February first, then the start to 16 March, so the form holds a start one
  // month after its end.
  for (const [end, month] of [
    ['结束时间', '02月'],
    ['开始时间', '03月'],
  ] as const) {
    await sheet(phone, '筛选').getByText(end).tap()
    await sheet(phone, `选择${end}`).getByText(month).tap()
    await press(phone, `选择${end}`, '确认')
  }
  await press(phone, '筛选', '确认')
  await expect(phone.toast).toHaveText('开始时间不能大于结束时间')
  // The refused form is still open, so the quick choice can mend it. Seven days include today: 10
  // to 16 March.
  await press(phone, '筛选', '近7天')
  await press(phone, '筛选', '确认')
  await expect(phone.top.locator('.sums')).toContainText('2026-03-10至2026-03-16')
})

test('a cancelled order is saved as what it is, and only when it has come', async ({ phone, sandbox }) => {
  const { top, page } = phone
  await page.evaluate(() => void (window.__phone.permissions = { storage: 1 }))
  await openList(phone)
  await sandbox.fail({ path: '/core/appSupPos/getDetail', kind: 'network' })
  await top.locator('.order', { hasText: '撤销成功' }).first().tap()
  await expect(top.getByText('加载失败')).toBeVisible()
  await expect(top.getByText('保存至相册')).toHaveCount(0)
  await top.getByText('重新加载').tap()
  await expect(top.locator('h2')).toHaveText('撤销成功')
  // Waiting starts before the tap, since a download that begins earlier than the wait would be
  // missed.
  const saved = page.waitForEvent('download')
  await top.getByText('保存至相册').tap()
  await saved
  await expect(phone.toast).toHaveText('保存成功')
})
