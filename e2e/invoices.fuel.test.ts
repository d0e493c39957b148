import { expect, tapTwice, test, type Phone } from './app'
import { answer, arrive, button, card, go, inDialog, lastSent, openTool, row, sent, textbox, tick } from './steps'

const onCard = (phone: Phone, text: string, name: string) => card(phone, text).getByRole('button', { name })

test.beforeEach(async ({ phone }) => {
  await phone.signIn('13800000001')
  await openTool(phone, '开票管理')
  await expect(phone.top.getByText('南海加油站')).toBeVisible()
})

test('a good is added once, edited and deleted', async ({ phone, sandbox }) => {
  await phone.top.getByText('南海加油站').tap()
  await tick(phone, '机场加油站').tap()
  await inDialog(phone, '确认').tap()
  await go(phone, '开票商品管理', '点击新增')
  await expect(row(phone, '单位')).toContainText('升')
  await button(phone, '确认').tap()
  await expect(phone.toast).toHaveText('请选择税收分类编码')
  await row(phone, '税收分类编码').tap()
  await inDialog(phone, '1070101070100000000-润滑油').tap()
  await expect(textbox(phone, '税率')).toHaveValue('0')
  // at its left end
  await textbox(phone, '税率').tap()
  await phone.page.keyboard.type('13')
  await expect(textbox(phone, '税率')).toHaveValue('13')
  await textbox(phone, '商品名称').fill('机油')
  await textbox(phone, '单价').fill('012.')
  await tapTwice(button(phone, '确认'))
  await arrive(phone, '/goodsMgr')
  expect(await sent(sandbox, 'Detail/save')).toMatchObject([{ amount: '12', itemUnit: '升', favouredPolicyFlag: '' }])

  await go(phone, onCard(phone, '单价：12.00元', '编辑'))
  await textbox(phone, '单价').fill('13.456')
  await go(phone, '确认')
  await onCard(phone, '单价：13.45元', '删除').tap()
  await answer(phone, '确认要删除开票商品：机油吗？')
  await expect(phone.top.getByText('暂无开票商品信息')).toBeVisible()
})

test('codes that the dictionary lacks go back as they came', async ({ phone, sandbox }) => {
  await go(phone, '开票商品管理', onCard(phone, '停用编码', '编辑'))
  await expect(row(phone, '优惠政策标识')).toContainText('99')
  await go(phone, '确认')
  expect(await lastSent(sandbox, '/update')).toMatchObject({ taxCode: '1070101060000000000', favouredPolicyFlag: '99' })
})

test('a gun keeps its zeros, and two taps delete one', async ({ phone, sandbox }) => {
  await go(phone, '油枪管理', button(phone, '新增'))
  await button(phone, '确认').tap()
  await expect(phone.toast).toHaveText('暂无油枪编号')
  for (const key of '00.7') await button(phone, key).tap()
  await tapTwice(button(phone, '确认'))
  await arrive(phone, '/gunMgr')
  await tapTwice(onCard(phone, '油枪编号：007', '删除'))
  await expect(card(phone, '油枪编号：007')).toHaveCount(0)
  expect(await sent(sandbox, 'GunInfo/save')).toMatchObject([{ oilName: '007' }])
  expect(await sent(sandbox, 'GunInfo/delete')).toHaveLength(1)
})
