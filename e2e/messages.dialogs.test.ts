/*
 * Checks which dialogs the home page shows, in what order, and where their buttons lead. Many
 * tests first give the sandbox popups, adverts or an update notice, then sign in and work through
 * the dialogs with `answer`, which demands each text in turn. That nothing else is due is shown by
 * `expectNoneBefore`, which adds a reminder known to come last. Some tests move the sandbox's
 * clock to see what returns the next day, others hold an answer back to see what a late dialog
 * does.
 */
import { expect, tapTwice, test, type Phone } from './app'
import { fillInLogin, pullDown, startApp } from './phone'
import type { Sandbox } from './sandbox'
import { arrive, go, row, sent, tick } from './steps'

const everything = '13800017001'
const custId = '826440358170001'
const save = '/merchant/updatePositionAndAddress'

/** the one that can be answered: another may still be fading */
const dialog = ({ top }: Phone) => top.locator('[role=dialog]:has(> :not([inert]))')
const button = (phone: Phone, name: string) => dialog(phone).getByRole('button', { name, exact: true })

/** A text of the dialog that must come next, and the button to tap. */
type Step = [text: string, button: string]
/**
 * The check of the text waits for the next dialog while the previous one fades. A dialog that is
 * missing or out of turn stops the walk at its step, and so do two that can be answered at once.
 */
async function answer(phone: Phone, ...steps: Step[]) {
  for (const [text, name] of steps) {
    await expect(dialog(phone)).toContainText(text)
    await button(phone, name).tap()
  }
}

/** Pulls down. A reminder that is set first shows last: when it comes at once, nothing else was due. */
async function expectNoneBefore(phone: Phone, sandbox: Sandbox) {
  // The random custId gives each call a reminder of its own, so that one answered earlier is not
  // taken for the same.
  await sandbox.set({ popups: [{ popType: '13', data: { custId: String(Math.random()) }, textContent: '最后一条' }] })
  // The page must be free of dialogs before the pull, otherwise a leftover could be mistaken for
  // something new.
  await expect(phone.top.locator('[role=dialog]')).toHaveCount(0)
  await pullDown(phone.page)
  await answer(phone, ['最后一条', '稍后处理'])
  // Takes the marker out again, so that a later pull does not meet it.
  await sandbox.set({ popups: [] })
}

test('everything that waits is shown once and in order, and the next day what returns', async ({ phone, sandbox }) => {
  test.setTimeout(120_000)
  // Kept apart because these four come on both days, in the same order.
  const reminders: Step[] = [
    ['门头照片不清晰', '取消'],
    ['本商户经营地址', '稍后定位'],
    ['您的营业执照即将过期', '稍后处理'],
    ['终端激活认证', '稍后处理'],
  ]
  const { page, top } = phone
  await sandbox.reset('2026-03-04T12:00:00+08:00')
  await phone.signIn(everything)
  await expect(page.getByText('广告位 1700000001')).toBeVisible()
  await page.goBack()
  await answer(phone, ['发现新版本', '暂不更新'])
  await expect(top.getByRole('dialog', { name: '支付宝推广' })).toBeVisible()
  await button(phone, '关闭').tap()
  await answer(phone, ['弹窗下次不再提示', '关闭'], ['系统升级通知', '查看详情'])
  await expect(top).toContainText('提现暂停，升级后恢复')
  await phone.back()
  await expect(top.locator('.tabs em'), 'one of five has been read').toHaveText('4')
  await answer(
    phone,
    ['您的收款台牌已寄出', '我知道了'],
    ['收费标准', '我已知晓'],
    ['Solvenna开店服务', '关闭'],
    ['刷卡报备失败', '稍后处理'],
  )
  // The box is ticked before the dialog is put off, and this dialog is missing from the next day's
  // list.
  await expect(dialog(phone)).toContainText('您暂未绑定收款台牌')
  await dialog(phone).getByRole('checkbox').tap()
  await answer(phone, ['收款台牌', '取消'], ...reminders)
  await expectNoneBefore(phone, sandbox)

  // Only 21 hours after the start, but on the next calendar day: what returns does so by date and
  // not after a full 24 hours.
  await sandbox.clock('2026-03-05T09:00:00+08:00')
  await expect(top.locator('[role=dialog]')).toHaveCount(0)
  await pullDown(page)
  // Fewer than the day before: the new version, the upgrade notice that was opened, the fee
  // standard and the ticked plate dialog stay away.
  await answer(
    phone,
    ['弹窗下次不再提示', '关闭'],
    ['您的收款台牌已寄出', '我知道了'],
    ['Solvenna开店服务', '关闭'],
    ['刷卡报备失败', '稍后处理'],
    ...reminders,
  )
})

test('a location is put right after one refusal and a lost connection', async ({ phone, sandbox }) => {
  const { page } = phone
  await sandbox.set({ popups: [{ popType: '05', data: { positionShowUp: '1', hlMark: '0' } }] })
  await phone.signIn('13800000002')
  await page.evaluate(() => void (window.__phone.permissions!.location = 1))
  await tapTwice(button(phone, '更新定位'))
  await page.getByRole('button', { name: '广州市' }).tap()
  // A position in 广州 is answered with a warning that it lies elsewhere. 返回更新 leads back to the
  // same address, from where another place can be picked.
  await answer(phone, ['地址：广东省广州市', '提交'], ['异地定位提示', '返回更新'], ['地址：广东省广州市', '更新定位'])
  await page.getByRole('button', { name: '福田区' }).tap()

  await sandbox.fail({ path: save, kind: 'network' })
  await answer(phone, ['地址：广东省深圳市福田区', '提交'])
  await expect(phone.toast).toContainText('网络')
  await expect(dialog(phone)).toContainText('确认定位信息')
  // Earlier attempts may already be on record, the one from 广州 and the one the network swallowed.
  // Counting from here leaves only what the next two taps send, which must be one request.
  const before = (await sent(sandbox, save)).length
  await tapTwice(button(phone, '提交'))
  await answer(phone, ['定位更新成功', '关闭'])
  await expect(phone.top.locator('[role=dialog]')).toHaveCount(0)
  expect((await sent(sandbox, save)).slice(before)).toMatchObject([
    { provId: '440000', cityId: '440300', busAddr: '广东省深圳市福田区福华三路88号' },
  ])
})

test('adverts and the price notice lead to their pages; the tick keeps adverts away', async ({ phone, sandbox }) => {
  const { page } = phone
  const advertImg = '~/images/adverts/paper.svg'
  const partner = { id: '2', url: 'otherAd://?type=zfb', showAdvertCount: '2' }
  await sandbox.set({ adverts: { 2: [{ id: '1', advertImg, url: '~/pages/paper', noShowFlag: '0' }, partner] } })
  // Going back is part of the check, because the next step needs the dialog that was left waiting
  // on the home page.
  async function opens(address: RegExp) {
    await expect(page.locator('iframe')).toHaveAttribute('src', address)
    await page.goBack()
  }
  await phone.signIn(everything)
  await answer(phone, ['发现新版本', '暂不更新'])
  await button(phone, '查看详情').tap()
  await opens(/partner\?from=popup&isNewShowNav=1/)
  await dialog(phone).locator('.swiper img').tap()
  await opens(/pages\/paper/)
  // The tick is set before the advert is closed; its effect shows only at the second sign-in
  // below.
  await dialog(phone).getByRole('checkbox').tap()
  await answer(phone, ['不再提示', '关闭'], ['系统公告', '我知道了'], ['消息公告', '我知道了'])
  await dialog(phone).getByRole('link').tap()
  await opens(/pages\/site/)

  await phone.signIn(everything)
  // The first dialog is now a later one in the order, so none of those answered above has come
  // back.
  await expect(dialog(phone)).toContainText('Solvenna开店服务')
})

test('an advert that comes late keeps off the page above', async ({ phone, sandbox }) => {
  const { page, top } = phone
  const path = '/appAdvertApi/homePageAdvert'
  const advert = page.getByText('广告位')
  const notice = { flowId: '1', title: '升级', guidePromptType: 1, guidePrompt: '<p>今晚<b>两点</b>升级</p>' }
  await sandbox.set({
    adverts: { 2: [{ id: '1', url: 'ad://icloud/?adpid=1700000001' }] },
    popups: [{ popType: '01', data: { notice: [notice] } }],
  })
  // Held before the sign-in, so that the answer cannot arrive until another page covers the home
  // page.
  await sandbox.hold(path)
  await phone.signIn('13800000002')
  await phone.open('pages/index/test')
  await sandbox.release(path)
  // Attached, not visible: the notice sits in the home page underneath. Its presence shows that
  // the home page has gone on working, without which the count of zero for the advert would prove
  // little.
  await page.getByText('系统公告').waitFor({ state: 'attached' })
  await expect(advert).toHaveCount(0)
  await phone.back()
  await expect(top).toContainText('今晚两点升级')
  await button(phone, '我知道了').tap()

  // The advert was held off but not used up: the next pull brings it.
  await pullDown(page)
  await expect(advert).toBeVisible()
})

async function scanPlate(phone: Phone, sandbox: Sandbox, scanned: string) {
  await sandbox.set({ popups: [{ popType: '11', data: { isBindCode: '0' } }] })
  await phone.signIn('13800000002')
  await phone.page.evaluate(
    (scanned) => void Object.assign(window.__phone, { scanned, permissions: { camera: 1 } }),
    scanned,
  )
  await tapTwice(button(phone, '去绑定'))
}

test('a plate is bound by scanning', async ({ phone, sandbox }) => {
  // The spaces, at the ends and in the middle, must be gone from what is sent: MP17000001.
  await scanPlate(phone, sandbox, ' MP1700 0001 ')
  await expect(phone.top).toContainText('设备绑定成功')
  expect(await sent(sandbox, '610022')).toMatchObject([{ qrCode: 'MP17000001' }])
  await phone.top.getByRole('button', { name: '完成' }).tap()
  await expect(phone.top).toHaveAttribute('data-route', 'v2/pages/home/index')
})

test('a plate that needs a code by SMS leads to the devices', async ({ phone, sandbox }) => {
  await scanPlate(phone, sandbox, 'MP17000002')
  await answer(phone, ['该码牌需短信验证，请在设备管理中绑定', '去绑定'])
  await expect(phone.top).toHaveAttribute('data-route', 'v2/pages/workbenches/deviceManagement/index')
  // No binding was tried: the plate is turned away before that request.
  expect(await sent(sandbox, '610022')).toEqual([])
})

test('reminders lead to the certificates and the terminals, and the next waits below', async ({ phone, sandbox }) => {
  const popups = [
    { popType: '02', data: [{ mercname: '林记肠粉' }] },
    { popType: '04', data: { busWarn: '02' } },
  ]
  await sandbox.set({ popups })
  await phone.signIn('13800000002')
  await tapTwice(button(phone, '去更新'))
  await arrive(phone, 'certificationUpdate/index')
  expect(await sent(sandbox, 'updatePreCheck')).toMatchObject([{ updateFlag: '1' }])
  // The second reminder has waited on the home page and shows only on return, not over the
  // certificates.
  await phone.back()
  await answer(phone, ['终端激活认证', '去认证'])
  await arrive(phone, 'terAuth/index')
})

test('reminders that name merchants lead to those, and the fee notice returns the next day', async ({
  phone,
  sandbox,
}) => {
  const { page, top } = phone
  const feeNotice: Step = ['开通商户：长青茶餐厅总店', '确认']
  await phone.signIn('13800017002')
  await answer(phone, feeNotice, ['以下商户经营地址', '我知道了'], ['更新您的相关证件', '去更新'])
  await arrive(phone, 'myMerchantCertificateUpdateListPage')
  await go(phone, '立即更新')
  await expect(row(phone, '商户注册名称')).toContainText('海岸城购物中心')
  // The condition tests the value before lowering it, so 2 gives two steps back: from the form to
  // the list and from there to the home page.
  for (let pages = 2; pages--;) await phone.back()
  await answer(phone, ['完成终端激活认证', '去认证'])
  await arrive(phone, 'terAuth/index')
  await expect(top).toContainText('长青茶餐厅总店')
  await phone.back()
  await expectNoneBefore(phone, sandbox)

  await sandbox.clock('2026-03-17T09:00:00+08:00')
  await expect(top.locator('[role=dialog]')).toHaveCount(0)
  await pullDown(page)
  await answer(phone, feeNotice)
})

test('a reminder that comes while another merchant is chosen is not shown under that one', async ({
  phone,
  sandbox,
}) => {
  const { page, top } = phone
  await sandbox.set({ popups: [{ popType: '02', data: [{ mercname: '拾光咖啡南山店' }] }] })
  await sandbox.hold('/system/popover/unifyMultiPopup')
  await phone.signIn('13800000001')
  await go(phone, '全部商户')
  await sandbox.release('/system/popover/unifyMultiPopup')
  // The reminder has arrived, but on the home page beneath the choice of merchant, so only its
  // presence can be awaited.
  await page.getByText('终端激活认证', { exact: true }).waitFor({ state: 'attached' })
  // Emptied before the switch, so that a reminder seen afterwards could only be the one left over
  // from the previous choice.
  await sandbox.set({ popups: [] })
  await tick(phone, '拾光咖啡福田店').tap()
  await go(phone, '确认')
  await expect(top.locator('header').first()).toContainText('拾光咖啡福田店')
  await expectNoneBefore(phone, sandbox)
})

test("the next user is shown none of the last one's reminders", async ({ phone, sandbox }) => {
  await sandbox.set({ popups: [{ popType: '13', data: { custId, busName: '长青茶餐厅' }, textContent: '未通过' }] })
  await phone.signIn('13800017002')
  await expect(dialog(phone)).toContainText('长青茶餐厅总店')
  // The session ends with the reminder still unanswered, the state in which it could pass to the
  // next user.
  await sandbox.end('13800017002')
  await phone.page.evaluate(() => window.__pages.open('/pages/message/index_____'))
  await expect(phone.top).toHaveAttribute('data-route', 'v2/pages/login/index')
  await sandbox.set({ popups: [] })
  await phone.signIn('13800000001')
  await expectNoneBefore(phone, sandbox)
})

test('a forced update keeps all else away', async ({ phone, sandbox }) => {
  // In this notice isForce '0' goes with a dialog that cannot be put off: 立即更新 must be its only
  // button.
  await sandbox.set({ updateNotice: { isForce: '0', outsizeVersion: '5.0.0', content: '重要更新' } })
  await phone.signIn('13800017002')
  await expect(dialog(phone).getByRole('button')).toHaveText(['立即更新'])
})

// The delay of 1000 ms applies to scripts whose names begin with home- but not with home-page, so
// the offer has to survive its code arriving after the log-in.
test('a phone is offered the log-in by finger, once', async ({ page, phone, sandbox }) => {
  await startApp(page, '/?os=android')
  await page.evaluate(() => void (window.__phone.biometrics!.next = 'login'))
  // on a slow line
  await page.route(/\/home-(?!page)[^/]*\.js/, (route) => void setTimeout(() => route.continue(), 1000))
  await fillInLogin(page, '13800000002')
  await phone.top.getByRole('button', { name: '登录', exact: true }).tap()
  await answer(phone, ['您的设备支持人脸/指纹登录 是否现在开启?', '确认'])
  await expectNoneBefore(phone, sandbox)
})

test('a quiet home loads neither dialogs nor the sanitiser', async ({ phone, sandbox }) => {
  const loaded = new Set<string>()
  // Listening starts before the sign-in, so that scripts fetched during it count too.
  phone.page.on('request', (request) => loaded.add(request.url()))
  await phone.signIn('13800000001')
  await expect(phone.top.getByText('增值服务')).toBeVisible()
  // A name such as home-x.js or QuorelParse-x.js matches, while home-page-x.js does not and may
  // load at any time.
  const lazy = () => [...loaded].filter((url) => /\/(home(?!-page)|QuorelParse)-[^/]*\.js/.test(url))
  expect(lazy()).toEqual([])
  await expectNoneBefore(phone, sandbox)
  // Showing a plain reminder may fetch one of the two scripts, not both.
  expect(lazy()).toHaveLength(1)
})
