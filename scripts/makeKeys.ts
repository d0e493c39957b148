/**
 * Makes fresh development keys: what the app needs goes to `.env.mock`, what only the backend knows to
 * `sandbox/keys.json`. What phones have stored under the old keys cannot be read afterwards.
 */
import { randomBytes, randomInt } from 'node:crypto'
import { readFileSync, writeFileSync } from 'node:fs'
import { sm2 } from 'sm-crypto-v2'

const LETTERS = [...'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789']

/**
 * Two characters a byte: `hex(16)` gives 32.
 */
const hex = (bytes: number) => randomBytes(bytes).toString('hex')
const letters = (length: number) => Array.from({ length }, () => LETTERS[randomInt(LETTERS.length)]).join('')

/**
 * Each character gets a random 48-bit number and the list is sorted by these. The characters must
 * be distinct, since they are the keys of the map.
 */
function shuffled(characters: string[]) {
  const order = new Map(characters.map((c) => [c, randomBytes(6).readUIntBE(0, 6)]))
  return [...characters].sort((a, b) => order.get(a)! - order.get(b)!).join('')
}

/** sixteen digits that add up to 71: a key of 32 characters then lies scrambled in 174 */
function makeSteps() {
  const digits = Array<number>(16).fill(0)
  for (let left = 71; left > 0;) {
    const place = randomInt(16)
    // A place that already holds 9 is passed over without lowering `left`, so each place stays a
    // single digit and `scramble` can read the steps by position. Sixteen places hold up to 144,
    // so 71 always fits.
    if (digits[place]! < 9) {
      digits[place]!++
      left--
    }
  }
  return digits.join('')
}

const makeTables = () => ({
  steps: makeSteps(),
  first: shuffled(LETTERS).slice(0, 16),
  second: shuffled(LETTERS).slice(0, 16),
  output: shuffled([...'0123456789abcdef']),
})

/** The way back from a key to a text that the app's descrambler turns into it. */
function scramble(key: string, { steps, first, second, output }: ReturnType<typeof makeTables>) {
  // A character becomes the letter at its place in `first` or, from the middle of the key on, in
  // `second`; then come as many random letters as the step says. If `output` begins with "a7" and
  // the step is 3, a "7" in the first half becomes `first[1]` and three random letters. For 32
  // characters the steps are used twice: 32 + 2 × 71 = 174. `output` must contain each character
  // of the key, so keys are lower-case hex.
  return [...key]
    .map(
      (c, i) => (i < Math.floor(key.length / 2) ? first : second)[output.indexOf(c)] + letters(Number(steps[i % 16])),
    )
    .join('')
}

/**
 * The second set serves LOCAL_KEY alone; the other scrambled values share the first.
 */
const [tables, localTables] = [makeTables(), makeTables()]
const [api, oldApi] = [sm2.generateKeyPairHex(), sm2.generateKeyPairHex()]
const desKey = letters(6)
const signText = letters(16)
const answer = { key: hex(16), iv: hex(16) }
const password = { key: hex(16), iv: hex(16), outerIv: hex(16) }
const request = { keyEnd: hex(1), iv: hex(16) }
const web = { key: hex(16), iv: hex(16) }
const gatewayKey = letters(16)

const app = {
  LOCAL_KEY: scramble(hex(16), localTables),
  LOCAL_IV: hex(16),
  LOCAL_STR_3: localTables.steps,
  LOCAL_STR_1: localTables.first,
  LOCAL_STR_2: localTables.second,
  LOCAL_DEFAULT_STR: localTables.output,
  SERVER_PUBLIC_KEY: api.publicKey,
  DES_KEY: desKey,
  OLD_SIGN_TEXT: signText,
  HBVO_3: scramble(answer.key, tables),
  HBVO_3_IV: answer.iv,
  HBVO_4_IV: request.iv,
  HBVO_5: scramble(oldApi.publicKey.slice(2), tables),
  HBVO_6: scramble(password.key, tables),
  HBVO_6_IV: password.iv,
  HBVO_7_IV: password.outerIv,
  HBVO_8: scramble(hex(16), tables),
  HBVO_8_IV: hex(16),
  TYPE_APP_0: request.keyEnd,
  RANDOM_STR_3: tables.steps,
  RANDOM_STR_1: tables.first,
  RANDOM_STR_2: tables.second,
  DEFAULT_STR: tables.output,
  WEB_KEY: web.key,
  WEB_IV: web.iv,
  GATEWAY_KEY: gatewayKey,
}
/**
 * The private halves of both key pairs are written here only; the app gets the public ones.
 */
const backend = {
  desKey,
  api: { privateKey: api.privateKey },
  oldApi: { privateKey: oldApi.privateKey, signText, request, answer, password },
  web,
  gatewayKey,
}

const lines = Object.entries(app).map(([name, value]) => `VITE_${name}=${value}`)
/**
 * `.env.mock` must exist already: its other settings are kept. The "=" belongs to the comparison,
 * or VITE_HBVO_3 would also match the line of VITE_HBVO_3_IV.
 */
const others = readFileSync('.env.mock', 'utf8')
  .split('\n')
  .filter((line) => line && !Object.keys(app).some((name) => line.startsWith(`VITE_${name}=`)))
// Both files come from the same run and only work as a pair.
writeFileSync('.env.mock', [...others, ...lines, ''].join('\n'))
writeFileSync('sandbox/keys.json', `${JSON.stringify(backend, null, 2)}\n`)
