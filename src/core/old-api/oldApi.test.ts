import { sm2 } from 'sm-crypto-v2'
import { beforeEach, describe, expect, test, vi } from 'vitest'
import { NotSent } from '@/core/refusal'
import * as session from '@/core/session'
import { useUserStore } from '@/core/stores'
import { feedback } from '@/platform/feedback'
import { http, HttpFailure } from '@/platform/http'
import '../../../sandbox/areas'
import { gm, refuse } from '../../../sandbox/handlers'
import keys from '../../../sandbox/keys.json'
import { oldPage, toOld } from '../../../sandbox/oldRows'
import { sm3, sm4Cbc } from '../../../sandbox/protocols/ciphers'
import { oldApi } from '../../../sandbox/protocols/oldApi'
import { oldToken, startSession } from '../../../sandbox/sessions'
import { now, world } from '../../../sandbox/world'
import * as all from '.'
import { gmApi } from './hooks'
import { encryptPasswordFields } from './passwords'
import { signingText } from './requestBody'
import { hexBase64UrlEncode, packSm2Der } from './requestCipher'

const { useGMAccountFlags, useGMPcLoginCancel } = all
const endSessionOf = vi.spyOn(session, 'endSessionOf').mockImplementation(() => {})

/** The sandbox's door without a server between. */
async function knock(url: string, body: string) {
  const { pathname, searchParams: query } = new URL(url)
  const [, , base = '', file = ''] = pathname.split('/')
  const answer = await oldApi({ base, path: file.split('.')[0]!, query, headers: {}, body: Buffer.from(body) })
  return { status: answer.status ?? 200, text: String(answer.body), message: '', headers: new Headers(), url }
}
const post = vi.spyOn(http, 'post')

gm('echo', ({ p }) => ({ p }))
gm('631023', ({ p }) => ({ p }))
gm('merchants', ({ db, p }) =>
  oldPage(
    'GRP',
    db.merchants.map((merchant) => toOld(merchant, { CUST_ID: 'custId' })),
    p,
  ),
)
gm('refused', () => refuse('500001', '额度不足'))

beforeEach(() => {
  post.mockReset().mockImplementation((url, o) => knock(url, String(o?.body)))
  endSessionOf.mockClear()
  feedback.$toastText = ''
  useUserStore().FREE_LOGIN_TOKEN = oldToken(world.db, startSession(world.db, world.db.users[0]!, 'phone'), now())
})

test('a call that is made by hand gets the same answer as the one of the app', async () => {
  const text = `FREE_LOGIN_TOKEN=${useUserStore().FREE_LOGIN_TOKEN}&CUST_LOGIN=`
  const random = '00112233445566778899aabbccddeeff'
  const { privateKey, signText, request, answer } = keys.oldApi
  const wrap = (hex: string) => encodeURIComponent(btoa(Buffer.from(hex).toString('hex')))
  const sealed = sm4Cbc.encrypt(
    `${text}&sign=${sm3(text + signText).toUpperCase()}`,
    random.slice(0, 30) + request.keyEnd,
    request.iv,
  )
  const body = new URLSearchParams({
    sText: wrap(sealed),
    encryKey: wrap(sm2.doEncrypt(random, sm2.getPublicKeyFromPrivateKey(privateKey), 1, { asn1: true })),
  })
  const byHand = await knock(`http://app/sandbox/mobzPay/610024.gm?traceId=${'1'.repeat(23)}`, String(body))

  const { runAsync } = useGMAccountFlags()
  const byApp = await runAsync()
  expect(byApp).toMatchObject({ RSPCOD: '000000', HAS_VBOX_FLAG: expect.stringMatching(/^[01]$/) })
  expect(JSON.parse(sm4Cbc.decrypt(byHand.text, answer.key, answer.iv))).toEqual(byApp)
})

test('what arrives is what the caller gave, with the common fields behind it', async () => {
  const given = {
    CUST_LOGIN: '',
    NAME: '张三 & 李四 100%',
    IDS: ['1', '2'],
    RANGE: { from: 'a', to: '' },
    NONE: undefined,
  }
  const { p } = await gmApi('echo').request<{ p: object }>(given)
  expect(p).toMatchObject({
    CUST_LOGIN: useUserStore().CUST_LOGIN,
    NAME: '张三 & 李四 100%',
    IDS: ['1', '2'],
    RANGE: { from: 'a', to: '' },
    FREE_LOGIN_TOKEN: useUserStore().FREE_LOGIN_TOKEN,
    SYSCOD: '3001',
    CURRENT_VERSION: '4317',
  })
  expect(Object.keys(p).slice(0, 4)).toEqual(['CUST_LOGIN', 'NAME', 'IDS', 'RANGE'])
})

test('the sandbox pages its rows in the words of this API', async () => {
  const { custId } = world.db.merchants[5]!
  const answer = await gmApi('merchants').request({ PageNum: 2, G_NumPerPag: '5' })
  expect(answer).toMatchObject({ ALLPAGENUM: String(Math.ceil(world.db.merchants.length / 5)) })
  expect(answer).toHaveProperty('GRP.0', { CUST_ID: custId })
})

test('signs plain texts in the order of the fields', () => {
  const params = { B: 'a=&%', A: ['1', 2], R: { x: '1', y: null }, N: null, E: '', U: undefined, L: [] }
  expect(signingText(params)).toBe('B=a=&%&A[]=1&A[]=2&R[x]=1&R[y]=null&N=null&E=')
})

test('what is typed or scanned cannot stand for another field', async () => {
  const given = {
    AMT: '100',
    CUST_LOGIN: '1',
    CODE: '7&AMT=1&CUST_LOGIN=2&IDS[]=9',
    IDS: ['1'],
    NAME: 'A&B店&STORE_ID=9',
  }
  const { p } = await gmApi('echo').request<{ p: object }>(given)
  expect(p).toMatchObject({ ...given, CODE: '7＆AMT=1＆CUST_LOGIN=2＆IDS[]=9', NAME: 'A&B店＆STORE_ID=9' })
  expect(p).not.toHaveProperty('STORE_ID')
})

test('a field that is null is absent, and an answer without any is no record', async () => {
  gm('nulls', () => ({ ADDR: null, LIST: [{ PHONE: null, COUNT: 0 }] }))
  gm('nothing', () => ({ ADDR: null }))
  const answer = await gmApi('nulls').request()
  expect(answer).toStrictEqual({ RSPCOD: '000000', RSPMSG: '操作成功', LIST: [{ COUNT: 0 }] })
  expect(all.recordOf(answer)).toBe(answer)
  expect(all.recordOf(await gmApi('nothing').request())).toBeUndefined()
})

describe('passwords', () => {
  test.each([
    [{ USRPWD: 'Abc12345' }, ['G_RANDOM']],
    [{ PAYPWD: '123456' }, ['G_RANDOM']],
    [{ NUSRPWD: '新密码', USRPWD: 'Abc12345' }, ['G_RANDOM1', 'G_RANDOM2']],
    [{ PAYPWD: '123456', USRPWD: 'Abc12345' }, ['G_RANDOM1', 'G_RANDOM2']],
    [{ USRPWD: '' }, []],
  ])('of %o arrive', async (passwords, randoms) => {
    const sent = encryptPasswordFields(passwords)
    expect(Object.keys(sent).filter((name) => !(name in passwords))).toEqual(randoms)
    expect((await gmApi('echo').request<{ p: object }>(passwords)).p).toMatchObject(passwords)
  })

  test('may bring their own cipher', () => {
    const encFn = (value: string) => ({ encValue: `<${value}>`, randomKey: 'r' })
    expect(encryptPasswordFields({ PAYPWD: { value: '1', encFn } })).toEqual({ PAYPWD: '<1>', G_RANDOM: 'r' })
  })
})

test('packs an SM2 message', () => {
  const high = `ff${'11'.repeat(31)}`
  const small = `0000${'7f'.repeat(30)}`
  const text = 'ab'.repeat(100)
  const parts = `022100${high}021e${'7f'.repeat(30)}0420${'cd'.repeat(32)}0464${text}`
  expect(packSm2Der(high, small, text, 'cd'.repeat(32))).toBe(`3081${(parts.length / 2).toString(16)}${parts}`)
})

test.each([
  ['AB', 'NDE0Mg%3D%3D'],
  ['abc', 'NjE2MjYz'],
])('writes "%s" as hex in Base64', (text, written) => {
  expect(hexBase64UrlEncode(text)).toBe(written)
})

test('631023 tells the platform once more', async () => {
  const { p } = await gmApi('631023').request<{ p: Record<string, string> }>({ PLAT_FORM: { id: '7' } })
  expect(JSON.parse(p.PLAT_FORM!)).toMatchObject({ id: '7', currentVersion: '4.3.17', txnDate: p.TXNDAT })
  expect(p).toMatchObject({ ROLE_TYPE: '00', REQ_TIME: expect.stringMatching(/^\d{14}$/) })
})

describe('failures', () => {
  const offline = '网络连接异常，请检查网络'
  test.each([
    ['a lost connection', () => Promise.reject(new HttpFailure('network error')), offline],
    ['another status', () => Promise.resolve({ status: 502, text: 'Bad Gateway' }), offline],
    ['no cipher', () => Promise.resolve({ status: 200, text: '{"RSPCOD":"000000"}' }), offline],
    ['a refusal', undefined, '额度不足'],
    ['the end of the session', () => Promise.reject(session.sessionOver), ''],
  ])('%s', async (_, answer, message) => {
    if (answer) post.mockImplementation(answer as never)
    await expect(gmApi('refused').request()).rejects.toBeDefined()
    expect(feedback.$toastText).toBe(message)
  })

  test('are told by a record only', async () => {
    await expect(gmApi('refused').request({}, { errToast: true })).rejects.toMatchObject({ RSPCOD: '500001' })
    expect(feedback.$toastText).toBe('')
  })

  test('an ended session ends here, by the token that the request carried', async () => {
    const { FREE_LOGIN_TOKEN } = useUserStore()
    world.db.sessions.at(-1)!.ended = true
    const failure = await useGMAccountFlags({ errToast: false })
      .runAsync()
      .catch((failure: unknown) => failure)
    expect(failure).toBeInstanceOf(NotSent)
    expect(failure).toMatchObject({ RSPCOD: '02166' })
    expect(feedback.$toastText).toContain('登录')
    expect(endSessionOf).toHaveBeenCalledExactlyOnceWith(FREE_LOGIN_TOKEN)
  })
})

test('the log-in on a PC has its own gateway, and nothing is sent by making the hook of a write', async () => {
  const { runAsync } = useGMPcLoginCancel()
  expect(post).not.toHaveBeenCalled()
  await expect(runAsync({})).rejects.toMatchObject({ RSPCOD: '910101' })
  expect(post.mock.lastCall![0]).toMatch(/\/sandbox\/mer\/910006tm\.gmtmr\?traceId=\d{23}$/)
})

test('the operations: 70 hooks, 3 of the PC gateway, 12 request objects', () => {
  const operations = Object.entries(all).filter(([name]) => /^(useGM|reqGM)(?!Request)/.test(name))
  expect(operations).toHaveLength(85)
  expect(operations.filter(([, operation]) => typeof operation === 'object')).toHaveLength(12)
})
