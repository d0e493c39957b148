/*
 * Changes the settings of plates, a terminal, a printer and a sound box, and checks that the page
 * ends up showing what the backend holds. Three kinds of trouble are played: a refusal, which must
 * leave the old value, a lost answer, after which the new value must still appear, and a failed
 * read, after which a reload is offered. Request counts and contents from the sandbox log back up
 * what is seen on the page.
 */
import type { Locator } from '@playwright/test'
import { expect, tapTwice, test, type Phone } from './app'
import type { Sandbox } from './sandbox'
import { answer, button, card, inDialog, row, sent, tick } from './steps'
import { openDevices, tapOnCard } from './steps/devices'

const plate = 'MP20260417'

/** Two taps, both before the answer, however late a busy machine delivers the second. */
async function hurry(target: Locator, sandbox: Sandbox, path: string) {
  // The hold has to be in place before the first tap. Otherwise a quick answer could close the
  // dialog or page, and the second tap would no longer test for a double request.
  await sandbox.hold(path)
  await tapTwice(target)
  await sandbox.release(path)
}

async function openSettings(phone: Phone, serial = plate) {
  await openDevices(phone)
  await tapOnCard(phone, serial, '设置')
}

test('a plate is renamed and moved to another store, and its card follows', async ({ phone, sandbox }) => {
  await openSettings(phone)
  await row(phone, '设备别名').getByText('前台码牌').tap()
  await phone.top.getByPlaceholder('请输入设备名称').fill('门口 100%&')
  await sandbox.fail({ path: '/equipMerc/updateEquipName', kind: '150001', msg: '名称不可用' })
  await inDialog(phone, '确认').tap()
  await expect(phone.toast).toContainText('名称不可用')
  await expect(row(phone, '设备别名')).toContainText('前台码牌')
  await hurry(inDialog(phone, '确认'), sandbox, '/equipMerc/updateEquipName')
  await expect(row(phone, '设备别名')).toContainText('门口 100%&')
  // One request was refused and one came from the hurried pair, so 2 in all; a third would mean
  // that the second quick tap got through.
  expect(await sent(sandbox, 'updateEquipName')).toHaveLength(2)
  await expect(phone.top.getByRole('dialog')).toHaveCount(0)
  await phone.back()
  await expect(card(phone, plate)).toContainText('门口 100%&')

  await tapOnCard(phone, plate, '设置')
  await row(phone, '绑定门店').tap()
  await expect(tick(phone, '一楼大堂')).toBeChecked()
  await tick(phone, '外卖窗口').tap()
  await hurry(button(phone, '确认'), sandbox, '/equipMerc/storeLinkageOrUnLinkCode')
  await expect(row(phone, '绑定门店')).toContainText('外卖窗口')
  expect(await sent(sandbox, 'storeLinkageOrUnLinkCode')).toHaveLength(1)
  await phone.still()
  await phone.back()
  await expect(card(phone, plate)).toContainText('绑定门店：外卖窗口')
})

test('a device leaves its store after a question, and finds another by the search', async ({ phone, sandbox }) => {
  const custId = '826440358010001'
  const names = ['一楼大堂', '二楼包间', '三楼', '四楼', '五楼', '天台']
  // The index runs from 0, so the ids go from MD2601001 to MD2601006. The template suits up to
  // nine stores; a tenth would get an id one digit longer.
  await sandbox.set({
    stores: names.map((storeName, i) => ({ storeId: `MD260100${i + 1}`, storeName, custId, storeStatus: '0' })),
  })
  await openSettings(phone)
  await row(phone, '绑定门店').tap()
  // The plate already belongs to this store, so the tap unticks it. Confirming with nothing ticked
  // then means leaving the store, while the same confirmation further down, with no store bound,
  // only asks for a choice.
  await tick(phone, '一楼大堂').tap()
  await button(phone, '确认').tap()
  await expect(phone.top.getByRole('dialog')).toContainText('请确认解绑该设备')
  await inDialog(phone, '确认').tap()
  await expect(row(phone, '绑定门店')).toHaveText('绑定门店')

  await row(phone, '绑定门店').tap()
  await button(phone, '确认').tap()
  await expect(phone.toast).toHaveText('请选择一个门店')
  await button(phone, '请输入门店名称、门店编号或商户简称').tap()
  await phone.top.getByRole('searchbox').fill('天台')
  await phone.page.keyboard.press('Enter')
  await phone.top.getByRole('dialog').getByRole('checkbox').tap()
  // The binding takes effect although its answer never arrives. The page has to say that the
  // result is unknown and then show the store it really has.
  await sandbox.fail({ path: '/equipMerc/storeLinkageOrUnLinkCode', kind: 'lost' })
  await inDialog(phone, '确认').tap()
  await answer(phone, '未收到操作结果')
  await expect(row(phone, '绑定门店')).toContainText('天台')
})

test('a plate gets fixed amounts and a remark', async ({ phone, sandbox }) => {
  const amount = (n: number) => phone.top.getByLabel(`固定金额${n}`)
  await openSettings(phone)
  await row(phone, '固定金额').tap()
  // The field keeps whatever is typed; the check comes with the confirmation. So 007.123 stays
  // visible and is refused only after the tap.
  await amount(1).fill('007.123')
  await expect(amount(1)).toHaveValue('007.123')
  await button(phone, '确认').tap()
  await expect(phone.top.getByRole('alert')).toHaveText('请输入正确的金额')
  await amount(1).fill('10')
  for (const _ of [2, 3]) await button(phone, '添加选项').tap()
  await amount(3).fill('30.5')
  await hurry(button(phone, '确认'), sandbox, '/equipMerc/updateCodeAmts')
  await expect(phone.top.getByRole('dialog')).toContainText('保存成功')
  // Of three fields the second was left blank, and it is skipped instead of sent: 10, nothing and
  // 30.5 become '10;30.5'.
  expect(await sent(sandbox, 'updateCodeAmts')).toMatchObject([
    { equipSn: plate, codeAmts: '10;30.5', isCodeAmts: '1', isInputAmt: '1' },
  ])

  // the amounts from before must not be shown, nor sent back
  await sandbox.fail({ path: '/equipMerc/getEquipDetailInfo', kind: 'network' })
  // Closing the dialog leads to a fresh read of the device, and that read is the one that fails.
  // After the reload the count is 2, so the blank field is not counted either.
  await inDialog(phone, '我知道了').tap()
  await button(phone, '重新加载').tap()
  await expect(row(phone, '固定金额')).toContainText('已设置2个')

  await sandbox.fail({ path: '/equipMerc/updateCodeAmts', kind: 'lost' })
  await phone.top.getByRole('switch').tap()
  await expect(phone.top.getByRole('switch')).toHaveAttribute('aria-checked', 'false')
  await expect(row(phone, '固定金额')).toContainText('已设置2个')

  await row(phone, '强制备注').tap()
  await phone.top.getByPlaceholder('请输入付款备注提示').fill('请填写桌号')
  await inDialog(phone, '确认').tap()
  await expect(phone.toast).toHaveText('设置成功')
  await expect(row(phone, '强制备注')).toContainText('已设置')
})

test("a terminal's receipt and a printer's copies change only when the backend agrees", async ({ phone, sandbox }) => {
  await openSettings(phone, 'N9107300512')
  await tick(phone, '商户简称').tap()
  await tick(phone, '商户注册名称').tap()
  await expect(tick(phone, '商户注册名称')).toBeChecked()
  await tick(phone, '门店名称').tap()
  await inDialog(phone, '我知道了').tap()
  // Three names were tapped but two requests went out, and in this order.
  expect((await sent(sandbox, 'updatePosName')).map((fields) => fields.posNameType)).toEqual(['02', '04'])
  await expect(phone.top.getByRole('dialog')).toHaveCount(0)
  await phone.back()

  await phone.top.getByRole('tab', { name: '辅助工具' }).tap()
  await tapOnCard(phone, '后厨打印机', '设置')
  await sandbox.fail({ path: '/equipMerc/doPrintConfigOper', kind: '150001', msg: '设备忙' })
  await phone.top.getByRole('switch').tap()
  await expect(phone.toast).toContainText('设备忙')
  await tick(phone, '三联').tap()
  await expect(tick(phone, '三联')).toBeChecked()
  await expect(phone.top.getByRole('switch')).toHaveAttribute('aria-checked', 'true')
  // The switch-off was refused, so the change of copies must carry the state still in force. '0'
  // goes with a switch that is shown on, as the line above confirms, and the 3 is the new number
  // of copies.
  expect((await sent(sandbox, 'doPrintConfigOper')).at(-1)).toMatchObject({ isPrint: '0', printNum: 3 })

  // switched off in the dark: a tap on the copies must not switch it on again
  await sandbox.fail({ path: '/equipMerc/doPrintConfigOper', kind: 'lost' })
  // Both failures are needed: with the answer lost and the following read failed, the page cannot
  // know the state until the reload.
  await sandbox.fail({ path: '/equipMerc/getEquipDetailInfo', kind: 'network' })
  await phone.top.getByRole('switch').tap()
  await button(phone, '重新加载').tap()
  await expect(phone.top.getByRole('switch')).toHaveAttribute('aria-checked', 'false')
})

test('a sound box is taken off a plate', async ({ phone }) => {
  const linked = '/v2/pages/workbenches/deviceManagement/relateVoice?CODE_NO=MP30140008&serialNo=YX30140029'
  await phone.signIn('13800000001')
  await phone.open(linked)
  await tapOnCard(phone, '包间音箱', '取消关联')
  await expect(phone.top).toHaveAttribute('data-route', 'v2/pages/home/index')
  await phone.still()
  await phone.open(linked)
  await expect(phone.top).toContainText('暂无数据')
})
