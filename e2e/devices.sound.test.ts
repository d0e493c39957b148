/*
 * Covers what a sound box says and how it gets online: voice packs, marketing texts, wordings and
 * dialects, and the Wi-Fi setup. Switching a voice is not finished when the request is accepted,
 * so the tests look at the state in between, at the final one, and at a page left halfway. The
 * shared helpers find a voice by its text and track the audio that the page plays. The Wi-Fi tests
 * steer the simulated phone through `window.__phone`, which must be set before the step that reads
 * it.
 */
import { expect, tapTwice, test, type Phone } from './app'
import { button, card, go, inDialog, openTool, pullDown, row, sent } from './steps'
import { openDevices, openSetting } from './steps/devices'

const [box, drainedBox, offlineBox] = ['YX30140028', 'YX30140030', 'YX30140031']
const voice = ({ top }: Phone, name: string) => top.locator('.voice', { hasText: name })
/**
 * The pattern fits the button in its different states, such as 使用, 使用中 and 正在使用. One locator
 * therefore serves both to tap a voice and to read afterwards whether it is in use.
 */
const choose = (phone: Phone, name: string) => voice(phone, name).getByRole('button', { name: /使用|设置/ })

/** two silences of two seconds come first */
const settled = ({ toast }: Phone) => expect(toast).toHaveText('设置完成，实际以音箱播报内容为准', { timeout: 15_000 })

/** Samples go on until they are stopped. Gives how many are playing. */
async function hearSamples({ page }: Phone) {
  // A handle keeps the array inside the page, where the audio elements live; a plain `evaluate`
  // would return a serialised copy that never changes. Call this before the first sample is
  // tapped, because only audio created afterwards is recorded.
  const made = await page.evaluateHandle(() => {
    const made: HTMLAudioElement[] = []
    // `extends Audio` is evaluated before the assignment takes place, so the subclass builds on
    // the browser's own class and not on itself.
    window.Audio = class extends Audio {
      constructor(url?: string) {
        super(url)
        this.loop = true
        made.push(this)
      }
    }
    return made
  })
  // Gives one entry per audio in order of creation. A sample counts as playing only once its time
  // has moved past 0, so [false, true] says that the first was stopped and the second is really
  // running.
  return () => made.evaluate((all) => all.map((audio) => !audio.paused && audio.currentTime > 0))
}

test('a voice pack is heard and switched to', async ({ phone, sandbox }) => {
  await openDevices(phone)
  await openSetting(phone, box, '语音包')
  const playing = await hearSamples(phone)
  await voice(phone, '四川话').getByLabel('试听').tap()
  await expect.poll(playing).toEqual([true])
  await voice(phone, '粤语').getByLabel('试听').tap()
  await expect.poll(playing).toEqual([false, true])

  // The second tap must be swallowed while the first is in progress, hence the single updateUseLg
  // further down.
  await tapTwice(choose(phone, '粤语'))
  await expect(phone.top).toContainText('切换中')
  await settled(phone)
  await expect(choose(phone, '粤语')).toHaveText('使用中')
  expect(await sent(sandbox, 'updateUseLg')).toHaveLength(1)
  await phone.back()
  await expect(row(phone, '语音包')).toContainText('粤语')
  expect(await playing()).toEqual([false, false])
})

test('a switch whose result is lost, or not waited for, is read again', async ({ phone, sandbox }) => {
  const count = async (path: string) => (await sent(sandbox, path)).length
  await openDevices(phone)
  await openSetting(phone, box, '语音包')
  await sandbox.fail({ path: '/equip/equipMerc/pushResult', kind: 'status' })
  await choose(phone, '粤语').tap()
  // One read came from opening the page and the second from the failed result query: the page asks
  // again what is in use instead of guessing.
  await expect.poll(() => count('getLgListInfo')).toBe(2)

  await choose(phone, '粤语').tap()
  await expect(phone.top).toContainText('切换中')
  // Leaving while the switch is still running must make the settings page read the device a second
  // time, or it could show the old voice.
  await go(phone, button(phone, '返回'))
  await expect.poll(() => count('getEquipDetailInfo')).toBe(2)
})

test('a box that refuses a voice pack says why, and keeps its own', async ({ phone }) => {
  await openDevices(phone)
  await openSetting(phone, drainedBox, '语音包')
  await choose(phone, '粤语').tap()
  await expect(phone.toast).toHaveText('音箱电量过低，请充电后重试')
  await expect(phone.top).not.toContainText('切换中')
  await expect(choose(phone, '标准女声')).toHaveText('使用中')
})

test('a marketing text is written, heard and used', async ({ phone, sandbox }) => {
  await openDevices(phone)
  await openSetting(phone, box, '营销播报')
  await go(phone, button(phone, '新增'))
  await button(phone, '确认').tap()
  await expect(phone.toast).toHaveText('请输入营销标题')
  await phone.top.getByLabel('营销播报内容').fill('今日特价')
  await phone.top.getByLabel('营销标题').fill('特价')
  await phone.top.getByRole('radio', { name: '快速' }).tap()
  await button(phone, '试听').tap()
  await tapTwice(button(phone, '确认'))
  await expect(phone.toast).toHaveText('新增成功')
  // during the pause after the success, in which the page itself takes no tap
  await phone.page.goBack()
  await phone.still()
  await choose(phone, '今日特价').tap()
  expect(await sent(sandbox, 'insertOrUpdateMarketing')).toMatchObject([
    { broadcastId: '', speed: '11', baseChar: '0' },
  ])
  // The text was tried out once before it was saved, and one deletion follows from that; the
  // double tap on the confirmation adds neither a second text nor a second deletion.
  expect(await sent(sandbox, 'deleteFile')).toHaveLength(1)

  await inDialog(phone, '使用').tap()
  await settled(phone)
  await expect(card(phone, '使用中')).toContainText('今日特价')
  await phone.back()
  await expect(row(phone, '营销播报')).toContainText('特价')
})

test('an offline box takes no text; one that has not come cannot be saved', async ({ phone, sandbox }) => {
  async function act(text: string, action: string) {
    await choose(phone, text).tap()
    await inDialog(phone, action).tap()
  }
  await openDevices(phone)
  await openSetting(phone, offlineBox, '营销播报')
  await act('会员日', '使用')
  await expect(phone.top.getByText('确认音箱处于开机状态后再进行重试')).toBeVisible()
  await inDialog(phone, '确认').tap()
  await act('欢迎语', '停止使用')
  await expect(card(phone, '使用中')).toHaveCount(0)
  await act('欢迎语', '删除')
  await expect(voice(phone, '欢迎语')).toHaveCount(0)

  await sandbox.fail({ path: '/equip/equipMerc/getUpdateInfo', kind: 'status' })
  await act('会员日', '编辑')
  await expect(phone.top).toContainText('加载失败')
  // With the old text not loaded there must be nothing to confirm, since saving now could replace
  // it with an empty form.
  await expect(button(phone, '确认')).toHaveCount(0)
  await button(phone, '重新加载').tap()
  await expect(phone.top.getByLabel('营销标题')).toHaveValue('会员日')
})

test('a wording holds at once, a dialect when the page is pulled down', async ({ phone }) => {
  await phone.signIn('13800000001')
  await phone.open(`v2/pages/workbenches/deviceManagement/broadcastSettings/broadcastSettings?serialNo=${box}`)
  await choose(phone, 'Tamsor付收款').tap()
  await expect(choose(phone, 'Tamsor付收款')).toHaveText('正在使用')
  await choose(phone, '粤语').tap()
  await inDialog(phone, '确认').tap()
  await expect(voice(phone, '粤语')).toContainText('正在切换')
  // The dialog and the loading notice have to be gone before the page is pulled, as either could
  // catch the gesture.
  await expect(phone.top.getByRole('dialog')).toHaveCount(0)
  await expect(phone.top.getByText('加载中')).toHaveCount(0)

  await pullDown(card(phone, '设置播报支付方式'))
  await expect(voice(phone, '粤语')).toContainText('正在使用')
})

test('a box is put on the Wi-Fi, at the second go by its own access point', async ({ phone, sandbox }) => {
  const { top, page } = phone
  // The characters &, =, # and the space have a meaning in a URL, and 密码 is not ASCII. If the
  // value were put into the query unencoded, it would be cut off or split, as at `a` before the &.
  const password = 'a&b=c #密码1'
  await phone.signIn('13800000001')
  // Makes the first go time out, which is what leads to the access point. `void` keeps the
  // assigned value from being sent back to the test.
  await page.evaluate(() => void (window.__phone!.wifi!.joins = false))
  await openTool(phone, '音箱配网')
  await go(phone, button(phone, '已确认上述操作'))
  await expect(top.getByLabel('名称')).toHaveValue('Shop-5G')
  await top.getByLabel('密码').fill('87654321')
  await button(phone, '完成').tap()
  await expect(top).toContainText('连接超时')
  await go(phone, button(phone, '完成'))
  await expect(top.getByLabel('密码')).toHaveValue('87654321')

  await go(phone, button(phone, '点击进入AP配网模式'))
  await go(phone, button(phone, '已确认上述操作'))
  await button(phone, '完成').tap()
  await expect(phone.toast).toHaveText('WiFi名称不能为空')
  await top.getByLabel('名称').fill('店里 2.4G')
  await top.getByLabel('密码').fill(password)
  // a box that joins may close its access point before it answers
  await sandbox.fail({ path: '/linkweb', kind: 'lost' })
  await button(phone, '完成').tap()
  await expect(top).toContainText('音箱可能已联网')
  await go(phone, button(phone, '重新设置'))

  // Listening starts before the tap, so the request cannot slip by unseen.
  const asked = page.waitForRequest(/linkweb/)
  await button(phone, '完成').tap()
  const { searchParams } = new URL((await asked).url())
  expect(Object.fromEntries(searchParams)).toEqual({ wifiname: '店里 2.4G', wifipasswd: password })
  await expect(top).toContainText('您现在可以使用语音播报收款啦')
  // The password must not stay in the arguments of the open pages. The pattern looks for it both
  // as typed and percent-encoded, %E5%AF%86 being 密 in UTF-8.
  expect(await page.evaluate(() => JSON.stringify(window.__pages.pages()))).not.toMatch(/密码1|%E5%AF%86/)
  await go(phone, button(phone, '完成'))
  await expect(top).toHaveAttribute('data-route', 'v2/pages/workbenches/workbenchIndex')

  // as in a browser
  await page.evaluate(() => void delete window.nativeShell!.plugins['qv-speakerBoxLink'])
  await go(phone, top.getByText('音箱配网', { exact: true }))
  await expect(top).toContainText('请在手机App中为音箱设置Wi-Fi')
})

test('on Android the networks around are offered, once the place may be read', async ({ phone }) => {
  const { top, page } = phone
  // Replaces the whole `permissions` object, so any other permission set there is dropped. 0 leads
  // to the refusal below and 1 to the list of networks.
  const allowPlace = (location: 0 | 1) =>
    page.evaluate((location) => void Object.assign(window.__phone!, { permissions: { location } }), location)
  await page.goto('/?os=android')
  await phone.still()
  await phone.signIn('13800000001')
  await phone.open('pages/workbenches/deviceManagement/voiceNetConfig/wifi?ISAP=true')
  await allowPlace(0)
  await button(phone, '附近Wi-Fi').tap()
  await expect(phone.toast).toHaveText('权限被拒绝')

  await allowPlace(1)
  await button(phone, '附近Wi-Fi').tap()
  await expect(inDialog(phone, '访客网络')).toBeVisible()
  // Going back must close the dialog and leave the page open; the next tap on the same button
  // depends on it.
  await phone.back()
  await expect(top.getByRole('dialog')).toHaveCount(0)
  await button(phone, '附近Wi-Fi').tap()
  await inDialog(phone, '访客网络').tap()
  await expect(top.getByLabel('名称')).toHaveValue('访客网络')
  await expect(top.getByRole('dialog')).toHaveCount(0)
})
