/*
 * Moves pictures into and out of the app: photos chosen from the album are uploaded and read,
 * parts of a page are saved as downloads, and a code is scanned from a picture. The tests begin
 * signed in. Pictures are handed over by choosing a file, while questions about permissions are
 * answered in dialogs on the page.
 */
import { expect, placeOf, test } from './app'
import { chooseFile } from './steps/photos'

test.beforeEach(({ phone }) => phone.signIn('13800000001'))

/** A picture of so many KB in a format that the backend cannot read. */
function bitmap(size: number) {
  // A row of 512 pixels at 3 bytes is 1.5 KB, so 1200 KB take 800 rows. A row is also a multiple
  // of four bytes, as BMP wants it, and needs no padding.
  const [width, height] = [512, Math.floor(size / 1.5)]
  const file = Buffer.alloc(54 + width * height * 3)
  file.write('BM')
  // Offsets in the BMP header and their values. Integer keys are walked in ascending order, and
  // that matters: the 1 at 26 is written as four bytes and runs over 28, where the 24 bits per
  // pixel are written next.
  const header = { 2: file.length, 10: 54, 14: 40, 18: width, 22: height, 26: 1, 28: 24 }
  for (const [at, value] of Object.entries(header)) file.writeUInt32LE(value, Number(at))
  return file
}

test('a photo is taken, made smaller, stored and read, also when the file service wants a new token', async ({
  phone,
  sandbox,
}) => {
  await phone.open('/pages/index/test?show=readPhoto')
  await sandbox.fail({ path: '/file/uploadFileByToken', kind: '210101' })
  await chooseFile(phone, phone.top.getByRole('button', { name: '照片' }).first(), {
    name: '身份证.bmp',
    mimeType: 'image/bmp',
    buffer: bitmap(1200),
  })
  await expect(phone.top.getByText('440301198506121001')).toBeVisible()
  const stored = phone.top.locator('img').first()
  await expect(stored).toHaveAttribute('src', /sandbox\/files\/merchant\/.+\.jpg$/)
  // The width is still that of the bitmap: the picture became smaller as a JPEG, not by losing
  // columns.
  expect(await stored.evaluate((img: HTMLImageElement) => img.naturalWidth)).toBe(512)
})

test('the first photo on Android: once the permissions are given, a tap of its own opens the album', async ({
  phone,
}) => {
  const { page, top } = phone
  // Loading the app anew as Android starts it over, hence the second sign-in.
  await page.goto('/?os=android')
  await phone.still()
  await phone.signIn('13800000001')
  await phone.open('/pages/index/test?show=readPhoto')
  await top.getByRole('button', { name: '照片' }).first().tap()
  const answer = (name: string) => page.getByRole('alertdialog').getByRole('button', { name, exact: true })
  for (const word of ['好', '允许', '允许']) await answer(word).tap()
  // A browser opens its file chooser just for a fresh gesture, and the first tap is long past once
  // the permissions are given. The tap on 继续 is the new one.
  await expect(page.getByRole('alertdialog')).toHaveAccessibleName('是否继续选择照片？')
  await chooseFile(phone, answer('继续'), 'e2e/code.png')
  await expect(top.locator('img').first()).toHaveAttribute('src', /sandbox\/files/)
})

test('what the page shows goes to the album, unless one of its pictures is missing', async ({ phone }) => {
  await phone.open('/pages/index/test?show=savePicture')
  // Listened for before the tap, as the download could otherwise begin unheard.
  const saved = phone.page.waitForEvent('download')
  await phone.top.getByText('保存副本').tap()
  expect((await saved).suggestedFilename()).toMatch(/\.png$/)
  await expect(phone.toast).toHaveText('保存成功')
  await phone.toast.waitFor({ state: 'hidden' })

  const picture = phone.top.getByText('POS签购单').locator('..').locator('img')
  await picture.evaluate((img: HTMLImageElement) => (img.src = 'data:image/png;base64,AAAA'))
  // The console line marks the end of the failed attempt. Without it, a missing toast could just
  // mean that saving still goes on.
  const failed = phone.page.waitForEvent('console', (line) => line.text().startsWith('not saved'))
  await phone.top.getByText('保存图片').tap()
  await failed
  await expect(phone.toast).toBeHidden()
})

test('a double tap opens one scanner, which reads a picture of the album, too', async ({ phone }) => {
  await phone.open('/pages/index/test?show=scanText')
  // the codes come later, and push the button down
  for (const name of ['1085000000008896', '二维码']) await phone.top.getByRole('img', { name }).waitFor()
  const { x, y } = await placeOf(phone.top.getByText('扫一扫'))
  // Raw taps at fixed points do not wait for the button to be free, as a locator's tap would, so
  // the second one comes even if a scanner has opened.
  for (const at of [x + 8, x + 9]) await phone.page.touchscreen.tap(at, y + 9)
  await chooseFile(phone, phone.page.getByText('从相册选择'), 'e2e/code.png')
  await expect(phone.toast).toHaveText('SN826440350001')
  // A second scanner would still be standing here.
  await expect(phone.page.locator('.native')).toHaveCount(0)
})
