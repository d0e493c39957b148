/*
 * Runs picking, storing, reading, saving and scanning of photos and codes against a faked platform
 * and backend. A test queues the bodies that the backend will answer with, calls the function, and
 * then looks at the result, the toast or the requests sent. Tokens are numbered as they are handed
 * out, which shows what token a request carried. The setup before each test empties the queue,
 * restarts the numbering and drops the stored token, so the order of the tests does not matter to
 * them.
 */
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { Api } from '@/core/api'
import { clock } from '@/core/clock'
import { deviceUtils } from '@/platform/device'
import { feedback } from '@/platform/feedback'
import { http } from '@/platform/http'
import * as images from '@/platform/images'
import { pauses } from '@/platform/pages/pauseTaps'
import { dropNfsToken, getNfsToken } from './fileToken'
import { ImageLoadQueue } from './imageQueue'
import { photoAddress } from './photoAddress'
import PhotoTile from './PhotoTile.vue'
import { pickSingleImage } from './pickPhoto'
import { cleanOcrResult, parseValidityPeriod, readPhoto, requestOcr } from './readPhoto'
import { savePicture } from './savePicture'
import { scanText } from './scanText'
import { storePhoto, uploadByFileToken } from './storePhoto'

/** the tokens that the backend gives: t1, t2 … */
let tokens = 0
/**
 * The 60 is a span in seconds; `getNfsToken` adds it to the present time and stores the end.
 */
const backend = vi.fn(async () => ({
  data: { accessToken: `t${++tokens}`, serviceUrl: 'http://files', expireTime: '60' },
}))
/**
 * Taken from the front, one for a post, so they must be pushed in the order of the requests.
 */
const answers: object[] = []
const post = vi.spyOn(http, 'post')

beforeEach(() => {
  vi.clearAllMocks()
  vi.useFakeTimers()
  Object.assign(feedback, { $toastText: '' })
  // A length of 0 empties the constant array in place, and the same 0 restarts the numbering.
  tokens = answers.length = 0
  dropNfsToken()
  vi.spyOn(Api.request, 'useReqGetNfsAccessToken').mockReturnValue({ runAsync: backend } as never)
  vi.spyOn(images, 'readFile').mockImplementation(async () => new Blob(['photo']))
  vi.spyOn(images, 'writeJpg').mockImplementation(async (path, quality) => `${path} as jpg ${quality}`)
  post.mockImplementation(async () => ({ status: 200, text: JSON.stringify(answers.shift()) }) as never)
})
afterEach(() => {
  vi.useRealTimers()
  clock.set()
})

// The sizes lie on both sides of the steps: 1000 KB stays as it is and 1001 gets 95, 2999 gets 95
// and 3000 gets 90, 8000 gets 80 and 8001 gets 70. The heic photo is small, but its ending forces
// a conversion, at 100.
test.each([
  [1000, 'a.PNG', 'a.PNG'],
  [1001, 'a.png', 'a.png as jpg 95'],
  [2999, 'a.jpg', 'a.jpg as jpg 95'],
  [3000, 'a.jpeg', 'a.jpeg as jpg 90'],
  [5000, 'a.jpg', 'a.jpg as jpg 80'],
  [8000, 'a.jpg', 'a.jpg as jpg 80'],
  [8001, 'a.jpg', 'a.jpg as jpg 70'],
  [200, 'a.heic', 'a.heic as jpg 100'],
])('a picked photo of %i KB, %s: %s', async (size, path, picked) => {
  // The platform reports bytes, and `pickSingleImage` divides by 1024 to get KB again.
  const tempFiles = [{ path, size: size * 1024 }]
  vi.spyOn(deviceUtils, 'chooseImage').mockImplementation(
    ({ success }) => void success!({ tempFiles, tempFilePaths: [path] }),
  )
  expect(await pickSingleImage()).toBe(picked)
})

test('a photo that cannot be made smaller is not picked, and a refused permission opens no album', async () => {
  const choose = vi.spyOn(deviceUtils, 'chooseImage')
  // Even at one byte a heic file has to be converted, so the failing `writeJpg` is reached.
  choose.mockImplementation(
    ({ success }) => void success!({ tempFiles: [{ path: 'a.heic', size: 1 }], tempFilePaths: [] }),
  )
  vi.spyOn(images, 'writeJpg').mockRejectedValue(new Error())
  await expect(pickSingleImage()).rejects.toThrow('压缩图片失败')
  expect(feedback.$toastText).toBe('压缩图片失败')

  // Forgets the call made above, so that the last check counts only what follows the refusal.
  choose.mockClear()
  const check = vi.spyOn(deviceUtils, 'checkPermission').mockImplementation(({ fail }) => fail!('refused'))
  await expect(pickSingleImage()).rejects.toThrow('取消选择图片')
  expect(await scanText()).toBeUndefined()
  expect(await savePicture('a.png')).toBe(false)
  expect(choose).not.toHaveBeenCalled()
  // Clearing mocks before a test keeps their implementations, so the refusal has to be taken back
  // here.
  check.mockRestore()
})

test('a tap asks for a photo and holds off a second, and a read-only tile asks for none', async () => {
  const tile = mount(PhotoTile)
  await tile.get('.frame').trigger('click')
  expect(tile.emitted('tap')).toHaveLength(1)
  expect(pauses.value).toBe(1)
  const readOnly = mount(PhotoTile, { props: { disabled: true } })
  await readOnly.get('.frame').trigger('click')
  expect(readOnly.emitted('tap')).toBeUndefined()
})

test('a token of the file service serves to its last second', async () => {
  const start = Date.parse('2026-03-01T12:00:00+08:00')
  clock.set(start)
  expect(await getNfsToken()).toEqual({ token: 't1', service: 'http://files' })
  // Exactly at the end the token still serves, since only a later time counts as expired; one
  // second more brings t2.
  clock.set(start + 60_000)
  expect(await getNfsToken()).toMatchObject({ token: 't1' })
  clock.set(start + 61_000)
  expect(await getNfsToken()).toMatchObject({ token: 't2' })
  // The token t2 would still be valid, and the failing backend would not be asked.
  dropNfsToken()
  backend.mockRejectedValueOnce(new Error('network'))
  await expect(getNfsToken()).rejects.toThrow('获取token失败')
})

test('a refused token is replaced once, and only once', async () => {
  const refused = { code: '210101' }
  const stored = { filePath: 'a/1.jpg', httpFilePath: 'http://files/a/1.jpg' }
  const usedTokens = () => post.mock.calls.map(([, o]) => o!.headers!.Accesstoken)

  // The refusal answers the post with t1, and the second body answers the repeated post with t2.
  answers.push(refused, { code: '000000', data: stored })
  expect(await storePhoto('blob:1#a.jpg')).toEqual(stored)
  expect(usedTokens()).toEqual(['t1', 't2'])
  answers.push(refused, refused)
  await expect(uploadByFileToken({ file: 'blob:1', filePathCode: '02' })).rejects.toEqual(refused)
  // The calls of the first upload are still counted: two posts for each of the two uploads.
  expect(usedTokens()).toHaveLength(4)
})

// A success code without a stored file in its data counts as a failure, too, and so does an answer
// without any text.
test.each([[{ code: '000000', data: {} }], [{ code: '000000' }], [{ code: '999999' }], [undefined]])(
  'the user hears of an upload answered with %j',
  async (answer) => {
    answers.push(answer as object)
    expect(await storePhoto('blob:1')).toBeUndefined()
    expect(feedback.$toastText).toBe('图片上传失败')
  },
)

test('text recognition gets a stored file, or the picture without its header', async () => {
  const sent = () => JSON.parse(post.mock.lastCall![1]!.body as string)
  // One body for each of the three requests below; the empty data of the second makes `readPhoto`
  // return undefined.
  answers.push({ data: { cardNumber: '6222 0240 0012' } }, { data: {} }, {})
  expect(await readPhoto('bank', 'a/1.jpg')).toEqual({ cardNumber: '622202400012' })
  expect(post.mock.lastCall![0]).toBe('http://files/ocr/bankCard')
  expect(sent()).toEqual({ filePath: 'a/1.jpg' })
  expect(await readPhoto('idCard', 'a/1.jpg', { idCardType: '1' })).toBeUndefined()

  const picture = { type: 'company', imagePath: 'data:image/png;base64,AAAA' } as const
  // The params are spread last into the body, so "mine" replaces the file name that would
  // otherwise be random.
  await requestOcr({ ...picture, saveFile: '0', params: { fileName: 'mine' } })
  expect(sent()).toEqual({ saveFile: '0', filePathCode: '02', fileName: 'mine', photoBase64: 'AAAA' })

  post.mockClear()
  expect(await requestOcr({ ...picture, imagePath: '' })).toBeUndefined()
  expect(await requestOcr({ ...picture, type: 'passport' as never })).toBeUndefined()
  expect(post).not.toHaveBeenCalled()
})

test('only the blanks of names and numbers go', () => {
  const fields = { companyName: '深圳 市', creditCode: '91 44', address: '科苑路 15号' }
  expect(cleanOcrResult(fields, 'company')).toEqual({ ...fields, companyName: '深圳市', creditCode: '9144' })
  // The fields are copied before cleaning, yet missing fields must come back as undefined and not
  // as an empty object.
  expect(cleanOcrResult(undefined, 'bank')).toBeUndefined()
})

// 30 February does not roll over into March but gives an empty text. Without a hyphen there is no
// end, which becomes empty as well, while an empty text gives no dates at all.
test.each([
  ['2020.01.01-长期', { finalStartTime: '20200101', finalEndTime: '22000101' }],
  ['2016.03.08-2036.03.08', { finalStartTime: '20160308', finalEndTime: '20360308' }],
  ['2016.02.30', { finalStartTime: '', finalEndTime: '' }],
  ['', {}],
])('the validity %s', (text, dates) => expect(parseValidityPeriod(text)).toEqual(dates))

// The third photo contains "http" but neither colon nor dot, and so it is Base64 text.
test.each([
  ['https://files/a.jpg', 'https://files/a.jpg'],
  ['blob:https://app/1', 'blob:https://app/1'],
  ['/9j/httpAAA', 'data:image/jpeg;base64,/9j/httpAAA'],
  ['', ''],
])('the photo %s', (photo, address) => expect(photoAddress(photo)).toBe(address))

test('pictures are converted one after another, past one that fails', async () => {
  const begun: string[] = []
  // A read stays open until its function here is called, with false for a failure, so the test
  // decides when the queue moves on.
  const goOn: ((ok: boolean) => void)[] = []
  vi.spyOn(images, 'readFile').mockImplementation((path) => {
    begun.push(path)
    return new Promise((yes, no) => goOn.push((ok) => (ok ? yes(new Blob(['x'])) : no(new Error()))))
  })
  vi.useRealTimers()
  const queue = ImageLoadQueue.getInstance()
  // The failures are caught at once, for the second picture is rejected before the test awaits it.
  const [first, second, third] = ['1', '2', '3'].map((path) => queue.add(path).catch(() => 'failed'))
  const next = (n: number) => vi.waitUntil(() => goOn.length === n)
  await next(1)
  goOn[0]!(true)
  // The blob has no type of its own, so the default png is used; "eA==" is "x" in Base64.
  expect(await first).toBe('data:image/png;base64,eA==')
  await next(2)
  // The third was added together with the others, but its read waits until the second has settled.
  expect(begun).toEqual(['1', '2'])
  goOn[1]!(false)
  expect(await second).toBe('failed')
  await next(3)
  goOn[2]!(true)
  expect(await third).toMatch(/^data:/)
})

test('a scanned code has no blanks, and none at all is told where the page wants it', async () => {
  const scan = vi.spyOn(deviceUtils, 'scanCode')
  scan.mockImplementation(({ success }) => void success!({ result: ' SN 01\n' }))
  expect([await scanText(), await scanText({ exact: true })]).toEqual(['SN01', ' SN 01\n'])
  scan.mockImplementation(({ fail }) => void fail!({ errMsg: 'cancel' }))
  // The elements are evaluated in order, so the toast is read after the scan has ended.
  expect([await scanText(), feedback.$toastText]).toEqual([undefined, ''])
  expect([await scanText({ failed: '扫码失败' }), feedback.$toastText]).toEqual([undefined, '扫码失败'])
})
