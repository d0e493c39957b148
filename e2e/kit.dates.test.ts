/*
 * Drives the date pickers of the test gallery: wheels for one day, a validity with an open end, a
 * filter with quick ranges, and a calendar. The tests start on the same gallery page, signed in,
 * with the clock on 31 December 2026, and the expected dates follow from that day. They work the
 * controls as a thumb would and read the result from those controls, a toast or the page's text.
 */
import { expect, tapTwice, test } from './app'
import { button } from './steps'

test.beforeEach(async ({ phone, sandbox }) => {
  // The clock is set before the page opens, since the wheels start at today. November has no 31st,
  // which is what makes the day give way below.
  await sandbox.clock('2026-12-31T18:42:00+08:00')
  await phone.signIn('13800000001')
  await phone.open('/pages/index/test?show=Dates')
})

test('the day follows when a shorter month is turned to', async ({ phone: { top } }) => {
  const row = top.getByRole('button', { name: '日期(day)' })
  await row.tap()
  await top.getByRole('option', { name: '11月' }).tap()
  await expect(top.getByRole('option', { selected: true })).toHaveText(['2026年', '11月', '30日'])
  // a confirm does not wait for the wheel to arrive
  await top.getByRole('option', { name: '29日' }).tap()
  await top.getByRole('button', { name: '确认' }).tap()
  await expect(row).toContainText('2026-11-29')

  // Leaving by 取消 throws away what the wheels were turned to: 2025年 was chosen, yet the row keeps
  // 2026-11-29.
  await row.tap()
  await top.getByRole('option', { name: '2025年' }).tap()
  await top.getByRole('button', { name: '取消' }).tap()
  await expect(top.getByRole('dialog')).toHaveCount(0)
  await expect(row).toContainText('2026-11-29')
})

test('a validity that never ends still needs its start', async ({ phone: { top, toast } }) => {
  await top.getByRole('button', { name: '有效期' }).tap()
  const confirm = top.getByRole('button', { name: '确认' })
  await confirm.tap()
  await expect(toast).toContainText('请选择开始时间和结束时间')
  // 长期 settles the end alone, so the next refusal asks for the start instead of for both.
  await top.getByRole('button', { name: '长期' }).first().tap()
  await confirm.tap()
  await expect(toast).toHaveText('请选择开始时间')
  // what stands in the middle already is chosen by a tap
  await top.getByRole('option', { name: '2026年' }).tap()
  await expect(top.getByRole('dialog').getByRole('button', { name: '2026-12-31' })).toBeVisible()
  await confirm.tap()
  await expect(top.getByRole('button', { name: '有效期' })).toContainText('2026-12-31至长期')
})

test('a wheel that still turns when the other end is chosen sets the end that it was turned for', async ({
  phone: { top },
}) => {
  await top.getByRole('button', { name: '有效期' }).tap()
  const picker = top.getByRole('dialog')
  // The handle lets one call into the page click both elements back to back. Two separate taps
  // could leave the wheel time to arrive, and the case would not occur.
  const end = await picker.getByRole('button', { name: '结束时间' }).elementHandle()
  await picker.getByRole('option', { name: '2025年' }).evaluate((year: HTMLElement, end) => {
    year.click()
    ;(end as HTMLElement).click()
  }, end)
  await expect(picker.locator('.ends button')).toHaveText(['2025-12-31', '结束时间'])
  // The wheels show today's year for the end, so the 2025年 turned for the start has not leaked
  // over.
  await expect(picker.getByRole('option', { selected: true }).first()).toHaveText('2026年')
})

test('a picked start ends the window a week later, and not after today', async ({ phone: { top } }) => {
  await top.getByRole('button', { name: '筛选' }).tap()
  const filter = top.getByRole('dialog').first()
  await filter.getByRole('button', { name: '近7天' }).tap()
  // The seven days count today in: the 25th to the 31st.
  await expect(filter).toContainText('2026-12-25')
  await filter.getByRole('button', { name: '开始时间' }).tap()
  const picker = top.getByRole('dialog').nth(1)
  await picker.getByRole('option', { name: '11月' }).tap()
  // the second tap of a hurried thumb must not confirm the filter, whose button lies below
  await tapTwice(picker.getByRole('button', { name: '确认' }))
  // Turning 12-25 to November gives 11-25, and the end moves from 12-31 to 12-01, the seventh day
  // counting the start itself.
  await expect(filter.getByRole('button', { name: '开始时间' })).toContainText('2026-11-25')
  await expect(filter.getByRole('button', { name: '结束时间' })).toContainText('2026-12-01')
  // The dates no longer match 近7天, so no quick range may stay pressed.
  await expect(filter.getByRole('button', { pressed: true })).toHaveCount(0)
})

test('the calendar refuses a range that is too long', async ({ phone: { top, toast } }) => {
  await top.getByRole('button', { name: '日历(daterange)' }).tap()
  const month = (title: string) => top.getByRole('dialog').locator('section', { hasText: title })
  await month('2026年11月').getByRole('button', { name: '20', exact: true }).tap()
  // Both ends count: 20 November to 21 December is 11 + 21 = 32 days, one too many, while the 20th
  // makes 31. The refusal keeps the start, so tapping a new end is enough.
  await month('2026年12月').getByRole('button', { name: '21', exact: true }).tap()
  await expect(toast).toHaveText('选择范围不能超过31天')
  await month('2026年12月').getByRole('button', { name: '20', exact: true }).tap()
  await top.getByRole('button', { name: '确认' }).tap()
  await expect(toast).toHaveText('["20261120","20261220"]')
})

test('optional dates stay empty until they are picked, and know no bounds', async ({ phone }) => {
  const { top } = phone
  // With a picker open two dialogs have a 确认, and the last one is the picker on top.
  const answer = (name: string) => top.getByRole('dialog').last().getByRole('button', { name }).tap()
  async function pick(end: string, ...options: string[]) {
    await answer(end)
    for (const name of options) await top.getByRole('option', { name }).tap()
    await answer('确认')
    // Waits until the picker has left the document, hidden or not, because the next answer goes to
    // the last dialog and could still find the leaving one.
    await expect(top.getByRole('dialog', { includeHidden: true })).toHaveCount(1)
  }
  async function confirm(expected: string) {
    await answer('确认')
    await expect(top.getByText(expected)).toBeVisible()
    // Opens the filter again for the next step, which goes on from what was confirmed.
    await button(phone, '日期可不填').tap()
  }
  await button(phone, '日期可不填').tap()
  await answer('待生效')
  await pick('结束时间', '2027年')
  await confirm('2 [, 20271231]')
  // November turns today's 31 into 20261130. The start also replaces the end picked before,
  // 20271231, by its own seventh day, 20261206.
  await pick('开始时间', '11月')
  await confirm('2 [20261130, 20261206]')
  await answer('重置')
  await confirm('0 [, ]')
})
