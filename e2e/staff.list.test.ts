/*
 * Checks what the staff list shows after something has changed elsewhere: an edit, a new clerk, a
 * reset password, a deletion or another scope. The tests go from the list to a form or dialog and
 * back, then look at the list without reloading it. Where an entry must be missing, another entry
 * or text is awaited first, so that an empty page cannot pass.
 */
import { expect, test } from './app'
import { answer, card, dialogsGone, go, inDialog, pageButton, row, search } from './steps'
import { beginClerk, chief, chooseDevices, edit, openList, shownPassword } from './steps/staff'

test('after an edit the list keeps its place and its clerks; after an add it shows the new one', async ({ phone }) => {
  await openList(phone, chief)
  await pageButton(phone, '店员列表(150个)').tap()
  await edit(phone, '13800016230')
  await phone.top.getByLabel('员工姓名').fill('林小满')
  await go(phone, pageButton(phone, '保存'))
  // Being in the page is not enough: the edited clerk must be in sight, which fails if the list
  // jumps back to its top.
  await expect(phone.top.locator('.clerk', { hasText: '林小满' })).toBeInViewport()

  await beginClerk(phone, ['远航小吃'])
  await go(phone, row(phone, '关联设备'))
  await chooseDevices(phone, /远航小吃/)
  await pageButton(phone, '提交').tap()
  await go(phone, inDialog(phone, '完成'))
  await expect(card(phone, '周知夏')).toBeInViewport()
})

test('a new password stays in sight until the clipboard has it', async ({ phone, sandbox }) => {
  const { top, page } = phone
  // Both ways to copy are made to fail: the old command reports false and the clipboard rejects.
  // The replacements last as long as this page is not reloaded.
  await page.evaluate(() => {
    document.execCommand = () => false
    navigator.clipboard.writeText = () => Promise.reject(new Error('refused'))
  })
  await openList(phone, chief)
  await pageButton(phone, '店员列表(150个)').tap()
  await pageButton(phone, '点击加载更多').tap()
  const reset = top.locator('.clerk', { hasText: '13800016349' }).getByRole('button', { name: '重置密码' })
  // The first reset succeeds without bringing a password. The user is told to reset again, and no
  // empty password is shown.
  await sandbox.fail({ path: '/merchantStaff/resetStaffPassword', kind: 'empty' })
  await reset.tap()
  await inDialog(phone, '确认').tap()
  await answer(phone, '请再次重置以获取新密码')
  await dialogsGone(phone)
  await reset.tap()
  await inDialog(phone, '确认').tap()
  await inDialog(phone, '复制账户密码').tap()
  await expect(inDialog(phone, '完成')).toBeVisible()
  // Even the back key must not close the dialog, since the password read next could not be shown
  // again.
  await phone.back()
  const password = await shownPassword(phone)

  await page.evaluate(() => {
    // Stands in for a clipboard that works and leaves the text on the body, where the test can
    // read it.
    navigator.clipboard.writeText = async (text) => void (document.body.dataset.copied = text)
  })
  // The password was read before this tap, because the dialog closes as soon as copying succeeds.
  await inDialog(phone, '复制账户密码').tap()
  await expect(top.getByRole('dialog')).toHaveCount(0)
  await expect(page.locator('body')).toHaveAttribute('data-copied', `账号：13800016349\n密码：${password}`)
})

test('an account is found and deleted, and the list below knows', async ({ phone }) => {
  await openList(phone)
  await go(phone, pageButton(phone, '请输入员工姓名或登录账号'))
  await search(phone, '赵志强')
  await expect(phone.top.locator('.card')).toHaveCount(1)
  await edit(phone, '13800000005')
  await pageButton(phone, '删除').tap()
  await go(phone, inDialog(phone, '确认'))
  await expect(phone.top).toContainText('暂无数据')
  await go(phone, pageButton(phone, '取消'))
  // The list below is the one from before the search. The other account proves that it is filled,
  // so the missing card means a deletion.
  await expect(card(phone, '13800000010')).toBeVisible()
  await expect(card(phone, '13800000005')).toHaveCount(0)
})

test('the list keeps to its scope', async ({ phone }) => {
  await openList(phone)
  await phone.top.getByText('全部商户').tap()
  await inDialog(phone, '重置').tap()
  for (const name of ['拾光咖啡南山店', '阿芳花艺']) await phone.top.getByRole('dialog').getByText(name).tap()
  await inDialog(phone, '确认(2家商户)').tap()
  await expect(phone.top.locator('.navbar')).toContainText('合并商户')
  // An array asks for exactly these cards in this order, so a clerk from outside the two shops
  // would fail it.
  await expect(phone.top.locator('.content .card')).toHaveText([/13800000003/, /13800000010/])
  await expect(phone.top.locator('.content').getByRole('search')).toHaveCount(0)
})
