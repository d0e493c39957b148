/*
 * Drives the message pages through a phone fixture, against a sandbox backend whose answers can be
 * made to fail and whose records can be changed. Most tests sign in through toMessages, which
 * takes an account and opens the 消息 tab, and then compare the unread counts on the page with the
 * badge in the tab bar. A failure or a changed record is set up before the tap or page load that
 * is to meet it. The last test leaves the messages and opens the merchant selector through
 * window.__pages, to check the result it hands back.
 */
import { expect, tapTwice, test, type Phone } from './app'
import { enlargeLetters, openTab, search } from './steps'

/**
 * The total in the tab bar alone. A bare "em", as used further down, matches this total and the
 * counts beside the categories too.
 */
const badge = ({ top }: Phone) => top.locator('.tabs em')
const category = ({ top }: Phone, name: string) => top.getByRole('button', { name })
const dots = ({ top }: Phone) => top.getByRole('img', { name: '未读' })

async function toMessages(phone: Phone, account: string) {
  await phone.signIn(account)
  await openTab(phone, '消息')
}

test('messages are read one by one, by category and all at once, and the badge follows', async ({ phone, sandbox }) => {
  const { top } = phone
  await toMessages(phone, '13800000001')
  // The badge starts at 3: reading one notice makes it 2, the last unread one in 服务通知 makes it 1,
  // and marking all as read removes it.
  await expect(badge(phone)).toHaveText('3')
  await expect(category(phone, '活动消息')).toContainText('暂无消息')

  await category(phone, '结算通知').tap()
  await expect(top.locator('article')).toHaveCount(20)
  // The list starts with 20 articles, and the other 5 are added once the last one is scrolled into
  // view.
  await top.locator('article').last().scrollIntoViewIfNeeded()
  await expect(top.locator('article')).toHaveCount(25)
  await top.locator('article .card').first().tap()
  await expect(dots(phone)).toHaveCount(0)
  await expect(top, 'it has no link').toHaveAttribute('data-route', 'pages/message/MsgListPage')
  await phone.back()
  await expect(badge(phone)).toHaveText('2')

  await category(phone, '服务通知').tap()
  await expect(dots(phone)).toHaveCount(1)
  await top.getByRole('button', { name: '全部已读' }).tap()
  await expect(dots(phone)).toHaveCount(0)
  await phone.back()
  // One category with one unread message is left, so its count and the total in the tab bar are
  // both 1.
  await expect(top.locator('em')).toHaveText(['1', '1'])

  // A refused request must leave the count alone. The failure is used up by the first tap, so the
  // same button works on the second.
  await sandbox.fail({ path: '/msgMhtMessage/allReaded', kind: '999999' })
  await top.getByRole('button', { name: '全部已读' }).tap()
  await expect(phone.toast).toBeVisible()
  await expect(badge(phone)).toHaveText('1')
  await top.getByRole('button', { name: '全部已读' }).tap()
  await expect(top.locator('em')).toHaveCount(0)
})

test('after a failed load and a lost answer the counts are the true ones', async ({ phone, sandbox }) => {
  const { top } = phone
  // Set before the tab is opened, because opening it asks for the categories.
  await sandbox.fail({ path: '/msgMhtMessage/categories', kind: 'status' })
  await toMessages(phone, '13800000002')
  await top.getByRole('button', { name: '重新加载' }).tap()
  // Three categories with one unread message each, then their sum in the tab bar.
  await expect(top.locator('em')).toHaveText(['1', '1', '1', '3'])
  await sandbox.fail({ path: '/msgMhtMessage/allReaded', kind: 'lost' })
  await top.getByRole('button', { name: '全部已读' }).tap()
  await expect(top.locator('em')).toHaveCount(0)
})

test('with large letters the last line of a notice is whole', async ({ phone }) => {
  await enlargeLetters(phone)
  await toMessages(phone, '13800000001')
  await category(phone, '服务通知').tap()
  // The height in pixels that the box hides. Less than 2 leaves room for a rounding difference of
  // one pixel, while a cut line would be far more.
  const cutOff = ({ scrollHeight, clientHeight }: Element) => scrollHeight - clientHeight
  expect(await phone.top.locator('.body').first().evaluate(cutOff)).toBeLessThan(2)
})

test('a notice with a script in it runs nothing', async ({ phone, sandbox }) => {
  const { page, top } = phone
  // Every script in this markup would set the page title to 'run', so one look at the title covers
  // them all. The rest would disturb the page: a style that hides headers, a password field, and a
  // fixed box that would cover the app.
  const attack = `<p onclick="document.title = 'run'">正文</p><script>document.title = 'run'</script>
    <img src="~/images/example.svg" onload="document.title = 'run'"><style>header { display: none }</style>
    <iframe srcdoc="<script>parent.document.title = 'run'</script>"></iframe><form><input name="password"></form>
    <a href="javascript:document.title = 'run'">领奖</a> <a href="~/pages/printing">说明</a>
    <div style="position: fixed !important; inset: 0; scale: 9; color: red !important" class="mask" data-top>盖</div>`
  await toMessages(phone, '13800000001')
  await expect(badge(phone)).toHaveText('3')
  // Changed before the category is opened, so that the list is loaded with the new content.
  await sandbox.change('messages', { flowId: 'N1001' }, { content: attack, guidePrompt: attack, guidePromptType: 1 })
  await category(phone, '系统公告').tap()
  // Limited to .rich, because the app's own elements carry classes and data-top as well.
  const unsafe = top
    .locator('.rich')
    .locator('script, style, iframe, form, input, [onload], [onclick], [class], [data-top]')
  // Comes first, because a count of zero would also hold while the page is still empty.
  await expect(top.getByText('正文')).toBeVisible()
  await expect(unsafe).toHaveCount(0)
  // Of position, inset, scale and color just the color is left, and without its !important.
  await expect(top.getByText('盖'), 'nothing can lie over the app').toHaveAttribute('style', 'color: red;')

  await tapTwice(top.getByText('查看详情'))
  await expect(top.getByRole('heading', { name: '公告详情' })).toBeVisible()
  // These taps would set off the onclick and the javascript: link if either had been kept.
  await top.getByText('正文').tap()
  await top.getByText('领奖').tap()
  await expect(unsafe).toHaveCount(0)

  // Waiting starts before the tap, or the new page could open before anything listens for it.
  const outside = page.context().waitForEvent('page')
  await top.getByText('说明').tap()
  await (await outside).waitForURL(/pages\/printing/)
  expect(await page.title()).not.toBe('run')
  await phone.back()
  await expect(top).toHaveAttribute('data-route', 'pages/message/MsgListPage')
  await expect(dots(phone)).toHaveCount(0)
})

test('the merchant selector hands its choice back and switches nothing', async ({ phone, sandbox }) => {
  const { page, top } = phone
  await phone.signIn('13800000001')
  // Not awaited here: the promise settles when the selector calls onResult, which needs the taps
  // below.
  const result = page.evaluate(
    () => new Promise((onResult) => void window.__pages.open('/v2/pages/home/MerchantSelector', { onResult })),
  )
  await expect(top).toContainText('选择商户')
  await top.getByText('全部商户').tap()
  await expect(top.getByRole('checkbox', { name: '拾光咖啡福田店' })).toBeChecked()
  // With everything unticked, 确认 must refuse and hand nothing back.
  await top.getByRole('button', { name: '重置' }).tap()
  await top.getByRole('button', { name: '确认' }).tap()
  await expect(phone.toast).toHaveText('请选择商户')
  await search(phone, '拾光')
  await expect(top.getByText('全部商户')).toHaveCount(0)
  await expect(top.locator('.link').first(), 'a chain keeps its line').toBeVisible()
  await top.getByRole('checkbox', { name: '拾光咖啡福田店' }).tap()
  await top.getByRole('button', { name: '确认' }).tap()
  expect(await result).toEqual({ selectedMerchant: { merchantId: '826440358010002', merchantName: '拾光咖啡福田店' } })
  expect((await sandbox.log()).filter(({ path }) => path.includes('switch'))).toEqual([])
})
