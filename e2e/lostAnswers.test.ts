/*
 * Runs one scenario over a table of writes. An entry of `writes` names a request, a `reach` that
 * walks the app up to the last button, and a `truth` that checks what the page shows afterwards.
 * The loop below turns each entry into a test: it walks there, has the sandbox lose the answer,
 * taps twice, runs `truth` and counts the requests. The fault is set after `reach`, so the walk
 * itself runs undisturbed. A separate test covers the opposite case, where the request never left
 * and a later tap has to send it.
 */
import type { Locator } from '@playwright/test'
import { expect, tapTwice, test, type Phone } from './app'
import { answer, arrive, button, card, dialog, dialogsGone, go, openMine, openTool } from './steps'
import { pageButton, row, sent, showFace } from './steps'
import { field, openMerchant } from './steps/account'
import { openDevices, openSetting } from './steps/devices'
import { chooseFile, choosePhoto, photos, tile } from './steps/photos'
import { tapOnCard } from './steps/settlement'
import { edit, openList } from './steps/staff'

// Writes that cannot be undone, at their worst: tapped twice, and the answer lost.
// Those that move money stand in their areas' journeys.

interface Write {
  /**
   * Serves twice, to lose the answer and to count what was sent, so it must name the request that
   * the last tap causes. It may be a URL path or a bare number such as 670002.
   */
  path: string
  /** goes up to the tap that sends it */
  reach: (phone: Phone) => Promise<Locator>
  /** what the user then learns */
  truth: (phone: Phone) => Promise<unknown>
}

const owner = '13800000001'
/**
 * Gives the locator without tapping it, so that a `reach` can hand it on for the double tap.
 */
const confirming = (phone: Phone, text: string) => dialog(phone, text).getByRole('button', { name: '确认' })

async function openRoles(phone: Phone) {
  await openList(phone)
  await go(phone, pageButton(phone, '角色管理'))
}

/**
 * Stops short of the confirming tap. The old password is left to the caller, since a first manager
 * password is set without one. The labels are matched exactly because getByLabel otherwise accepts
 * a label that merely contains the text.
 */
async function typeNewPassword(phone: Phone, account: string, entry: string, password: string) {
  await phone.signIn(account)
  await phone.open('/v2/pages/settings/safe/index')
  await go(phone, entry)
  for (const label of ['新密码', '确认密码']) await phone.top.getByLabel(label, { exact: true }).fill(password)
}

/**
 * `way` is the button tapped in the opening dialog, and it decides the branch: 验证身份并开启 goes on to
 * the face check, 确认开通 to the conditions for a code plate.
 */
async function beginOpening(phone: Phone, merchant: string, way: string) {
  await tapOnCard(phone, merchant, '提现')
  await answer(phone, '您将开启提现功能', way)
}

/**
 * Waits for the station's name before going on, so that `list` is not entered from a page still
 * without its station.
 */
async function openStation(phone: Phone, list: string) {
  await phone.signIn(owner)
  await openTool(phone, '开票管理')
  await expect(phone.top.getByText('南海加油站')).toBeVisible()
  await go(phone, list)
}

/**
 * The key becomes the start of the test's title. A `truth` can rely only on what the app finds out
 * after the tap, because the answer that would have confirmed the write is lost.
 */
const writes: Record<string, Write> = {
  "a card's upgrade": {
    path: '/mhtmanger/accountCardUp',
    async reach(phone) {
      await openMerchant(phone, '阿芳花艺')
      await go(phone, '结算账户')
      await phone.top.getByText('升级').tap()
      return confirming(phone, '银行卡升级为一类卡')
    },
    // The missing button is the evidence: an upgraded card no longer offers 升级. The exact match
    // keeps longer texts with the same word, such as that of the confirming dialog, out of the
    // count.
    truth: ({ top }) => expect(top.getByText('升级', { exact: true })).toHaveCount(0),
  },
  'a daily cut': {
    path: '/risk/scCus/add',
    async reach(phone) {
      await openMine(phone, '13800000002')
      await go(phone, '我的商户', '经营对账周期')
      return button(phone, '提交申请')
    },
    truth: ({ top }) => expect(top).toContainText('已提交的结算周期'),
  },
  'a raise of the limits': {
    path: '/mhtmanger/certificateUpLimit',
    async reach(phone) {
      await openMerchant(phone, '南国茶行')
      await go(phone, '收款额度', '提额申请', phone.top.getByText('同名信用卡认证'))
      await field(phone, '信用卡号').fill('6225750000001001')
      return button(phone, '提交')
    },
    async truth(phone) {
      await answer(phone, '上次提交的申请已受理')
      await arrive(phone, 'cLimitXYKAuthResult')
    },
  },
  "a staff account's deletion": {
    path: '/merchantStaff/deleteStaff',
    async reach(phone) {
      await openList(phone)
      await edit(phone, '13800000005')
      await pageButton(phone, '删除').tap()
      return confirming(phone, '删除')
    },
    async truth(phone) {
      await go(phone, dialog(phone, '该员工已删除').getByRole('button'))
      // The account that stays is awaited first, since a count of zero would also hold on a list
      // that has not loaded. The deleted role and the unbound store further down are checked in
      // the same order.
      await expect(card(phone, '13800000010')).toBeVisible()
      await expect(card(phone, '13800000005')).toHaveCount(0)
    },
  },
  'a new role': {
    path: '/merchantRole/saveRole',
    async reach(phone) {
      await openRoles(phone)
      await go(phone, pageButton(phone, '添加'))
      await phone.top.getByLabel('角色名称').fill('帮工')
      await phone.top.getByLabel('角色描述').fill('临时')
      await row(phone, '角色类型').tap()
      await answer(phone, '角色类型')
      // The preset permissions follow from the chosen type. Without this wait the double tap could
      // fall on a form that is still incomplete.
      await expect(row(phone, '预设权限')).toContainText('已配置')
      return pageButton(phone, '确认添加')
    },
    async truth(phone) {
      await go(phone, confirming(phone, '角色“帮工”已在角色列表中'))
      // Exactly one card: a role stored twice would fail here, even before the requests are
      // counted.
      await expect(card(phone, '帮工')).toHaveCount(1)
    },
  },
  "a role's deletion": {
    path: '/merchantRole/deleteRole',
    async reach(phone) {
      await openRoles(phone)
      await card(phone, '周末兼职').getByRole('button', { name: '删除' }).tap()
      return confirming(phone, '确认删除角色')
    },
    async truth(phone) {
      await answer(phone, '该角色已删除')
      await expect(card(phone, '值班店长')).toBeVisible()
      await expect(card(phone, '周末兼职')).toHaveCount(0)
    },
  },
  'a first manager password': {
    path: '/setting/updateAppAdminPassword',
    async reach(phone) {
      await typeNewPassword(phone, '13800000005', '设置管理员密码', '111222')
      return pageButton(phone, '确认')
    },
    async truth(phone) {
      // The entry was called 设置管理员密码 on the way in and is called 修改管理员密码 now. Together with the
      // field for the old password this shows that a password exists.
      await go(phone, confirming(phone, '上次提交的密码已生效'), '修改管理员密码')
      await expect(phone.top.getByLabel('旧密码')).toBeVisible()
    },
  },
  'a new password': {
    path: '/setting/updateUserPassword',
    async reach(phone) {
      await typeNewPassword(phone, owner, '修改登录密码', 'Xyz98765')
      await phone.top.getByLabel('旧密码').fill('Abc12345')
      return pageButton(phone, '确认')
    },
    async truth(phone) {
      // Here the app cannot tell the outcome and says only that the password may be in force.
      // Another tap on 确认 must therefore bring a question, and 取消 must keep the count of requests
      // at one.
      await answer(phone, '新密码可能已生效')
      // Without this wait the next tap could meet the dialog that is still closing.
      await dialogsGone(phone)
      await pageButton(phone, '确认').tap()
      await answer(phone, '仍要继续', '取消')
    },
  },
  'a marketing text': {
    path: '/equip/equipMerc/insertOrUpdateMarketing',
    async reach(phone) {
      await openDevices(phone)
      await openSetting(phone, 'YX30140028', '营销播报')
      await go(phone, button(phone, '新增'))
      await phone.top.getByLabel('营销标题').fill('特价')
      await phone.top.getByLabel('营销播报内容').fill('今日特价')
      return button(phone, '确认')
    },
    async truth(phone) {
      await go(phone, confirming(phone, '“特价”已在列表中'))
      await expect(card(phone, '今日特价')).toHaveCount(1)
    },
  },
  "a certificate's renewal": {
    path: '/mhtmanger/updateCert',
    async reach(phone) {
      await phone.signIn('13800015002')
      await go(phone, '去更新', '立即更新')
      await choosePhoto(phone, tile(phone, '营业执照').getByText('营业执照'))
      await expect(photos(phone)).toHaveCount(1)
      return button(phone, '提交')
    },
    async truth(phone) {
      await go(phone, confirming(phone, '上次提交的证件已更新'))
      // Two merchants are due under this account, 远山茶铺 and 远山山货行. An array of one pattern also
      // fixes the length, so the renewed merchant must have left the list.
      await expect(phone.top.getByText('商户简称：')).toHaveText([/远山山货行/])
    },
  },
  "a merchant's new name": {
    path: '/mhtmanger/updateMerChantName',
    async reach(phone) {
      await openMerchant(phone, '阿芳花艺')
      await go(phone, '基本资料', '商户简称')
      await phone.top.getByPlaceholder('请输入商户简称').fill('阿芳花艺生活馆')
      return button(phone, '保存修改')
    },
    async truth(phone) {
      await go(phone, confirming(phone, '商户简称已修改为“阿芳花艺生活馆”'))
      await expect(row(phone, '商户简称')).toContainText('阿芳花艺生活馆')
    },
  },
  'a vote': {
    path: '670002',
    async reach(phone) {
      await phone.signIn(owner)
      // The page takes its record as JSON in the query, here {"url":"2"}; the braces and quotes
      // are encoded so that it arrives as one parameter.
      await phone.open(`/pages/mine/helper/ProblemInfo?data=${encodeURIComponent('{"url":"2"}')}`)
      return button(phone, '有帮助')
    },
    truth: (phone) => expect(button(phone, '有帮助')).toHaveAttribute('aria-pressed', 'true'),
  },
  "a store's unbinding": {
    path: '/merchantStore/bindings',
    async reach(phone) {
      await openMerchant(phone, '拾光咖啡南山店')
      await go(phone, '门店信息', '二楼包间', '解绑门店')
      await phone.top.getByRole('checkbox').tap()
      return button(phone, '确认')
    },
    async truth(phone) {
      await arrive(phone, 'storeInfoList')
      await expect(card(phone, '一楼大堂')).toBeVisible()
      await expect(card(phone, '二楼包间')).toHaveCount(0)
    },
  },
  'an appeal': {
    path: '/risk/mhtD0Manage/faceOpenD0Appeal',
    async reach(phone) {
      await phone.signIn(owner)
      await openTool(phone, '结算提现')
      await beginOpening(phone, '后海店', '验证身份并开启')
      await phone.top.getByRole('checkbox').tap()
      // The way to the appeal runs through a failed face check, so this step has to end in a
      // refusal.
      await showFace(phone, '核验未通过')
      await go(phone, pageButton(phone, '去申诉'))
      await chooseFile(phone, pageButton(phone, '照片'), 'e2e/code.png')
      // A data: source means the picked picture has been read into the page. Only then is the form
      // ready for 提交.
      await expect(phone.top.locator('figure img')).toHaveAttribute('src', /^data:/)
      return pageButton(phone, '提交')
    },
    async truth(phone) {
      await answer(phone, '申诉材料提交成功')
      await arrive(phone, '/settle/index')
    },
  },
  "a code plate's application for withdrawal": {
    path: '/risk/mhtD0Manage/codePlateMhtD0Apply',
    async reach(phone) {
      await phone.signIn(owner)
      await openTool(phone, '结算提现')
      await beginOpening(phone, '阿芳花艺', '确认开通')
      await answer(phone, '不符合开通条件', '去申请')
      return confirming(phone, '申请须知')
    },
    async truth(phone) {
      await answer(phone, '申请提交成功')
      // Starts the opening a second time. The app must now say that an application is already in,
      // which proves that the one with the lost answer was recorded.
      await beginOpening(phone, '阿芳花艺', '确认开通')
      await expect(dialog(phone, '已提交开通申请')).toBeVisible()
    },
  },
  'a plate for digital currency': {
    path: '670013',
    async reach(phone) {
      await phone.signIn(owner)
      await openTool(phone, '数字人民币')
      await button(phone, '建设银行数字人民币').tap()
      await row(phone, '兴业银行').tap()
      await go(phone, '码牌管理')
      // One plate in stock before and two afterwards: the difference is the single application. A
      // second one getting through would make three.
      await expect(card(phone, '入库')).toHaveCount(1)
      await button(phone, '申请码牌').tap()
      return confirming(phone, '确认申请兴业数币码牌？')
    },
    async truth(phone) {
      await answer(phone, '申请成功')
      await expect(card(phone, '入库')).toHaveCount(2)
    },
  },
  "a stripe card's authentication": {
    path: '/mhtmanger/magneticStripeCardAuth',
    async reach(phone) {
      await phone.signIn(owner)
      await openTool(phone, '磁条卡认证')
      await expect(card(phone, '621700')).toBeVisible()
      await go(phone, '新增认证')
      await chooseFile(phone, button(phone, '照片'), 'e2e/code.png')
      // The number comes from the photo and is not typed. Waiting for its last digits, 1001, makes
      // sure the recognition is over before the other fields are filled.
      await expect(field(phone, '银行卡号')).toHaveValue(/1001$/)
      await field(phone, '持卡人姓名').fill('陈大文')
      await field(phone, '持卡人身份证').fill('440301198506121001')
      return button(phone, '提交')
    },
    async truth(phone) {
      await answer(phone, '尾号1001的银行卡已认证')
      await expect(card(phone, '622202******1001')).toBeVisible()
    },
  },
  "a gun's deletion": {
    path: '/business/oilGun/OilGunInfo/delete',
    async reach(phone) {
      await openStation(phone, '油枪管理')
      // With several guns in the list, the first 删除 belongs to gun 01.
      return pageButton(phone, '删除').first()
    },
    async truth(phone) {
      await answer(phone, '油枪“01”已删除')
      // Gun 02 at the top shows that 01 is gone, and also that the second tap did not take the
      // next gun, whose button moves into first place.
      await expect(phone.top.locator('.gun').first()).toContainText('油枪编号：02')
    },
  },
  "a fuel station's new good": {
    path: '/business/invoice/invoiceCommodityDetail/save',
    async reach(phone) {
      await openStation(phone, '开票商品管理')
      await go(phone, button(phone, '新增'))
      await row(phone, '税收分类编码').tap()
      await dialog(phone).getByRole('button', { name: '润滑油' }).first().tap()
      await field(phone, '商品名称').fill('机油')
      await field(phone, '单价').fill('12')
      return pageButton(phone, '确认')
    },
    async truth(phone) {
      // The price typed as 12 comes back as 12.00元.
      await answer(phone, '商品“机油”（单价12.00元）已添加')
      await expect(card(phone, '商品名称：机油')).toHaveCount(1)
    },
  },
}

for (const [name, { path, reach, truth }] of Object.entries(writes))
  test(`${name} goes out once, and ends on the truth`, async ({ phone, sandbox }) => {
    const last = await reach(phone)
    await sandbox.fail({ path, kind: 'lost' })
    await tapTwice(last)
    await truth(phone)
    // A count of one covers more than the double tap: the app must not send again by itself when
    // no answer comes, nor during the steps of `truth`.
    expect(await sent(sandbox, path)).toHaveLength(1)
  })

test('what could not leave, offline or for want of a fresh token, goes out at the next tap without a question', async ({
  phone,
  sandbox,
}) => {
  // Borrows the walk of a table entry, so renaming that key breaks this test too.
  const last = await writes['a daily cut']!.reach(phone)
  // Going offline makes the browser log a failed load, which is announced here as expected.
  phone.expectError(/Failed to load resource/)
  await phone.page.context().setOffline(true)
  await last.tap()
  await expect(phone.toast).toHaveText('您尚未连接网络哦')
  await phone.page.context().setOffline(false)

  // With the token expired, the app has to refresh it before it can send the write. It is the
  // refresh that fails, so the write has not left and may be repeated without risk of doubling.
  await sandbox.expire('13800000002')
  await sandbox.fail({ path: '/login/refreshToken', kind: 'network' })
  await last.tap()
  // The pattern demands digits after the words, while the offline toast above was compared whole,
  // so the earlier toast cannot satisfy this line.
  await expect(phone.toast).toHaveText(/^您尚未连接网络哦\s*\d+/)
  // One tap must lead straight to the result; a question in between would hold the walk up.
  await go(phone, last)
  await arrive(phone, 'dailyCutResult')
})
