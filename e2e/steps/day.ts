/*
 * Walks an owner through setting up his business, from the account to stores, devices, staff and
 * cashier desks. The steps share no state but the sandbox, and find each other's results by name:
 * a store from `addStore` and a serial from `bindDevice` are what the clerk and desk steps look
 * for, so those come first. The clerk step returns an `Account`, which `passPhoneTo` takes to
 * change users on the same phone.
 */
import { expect, type Phone } from '../app'
import { fillInLogin } from '../phone'
import type { Sandbox } from '../sandbox'
import { answer, arrive, button, dialog, go, holdUp, inDialog, openTab, pageButton, row, sent, tick } from '../steps'
import { field } from './onboarding'
import { chooseDevices, shownPassword } from './staff'

// How a new owner sets up his business. Each step begins on the page of its tool.

export interface Account {
  name: string
  password: string
}

export async function register(phone: Phone, sandbox: Sandbox, { name, password }: Account) {
  await button(phone, '注册').tap()
  await phone.top.getByPlaceholder('请输入手机号').fill(name)
  await phone.top.getByPlaceholder('8-12位').fill(password)
  await phone.top.getByRole('checkbox').tap()
  await go(phone, button(phone, '注册'))
  // The first 注册 leads to the page that asks for the code, so the code is fetched only now; the
  // second one sends it in.
  await phone.top.getByLabel('验证码').fill(await sandbox.smsCode(name))
  await go(phone, button(phone, '注册'))
}

export async function logIn(phone: Phone, { name, password }: Account) {
  await fillInLogin(phone.page, name, password)
  await go(phone, button(phone, '登录'))
}

/** From a tab: the one logs out, the other in. */
export async function passPhoneTo(phone: Phone, account: Account) {
  await openTab(phone, '我的')
  await arrive(phone, 'mine/index')
  await go(phone, '设置', button(phone, '退出登录'))
  await arrive(phone, 'login/index')
  await button(phone, '清除').tap()
  await logIn(phone, account)
  await arrive(phone, 'home/index')
}

export async function addStore(phone: Phone, name: string) {
  await go(phone, pageButton(phone, '新增门店'))
  await phone.top.getByPlaceholder('5-20个字符').fill(name)
  await go(phone, pageButton(phone, '确定'), '返回')
}

/** in a picker that shows merchants, and warns at its first switch */
async function tickStore(phone: Phone, store: string) {
  await phone.top.getByRole('tab', { name: '选门店' }).tap()
  await answer(phone, '已选择的内容将被清空', '继续切换')
  await tick(phone, store).tap()
}

export async function bindDevice(phone: Phone, store: string, serial: string) {
  await go(phone, button(phone, '添加'))
  await tickStore(phone, store)
  await holdUp(phone, serial)
  await button(phone, '去绑定').tap()
  await arrive(phone, 'bindResult')
  await go(phone, '完成')
}

export async function addStoreClerk(phone: Phone, name: string, store: string, serial: string): Promise<Account> {
  // The login name is fixed, so two calls in one sandbox would ask for the same account.
  const loginName = 'clerk01'
  await pageButton(phone, '添加').tap()
  await go(phone, inDialog(phone, '门店店员'), row(phone, '所属门店'))
  await tick(phone, store).tap()
  await go(phone, pageButton(phone, '确认'), row(phone, '关联设备'))
  // The store goes in as text and unfolds its group; the serial goes in as a pattern and is ticked
  // there. The order matters.
  await chooseDevices(phone, store, new RegExp(serial))
  await field(phone, '登录账号').fill(loginName)
  await field(phone, '员工名称').fill(name)
  await field(phone, '管理员密码').fill('246810')
  await pageButton(phone, '提交').tap()
  await expect(dialog(phone, '添加成功')).toContainText(loginName)
  // The password is read from the open dialog, so this has to come before 完成 is tapped.
  const password = await shownPassword(phone)
  await go(phone, inDialog(phone, '完成'))
  return { name: loginName, password }
}

export async function addDesk(phone: Phone, name: string, store: string, serial: string, cashier: string) {
  await go(phone, button(phone, '添加'))
  await field(phone, '收银台名称').fill(name)
  await go(phone, '选择所属商户')
  await tickStore(phone, store)
  await go(phone, pageButton(phone, '确认'), '关联收款设备')
  await tick(phone, serial).tap()
  await go(phone, pageButton(phone, '确认'), '关联收银员')
  await tick(phone, cashier).tap()
  await go(phone, pageButton(phone, '确认'), button(phone, '保存'))
}

export async function setManagerPassword(phone: Phone, sandbox: Sandbox, owner: Account, password: string) {
  const codes = async () => (await sent(sandbox, 'sendSms')).length
  // Counted before the tap, so that the code is read only once a further message has been
  // requested. With one `sendSms` logged earlier, the poll waits for two; without it, `smsCode`
  // could be asked too early.
  const before = await codes()
  await button(phone, '获取验证码').tap()
  await expect.poll(codes).toBe(before + 1)
  await field(phone, '验证码').fill(await sandbox.smsCode(owner.name))
  for (const label of ['新密码', '确认密码']) await field(phone, label).fill(password)
  await go(phone, button(phone, '确认'))
}
