/*
 * Runs the face check in its framed web page and reads the outcome that the gallery page shows. A
 * verdict counts when the frame comes to the return page. Leaving by the back key, or a message of
 * success from anywhere else, leaves the check unfinished.
 */
import { expect, test, type Phone } from './app'

test.beforeEach(async ({ phone }) => {
  await phone.signIn('13800000001')
  await phone.open('pages/index/test?show=checkFace')
})

async function begin({ page, top }: Phone, name = '人脸识别') {
  await top.getByRole('button', { name, exact: true }).tap()
  const web = page.frameLocator('iframe')
  await web.getByRole('heading', { name: '人脸核验' }).waitFor()
  return web
}

for (const [kind, verdict, outcome] of [
  ['人脸识别', '核验通过', '已通过'],
  ['双录认证', '核验通过', '已通过'],
  ['双录认证', '核验未通过', '未通过'],
] as const)
  test(`${kind} ends on the return page: ${outcome}`, async ({ phone }) => {
    const web = await begin(phone, kind)
    // A framed page of another origin can use the camera and the microphone just when the page
    // around it hands them on like this.
    await expect(phone.page.locator('iframe')).toHaveAttribute('allow', 'camera; microphone')
    await web.getByRole('button', { name: verdict }).tap()
    await expect(phone.top.getByText(outcome, { exact: true })).toBeVisible()
    await expect(phone.page.locator('iframe')).toHaveCount(0)
  })

test('a browser that is merely closed is no pass', async ({ phone }) => {
  await begin(phone)
  await phone.back()
  await expect(phone.top.getByText('未完成')).toBeVisible()
  await expect(phone.top.getByText('1次')).toBeVisible()
})

test('no page but the return page is believed', async ({ phone }) => {
  const { page } = phone
  const pass = { event: 'faceAuth', isSuccess: true }
  // Claims success to the page around it as soon as it is loaded.
  const body = `<script>parent.postMessage(${JSON.stringify(pass)}, '*')</script>`
  await page.route('https://forger.example/', (route) => route.fulfill({ contentType: 'text/html', body }))
  const web = await begin(phone)

  // from the right origin, but not out of the frame; then out of the frame, but from another origin
  await page.evaluate((message) => {
    // Notes whose message came last. Without this mark the test could look before the message from
    // the other origin has arrived, and would prove nothing.
    window.addEventListener('message', ({ origin }) => (document.body.dataset.heard = origin))
    window.postMessage(message, '*')
  }, pass)
  await web.locator('body').evaluate(() => location.replace('https://forger.example/'))
  await expect(page.locator('body')).toHaveAttribute('data-heard', 'https://forger.example')

  // Neither message has ended the check, so the frame is still there to be left.
  await expect(page.locator('iframe')).toBeVisible()
  await phone.back()
  await expect(phone.top.getByText('未完成')).toBeVisible()
})
