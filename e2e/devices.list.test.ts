/*
 * Checks the device list: which cards and buttons an account gets, when associating a device is
 * offered, and how the code picture of a plate is saved. The sandbox's data is changed before the
 * page reads it, and the page is then judged by its cards and by the requests it sent. Some
 * requests are counted, which shows that nothing went out too early or twice.
 */
import { expect, tapTwice, test } from './app'
import { button, card, enlargeLetters, sent } from './steps'
import { openDevices, tapOnCard } from './steps/devices'
import { chooseFile } from './steps/photos'

const list = '/equipMerc/queryMercEquipList'

test('an owner goes through both tabs, and a search finds devices of either', async ({ phone, sandbox }) => {
  await sandbox.fail({ path: list, kind: 'network' })
  await openDevices(phone)
  await button(phone, '重新加载').tap()
  await expect(card(phone, 'MP20260417').getByRole('button')).toHaveText(['批结算', '查看收款码', '设置'])
  await expect(card(phone, 'N9107300512').getByRole('button')).toHaveText(['设置'])
  // Nothing may be sent while the first tab is shown; the one request belongs to opening the
  // second tab, which is why it is polled for after that tap.
  expect(await sent(sandbox, 'updateEquipInfoPush')).toEqual([])

  await phone.top.getByRole('tab', { name: '辅助工具' }).tap()
  await expect(card(phone, '备用音箱')).not.toContainText('绑定门店')
  await expect(card(phone, 'MP20260417')).toHaveCount(0)
  await expect.poll(() => sent(sandbox, 'updateEquipInfoPush')).toHaveLength(1)

  await button(phone, '请输入设备名称、序列号或终端号').tap()
  await phone.top.getByRole('searchbox').fill('N91030149002')
  // The number typed is the POS serial, yet the card found leads with the plate's own serial. A
  // list of one pattern also demands that exactly one card is left.
  await expect(phone.top.locator('.card')).toHaveText([/POS台牌.*台牌序列号：MP.*POS序列号：N91030149002/])
  await phone.top.getByRole('searchbox').fill('没有的')
  await expect(phone.top).toContainText('暂无搜索记录')
})

test('a clerk sees the plates, and can neither add nor set up', async ({ phone }) => {
  await openDevices(phone, '13800000004')
  await expect(card(phone, 'MP20260417').getByRole('button')).toHaveText(['批结算', '查看收款码'])
  await expect(card(phone, 'N9107300512')).toHaveCount(0)
  await expect(phone.top.getByRole('tab')).toHaveCount(0)
  await expect(button(phone, '添加')).toHaveCount(0)
})

test('only one store without devices offers 去关联', async ({ phone, sandbox }) => {
  const sheet = phone.top.getByRole('dialog').first()
  const choose = async (...taps: string[]) => {
    for (const text of taps) await sheet.getByText(text, { exact: true }).tap()
    await sheet.getByRole('button', { name: /^确认/ }).tap()
  }
  await openDevices(phone)
  await phone.top.getByText('全部商户').tap()
  await sheet.getByText('选择门店').tap()
  await button(phone, '继续切换').tap()
  await choose('筹备中的新店')
  await expect(button(phone, '去关联')).toBeVisible()
  // Changing the store reads the list again, so the last request is the one that counts: it must
  // name a single store.
  expect((await sent(sandbox, list)).at(-1)).toMatchObject({ searchType: '2', custStoreList: [expect.any(String)] })
  await button(phone, '去关联').tap()
  await expect(phone.top).toHaveAttribute('data-route', /AssociateDevice$/)
  await expect(phone.top).toContainText('拾光咖啡福田店')
  await phone.still()
  await phone.back()

  // With no devices left, the list is empty for all stores too. That leaves the number of stores
  // as the reason why the button is missing below.
  await sandbox.set({ devices: [] })
  await phone.top.locator('.navbar').getByText('筹备中的新店').tap()
  await choose('全选')
  await expect(phone.top.locator('.navbar')).toContainText('全部门店')
  await expect(phone.top).toContainText('暂无设备')
  await expect(button(phone, '去关联')).toHaveCount(0)
})

test("the store that an administrator works in is offered devices of the store's merchant", async ({
  phone,
  sandbox,
}) => {
  const place = { currentCustId: '826440358010001', currentStoreId: 'MD2601001' }
  await sandbox.change('users', { loginName: '13800000010' }, place)
  // Taking the store off its devices empties this store's list, which is what makes the button
  // appear.
  await sandbox.change('devices', { storeId: place.currentStoreId }, { storeId: '' })
  await openDevices(phone, '13800000010')
  await button(phone, '去关联').tap()
  await expect
    .poll(() => phone.page.evaluate(() => window.__pages.pages().at(-1)?.query))
    .toMatchObject({ custId: place.currentCustId, storeId: place.currentStoreId, refName: '拾光咖啡南山店' })
})

test('a plate is saved once, and the picture holds its code', async ({ phone, sandbox }, { outputDir }) => {
  const { page } = phone
  await openDevices(phone)
  await enlargeLetters(phone)
  await sandbox.fail({ path: '/equipMerc/queryCodeUrlInfo', kind: '000000' })
  await tapOnCard(phone, 'MP20260417', '查看收款码')
  await expect(phone.toast).toHaveText('码牌异常')

  await tapOnCard(phone, 'MP20260417', '查看收款码')
  await expect(phone.top.getByRole('figure')).toHaveText('MP20260417收款人：拾光咖啡南山店')
  await expect(phone.top.locator('figcaption').first(), 'its words must fit').toHaveCSS('font-size', '12.48px')
  let saves = 0
  page.on('download', () => saves++)
  // The wait starts before the taps, since a download that began earlier would be missed.
  const saved = page.waitForEvent('download')
  await tapTwice(button(phone, '保存到相册'))
  await (await saved).saveAs(`${outputDir}/plate.png`)

  // The saved file is fed to the app's own scanner, so the picture is proved readable and not
  // merely present. The detour also gives a second download time to show up before `saves` is
  // compared.
  await phone.open('/pages/index/test?show=scanText')
  await phone.top.getByText('扫一扫').tap()
  await chooseFile(phone, page.getByText('从相册选择'), `${outputDir}/plate.png`)
  await expect(phone.toast).toHaveText('https://pay.example.com/code?sn=MP20260417&from=plate')
  expect(saves).toBe(1)
})
