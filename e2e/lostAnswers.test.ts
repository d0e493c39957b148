import type { Locator } from '@playwright/test'
import { expect, tapTwice, test, type Phone } from './app'
import { answer, arrive, button, card, dialog, go, openMine, openTool, pageButton, row, sent, showFace } from './steps'
import { field, openMerchant } from './steps/account'
import { chooseFile } from './steps/photos'
import { tapOnCard } from './steps/settlement'
import { edit, openList } from './steps/staff'

// Writes that cannot be undone, at their worst: tapped twice, and the answer lost.
// Those that move money stand in their areas' journeys.

interface Write {
  path: string
  /** goes up to the tap that sends it */
  reach: (phone: Phone) => Promise<Locator>
  /** what the user then learns */
  truth: (phone: Phone) => Promise<unknown>
}

const owner = '13800000001'
const confirming = (phone: Phone, text: string) => dialog(phone, text).getByRole('button', { name: '确认' })

async function beginOpening(phone: Phone, merchant: string, way: string) {
  await tapOnCard(phone, merchant, '提现')
  await answer(phone, '您将开启提现功能', way)
}

async function openStation(phone: Phone, list: string) {
  await phone.signIn(owner)
  await openTool(phone, '开票管理')
  await expect(phone.top.getByText('南海加油站')).toBeVisible()
  await go(phone, list)
}

const writes: Record<string, Write> = {
  "a card's upgrade": {
    path: '/mhtmanger/accountCardUp',
    async reach(phone) {
      await openMerchant(phone, '阿芳花艺')
      await go(phone, '结算账户')
      await phone.top.getByText('升级').tap()
      return confirming(phone, '银行卡升级为一类卡')
    },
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
      await expect(card(phone, '13800000010')).toBeVisible()
      await expect(card(phone, '13800000005')).toHaveCount(0)
    },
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
      await showFace(phone, '核验未通过')
      await go(phone, pageButton(phone, '去申诉'))
      await chooseFile(phone, pageButton(phone, '照片'), 'e2e/code.png')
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
      return pageButton(phone, '删除').first()
    },
    async truth(phone) {
      await answer(phone, '油枪“01”已删除')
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
    expect(await sent(sandbox, path)).toHaveLength(1)
  })
