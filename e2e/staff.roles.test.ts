/*
 * Takes roles through their life: made, given to an account, deleted, and kept from those who may
 * not manage them. A role has a type, and choosing one loads preset rights that can then be
 * adjusted. The tests hold or fail these loads to see what the form does in between. The saved
 * request then shows which rights were really sent.
 */
import { expect, tapTwice, test, type Phone } from './app'
import { card, go, inDialog, pageButton, row, sent } from './steps'
import { folder, openList } from './steps/staff'

async function pickType(phone: Phone, name: string) {
  // Used again for a second choice in the same form, where the new type has to replace the old
  // one.
  await row(phone, '角色类型').tap()
  await phone.top.getByRole('dialog').getByText(name, { exact: true }).tap()
  await inDialog(phone, '确认').tap()
}

test('a role is made, given to a new account, and deleted', async ({ phone, sandbox }) => {
  const { top } = phone
  await openList(phone, '13800000002')
  await go(phone, pageButton(phone, '角色管理'))
  await go(phone, pageButton(phone, '添加'))
  // The space and the hyphen are dropped on the way: the card below is called 夜班店长1.
  await top.getByLabel('角色名称').fill('夜班 店长-1')
  await pageButton(phone, '确认添加').tap()
  await expect(phone.toast).toHaveText('请输入角色描述')
  await top.getByLabel('角色描述').fill('夜里当家')
  // The rights page is opened while the preset rights are still on their way, so they have to
  // reach it after it is already open.
  await sandbox.hold('/merchantStaff/roleAuthTreeIds')
  await pickType(phone, '店长')
  await row(phone, '预设权限').getByText('未配置').tap()
  await sandbox.release('/merchantStaff/roleAuthTreeIds')
  await pageButton(phone, '提现').tap()
  await go(phone, pageButton(phone, '配置完成'))
  await tapTwice(pageButton(phone, '确认添加'))
  await expect(card(phone, '夜班店长1')).toContainText('已添加账号：0')
  // One entry in the array means one request, in spite of the double tap. The ids may come in
  // another order and with others beside them.
  expect(await sent(sandbox, 'saveRole')).toMatchObject([{ menuIds: expect.arrayContaining(['M42', 'M40', 'M00']) }])

  await phone.back()
  await pageButton(phone, '添加').tap()
  await go(phone, inDialog(phone, '夜班店长1'))
  // The new account starts with the rights of its role, and 提现 is the one that was tapped by hand
  // above.
  await expect(pageButton(phone, '提现')).toHaveAttribute('aria-pressed', 'true')
  await go(phone, row(phone, '所属商户'))
  await top.getByRole('checkbox').tap()
  await go(phone, pageButton(phone, '确认'))
  await top.getByLabel('员工名称').fill('周知夏')
  await top.getByLabel('管理员密码').fill('246810')
  await pageButton(phone, '提交').tap()
  await go(phone, inDialog(phone, '完成'))
  await expect(card(phone, '周知夏').locator('.tag')).toHaveText('夜班店长1')

  await go(phone, pageButton(phone, '角色管理'))
  await pageButton(phone, '删除').tap()
  await inDialog(phone, '确认').tap()
  await expect(card(phone, '夜班店长1')).toHaveCount(0)
  await phone.back()
  // The clerk is not left without a role: the tag falls back to 店长, the type from which the
  // deleted role was made.
  await expect(card(phone, '周知夏').locator('.tag')).toHaveText('店长')
})

test('what has not loaded is never saved, nor are the rights of the type before', async ({ phone, sandbox }) => {
  await phone.signIn('13800000001')
  await phone.open(`/${folder}/roleManager/roleManagerList`)
  // Failures are set up just before the step that will ask, so that another load does not use them
  // up.
  await sandbox.fail({ path: '/merchantRole/roleAppDetail', kind: 'network' })
  await go(phone, card(phone, '周末兼职').getByRole('button', { name: '编辑' }))
  // Without the role's details there is only a way to load again. A save now could overwrite the
  // role with an empty form.
  await expect(pageButton(phone, '确认编辑')).toHaveCount(0)
  await pageButton(phone, '重新加载').tap()
  await sandbox.fail({ path: '/merchantRole/authTree', kind: 'network' })
  await go(phone, row(phone, '预设权限').getByText('已配置'))
  await expect(pageButton(phone, '重新加载')).toBeVisible()
  // The same holds for the rights: an unloaded tree must not be confirmed as if nothing had been
  // chosen.
  await expect(pageButton(phone, '配置完成')).toHaveCount(0)
  await phone.back()
  await phone.back()

  // the types are asked for again when they are needed
  await sandbox.fail({ path: '/merchantRole/roleTypeForSelect', kind: '999999', msg: '系统繁忙' })
  await pageButton(phone, '添加').tap()
  await expect(phone.toast).toContainText('系统繁忙')
  await phone.still()
  // The failed load of types does not close the form, and picking a type below works without
  // reopening it.
  await phone.top.getByLabel('角色名称').fill('帮工')
  await phone.top.getByLabel('角色描述').fill('临时')
  await pickType(phone, '店长')
  await expect(row(phone, '预设权限')).toContainText('已配置')
  // The second type's rights fail to load, so those of 店长 must be cleared and not stay as if they
  // were its own.
  await sandbox.fail({ path: '/merchantStaff/roleAuthTreeIds', kind: '999999' })
  await pickType(phone, '店员')
  await expect(row(phone, '预设权限')).toContainText('未配置')
  await go(phone, pageButton(phone, '确认添加'))
  // An empty array matches only an empty array here, so one right left over from the first type
  // would fail this.
  expect(await sent(sandbox, 'saveRole')).toMatchObject([{ roleType: '01', roleIds: [], menuIds: [] }])
})

test('anyone but the owner is sent back from the roles', async ({ phone, sandbox }) => {
  await openList(phone, '13800000003')
  // The addresses are opened directly, since a hidden button alone would not keep anyone out.
  for (const name of ['roleManagerList', 'addRole', 'editRole', 'authManager']) {
    await phone.open(`/${folder}/roleManager/${name}`)
    await expect(phone.top).toHaveAttribute('data-route', `${folder}/index`)
  }
  // Being sent back is not enough: the pages must not have asked for roles before they gave way.
  expect((await sandbox.log()).filter(({ path }) => path.includes('merchantRole'))).toEqual([])
})
