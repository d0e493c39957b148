/*
 * Browser tests for merchants who are asked to correct their registered data. They sign in on a
 * phone, open a request, fill its form, submit it and read the outcome off the request's card in
 * the list. The sandbox plays the other side: it loses or fails chosen calls, approves or refuses
 * an answer, and hands out the stored record for comparison. Within a test the steps build on each
 * other, because a kept draft or a reviewed answer changes what the next step finds.
 */
import { expect, tapTwice, test, type Phone } from './app'
import type { Sandbox } from './sandbox'
import { answer, arrive, card, dialog, go, openMine, openTab, pageButton, row, sent } from './steps'
import { allowAll, choose, chooseCategory, field, give, outlast, photograph } from './steps/onboarding'
import { tile } from './steps/photos'

const update = '/mhtmanger/updateRectMerchantInfo'
const submit = (phone: Phone) => pageButton(phone, '提交')
/**
 * Steers with nothing but the id, so the result serves as the record as it stands. The digit n
 * completes the id: 2 gives 826440358220002.
 */
const stored = (sandbox: Sandbox, n: number) => sandbox.steer('amendDossier', { custId: `82644035822000${n}` })

async function openRequests(phone: Phone, merchant: string) {
  await openMine(phone, '13800022004')
  await allowAll(phone)
  await go(phone, '我的商户', merchant, '商户资料更新')
}
const openRequest = (phone: Phone, text: string) => go(phone, card(phone, text).getByRole('button'))

test('an answer is kept, reopened and approved, and changes only what was asked', async ({ phone, sandbox }) => {
  // Read before anything is entered, as the baseline for the comparison at the end.
  const before = await stored(sandbox, 2)
  await phone.signIn('13800022003')
  await allowAll(phone)
  await answer(phone, '营业执照信息已变更', '立即完善')
  await arrive(phone, 'updateMainInfo')
  await expect(phone.top.getByText('更新建议：请上传最新的营业执照')).toBeVisible()
  await submit(phone).tap()
  await expect(phone.toast).toHaveText('请上传营业执照')
  await give(phone, '营业执照')
  await field(phone, '商户名称').fill('深圳市南山区冬青鲜果店')
  // The draft is kept, and the form is then reached again from another tab, so the name found
  // there has to come from the draft and not from a page still open.
  await go(phone, pageButton(phone, '暂存'))

  await openTab(phone, '我的')
  await arrive(phone, 'mine/index')
  await go(phone, '我的商户', '商户资料更新', '立即更新')
  await expect(field(phone, '商户名称')).toHaveValue('深圳市南山区冬青鲜果店')
  await tapTwice(submit(phone))
  await arrive(phone, 'updateList')
  await expect(card(phone, '营业执照更新')).toContainText('待审核')
  // Counts over the whole test: the attempt without a licence must not have been sent, and the
  // double tap must have been sent once.
  expect(await sent(sandbox, update)).toHaveLength(1)

  await go(phone, '查看详情')
  await expect(row(phone, '商户名称')).toContainText('冬青鲜果店')
  await expect(submit(phone)).toBeHidden()
  // Without a refusal the review approves. It happens while the details are open, so the list has
  // to show the new state on return.
  await sandbox.steer('reviewAnswer', { id: '22001' })
  await phone.back()
  await expect(card(phone, '营业执照更新')).toContainText('已整改')
  // An exact comparison: a field that changed without being named here fails the test. The photo
  // is matched by part of its path only, and stlChanType changes although no step enters it.
  expect(await stored(sandbox, 2)).toEqual({
    ...before,
    ...{ busName: '深圳市南山区冬青鲜果店', busPhotoFront: expect.stringContaining('merchant/'), stlChanType: '05' },
  })
})

test('a name that is too short, and only shown, holds up no new licence', async ({ phone }) => {
  await openMine(phone)
  await allowAll(phone)
  await go(phone, '我的商户', '新桥五金', '商户资料更新')
  await openRequest(phone, '营业执照信息已变更')
  await give(phone, '营业执照')
  await answer(phone, '是否切换主体类型', '取消')
  // The short name stands here as text and not as an input, so a length check on it would leave
  // the user no way to submit.
  await expect(row(phone, '商户简称')).toContainText('新桥五金')
  await go(phone, submit(phone))
  await expect(card(phone, '营业执照信息已变更')).toContainText('待审核')
})

test('a branch is chosen beside a masked account, and a lost answer is found', async ({ phone, sandbox }) => {
  const before = await stored(sandbox, 5)
  await openRequests(phone, '远航贸易商行')
  await openRequest(phone, '开户支行已撤并')
  await choose(phone, '开户省市', '广东省', '广州市')
  await go(phone, row(phone, '开户支行'), '人民路支行')
  // The submission takes effect but its answer does not arrive, so the app has to find out for
  // itself that the request now awaits review.
  await sandbox.fail({ path: update, kind: 'lost' })
  await go(phone, submit(phone))
  await expect(card(phone, '开户支行已撤并')).toContainText('待审核')
  await sandbox.steer('reviewAnswer', { id: '22009' })
  // The whole earlier record is spread in, so a field overwritten on the way, for instance by a
  // masked value from the form, would fail here.
  expect(await stored(sandbox, 5)).toMatchObject({
    ...before,
    ...{ bankNo: '102440100003', branchname: '中国工商银行广州人民路支行' },
  })

  // the next request begins with nothing of this one; a kept beneficiary is not filled in anew
  await openRequest(phone, '受益人信息不完整')
  await choose(phone, '受益人类别', '非法人')
  await field(phone, '职务').fill('总经理')
  await go(phone, pageButton(phone, '暂存'))
  await openRequest(phone, '受益人信息不完整')
  await expect(field(phone, '职务')).toHaveValue('总经理')
  for (const side of ['受益人证件正面', '受益人证件反面']) await give(phone, side)

  // it is rejected before its lost answer could be found: what was corrected since is kept for the next one
  await sandbox.fail({ path: update, kind: 'lost' })
  // With this query failing as well, the app cannot learn what became of the submission and has to
  // say so.
  await sandbox.fail({ path: '/mhtmanger/queryMerchantDetailByStatusSecret', kind: 'network' })
  await submit(phone).tap()
  await answer(phone, '未收到操作结果')
  // The refusal falls between the two submissions. The second one therefore meets a request
  // already rejected: its content is not sent, but 店长 must be there when the form is reopened, not
  // the earlier 总经理.
  await sandbox.steer('reviewAnswer', { id: '22010', refusal: '职务有误' })
  await field(phone, '职务').fill('店长')
  await submit(phone).tap()
  await answer(phone, '本次填写的内容未提交')
  await expect(card(phone, '受益人信息不完整')).toContainText('审核驳回')
  await openRequest(phone, '受益人信息不完整')
  await expect(field(phone, '职务')).toHaveValue('店长')
  await go(phone, submit(phone))
  await expect(card(phone, '受益人信息不完整')).toContainText('待审核')
})

test("a stranger's papers are not taken, and notices are read before the page closes", async ({ phone, sandbox }) => {
  await openRequests(phone, '百川杂货铺子')
  // A list of texts checks number and order too: six tags, in this sequence.
  await expect(phone.top.locator('.tag')).toHaveText(['待更新', '待更新', '审核驳回', '待审核', '已整改', '已废弃'])
  await expect(card(phone, '结算卡已失效')).toContainText(/商户限额\(已执行\)\s*交易关闭.*剩余时间：已过期/)

  await sandbox.fail({ path: '/mhtmanger/updatePreCheck', kind: 'notices', msg: '商户存在未完成的变更' })
  await openRequest(phone, '证件照片缺失')
  await expect(dialog(phone, '商户存在未完成的变更')).toBeVisible()
  // The notice must still stand after the pause; the list is reached only once it has been
  // answered.
  await outlast(phone, 1000)
  await answer(phone, '商户存在未完成的变更', '我知道了')
  await arrive(phone, 'updateList')

  await openRequest(phone, '证件照片缺失')
  await photograph(phone, '营业执照', '他人')
  await expect(phone.toast).toContainText('与商户登记的不一致')
  // After the refusal the tile must not show the uploaded picture as if it had been accepted. The
  // loop below then gives the licence again.
  await expect(tile(phone, '营业执照').locator('img')).not.toHaveAttribute('src', /sandbox\/files/)
  for (const label of ['营业执照', '法人证件正面', '法人证件反面', '结算银行卡正面']) await give(phone, label)
  // The status changes behind the open form, so submitting meets a request that no longer needs an
  // answer.
  await sandbox.change('rectRequests', { id: '22002' }, { rectStatus: '05' })
  await submit(phone).tap()
  await answer(phone, '无需再次提交', '我知道了')
  await arrive(phone, 'updateList')
})

test('what can be put right keeps the page and all that was entered', async ({ phone }) => {
  await openRequests(phone, '百川杂货铺子')
  await openRequest(phone, '结算卡已失效')
  await give(phone, '结算银行卡正面')
  await expect(row(phone, '开户银行')).toContainText('中国工商银行')
  // Typing another number drops the bank that was read from the photographed card, which is why
  // the next submit asks for it. The same happens after the second number below, so the bank is
  // chosen twice.
  await field(phone, '结算银行卡').fill('6225750012345678')
  await submit(phone).tap()
  await expect(phone.toast).toHaveText('请输入开户银行')
  await go(phone, '开户银行', '招商银行')
  await submit(phone).tap()
  await answer(phone, '请使用借记卡', '我知道了')
  await outlast(phone, 1000)
  await field(phone, '结算银行卡').fill('6214830012345678')
  await go(phone, '开户银行', '招商银行')
  await go(phone, submit(phone))
  await expect(card(phone, '结算卡已失效')).toContainText('待审核')
})

test('a new address leaves the additional pictures as they are, and needs a district', async ({ phone, sandbox }) => {
  // Gives the picture a known value first; otherwise its being left alone could not be shown at
  // the end.
  await sandbox.steer('amendDossier', { custId: '826440358220003', addPic1: 'cret/certificate.png' })
  await openRequests(phone, '百川杂货铺子')
  await openRequest(phone, '经营地址与登记的不一致')
  await chooseCategory(phone)
  await row(phone, '所在地区').tap()
  // Stops at a city that is not supported, before any district; the choice then starts over and
  // runs down to 福田区, stored as areaId 440304.
  for (const name of ['广东省', '东莞市']) await dialog(phone).getByRole('button', { name }).tap()
  await expect(phone.toast).toContainText('该地区暂不支持')
  await choose(phone, '所在地区', '广东省', '深圳市', '福田区')
  await field(phone, '详细地址').fill('福华三路88号')
  await give(phone, '门头照')
  await go(phone, submit(phone))
  await sandbox.steer('reviewAnswer', { id: '22004' })
  expect(await stored(sandbox, 3)).toMatchObject({ areaId: '440304', addPic1: 'cret/certificate.png' })
})

test('with disableEdit no tap reaches the form, and the buttons stay', async ({ phone }) => {
  await openMine(phone, '13800022004')
  await phone.open(
    '/v2/pages/onboarding/merchantInfoUpdate/updateMainInfo?custId=826440358220003&rectType=3&id=22004&disableEdit=1',
  )
  await submit(phone).waitFor()
  // While the mask lies over the page a tap would miss the input anyway, and the check below would
  // pass for the wrong reason.
  await phone.page.locator('.mask[role=status]').waitFor({ state: 'hidden' })
  const address = phone.top.locator('input, textarea').first()
  // Forced, because an ordinary tap would wait until the input can receive it, which is what must
  // not happen here.
  await address.tap({ force: true })
  await expect(address).not.toBeFocused()
  await submit(phone).tap()
  await expect(phone.toast).toHaveText('请选择经营类目')
})
