/*
 * Takes merchant applications through their steps, from the scan of a manager's code over main
 * data, settlement and premises to the success page or the signing. begin starts as an owner
 * without a merchant, whose log-in leads to the scan page; addMerchant starts from the merchant
 * list of an account already signed in. Along the way the tests go back, switch types, fail
 * uploads and end sessions, to see that nothing typed is lost. What finally counts is read from
 * the requests the sandbox received.
 */
import { expect, tapTwice, test, type Phone } from './app'
import { fillInLogin, logInPage } from './phone'
import { answer, arrive, button, card, dialog, fromMenu, go, inDialog, lastSent, openMine, openTab } from './steps'
import { pageButton, row, sent } from './steps'
import {
  allowAll,
  choose,
  chooseCategory,
  chooseMainType,
  field,
  fillEnterprise,
  fillOwnAccount,
} from './steps/onboarding'
import { fillPremises, fillSmallTrader, give, next, photograph, scanManager } from './steps/onboarding'
import { stored, tile } from './steps/photos'

const newcomer = '13800022001'

/** An owner without a merchant is led to the scan page by his log-in. */
async function begin(phone: Phone, code?: string) {
  await fillInLogin(phone.page, newcomer)
  await button(phone, '登录').tap()
  await arrive(phone, 'scanCodePage')
  await scanManager(phone, code)
}

async function addMerchant(phone: Phone, code?: string) {
  await go(phone, '我的商户')
  await fromMenu(phone, '新增商户')
  await scanManager(phone, code)
}

/**
 * Taps 下一步 and expects the reason as a toast. The exact text matters, because it shows which rule
 * stopped the step.
 */
async function isHeldUp(phone: Phone, problem: string) {
  await pageButton(phone, '下一步').tap()
  await expect(phone.toast).toHaveText(problem)
}

test('a small trader goes from the scan to the merchant list', async ({ phone, sandbox }) => {
  // Triples the time limit, as the whole path takes many page changes.
  test.slow()
  await begin(phone, 'KH0002')
  await isHeldUp(phone, '请选择主体类型')
  await fillSmallTrader(phone)
  await expect(field(phone, '详细地址')).toHaveValue('科技园科苑路15号')
  await next(phone)
  await give(phone, '经营者证件正面')

  // from the scan page only a code leads on; this one is the same manager's, made later
  for (const page of ['mainInfoPage', 'scanCodePage']) {
    await phone.back()
    await arrive(phone, page)
  }
  await expect(pageButton(phone, '下一步')).toBeDisabled()
  // The typed data belongs to the manager and not to one code, so a later code of the same manager
  // brings it all back.
  await scanManager(phone, 'KH0002?t=2')
  await expect(field(phone, '商户名称')).toHaveValue('深圳春晓早餐铺')
  await next(phone)
  // The picture comes from the address of the stored file, so it had been uploaded and was not
  // just a local preview.
  await expect(tile(phone, '经营者证件正面').locator('img')).toHaveAttribute('src', /sandbox\/files/)
  await tile(phone, '经营者证件正面').getByRole('button', { name: '删除' }).tap()

  // A credit card is refused as settlement card, and its number must not be left in the field.
  await photograph(phone, '结算银行卡正面', '信用卡')
  await expect(phone.toast).toHaveText('请使用借记卡作为结算卡')
  await expect(field(phone, '结算银行卡')).toHaveValue('')
  await fillOwnAccount(phone, '经营者')
  // The name has a middle dot and a trailing space. It is carried over to the account holder, and
  // the request below holds it without the space.
  await field(phone, '经营者姓名').fill('买买提·艾力 ')
  await expect(row(phone, '结算人姓名')).toContainText('买买提·艾力')
  await next(phone)

  await isHeldUp(phone, '请上传经营场所门头照')
  await fillPremises(phone)
  await tapTwice(pageButton(phone, '下一步'))
  await arrive(phone, 'onboardingSuccess')
  const checks = await sent(sandbox, 'stepCheck')
  // One check for each step passed: the first step twice, since it was passed again after the
  // second scan, then the settlement and the premises. The attempts that were held up sent none.
  expect(checks).toMatchObject(['1', '1', '2', '3'].map((stepCheckFlag) => ({ merVerifyInfo: { stepCheckFlag } })))
  // Matching a list also fixes its length, so the double tap above made one application.
  expect(await sent(sandbox, '/merchant/incoming')).toMatchObject([
    {
      merCommonInfo: { busType: '4', prodLineId: 'C' },
      merMainInfo: { busName: '深圳春晓早餐铺', areaId: '440305', incomingLongitude: '113.9431' },
      merSettleInfo: { accountName: '买买提·艾力', accountNo: expect.stringMatching(/^\d+$/), credEndDate: '22000101' },
      merOtherInfo: { doorHeaderPhoto: stored },
      merVerifyInfo: { signType: '0' },
    },
  ])

  await go(phone, '完成')
  await openTab(phone, '我的')
  await go(phone, '我的商户')
  await expect(phone.top).toContainText(/审核中|待审核/)
})

test('an enterprise names its corporate account and its beneficiaries, and is led to the signing', async ({
  phone,
  sandbox,
}) => {
  test.slow()
  await begin(phone, 'KH0003')
  await fillEnterprise(phone, '六合')
  await next(phone)

  await choose(phone, '证件类型', '护照')
  for (const label of ['法人证件正面', '法人证件反面']) await give(phone, label)
  // The blank inside the number is dropped: 'E12345678' is what the request holds. The account
  // number and the account name below are treated the same way.
  await field(phone, '法人证件号').fill('E1234 5678')
  await choose(phone, '国籍', '新加坡')
  await expect(row(phone, '国籍')).toContainText('新加坡')
  await choose(phone, '性别', '女')
  await choose(phone, '出生日期', '确认')
  await expect(row(phone, '出生日期')).toContainText('2000-01-01')

  await choose(phone, '结算模式', '对公结算')
  // The account name starts as the enterprise's name and can still be changed.
  await expect(field(phone, '结算户名')).toHaveValue('深圳市六合实业有限公司')
  await field(phone, '结算户名').fill('六合实业（深圳） 有限公司')
  await field(phone, '结算账户').fill('4000 0231 0920 0123')
  await give(phone, '开户许可证/印鉴卡', '模糊')
  // Branches depend on the bank, so this row refuses until a bank is chosen.
  await row(phone, '开户支行').tap()
  await expect(phone.toast).toHaveText('请先选择开户行')
  // it has no clearing number of its own, only its branches have one
  await go(phone, row(phone, '开户银行'), '深圳南山海湾村镇银行')
  await choose(phone, '开户省市', '广东省', '深圳市')
  await go(phone, row(phone, '开户支行'), '科技园支行')

  // Changing the main type there and back must not cost the bank details of the next step. The
  // category is chosen anew.
  await phone.back()
  await choose(phone, '主体类型', '小微商户')
  await choose(phone, '主体类型', '企业商户')
  await chooseCategory(phone)
  await next(phone)
  await expect(row(phone, '开户支行')).toContainText('科技园支行')
  await next(phone)

  await choose(phone, '受益人类别', '非法人')
  // The type 非法人 brings four beneficiaries. At four the button to add another is hidden.
  await expect(field(phone, '受益人姓名')).toHaveCount(4)
  await expect(button(phone, '添加受益人')).toBeHidden()
  // The person after the deleted one moves up to number 2, so a second tap must not delete that
  // one too: four become three, not two.
  await tapTwice(button(phone, '删除受益人2'))
  await expect(field(phone, '受益人姓名')).toHaveCount(3)
  // From the last to the first, because the numbers shift after each deletion. Deleting the last
  // one left gives an empty entry instead of none.
  for (const n of [3, 2, 1]) await button(phone, `删除受益人${n}`).tap()
  await expect(field(phone, '受益人姓名')).toHaveValue('')
  for (const label of ['受益人证件正面', '受益人证件反面']) await give(phone, label)
  // A share above 100 is held up, and '60%' is accepted and sent as '60'.
  await field(phone, '持股比例(%)').fill('101')
  await isHeldUp(phone, '受益人1持股比例不能超过100')
  await field(phone, '持股比例(%)').fill('60%')
  await fillPremises(phone)
  await next(phone)

  await arrive(phone, 'anxinSignInfo')
  await expect
    .poll(() => lastSent(sandbox, 'contract/apply'))
    .toMatchObject({
      merSettleInfo: {
        ...{ credNo: 'E12345678', legalGender: '0', legalBirthDate: '20000101', accountType: '01' },
        ...{ accountName: '六合实业（深圳）有限公司', accountNo: '4000023109200123', bankNo: '320440300002' },
      },
      merOtherInfo: { beneficiaryExtraList: [{ percent: '60', beneficiarCredBack: stored }] },
      merVerifyInfo: { signType: '1' },
    })
  // The application itself must not be submitted before the signing.
  expect(await sent(sandbox, '/merchant/incoming')).toEqual([])
})

test('a kept draft outlives a log-out, and returns to its own account only', async ({ phone }) => {
  test.slow()
  // Logs out through the settings and begins an application with the other account, on the same
  // phone, so a draft in its storage is still there.
  async function changeTo(account: string) {
    await phone.open('/v2/pages/mine/index')
    await go(phone, '设置')
    await button(phone, '退出登录').tap()
    await phone.page.locator(logInPage).waitFor()
    await openMine(phone, account)
    await addMerchant(phone)
  }
  await openMine(phone)
  await addMerchant(phone)
  // A draft cannot be kept without the merchant's name.
  await button(phone, '暂存').tap()
  await expect(phone.toast).toHaveText('请填写商户名称后再暂存')
  await fillSmallTrader(phone)
  await next(phone)
  await give(phone, '经营者证件正面')
  await tapTwice(button(phone, '暂存'))
  await arrive(phone, 'mineMerchant/index')

  await changeTo('13800022004')
  // The other account must begin with an empty form, although the first one's draft is on this
  // phone.
  await expect(row(phone, '主体类型')).toContainText('请选择')

  await changeTo('13800000001')
  await expect(field(phone, '商户名称')).toHaveValue('深圳春晓早餐铺')
  await next(phone)
  // The draft also holds the second step, with the picture uploaded there.
  await expect(tile(phone, '经营者证件正面').locator('img')).toHaveAttribute('src', /sandbox\/files/)
})

test('a session that ends while an application is filled in takes nothing of it along', async ({ phone, sandbox }) => {
  await openMine(phone)
  await addMerchant(phone)
  await fillSmallTrader(phone)
  // The session ends at the backend while the app still believes in it. The tap below is the first
  // to find out and leads to the log-in page.
  await sandbox.end('13800000001')
  await pageButton(phone, '下一步').tap()
  await phone.page.locator(logInPage).waitFor()
  await openMine(phone)
  await addMerchant(phone)
  // Nobody tapped 暂存 here, and the form still has to come back after the new log-in.
  await expect(field(phone, '商户名称')).toHaveValue('深圳春晓早餐铺')
})

test('the first step loses nothing to a failed upload, another main type or a refusal', async ({ phone, sandbox }) => {
  test.slow()
  await begin(phone)
  await chooseMainType(phone, '个体工商户')
  await field(phone, '详细地址').fill('深南大道9988号')
  await choose(phone, '主体类型', '事业单位')
  // The picture cannot be taken before the kind of certificate is known.
  await tile(phone, '登记证书').getByRole('button').tap()
  await expect(phone.toast).toHaveText('请先选择证书类型')
  await choose(phone, '主体类型', '个体工商户')

  // The upload fails once, and the address typed earlier must stay.
  await sandbox.fail({ path: '/file/uploadFileByToken', kind: 'network' })
  await photograph(phone, '营业执照')
  await expect(phone.toast).toHaveText('图片上传失败')
  await expect(field(phone, '详细地址')).toHaveValue('深南大道9988号')
  await give(phone, '营业执照', '无名')
  await answer(phone, '营业执照上无商户名称', '我知道了')

  // The name contains 公司, which does not suit 个体工商户. Moving to the next field sets off the
  // question whether to switch the type.
  await field(phone, '商户名称').fill('春晓公司食堂')
  await field(phone, '商户简称').tap()
  await answer(phone, '是否切换主体类型', '确定')
  await expect(row(phone, '主体类型')).toContainText('企业')
  await field(phone, '商户简称').fill('深圳春晓食堂')
  await chooseCategory(phone)

  // an end that was "长期" becomes the first day that will do
  await row(phone, '营业执照有效期').tap()
  await dialog(phone).locator('.ends').getByRole('button', { name: '长期' }).tap()
  await inDialog(phone, '2026年05月16日').waitFor()
  await inDialog(phone, '确认').tap()
  await expect(row(phone, '营业执照有效期')).toContainText('2018-05-21至2026-05-16')

  // The chosen place sets the area and the address together.
  await row(phone, '详细地址').getByRole('button').last().tap()
  await phone.page.getByText('福华三路88号').tap()
  await expect(row(phone, '所在地区')).toContainText('广东省深圳市福田区')
  await expect(field(phone, '详细地址')).toHaveValue('福华三路88号')

  // An area can also be chosen by hand. The refusal for this district comes with 下一步, and the form
  // has to keep everything.
  await choose(phone, '所在地区', '罗湖区')
  await expect(row(phone, '所在地区')).toContainText('广东省深圳市罗湖区')
  await pageButton(phone, '下一步').tap()
  await answer(phone, '所在地区暂未开放进件', '我知道了')
  await expect(card(phone, '商户信息')).toContainText('快餐店')
  await expect(field(phone, '商户名称')).toHaveValue('春晓公司食堂')
})

test('a refused application is only looked at until 修改, and then a masked value is replaced by all that is typed', async ({
  phone,
  sandbox,
}) => {
  await openMine(phone, '13800022002')
  await allowAll(phone)
  await go(phone, '我的商户', '结算信息')
  await expect(row(phone, '法人证件号')).toContainText('****')
  await expect(phone.top.getByRole('textbox')).toHaveCount(0)
  // Without 修改 the page has no inputs and no button that could change or send anything.
  await expect(phone.top.getByRole('button', { name: /删除|下一步|开户银行/ })).toHaveCount(0)
  await phone.back()

  await go(phone, '修改')
  await expect(button(phone, '暂存')).toBeHidden()
  await next(phone)
  await field(phone, '法人居住地址').fill('桃园路88号')
  // An asterisk that is typed is dropped, so a new value cannot be mistaken for a masked one: the
  // address is sent without it.
  await field(phone, '法人居住地址').press('*')
  // Typed key by key: the first digit replaces the masked value and the following ones must be
  // added to it, not replace it again.
  await field(phone, '结算账户').pressSequentially('755912345610801')
  await next(phone)
  const { merSettleInfo, unmodifyField } = (await lastSent(sandbox, '/merchant/stepCheck'))!
  expect(merSettleInfo).toMatchObject({ legAddr: '桃园路88号', accountNo: '755912345610801' })
  // Names the masked values left untouched. The address and the account number were typed anew, so
  // they are missing here.
  expect(unmodifyField).toBe('merMainInfo.phone,merSettleInfo.credNo')
})
