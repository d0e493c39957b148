/*
 * Changes a merchant's settlement account through the app's pages and compares the requests
 * recorded by the sandbox with what the user last entered. Photos fill the form, typed numbers
 * replace what was read, and the bank has to follow the number. Failures and holds are set up just
 * before the step that is to meet them, so moving such a line changes which request it hits.
 * `toMatchObject` on an array compares its length too, so the final checks also prove that nothing
 * was sent twice.
 */
import { expect, tapTwice, test, type Phone } from './app'
import { answer, arrive, button, dialog, go, inDialog, row, searchFromBar, sent } from './steps'
import { field, openMerchant, photograph, refused } from './steps/account'
import { stored } from './steps/photos'

const number = (phone: Phone) => field(phone, '结算账号')

test("a company's account is changed with its bank, city and branch", async ({ phone, sandbox }) => {
  await openMerchant(phone, '拾光咖啡南山店')
  await go(phone, '结算账户', '变更结算卡')
  // Each `refused` comes after one more requirement has been met, which pins the order of the
  // form's checks: photo, bank, city, branch.
  await refused(phone, '请上传开户许可证/印鉴卡')
  await photograph(phone, '开户许可证')
  await expect(number(phone)).toHaveValue(/^622202/)
  await number(phone).fill('755912345610801')
  await refused(phone, '请先选择开户行', row(phone, '开户支行'))

  await sandbox.fail({ path: '/bank/allLists', kind: 'network' })
  // The bank list is read when it opens, so the failure has to be waiting by then. It is spent on
  // that one read, and the reload gets through.
  await go(phone, '开户银行')
  await button(phone, '重新加载').tap()
  await searchFromBar(phone, '招商')
  await go(phone, inDialog(phone, '招商银行'))
  await refused(phone, '请选择开户省市')

  await row(phone, '开户省市').tap()
  await inDialog(phone, '广东省').tap()
  await tapTwice(inDialog(phone, '深圳市'))
  await expect(row(phone, '开户省市')).toContainText('广东省深圳市')
  await go(phone, '开户支行', '招商银行深圳人民路支行')

  // another city has other branches
  await row(phone, '开户省市').tap()
  // The picker reopens on the city of the last choice, so another city can be tapped without
  // choosing the province again.
  await expect(dialog(phone).getByRole('tab', { selected: true })).toHaveText('深圳市')
  await inDialog(phone, '广州市').tap()
  await expect(row(phone, '开户省市')).toContainText('广东省广州市')
  // The new city has dropped the Shenzhen branch; otherwise that branch would be submitted under
  // 广州市.
  await refused(phone, '请选择开户支行')
  await go(phone, '开户支行', '招商银行广州科技园支行')

  await tapTwice(button(phone, '提交'))
  await arrive(phone, 'changeAccount/index')
  await expect(row(phone, '结算账号')).toContainText('0801')
  await phone.back()
  await expect(row(phone, '结算账户')).toContainText('招商银行')
  // A company's bank is chosen by hand, so typing its number must not start the card lookup that
  // the other journeys rely on.
  expect(await sent(sandbox, 'getBankBinInfo')).toEqual([])
  expect(await sent(sandbox, 'updateAccountNo')).toMatchObject([
    { accountNo: '755912345610801', bankNo: '308440100002', authPic: stored },
  ])
})

test('a corrected number never goes out with the bank of the last', async ({ phone, sandbox }) => {
  await openMerchant(phone, '百味干货')
  await go(phone, '结算账户')
  await button(phone, '变更结算卡').tap()
  await answer(phone, '变更结算卡需要获取你的位置信息权限', '本次允许')
  await arrive(phone, 'accountModify')
  await photograph(phone, '结算卡正面')
  await expect(row(phone, '开户银行')).toContainText('中国工商银行')

  await number(phone).fill('6225750012345678')
  // No blur comes first: the bank read from the photo goes as soon as the number differs.
  await expect(row(phone, '开户银行')).toContainText('请选择')
  await refused(phone, '您输入的卡号为贷记卡')
  await expect(number(phone)).toHaveValue('')

  await sandbox.hold('/bank/getBankBinInfo')
  await number(phone).fill('6214830012345678')
  await number(phone).blur()
  await number(phone).fill('6217000012349876')
  // Submitted while the lookups hang, so the submission has to wait for the bank of its own
  // number.
  await button(phone, '提交').tap()
  // Four numbers have stood in the field: the photo's, the refused 6225…, then 6214… and 6217….
  // Releasing earlier could let the answer for 6214… arrive before 6217… was asked for, and the
  // race would not be tested.
  await expect.poll(() => sent(sandbox, 'getBankBinInfo')).toHaveLength(4)
  await sandbox.release('/bank/getBankBinInfo')
  await arrive(phone, 'changeAccount/index')
  await expect(row(phone, '开户银行')).toContainText('中国建设银行')
  expect(await sent(sandbox, 'locCollectionLog')).toMatchObject([{ collectionType: '2' }])
  expect(await sent(sandbox, 'updateAccountNo')).toMatchObject([
    { accountNo: '6217000012349876', bankNo: '105100000017' },
  ])
})

test("another person's card needs the letter, and is sent once although the answer is lost", async ({
  phone,
  sandbox,
}) => {
  await openMerchant(phone, '小满书屋')
  await go(phone, '结算账户', '变更结算卡')
  await photograph(phone, '结算卡正面', '模糊')
  await refused(phone, '请上传授权书')
  await go(phone, '[查看模版]')
  await button(phone, '保存').tap()
  await expect(phone.toast).toHaveText('保存成功')
  await phone.back()
  await photograph(phone, '授权书')
  await number(phone).fill('6214830012345678')
  await number(phone).blur()
  await expect(row(phone, '开户银行')).toContainText('招商银行')

  await go(phone, '开户银行', '交通银行')
  await button(phone, '提交').tap()
  await answer(phone, '1.开户银行与结算卡的发卡行不一致', '我知道了')
  await go(phone, '开户银行', '招商银行')

  await sandbox.fail({ path: '/mhtmanger/updateAccountNo', kind: 'lost' })
  await sandbox.fail({ path: '/mhtmanger/queryMerchantInfoSecret', kind: 'network' })
  // The change takes effect but its answer is lost, and the read that could settle it fails as
  // well. The next submission can read again, finds the account changed and sends nothing more.
  await button(phone, '提交').tap()
  await answer(phone, '未收到操作结果')
  await button(phone, '提交').tap()
  await arrive(phone, 'changeAccount/index')
  await expect(row(phone, '开户银行')).toContainText('招商银行')
  // The first entry is the attempt refused for 交通银行, the second the one whose answer was lost.
  expect(await sent(sandbox, 'updateAccountNo')).toMatchObject([{ bankNo: '301290000007' }, { authCert: stored }])
})

test('after a lost answer neither a number corrected since nor the old card is taken for the account', async ({
  phone,
  sandbox,
}) => {
  const failRead = () => sandbox.fail({ path: '/mhtmanger/queryMerchantInfoSecret', kind: 'network' })
  await openMerchant(phone, '阿芳花艺')
  await go(phone, '结算账户', '变更结算卡')
  await photograph(phone, '结算卡正面')
  await expect(row(phone, '开户银行')).toContainText('中国工商银行')
  await number(phone).fill('6214830012345678')
  await sandbox.fail({ path: '/mhtmanger/updateAccountNo', kind: 'lost' })
  await failRead()
  await button(phone, '提交').tap()
  await answer(phone, '未收到操作结果')

  // Both numbers end in 5678 and differ only in 0012 and 0021, so comparing the last four digits
  // would mistake one for the other.
  await number(phone).fill('6214830021345678')
  await button(phone, '提交').tap()
  await expect(dialog(phone, '（尾号5678）已生效 本次填写的内容未提交')).toBeVisible()
  // Set only now, because the read that led to this dialog had to succeed. The next read is the
  // account page's, which must offer a reload and not show the old card.
  await failRead()
  await answer(phone, '已生效')
  await arrive(phone, 'changeAccount/index')
  await button(phone, '重新加载').tap()
  await expect(row(phone, '开户银行')).toContainText('招商银行')
  expect(await sent(sandbox, 'updateAccountNo')).toMatchObject([{ accountNo: '6214830012345678' }])
})

test('a card is upgraded once, after a first read that failed', async ({ phone, sandbox }) => {
  await openMerchant(phone, '阿芳花艺')
  await expect(row(phone, '结算账户')).toContainText('中国工商银行')
  await sandbox.fail({ path: '/mhtmanger/queryMerchantInfoSecret', kind: '999999' })
  await go(phone, '结算账户')
  await expect(button(phone, '重新加载')).toBeVisible()
  // Checked after the reload button is there, since a page not yet drawn would pass as well.
  await expect(button(phone, '变更结算卡')).toHaveCount(0)
  await button(phone, '重新加载').tap()

  await phone.top.getByText('升级').tap()
  await tapTwice(dialog(phone, '银行卡升级为一类卡').getByRole('button', { name: '确认' }))
  await expect(phone.top.getByText('升级', { exact: true })).toHaveCount(0)
  expect(await sent(sandbox, 'accountCardUp')).toHaveLength(1)
})
