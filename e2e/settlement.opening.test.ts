/*
 * Opens withdrawal for merchants in different states: by a face, by an appeal after a refused
 * face, by a plain confirmation, or by an application. Each test begins on the list of merchant
 * cards and follows the dialogs that a tap on a card brings up. The sandbox's log then tells
 * whether a step was sent once and with what data.
 */
import { expect, test, type Phone } from './app'
import { answer, arrive, dialog, openTool, pageButton, row, sent, showFace } from './steps'
import { chooseFile } from './steps/photos'
import { tapOnCard } from './steps/settlement'

test.beforeEach(async ({ phone }) => {
  await phone.signIn('13800000001')
  await openTool(phone, '结算提现')
})

/**
 * Leaves the face page with its agreement ticked, which the page asks for before it starts the
 * recognition.
 */
async function agree(phone: Phone) {
  await answer(phone, '您将开启提现功能', '验证身份并开启')
  await phone.top.getByRole('checkbox').tap()
}

test('a face opens withdrawal, after the location; a lost answer is no refusal', async ({ phone, sandbox }) => {
  await tapOnCard(phone, '宝安店', '提现')
  await answer(phone, '位置信息权限', '本次允许')
  // Reading the explanation must not lose the place: after the back key the same dialog is there
  // to be answered.
  await answer(phone, '您将开启提现功能', '查看提现说明')
  await expect(phone.top.getByText('3.每日提现服务时间为05:00至23:59')).toBeVisible()
  await phone.back()
  await answer(phone, '您将开启提现功能', '验证身份并开启')
  // Tapped before the box is ticked, so it brings only the reminder and no recognition.
  await pageButton(phone, '开始人脸识别').tap()
  await expect(phone.toast).toHaveText('请阅读并同意《信息授权协议》')
  await phone.top.getByRole('checkbox').tap()

  // The opening is carried out, but the page hears nothing of it and speaks of the network.
  await sandbox.fail({ path: '/risk/mhtD0Manage/faceOpenD0', kind: 'lost' })
  await showFace(phone, '核验通过')
  await expect(phone.toast).toContainText('网络')
  // The second try finds the withdrawal already open and shows no new recognition. The log
  // confirms it with a single opening call.
  await pageButton(phone, '开始人脸识别').tap()
  await answer(phone, '开通成功', '去提现')
  await arrive(phone, '/withdraw')
  expect(await sent(sandbox, '/faceOpenD0')).toHaveLength(1)
  expect(await sent(sandbox, '/locCollectionLog')).toMatchObject([{ collectionType: '1' }])

  // the card from before the opening would ask for the location again: it takes no tap until it is read anew
  const list = '/core/appSettle/getWithdrawList'
  // Held before the way back, so that the old card stays on the screen long enough to be seen as
  // inert.
  await sandbox.hold(list)
  await pageButton(phone, '返回').tap()
  await expect(phone.top.locator('[inert]', { hasText: '宝安店' })).toBeVisible()
  await sandbox.release(list)
  // No location dialog is answered this time: the card that was read anew leads straight to the
  // withdrawal page.
  await tapOnCard(phone, '宝安店', '提现')
  await arrive(phone, '/withdraw')
})

test('a refused face leads to an appeal, which the list then knows', async ({ phone, sandbox }) => {
  await tapOnCard(phone, '后海店', '提现')
  await agree(phone)
  await showFace(phone, '核验未通过')
  await pageButton(phone, '去申诉').tap()
  await pageButton(phone, '提交').tap()
  await expect(phone.toast).toHaveText('请上传人脸照片')
  await chooseFile(phone, pageButton(phone, '照片'), 'e2e/code.png')
  // The preview gets its `data:` address once the file has been read; submitting earlier could
  // still find no photo.
  await expect(phone.top.locator('figure img')).toHaveAttribute('src', /^data:/)
  await pageButton(phone, '提交').tap()
  await answer(phone, '申诉材料提交成功')
  await tapOnCard(phone, '后海店', '提现')
  await expect(phone.top.getByText('申诉审核中')).toBeVisible()
  // The pattern has no colon, comma or semicolon, so the picture must be sent as bare base64
  // without the `data:` head.
  expect(await sent(sandbox, '/faceOpenD0Appeal')).toMatchObject([{ usrAuthImg: expect.stringMatching(/^[\w+/=]+$/) }])
})

test('a known merchant opens at a word, and goes on to the mode switch', async ({ phone }) => {
  await tapOnCard(phone, '华强北店', '提现')
  await answer(phone, '您将开启提现功能', '确认开通')
  await answer(phone, '开通成功', '切换到账模式')
  const modes = dialog(phone, '到账模式切换')
  // The mode in force comes ticked, and submitting it would change nothing, so the button waits
  // for another choice.
  await expect(modes.getByRole('checkbox', { name: /^笔笔提/ })).toBeChecked()
  await expect(modes.getByRole('button', { name: '提交' })).toBeDisabled()
  await modes.getByRole('checkbox', { name: /^D1/ }).tap()
  await answer(phone, '到账模式切换', '提交')
  // Going to D1 turns withdrawal off again, hence a warning and then a message of its own before
  // the row changes.
  await answer(phone, '当日不可发起提现')
  await answer(phone, '提现功能关闭成功')
  await expect(row(phone, '到账模式')).toContainText('D1-次日到账')
  await expect(phone.top.getByRole('dialog')).toHaveCount(0)
})

test('a code-plate merchant applies, and after a rejection applies again', async ({ phone, sandbox }) => {
  await tapOnCard(phone, '阿芳花艺', '提现')
  await answer(phone, '您将开启提现功能', '确认开通')
  await answer(phone, '不符合开通条件', '去申请')
  await answer(phone, '申请须知')
  await answer(phone, '申请提交成功')

  // This merchant was rejected before, so its dialog leads to the old application and its reason,
  // from where it can apply again.
  await tapOnCard(phone, '水贝店', '提现')
  await answer(phone, '您将开启提现功能', '确认开通')
  await answer(phone, '已提交开通申请', '查看申请')
  await expect(phone.top.getByText('失败原因：近30天交易笔数不足')).toBeVisible()
  await pageButton(phone, '再次申请').tap()
  await answer(phone, '申请提交成功')
  await arrive(phone, '/settle/index')
  // The repeated application carries the `taskId` of the rejected one.
  expect(await sent(sandbox, '/codePlateMhtD0Apply')).toMatchObject([
    { custName: '阿芳花艺' },
    { custName: '老街牛肉面水贝店', taskId: 'T130002' },
  ])
})
