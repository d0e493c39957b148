/*
 * Plays the opening of withdrawal through its mounted pages, on the simulator and a faked backend,
 * and checks which pages are left on the stack. beginAt brings the app to the face check, from the
 * handover or the list and, if wanted, by way of a failed appeal. One test then finishes the
 * opening and the other sends an appeal; both must end where the start demands.
 */
import { mount } from '@vue/test-utils'
import { beforeAll, expect, test, vi } from 'vitest'
import { h } from 'vue'
import { fakeBackend } from '@/core/api/fakeBackend'
import QVquorelPage from '@/kit/chrome/QVquorelPage.vue'
import { installGlobals } from '@/kit/globals'
import { seen } from '@/kit/testPage'
import { deviceUtils } from '@/platform/device'
import { app, pages, startPages } from '@/platform/pages'
import PageHost from '@/platform/pages/PageHost.vue'
import '@/platform/simulator'
import { setSettleRefs } from '../settleRefs'
import AppealPage from './AppealPage.vue'
import OpenResultPage from './OpenResultPage.vue'
import WithdrawAuthPage from './WithdrawAuthPage.vue'

const handover = 'pages/workbenches/shift/index'
const list = 'v2/pages/workbenches/settle/index'
const auth = 'v2/pages/workbenches/settle/withDrawAuth'
const result = 'v2/pages/workbenches/settle/openWithdrawResult'
const appeal = 'v2/pages/workbenches/settle/appealCommit'
const withdraw = 'v2/pages/workbenches/settle/withdraw'

// Host and page table are set up once for all cases; app.relaunch gives each a fresh stack.
beforeAll(() => {
  mount(PageHost, { attachTo: document.body, global: { plugins: [installGlobals] } })
  const blank = () => h(QVquorelPage)
  // These three need only stand on the stack, so an empty page will do.
  const blanks = { [handover]: blank, [list]: blank, [withdraw]: blank }
  const views = { [auth]: WithdrawAuthPage, [appeal]: AppealPage, [result]: OpenResultPage, ...blanks }
  startPages(Object.entries(views).map(([path, view]) => ({ path, load: async () => ({ default: view }) })))
})

/**
 * Tries again until the look gives something truthy, and returns that; after ten seconds it
 * throws. So tap can name a text that is not on screen yet.
 */
const soon = <T>(look: () => T) => vi.waitUntil(look, { timeout: 10_000 })
const tap = async (text: string) => (await soon(() => seen(text))).click()
/**
 * The routes are read anew until the matcher agrees, which gives a navigation under way time to
 * finish.
 */
const stack = () => expect.poll(() => pages().map(({ route }) => route), { timeout: 10_000 })

/**
 * The backend is faked before the first page opens, and the refs are set before the page under
 * test does. Their second argument is true for a start at the handover.
 */
async function beginAt(start: typeof handover | typeof list, hasFailed = false) {
  fakeBackend(() => ({ code: '000000', data: { authResult: '1' } }))
  await app.relaunch(start)
  setSettleRefs({ custId: '1' }, start === handover)
  await app.open(hasFailed ? result : auth, { query: { status: 'appealFailed' } })
  // After a failed appeal one more tap leads from the result page to the button that the other
  // cases meet at once.
  if (hasFailed) await tap('重录人脸')
  await tap('验证身份并开启')
}

// From the handover 去提现 ends on the handover itself; from the list it puts the withdraw page on
// top. The pages of the opening must be gone in either case, a failed appeal included.
test.each([
  [handover, false, [handover]],
  [list, false, [list, withdraw]],
  [list, true, [list, withdraw]],
] as const)('去提现 after an opening that began at %s, after a failed appeal: %s', async (start, hasFailed, left) => {
  await beginAt(start, hasFailed)
  document.querySelector<HTMLElement>('[data-top] [role=checkbox]')!.click()
  await tap('开始人脸识别')
  await tap('去提现')
  await stack().toEqual(left)
})

test.each([handover, list] as const)('an appeal returns to %s, where the opening began', async (start) => {
  // Picking, reading and compressing the picture answer at once, so no camera or file is needed;
  // AAAA stands for the encoded image.
  vi.spyOn(deviceUtils, 'chooseImage').mockImplementation(
    (o) => void o.success?.({ tempFilePaths: ['face.png'], tempFiles: [] }),
  )
  vi.spyOn(deviceUtils, 'tempFileToBase64').mockImplementation((o) => void o.success?.('AAAA'))
  vi.spyOn(deviceUtils, 'imageCompressWithBase64').mockImplementation(async (picture, o) => o.success?.(picture))
  await beginAt(start)
  await app.open(appeal)
  document.querySelector<HTMLElement>('[data-top] figure button')!.click()
  // The picture arrives through callbacks, so the form is sent only after an image ending in that
  // text is shown.
  await soon(() => document.querySelector('[data-top] img[src$=AAAA]'))
  await tap('提交')
  await tap('确认')
  // The face check and the appeal must both have left the stack, with no withdraw page added.
  await stack().toEqual([start])
})
