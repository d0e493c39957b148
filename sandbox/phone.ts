import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { sm2 } from 'sm-crypto-v2'
import type { Fields, Pager } from './answers.ts'
import { serveSandbox } from './doors.ts'
import keys from './keys.json' with { type: 'json' }
import { des, md5, sm4Ecb } from './protocols/ciphers.ts'
import { signature } from './protocols/currentApi.ts'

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

/** The sandbox on a free port, and a phone that calls it with Node's own ciphers: for tests of handlers. */
export async function openSandbox() {
  const server = createServer((request, response) => void serveSandbox(request, response))
  await new Promise<void>((listening) => server.listen(0, listening))
  const origin = `http://localhost:${(server.address() as AddressInfo).port}`
  let token = ''

  async function post(path: string, envelope: Fields, backend = keys.api) {
    const response = await fetch(`${origin}/sandbox/api${path}?traceId=20260101120000000123456`, {
      method: 'POST',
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

  return {
    origin,
    post,
    call,
    async signIn(loginName: string, password = 'Abc12345', more: Fields = {}) {
      const answer = await call('/login/authAppLogin', { loginName, userPassword: des.encrypt(password), ...more })
      if (answer.code === '000000') token = answer.data.token
      return answer
    },
    async control(name: string, p?: Fields) {
      const response = await fetch(`${origin}/__sandbox/${name}`, p && { method: 'POST', body: JSON.stringify(p) })
      return response.json()
    },
    close: () => server.close(),
  }
}
