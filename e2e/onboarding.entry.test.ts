/*
 * Covers the way into an application and out of it: which codes the scan page accepts, how drafts
 * come back, and what happens when a submission is refused, lost or answered with notices.
 * Newcomers start with logIn and a scan; the refused owner's existing application is reopened, in
 * several tests by reapply, which first assigns the agent that decides the outcome. Requests are
 * counted after double taps and lost answers, since a repeated submission must not make a second
 * merchant.
 */
import { expect, tapTwice, test, type Phone } from './app'
import { fillInLogin } from './phone'
import type { Sandbox } from './sandbox'
import { answer, arrive, button, dialog, fromMenu, go, holdUp, lastSent, openMine, openTab } from './steps'
import { pageButton, row, sent } from './steps'
import { allowAll, choose, field, fillApplication, give, next, outlast, scanManager } from './steps/onboarding'
import { tile } from './steps/photos'

const newcomer = '13800022001'
const refusedOwner = '13800022002'
const bookshop = '826440358220001'

async function logIn(phone: Phone) {
  await fillInLogin(phone.page, newcomer)
  await button(phone, '登录').tap()
  await arrive(phone, 'scanCodePage')
}

async function scan(phone: Phone, code: string) {
  // The code is held up first, so that it is there when the scanner opens.
  await holdUp(phone, code)
  await button(phone, '扫码').tap()
}

/** The refused application, unchanged, up to its last step. Its agent decides how it is signed and answered. */
async function reapply(phone: Phone, sandbox: Sandbox, agentCode: string) {
  // The agent is changed before the log-in, so the app loads the application with it.
  await sandbox.steer('amendDossier', { custId: bookshop, agentCode })
  await openMine(phone, refusedOwner)
  await allowAll(phone)
  await go(phone, '我的商户', pageButton(phone, '修改'))
  await next(phone)
  await next(phone)
}

test('a code that is unknown leads nowhere, and what was typed outlasts the way back', async ({ phone, sandbox }) => {
  await sandbox.set({ posParams: { TMRAPP_APPLY_TWO_TYPES: '0' } })
  await logIn(phone)
  await expect(phone.top.getByText('请扫描客户经理码/设备码')).toBeVisible()
  await scan(phone, 'M6022000003')
  await expect(phone.top.locator('.row')).toHaveText([/机具机身号\s*M6022000003/])
  await scan(phone, 'nonsense')
  await expect(phone.toast).toContainText('无法识别该二维码')
  // A failed scan also removes the device found before, or 下一步 would go on with a device the user
  // no longer shows.
  await expect(row(phone, '机具机身号')).toBeHidden()
  await expect(pageButton(phone, '下一步')).toBeDisabled()
  expect(await lastSent(sandbox, 'getShareCodeInfo')).toMatchObject({ reqType: '1', shareId: 'nonsense', isShare: '0' })

  await scan(phone, 'N91022000001')
  await expect(row(phone, '机具型号')).toContainText('N910')
  await allowAll(phone)
  await tapTwice(pageButton(phone, '下一步'))
  await arrive(phone, 'mainInfoPage')
  // Two quick taps, one check.
  expect(await sent(sandbox, 'signPreCheck')).toHaveLength(1)
  await choose(phone, '主体类型', '小微商户')
  await expect(row(phone, '所在地区')).toContainText('南山区')
  await field(phone, '商户名称').fill('暂存的名字')
  // Makes every write to the browser's storage fail as if it were full. A handle is needed because
  // the function that restores setItem lives in the page and cannot be passed to the test.
  const full = await phone.page.evaluateHandle(() => {
    const { setItem } = Storage.prototype
    Storage.prototype.setItem = () => {
      throw new DOMException('full', 'QuotaExceededError')
    }
    return { clear: () => void (Storage.prototype.setItem = setItem) }
  })
  await pageButton(phone, '暂存').tap()
  await expect(phone.toast).toContainText('暂存失败')
  await full.evaluate(({ clear }) => clear())
  // The old toast must be gone before the draft is kept again.
  await expect(phone.toast).toBeHidden()
  await go(phone, pageButton(phone, '暂存'))

  // the kept copy comes once for a scan, and never over what is newer
  await phone.open('/v2/pages/onboarding/scanCodePage?type=2')
  await scan(phone, 'N91022000001')
  await next(phone)
  await expect(field(phone, '商户名称')).toHaveValue('暂存的名字')
  // This name is not saved by 暂存. Going back and forth must keep it and not bring the older copy
  // back over it.
  await field(phone, '商户名称').fill('更新的名字')
  await phone.back()
  await next(phone)
  await expect(field(phone, '商户名称')).toHaveValue('更新的名字')

  await go(phone, row(phone, '经营类目'))
  await phone.top.getByRole('search').tap()
  // The search also takes the start of a category's number: 599 finds 5992.
  await phone.top.getByRole('searchbox').fill('599')
  await go(phone, '5992花店')
  await expect(row(phone, '经营类目')).toContainText('花店')
})

test('an enterprise signs by SMS; a wrong code and a lost answer make one merchant', async ({ phone, sandbox }) => {
  test.slow()
  await logIn(phone)
  await scanManager(phone, 'KH0003')
  await fillApplication(phone, 'enterprise')
  await next(phone)
  await arrive(phone, 'anxinSignInfo')
  const sign = pageButton(phone, '短信签约')
  // The first tap comes without the agreement ticked and must stop at the toast.
  await sign.tap()
  await expect(phone.toast).toHaveText('请先阅读并同意相关服务协议')

  await phone.top.getByRole('checkbox').tap()
  await tapTwice(button(phone, '获取验证码'))
  // The countdown shows that a code was sent. The double tap has to send one message.
  await expect(row(phone, '验证码')).toContainText(/\d+s/)
  await field(phone, '验证码').fill('000000')
  await sign.tap()
  await expect(phone.toast).toContainText('验证码错误')
  expect(await sent(sandbox, 'contract/sendSms')).toHaveLength(1)

  await field(phone, '验证码').fill(await sandbox.smsCode(newcomer))
  // The submission arrives but its answer does not, and the app must still reach the success page.
  await sandbox.fail({ path: '/merchant/incoming', kind: 'lost' })
  await tapTwice(sign)
  await arrive(phone, 'onboardingSuccess')
  // Exactly two submissions over all the taps on the sign button.
  expect(await sent(sandbox, '/merchant/incoming')).toHaveLength(2)

  // The steps are no longer in the history: going back from the success page leads home.
  await phone.back()
  await arrive(phone, 'home/index')
  await openTab(phone, '我的')
  await arrive(phone, 'mine/index')
  await go(phone, '我的商户')
  await expect(row(phone, '审核状态')).toContainText('审核中')
  await expect(pageButton(phone, '修改')).toBeHidden()
  await fromMenu(phone, '新增商户')
  // An owner with a merchant is asked for a device code alone, while the newcomer above could also
  // use a manager's.
  await expect(phone.top.getByText('请扫描设备码')).toBeVisible()
})

test('a namesake under review does not pass for an application that never arrived', async ({ phone, sandbox }) => {
  test.slow()
  // The existing merchant gets the name of the coming application, so a search by name alone would
  // find it and report success.
  await sandbox.change('merchants', { custId: bookshop }, { usrStatus: '1', refName: '深圳春晓早餐铺' })
  await openMine(phone, refusedOwner)
  await go(phone, '我的商户')
  await fromMenu(phone, '新增商户')
  await scanManager(phone)
  await fillApplication(phone)
  // This request does not reach the backend, so the user has to be told that no result came.
  await sandbox.fail({ path: '/merchant/incoming', kind: 'network' })
  await pageButton(phone, '下一步').tap()
  await answer(phone, '未收到提交结果')

  await pageButton(phone, '下一步').tap()
  // Set while the question is open: the submission goes out after 仍要继续, and it is that one whose
  // answer gets lost.
  await sandbox.fail({ path: '/merchant/incoming', kind: 'lost' })
  await answer(phone, '上次提交', '仍要继续')
  await arrive(phone, 'onboardingSuccess')
})

test('a refused application is sent again, and its card stays as it is', async ({ phone, sandbox }) => {
  // Called without any change, this returns the application as the backend holds it.
  const stored = () => sandbox.steer('amendDossier', { custId: bookshop })
  // Sets aside the two parts checked on their own. All the rest must come out of the new
  // submission as it was.
  const { indoorScenePhoto, beneficiaryExtraList: _, ...rest } = await stored()
  await openMine(phone, refusedOwner)
  await allowAll(phone)
  await go(phone, '我的商户')
  await expect(phone.top.getByText('店内照片未体现经营内容')).toBeVisible()
  await go(phone, '结算信息')
  // The page shows a masked number, and the comparison at the end makes sure that sending the form
  // again alters no other stored value.
  await expect(row(phone, '结算账户')).toContainText('4000***')
  await expect(phone.top.getByRole('textbox')).toHaveCount(0)
  await phone.back()

  await go(phone, pageButton(phone, '修改'))
  await next(phone)
  await next(phone)
  await tile(phone, '店内照').getByRole('button', { name: '删除' }).tap()
  await give(phone, '店内照')
  await tapTwice(pageButton(phone, '下一步'))
  await arrive(phone, 'onboardingSuccess')
  expect(await sent(sandbox, '/merchant/incoming')).toHaveLength(1)
  const now = await stored()
  expect(now).toMatchObject({ ...rest, beneficiaryExtraList: [{ beneficiarCardNo: '440301197703152217' }] })
  // A different value proves that the new picture replaced the deleted one.
  expect(now.indoorScenePhoto).not.toBe(indoorScenePhoto)
})

test('notices that come with a submission are read before the success page', async ({ phone, sandbox }) => {
  await reapply(phone, sandbox, 'A6')
  await pageButton(phone, '下一步').tap()
  await answer(phone, '长期未使用的商户', '稍后处理')
  await arrive(phone, 'onboardingSuccess')
})

test('"去处理" opens the mini program for the merchant, above the success page', async ({ phone, sandbox }) => {
  await reapply(phone, sandbox, 'A6')
  await pageButton(phone, '下一步').tap()
  await answer(phone, '长期未使用的商户', '去处理')
  // The mini program's address has to carry the merchant's number.
  await expect(phone.page.getByText('weixin://')).toContainText(bookshop)
  // The success page is already the top page while the prompt is open, so closing it does not
  // return to the form.
  await expect(phone.top).toHaveAttribute('data-route', /onboardingSuccess$/)
})

test('once submitted, the back key does not lead into the steps again', async ({ phone, sandbox }) => {
  await reapply(phone, sandbox, 'A6')
  await pageButton(phone, '下一步').tap()
  await expect(dialog(phone, '长期未使用的商户')).toBeVisible()
  // Back closes the notice and counts as having read it: the success page follows, not the step
  // before.
  await phone.back()
  await arrive(phone, 'onboardingSuccess')
})

test('the template of the authorisation letter goes to the album', async ({ phone }) => {
  await openMine(phone, refusedOwner)
  await allowAll(phone)
  await go(phone, '我的商户', pageButton(phone, '修改'))
  await next(phone)
  await choose(phone, '结算模式', '非法人结算')
  await go(phone, tile(phone, '授权书').getByText('(查看模板)'))
  // Listens before the tap, since the download could otherwise start unnoticed.
  const saved = phone.page.waitForEvent('download')
  await pageButton(phone, '保存模板').tap()
  expect((await saved).suggestedFilename()).toMatch(/\.png$/)
  await expect(phone.toast).toHaveText('保存成功')
})

test('a submission that is taken without a notice leads on at once', async ({ phone, sandbox }) => {
  await reapply(phone, sandbox, 'A7')
  await next(phone)
  await arrive(phone, 'onboardingSuccess')
})

test('a refused contract says why before its page closes', async ({ phone, sandbox }) => {
  await reapply(phone, sandbox, 'A2')
  // The failure carries its own message, and the dialog must show that text rather than a general
  // one.
  await sandbox.fail({ path: '/merchant/contract/apply', kind: 'notices', msg: '手机号与法人不一致' })
  await next(phone)
  await expect(dialog(phone, '手机号与法人不一致')).toBeVisible()
  // The signing page closes after the refusal, but the reason has to stay until it is answered.
  await outlast(phone, 500)
  await answer(phone, '手机号与法人不一致', '我知道了')
  // Once it is answered, the user is back at the last step and can correct the data.
  await arrive(phone, 'otherInfoPage')
})
