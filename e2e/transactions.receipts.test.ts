/*
 * Opens single trades from the transaction list and checks what hangs on them: the receipt and its
 * saved picture, the products of an order, and a customer's recent purchases. openTrade signs in
 * and looks through the days until a row has the wanted words. The saved picture is judged by its
 * shape and by the code that can be read from it.
 */
import { readFile } from 'node:fs/promises'
import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader'
import { expect, tapTwice, test, type Phone } from './app'

/**
 * The reader's program is handed over from node_modules, so that the library need not fetch it.
 * Copying it into a new array gives a buffer of exactly the file's bytes. A picture without a code
 * gives undefined.
 */
async function codeIn(picture: Buffer) {
  const program = await readFile('node_modules/zxing-wasm/dist/reader/zxing_reader.wasm')
  prepareZXingModule({ overrides: { wasmBinary: new Uint8Array(program).buffer } })
  return (await readBarcodes(picture))[0]?.text
}

/** The first trade of the last days whose row has these words. */
async function openTrade(phone: Phone, words: string | RegExp) {
  await phone.signIn('13800000002')
  await phone.open('v2/pages/workbenches/tran/TransactionList')
  const days = phone.top.locator('.day')
  const trade = phone.top.locator('.trade', { hasText: words }).first()
  // count() does not wait, so each round first waits for the day's trades and only then looks for
  // the words. If no row has them, the next day is opened; when there is no further day, the tap
  // or the wait fails the test.
  for (let day = 0; ; day++) {
    await expect(days.nth(day).locator('.trade').first()).toBeVisible()
    if (await trade.count()) return trade.tap()
    await days
      .nth(day + 1)
      .locator('header')
      .tap()
  }
}

test('a receipt is saved once, and only when it has come', async ({ phone, sandbox, context }) => {
  const { top, page } = phone
  await page.evaluate(() => void (window.__phone.permissions = { storage: 1 }))
  await openTrade(phone, /^普通刷卡/)
  await expect(top.getByText('查看电子小票')).toBeVisible()
  await sandbox.fail({ path: '/appTrade/getWaterDetail', kind: 'network' })
  await top.getByText('查看电子小票').tap()
  await expect(top.getByText('加载失败')).toBeVisible()
  await expect(top.getByText('保存电子小票')).toHaveCount(0)
  await top.getByText('重新加载').tap()
  await expect(top.locator('.slip')).toContainText(/卡号 *\d{6}\*{8}\d{4}/)
  await expect(top.getByAltText('签名')).toBeVisible()
  await expect(top.getByLabel('二维码')).toBeVisible()

  // Every download is collected from before the tap on, so one caused by the second tap would be
  // counted as well.
  const files: Promise<string>[] = []
  page.on('download', (download) => files.push(download.path()))
  await tapTwice(top.getByText('保存电子小票'))
  await expect(phone.toast).toHaveText('保存成功')
  await expect.poll(() => files.length).toBe(1)

  // the whole slip, also what lay below the screen
  const { width, height } = (await top.locator('.slip').boundingBox())!
  const saved = await readFile(await files[0]!)
  const viewer = await context.newPage()
  await viewer.setContent(`<img src="data:image/png;base64,${saved.toString('base64')}">`)
  // Only the proportions are compared, since the picture may have more pixels than the slip has on
  // the page. A picture cut at the screen's edge would be too short for its width.
  const shape = await viewer.locator('img').evaluate((img: HTMLImageElement) => img.naturalHeight / img.naturalWidth)
  expect(shape).toBeCloseTo(height / width, 1)
  expect(await codeIn(saved)).toBe('https://wechat.example.com/r/merchants')
})

test('the products of an order', async ({ phone, sandbox }) => {
  await openTrade(phone, /^小程序普通交易/)
  // The first character is the sign: '+58.00' becomes '58.00', as the products page writes the
  // sum.
  const amount = (await phone.top.locator('h2').innerText()).slice(1)
  await sandbox.fail({ path: '/appTrade/getWaterDetail', kind: 'network' })
  await phone.top.getByText('交易商品明细').tap()
  await phone.top.getByText('重新加载').tap()
  await expect(phone.top.locator('.product').first()).toContainText('29.00元 * 1')
  await expect(phone.top.locator('.row', { hasText: '实付总额' })).toContainText(`${amount}元`)
})

test("a customer's last month, to its end", async ({ phone }) => {
  const { top } = phone
  await openTrade(phone, '林女士')
  await expect(top.getByText('近一个月消费情况')).toBeVisible()
  const count = Number(await top.locator('dd').first().innerText())
  expect(count).toBeGreaterThan(20)
  await top.getByText('交易笔数(笔)').tap()
  await expect(top.locator('.sums').first()).toContainText(`交易总笔数${count}`)
  await expect(async () => {
    await top.locator('.trade').last().scrollIntoViewIfNeeded()
    expect(await top.getByText('没有更多了').count()).toBe(1)
  }).toPass()
  await expect(top.locator('.trade')).toHaveCount(count)
  const days = await top.locator('.day h3').allInnerTexts()
  // Each day has one head, newest first. A day whose trades came in two loads must not appear
  // twice.
  expect(days).toEqual([...new Set(days)].sort().reverse())
})
