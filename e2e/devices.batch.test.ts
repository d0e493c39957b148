/*
 * Settles a device's batch (批结算): a sheet is opened from the card, confirmed through addConfirm
 * and found again in the history. openSheet leads to the sheet, and settleInTheDark goes on to a
 * batch that is stored without the phone learning of it. Two tests start from that state and count
 * the requests to prove that no second batch is made.
 */
import { expect, tapTwice, test, type Phone } from './app'
import type { Sandbox } from './sandbox'
import { button, inDialog, sent } from './steps'
import { openDevices, tapOnCard } from './steps/devices'

const plate = 'MP20260417'
const confirm = '/pay/mobmtxnbatch/addConfirm'
const sheet = ({ top }: Phone) => top.getByRole('article')

async function openSheet(phone: Phone) {
  await openDevices(phone)
  await tapOnCard(phone, plate, '批结算')
}

/** The batch is made; neither its answer nor the history arrives. */
async function settleInTheDark(phone: Phone, sandbox: Sandbox) {
  await openSheet(phone)
  await sandbox.fail({ path: confirm, kind: 'lost' })
  await sandbox.fail({ path: '/pay/mobmtxnbatch/list', kind: 'network' })
  await button(phone, '确认结算').tap()
  await expect(phone.top.getByRole('dialog')).toContainText('未收到结算结果')
  await inDialog(phone, '确认').tap()
  await expect(phone.top.getByRole('dialog')).toHaveCount(0)
}

test('two plates are settled together, saved, and found in the history', async ({ phone, sandbox }) => {
  await openSheet(phone)
  await button(phone, '汇总其他设备').tap()
  await expect(phone.top.getByRole('checkbox', { name: plate })).toBeDisabled()
  await phone.top.getByRole('checkbox', { name: 'MP20260418' }).tap()
  await button(phone, '提交').tap()
  await expect(sheet(phone)).toContainText(`${plate} MP20260418`)
  // Kept before confirming, so that the sheet opened from the history can be compared with it in
  // full.
  const confirmed = await sheet(phone).textContent()

  await tapTwice(button(phone, '确认结算'))
  await expect(phone.top.getByAltText('已结算')).toBeVisible()
  expect(await sent(sandbox, confirm)).toHaveLength(1)
  // The wait begins before the tap, since a download that started earlier would be missed.
  const saved = phone.page.waitForEvent('download')
  await button(phone, '保存到相册').tap()
  await saved

  await button(phone, '历史结算记录').tap()
  await button(phone, '查看详情').first().tap()
  await expect(sheet(phone)).toHaveText(confirmed!)
  await expect(phone.top.getByRole('button', { name: /结算/ })).toHaveCount(0)
})

test('after a lost answer, the next tap finds the batch and makes no second one', async ({ phone, sandbox }) => {
  await settleInTheDark(phone, sandbox)
  await button(phone, '确认结算').tap()
  await expect(phone.top.getByAltText('已结算')).toBeVisible()
  expect(await sent(sandbox, confirm)).toHaveLength(1)
})

test('a later sheet is not taken for the batch whose answer was lost', async ({ phone, sandbox }) => {
  await settleInTheDark(phone, sandbox)
  await phone.back()
  await tapOnCard(phone, plate, '批结算')
  // This sheet was opened anew, so the tap reports the earlier success and leaves the sheet at
  // 待结算. The one request counted is the one whose answer was lost.
  await button(phone, '确认结算').tap()
  await expect(phone.top.getByRole('dialog')).toContainText('上一次批结算已成功')
  await expect(phone.top.getByAltText('待结算')).toBeVisible()
  expect(await sent(sandbox, confirm)).toHaveLength(1)
})

test('the function is switched on, and its first sheet is that of the device', async ({ phone }) => {
  await phone.signIn('13800000001')
  await phone.open(`/v2/pages/workbenches/deviceManagement/openBatchSettle?serialNo=${plate}&equipType=2`)
  await button(phone, '申请开通').tap()
  await expect(sheet(phone)).toContainText('拾光咖啡南山店')
})
