/*
 * Follows a merchant's risk records from the list to a reply and back. The tests open a record,
 * fill in text, photos and files, submit, and then compare the list with the replies that the
 * sandbox logged. Uploads, reads and replies are made to fail one at a time, to show that the page
 * keeps what was entered and that no reply is sent twice. When a reply's answer is lost, what the
 * merchant is told depends on whether the record can be read again and whether he has changed the
 * text since.
 */
import { expect, tapTwice, test, type Phone } from './app'
import { answer, arrive, button, card, dialog, go, row, sent } from './steps'
import { openMerchant, photograph, refused } from './steps/account'
import { chooseFile, choosePhoto, photos, stored, tile } from './steps/photos'

/**
 * More than one card can carry the same reason; the first stands for it.
 */
const record = (phone: Phone, reason: string) => card(phone, reason).first()
const openRecord = (phone: Phone, reason: string) => go(phone, record(phone, reason).getByRole('button'))

async function openList(phone: Phone, merchant = '新桥五金') {
  await openMerchant(phone, merchant)
  await go(phone, '商户违规记录')
}
const attach = (phone: Phone, name: string) =>
  chooseFile(phone, button(phone, '选择附件'), { name, mimeType: 'application/pdf', buffer: Buffer.from('%PDF') })

test('a record is read with its trades, and answered with photos and a file', async ({ phone, sandbox }) => {
  await openList(phone)
  await expect(record(phone, '大额交易')).toContainText(/暂停信用卡交易\(已限制\)暂停结算.*剩余时间：28天/)
  await sandbox.fail({ path: '/risk/riskMhtLimit/detail', kind: 'network' })
  await openRecord(phone, '大额交易')
  await expect(button(phone, '重新加载')).toBeVisible()
  // Without the record's detail there is nothing to answer, so no reply is offered until it has
  // loaded.
  await expect(button(phone, '回复')).toHaveCount(0)
  await button(phone, '重新加载').tap()
  await go(phone, '违规交易明细')
  // Spreading the string gives one dash for each character, so six cells are expected: one place
  // and five dashes.
  await expect(phone.top.locator('td.tradeIpLocation')).toHaveText(['福建省厦门市', ...'-----'])
  await expect(phone.top.locator('td.dealStatus').first()).toHaveText('交易成功')
  await phone.back()

  await go(phone, button(phone, '回复'))
  // Text is asked for before the voucher, so each refusal names the first thing still to be done.
  await refused(phone, '请输入说明内容')
  await phone.top.getByRole('textbox').fill('工地集中采购')
  await refused(phone, '请上传交易凭证')
  for (const name of ['交易凭证', '消费者身份证正面', '消费者银行卡正面', '其他材料1']) await photograph(phone, name)
  // Set after four photos have gone up, so it meets the fifth; the file attached next goes
  // through.
  await sandbox.fail({ path: '/file/uploadFileByToken', kind: 'network' })
  await choosePhoto(phone, tile(phone, '其他材料2').getByRole('button'))
  await expect(phone.toast).toHaveText('图片上传失败')
  // A space and a percent sign in the name would show any wrong encoding; the name must reach the
  // request unchanged.
  await attach(phone, '合同 100%.pdf')
  await expect(card(phone, '附件提交')).toContainText('1、合同 100%.pdf')

  await tapTwice(button(phone, '提交'))
  await arrive(phone, 'merRiskList')
  await expect(record(phone, '大额交易')).toContainText('待审核')
  await expect(record(phone, '大额交易')).not.toContainText('剩余时间')
  // An expected array also fixes the length, so two taps on submit may leave one reply only.
  expect(await sent(sandbox, '/reply')).toMatchObject([
    {
      ...{
        surveyId: '20001',
        replyDesc: '工地集中采购',
        imageUrl1: stored,
        fileUrl: stored,
        fileName: '合同 100%.pdf',
      },
      ...{ needTransactionFileUrl: stored, needCardFileUrl: stored, needDebitCardFileUrl: stored },
    },
  ])
})

test('a rejected reply is mended, and found when its answer is lost; a correction since is not called sent', async ({
  phone,
  sandbox,
}) => {
  await openList(phone)
  await openRecord(phone, '消费者投诉')
  await expect(row(phone, '驳回原因')).toContainText('交易凭证模糊')
  // The earlier reply cannot be read on the first visit and the form starts empty; coming back
  // asks again and fills in its four photos.
  await sandbox.fail({ path: '/risk/riskMhtLimit/reply/detail', kind: '999999' })
  await go(phone, button(phone, '回复'))
  await expect(phone.top.getByRole('textbox')).toHaveValue('')
  await phone.back()
  await go(phone, button(phone, '回复'))
  await expect(photos(phone)).toHaveCount(4)
  await photograph(phone, '其他材料4')
  await expect(phone.top.locator('figure')).toHaveCount(5)
  const remove = (name: string) => tile(phone, name).getByRole('button', { name: '删除' })
  // The second tap goes for the next photo's button, yet only one photo may go: five become four.
  await tapTwice(remove('其他材料1'), { then: remove('其他材料2') })
  await tapTwice(card(phone, '附件提交').getByRole('button', { name: '删除' }).first())
  await expect(photos(phone)).toHaveCount(4)
  await sandbox.fail({ path: '/file/uploadFileByToken', kind: 'status' })
  await attach(phone, '发票.pdf')
  await expect(phone.toast).toHaveText('文件上传失败')

  await sandbox.fail({ path: '/risk/riskMhtLimit/reply', kind: 'lost' })
  // With both the answer and the record out of reach, the app can only say that it has no result.
  await sandbox.fail({ path: '/risk/riskMhtLimit/detail', kind: 'network' })
  await button(phone, '提交').tap()
  await answer(phone, '未收到操作结果')
  // The text is changed after the first reply was accepted. The next attempt must find that reply
  // and say that the new text was not sent.
  await phone.top.getByRole('textbox').fill('已与消费者和解')
  await button(phone, '提交').tap()
  await answer(phone, '该记录已有回复，目前不能再次提交 本次填写的内容未提交')
  await arrive(phone, 'merRiskList')
  await expect(record(phone, '消费者投诉')).toContainText('待审核')
  const [reply, ...more] = await sent(sandbox, '/reply')
  expect(more).toEqual([])
  // Two taps removed one attachment and the failed upload added none, so a single file name is
  // left.
  expect(reply).toMatchObject({ imageUrl3: stored, fileName: '与消费者的沟通记录.docx' })
  // 其他材料4 was filled and an earlier one removed, so those left are numbered anew without a gap and
  // end at 3.
  expect(reply).not.toHaveProperty('imageUrl4')
})

test("a notice is acknowledged, and the merchant's detail follows", async ({ phone, sandbox }) => {
  await openList(phone, '坂田街道五和大道老张家正宗重庆麻辣小面与手工抄手馆总店')
  await go(phone, '立即确认')
  await expect(card(phone, '具体说明')).toContainText('不得出租')
  // This time the record can still be read, so the app finds out for itself that the reply was
  // accepted.
  await sandbox.fail({ path: '/risk/riskMhtLimit/reply', kind: 'lost' })
  await tapTwice(button(phone, '已知晓'))
  await answer(phone, '上次提交的回复已受理')
  await arrive(phone, 'merRiskList')
  await expect(phone.top).toContainText('暂无数据')
  expect(await sent(sandbox, '/reply')).toMatchObject([{ surveyId: '20025', replyDesc: '商户已知晓' }])

  await go(phone, button(phone, '返回'))
  // The merchant's page was opened before the reply, so it has to take up the new state on the way
  // back.
  await expect(row(phone, '商户违规记录')).toContainText('已处理')
})

test('the list shows the merchants that are chosen', async ({ phone, sandbox }) => {
  await openList(phone)
  await phone.top.locator('h1').tap()
  // This merchant is already chosen, so the tap takes the choice away and confirming is refused.
  await dialog(phone).getByText('新桥五金').tap()
  await dialog(phone).getByRole('button', { name: '确认' }).tap()
  await expect(phone.toast).toHaveText('需先选择商户')
  await dialog(phone).getByText('全部商户').tap()
  await dialog(phone).getByRole('button', { name: '确认' }).tap()
  await expect(phone.top.locator('.navbar')).toContainText('全部商户')
  // All merchants are asked for with an empty custIds. The log also holds the earlier request for
  // one merchant, so the check looks for a match among several.
  await expect
    .poll(() => sent(sandbox, 'riskMhtLimit/list'))
    .toContainEqual(expect.objectContaining({ currentPage: 1, custIds: [] }))
})
