import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { sm2 } from 'sm-crypto-v2'
import { afterAll, beforeAll, beforeEach } from 'vitest'
import type { Fields, Pager } from './answers.ts'
import { serveSandbox } from './doors.ts'
import keys from './keys.json' with { type: 'json' }
import { des, md5, sm3, sm4Cbc, sm4Ecb } from './protocols/ciphers.ts'
import { signature } from './protocols/currentApi.ts'
import { testStart } from './time.ts'

interface Heard {
  code: string
  msg: string
  // eslint-disable-next-line @typescript-eslint/no-explicit-any -- each test knows what it asked for
  data?: any
  pager?: Pager
  sensitiveData?: { sensitiveName: string; secretValue: string }
}

const publicKey = (of: { privateKey: string }) => sm2.getPublicKeyFromPrivateKey(of.privateKey)

const key = md5('a phone')

/** A call of the older API as it travels; the fields are plain texts. */
function oldBody(params: Fields) {
  const { privateKey, signText, request } = keys.oldApi
  const wrap = (hex: string) => encodeURIComponent(btoa(Buffer.from(hex).toString('hex')))
  const text = Object.entries(params)
    .map((field) => field.join('='))
    .join('&')
  const signed = `${text}&sign=${sm3(text + signText).toUpperCase()}`
  const encryKey = sm2.doEncrypt(key, sm2.getPublicKeyFromPrivateKey(privateKey), 1, { asn1: true })
  const sText = sm4Cbc.encrypt(signed, key.slice(0, 30) + request.keyEnd, request.iv)
  return new URLSearchParams({ sText: wrap(sText), encryKey: wrap(encryKey) })
}

export const code = async (answer: Promise<{ code: string }>) => (await answer).code

/** How each test begins. */
interface Start {
  /** who is signed in */
  account?: string
  now?: string
  /** the tests change nothing, so one set of data serves them all */
  onlyReads?: boolean
}

/** The sandbox on a free port, fresh for each test of the file, and a phone that calls it with Node's own ciphers. */
export async function openSandbox({ account, now = testStart, onlyReads }: Start = {}) {
  // a connection that the server closes for being idle may be in use again at that very moment
  const server = createServer({ keepAliveTimeout: 0 }, (request, response) => void serveSandbox(request, response))
  await new Promise<void>((listening) => server.listen(0, listening))
  const origin = `http://localhost:${(server.address() as AddressInfo).port}`
  let token = ''
  let oldToken = ''

  let count = 0
  /** the last request once more, as a browser sends it by itself */
  let repeat: () => Promise<Response>
  function send(address: string, init: RequestInit) {
    const url = `${origin}/sandbox/${address}?traceId=${String(++count).padStart(23, '0')}`
    repeat = () => fetch(url, { method: 'POST', ...init })
    return repeat()
  }

  async function post(path: string, envelope: Fields, backend = keys.api) {
    const response = await send(`api${path}`, {
      headers: { key: `04${sm2.doEncrypt(key, publicKey(backend), 1)}`, authorization: token, opermenu: 'pages/test' },
      body: JSON.stringify({ data: sm4Ecb.encrypt(JSON.stringify(envelope), key) }),
    })
    const text = await response.text()
    return response.ok ? (JSON.parse(sm4Ecb.decrypt(text, key)) as Heard) : response.status
  }

  const call = async (path: string, reqObject: Fields = {}) => {
    const envelope = { mobUuid: 'a phone', platFormCode: '10', reqObject }
    return (await post(path, { ...envelope, sign: signature(envelope) })) as Heard
  }

  /** A code of the older API: its answer has all fields at the top, RSPCOD and RSPMSG among them. */
  async function gm(code: string, params: Fields = {}) {
    const body = oldBody({ FREE_LOGIN_TOKEN: oldToken, ...params })
    const response = await send(`mobzPay/${code}.gm`, { body })
    const { key, iv } = keys.oldApi.answer
    return JSON.parse(sm4Cbc.decrypt(await response.text(), key, iv)) as Fields
  }

  const phone = {
    origin,
    post,
    call,
    gm,
    repeat: () => repeat(),
    data: async (path: string, p?: Fields) => (await call(path, p)).data,
    async signIn(loginName: string, password = 'Abc12345', more: Fields = {}) {
      const answer = await call('/login/authAppLogin', { loginName, userPassword: des.encrypt(password), ...more })
      if (answer.code === '000000') {
        token = answer.data.token
        oldToken = JSON.parse(answer.data.oldJsonString).FREE_LOGIN_TOKEN
      }
      return answer
    },
    async control(name: string, p?: Fields) {
      const response = await fetch(`${origin}/__sandbox/${name}`, p && { method: 'POST', body: JSON.stringify(p) })
      return response.json()
    },
    reset: (): Promise<void> => phone.control('reset', { now }),
  }

  const before = onlyReads ? beforeAll : beforeEach
  before(async () => {
    await phone.reset()
    if (account) await phone.signIn(account)
  })
  afterAll(() => void server.close())
  return phone
}
