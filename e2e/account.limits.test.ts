/*
 * Raises a merchant's collection limits in two ways: by an application with new figures and
 * vouchers, and by proof of identity through face, credit card or substitute papers. Each journey
 * goes from the limits page through a form to a result or record, and then compares the submitted
 * content with what was entered. Reviews are decided by changing `auditStatus` in the sandbox's
 * data, after which the pages must show the verdict when they are opened again. Refused, lost and
 * repeated submissions are mixed in, so the number and order of recorded requests matter as much
 * as their content.
 */
import { expect, tapTwice, test, type Phone } from './app'
import { answer, arrive, button, card, dialog, go, lastSent, row, sent } from './steps'
import { field, openMerchant, photograph, refused } from './steps/account'
import { choosePhoto, photos, stored } from './steps/photos'

/**
 * 单笔最高额度 occurs in several cards, so a field is found only together with its section.
 */
const limit = (phone: Phone, section: string, name: string) => card(phone, section).getByRole('textbox', { name })
const tab = ({ top }: Phone, name: string) => top.getByRole('tab', { name })
const reason = ({ top }: Phone) => top.getByPlaceholder('请输入额度调整原因')

test('a limit with decimals is applied for, and is then under review', async ({ phone, sandbox }) => {
  await openMerchant(phone, '拾光咖啡南山店')
  await go(phone, '收款额度')
  await tapTwice(button(phone, '变更额度'))
  const single = limit(phone, '微信', '单笔最高额度')
  // Typed key by key, so the thousands separator has to be put in while the number grows; `fill`
  // would set it in one step.
  await single.pressSequentially('4500.5')
  await expect(single).toHaveValue('4,500.5')
  await phone.top.locator('figure').last().scrollIntoViewIfNeeded()
  await tab(phone, '刷卡交易').tap()
  await expect(limit(phone, '借记卡', '单笔最高额度')).toBeInViewport()
  // Scrolled away, and on another tab, so that the refusal has to bring the user back to the
  // WeChat field by itself.
  await phone.top.locator('figure').last().scrollIntoViewIfNeeded()
  await button(phone, '提交').tap()
  await answer(phone, '微信单笔最高额度不能低于单笔贷记卡最高限额', '我知道了')
  await expect(single).toBeInViewport()
  // A stray character must lead to a refusal and not be dropped, which would send 25000 unnoticed.
  await single.fill('25000块')
  await button(phone, '提交').tap()
  await answer(phone, '不在额度调整范围内', '我知道了')
  await single.fill('25000.5')
  await refused(phone, '请输入申请原因')
  await reason(phone).fill('团购订单增多')
  await photograph(phone, '其他凭证')
  await button(phone, '删除').tap()
  await expect(photos(phone)).toHaveCount(0)
  await photograph(phone, '签购单')
  // The refusals so far were all decided on the phone.
  expect(await sent(sandbox, '/merchant/quota')).toEqual([])

  await sandbox.fail({ path: '/merchant/quota', kind: '640001', msg: '已有额度申请正在审核中' })
  await button(phone, '提交').tap()
  await answer(phone, '已有额度申请正在审核中', '我知道了')
  await tapTwice(button(phone, '提交'))
  await arrive(phone, 'bChangeLimitResult')
  await phone.back()
  await arrive(phone, 'merDetail')
  const applications = await sent(sandbox, '/merchant/quota')
  // One application was turned down with 640001 and one was taken; the double tap adds no third.
  expect(applications).toHaveLength(2)
  // The figure goes out without its separator, and 借记卡's untouched limit goes with it. `fileList`
  // has one entry, so the deleted 其他凭证 is not sent.
  expect(applications[1]!.submitContentAfter).toMatchObject({
    tranLimitParam: { tLimit: '25000.5', inDebitLimit: '50000' },
    fileList: [{ fileCode: 'SALES_SLIP', filePath: stored }],
  })

  await go(phone, '收款额度')
  await button(phone, '变更额度').tap()
  await expect(phone.toast).toHaveText('额度申请审核中，暂不支持修改')
  await go(phone, '申请记录', '审核中')
  await expect(phone.top.locator('.row')).toHaveText([/审核中/, /单笔最高额度\s*25,000.5元\s*原始额度：20,000元/])
})

test('a rejected application is made again for the tabs that are free, whatever becomes of the answer', async ({
  phone,
  sandbox,
}) => {
  await openMerchant(phone, '拾光咖啡福田店')
  await go(phone, '收款额度', '申请记录')
  await sandbox.fail({ path: '/merchant/quota/application/details', kind: 'network' })
  await go(phone, '审核驳回')
  await button(phone, '重新加载').tap()
  await expect(card(phone, '云闪付')).toContainText('暂无初始额度')
  await go(phone, '重新申请')
  await tab(phone, '刷卡交易').tap()
  await button(phone, '变更额度').tap()
  await expect(limit(phone, '借记卡', '单笔最高额度')).toHaveValue('80,000.5')
  await reason(phone).fill('已补充凭证')

  await sandbox.fail({ path: '/merchant/quota', kind: 'status' })
  await button(phone, '提交').tap()
  await answer(phone, '未收到操作结果')
  // With the outcome unknown the form has to keep its content, for the user may need to send it
  // again.
  await expect(reason(phone)).toHaveValue('已补充凭证')
  await sandbox.fail({ path: '/merchant/quota', kind: 'lost' })
  await button(phone, '提交').tap()
  // The app cannot tell whether the first attempt was taken, so it asks before sending another.
  // That second answer is lost too, but this time the application is found and reported as
  // accepted.
  await answer(phone, '上次提交', '仍要继续')
  await answer(phone, '上次提交的申请已受理')
  await go(phone, phone.top.getByText('返回', { exact: true }))
  await arrive(phone, 'merDetail')
  const { submitContentAfter } = (await lastSent(sandbox, '/merchant/quota'))!
  expect(submitContentAfter).toMatchObject({ withdrawLimitParam: { dayMaxTxamt: '300000' } })
  // Limits that may not be changed now are left out altogether; sending them unchanged would apply
  // for them too.
  expect(submitContentAfter).not.toHaveProperty('tranLimitParam.tLimit')
})

test("a store's detail only shows limits and records", async ({ phone }) => {
  await openMerchant(phone, '拾光咖啡福田店')
  await go(phone, '门店信息', '筹备中的新店', '收款额度')
  // The card is awaited so that the missing button below is judged on a page that has loaded.
  await expect(card(phone, '微信')).toContainText('20,000元')
  await expect(button(phone, '变更额度')).toHaveCount(0)
  await go(phone, '申请记录', '审核驳回')
  await expect(card(phone, '提现')).toBeVisible()
  await expect(button(phone, '重新申请')).toHaveCount(0)
})

test('a raise by face fails the check, passes it, and is granted', async ({ phone, sandbox }) => {
  // Submits and then gives the verdict on the check's own page, which is shown in an iframe. It
  // suits only submissions that ask for a face; otherwise the iframe never comes.
  const show = async (verdict: string) => {
    await button(phone, '提交').tap()
    await phone.page.frameLocator('iframe').getByRole('button', { name: verdict }).tap()
  }
  await openMerchant(phone, '金源珠宝')
  await go(phone, '收款额度', '提额申请', '确认')
  await show('核验未通过')
  await expect(phone.toast).toContainText('人脸识别未通过')
  // a face that has passed is not asked for again, and a raise that was refused still goes out with it
  await sandbox.fail({ path: '/mhtmanger/certificateUpLimit', kind: '999999' })
  await show('核验通过')
  await expect.poll(() => sent(sandbox, 'certificateUpLimit')).toHaveLength(2)
  await phone.back()
  await go(phone, '确认', '提交')
  await arrive(phone, 'cLimitRecord')
  await expect(phone.top.getByText('审核中')).toBeVisible()
  // Plays the reviewer: the waiting application is granted, and the limits page must show the new
  // figure on return.
  await sandbox.change('limitApplications', { auditStatus: '0' }, { auditStatus: '1' })
  await go(phone, button(phone, '返回'))
  await arrive(phone, 'cChangeLimit')
  await expect(card(phone, '微信')).toContainText('单笔最高额度 300,000元')

  // the face is known from now on
  await go(phone, '提额申请', '确认', '提交')
  await arrive(phone, 'cLimitRecord')
  const [, refused, taken, ...more] = await sent(sandbox, 'certificateUpLimit')
  // Three requests in all, the third equal to the second: the repeated raise carries the same
  // content as the one refused.
  expect([taken, more]).toEqual([refused, []])
})

test('a face that has passed counts, although the user closes its page too soon', async ({ phone, sandbox }) => {
  await openMerchant(phone, '金源珠宝')
  await go(phone, '收款额度', '提额申请', '确认')
  await button(phone, '提交').tap()
  // A handler that neither answers nor continues leaves the return page hanging, so the app is not
  // told of the passed check.
  await phone.page.route('**/faceReturn.html*', () => {})
  // Listening has to start before the tap, or the request could be over before anyone waits for
  // it.
  const returns = phone.page.waitForRequest('**/faceReturn.html*')
  await phone.page.frameLocator('iframe').getByRole('button', { name: '核验通过' }).tap()
  await returns
  await phone.page.getByRole('button', { name: '关闭' }).tap()
  expect(await sent(sandbox, 'certificateUpLimit')).toEqual([])
  // No iframe is used this time: the app learns of the passed face without its return page.
  await button(phone, '提交').tap()
  await arrive(phone, 'cLimitRecord')
  await expect(phone.top.getByText('审核中')).toBeVisible()
})

test('a face that is known from elsewhere is shown for a raise, once, however busy the backend is', async ({
  phone,
  sandbox,
}) => {
  await openMerchant(phone, '金源珠宝')
  await go(phone, '收款额度', '提额申请', '确认')
  // The merchant's `custId` is taken from the app's own request, so the check planted below
  // belongs to the right merchant.
  const [asked] = await sent(sandbox, 'certificateUpLimitCheck')
  await sandbox.set({ faceChecks: [{ termId: 'F1', returnUrl: '', custId: asked!.custId, passed: true }] })
  await sandbox.fail({ path: '/mhtmanger/certificateUpLimit', kind: '999999', times: 2 })
  await button(phone, '提交').tap()
  // Although the sandbox already holds a passed check, the face is shown once for this raise. The
  // two attempts after it go without, although the backend refuses twice.
  await phone.page.frameLocator('iframe').getByRole('button', { name: '核验通过' }).tap()
  await expect.poll(() => sent(sandbox, 'certificateUpLimit')).toHaveLength(1)
  await phone.back()
  await go(phone, '确认')
  await button(phone, '提交').tap()
  await expect.poll(() => sent(sandbox, 'certificateUpLimit')).toHaveLength(2)
  await go(phone, '提交')
  await arrive(phone, 'cLimitRecord')
  await expect(phone.top.getByText('审核中')).toBeVisible()
})

test('a raise by credit card, read from its photo', async ({ phone, sandbox }) => {
  await openMerchant(phone, '南国茶行')
  await go(phone, '收款额度', '提额申请', phone.top.getByText('同名信用卡认证'))
  await refused(phone, '请填写信用卡号')
  await choosePhoto(phone, button(phone, '拍照识别'), '信用卡')
  await expect(field(phone, '信用卡号')).toHaveValue(/^\d{16,19}$/)
  await tapTwice(button(phone, '提交'))
  await arrive(phone, 'cLimitXYKAuthResult')
  await phone.back()
  await arrive(phone, 'cLimitImprove')
  expect(await sent(sandbox, 'certificateUpLimit')).toMatchObject([
    { authenticationTypeTd: '1', cardAuthDto: { cBankPhone: '13800000001', phoneType: '11' } },
  ])
})

test('after a rejection the forms begin with what was sent', async ({ phone, sandbox }) => {
  const again = () => go(phone, '审核驳回', '重新申请')
  await openMerchant(phone, '南国茶行')
  await go(phone, '收款额度', '申请记录', '审核驳回')
  await row(phone, '拒绝原因').tap()
  await answer(phone, '请在光线充足处重新拍摄后提交')
  await expect(dialog(phone)).toHaveCount(0)
  await go(phone, '重新申请', phone.top.getByText('替代材料认证'))
  await expect(photos(phone)).toHaveCount(3)
  // a busy phone: both taps come before it has drawn that a photo is gone
  await phone.page.evaluate(() => {
    const work = (begun = performance.now()) => {
      // Spins on purpose: a timer would let the page draw between the taps. With `once`, only the
      // first click blocks, and the second waits in the queue meanwhile.
      while (performance.now() < begun + 450);
    }
    addEventListener('click', () => work(), { once: true })
  })
  await tapTwice(button(phone, '删除').first())
  // Three photos less one: the second tap must not take the photo that moved into the place of the
  // deleted one.
  await expect(photos(phone)).toHaveCount(2)
  await photograph(phone, '上传图片')
  await go(phone, '提交')
  await go(phone, phone.top.getByText('返回', { exact: true }))
  await expect(phone.top.locator('.tag')).toHaveText(['审核中', '审核驳回', '审核驳回'])
  // `paper2.svg` has moved up to the first place and the new photo fills the second, while the
  // photo in hand keeps its own key. `toEqual` rejects further keys.
  expect((await lastSent(sandbox, 'certificateUpLimit'))!.attachmentAuthDto).toEqual({
    cTdPhoto1: 'merchant/seeds/paper2.svg',
    cTdPhoto2: stored,
    cHandPhoto: 'merchant/seeds/inHand.svg',
  })

  await sandbox.change('limitApplications', { auditStatus: '0' }, { auditStatus: '2' })
  await again()
  await go(phone, phone.top.getByText('同名信用卡认证'))
  // The old number comes back masked and as a placeholder only, so the field is empty. Submitting
  // without typing must still work.
  await expect(field(phone, '信用卡号')).toHaveAttribute('placeholder', '6225********5678')
  await go(phone, '提交')
  await arrive(phone, 'cLimitXYKAuthResult')
})
