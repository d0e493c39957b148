// @vitest-environment node
import { expect, test } from 'vitest'
import { custIdOf } from '../../data/merchants.ts'
import { code, openSandbox } from '../../phone.ts'
import { seal, unseal } from '../../protocols/gateway.ts'

const phone = await openSandbox({ account: '13800000001' })
/**
 * Returns the raw response, because one test looks at the HTTP status and not at a sealed answer.
 */
const knock = (code: string, tokens: string) =>
  fetch(`${phone.origin}/sandbox/mobmPay/${code}.joutf?TOKENS=${tokens}`, { method: 'POST' })
const gateway = async (code: string, DATA = 'neighbour-7') =>
  unseal(await (await knock(code, seal({ DATA, TYPE: '2', ACCESS_DEATTIME: 1 }))).text())
const api = (name: string, p: object) => phone.call(`/mhtReportManagement/${name}`, p)

test('gateway and API show one state', async () => {
  // Submitting sets "01", and the first gateway read after it still reports that, as it does not
  // count as a refresh.
  await gateway('634013')
  const { CUST_ID: custId, AUTH_STATUS } = await gateway('634014')
  expect(AUTH_STATUS).toBe('01')
  // The application came in by the gateway, yet the API refuses a second one, since both work on
  // the same profile.
  expect(await code(api('submitAuth', { custId, type: '2' }))).toBe('150703')
  expect((await api('refreshApplyStatus', { custId, type: '2' })).data).toEqual({ applyStatus: '02', authStatus: '0' })
  await api('selfCertification', { custId, type: '2', authType: '0' })
  expect(await gateway('634014')).toMatchObject({ AUTH_STATE: '1' })
  // The other channel of the same merchant is untouched by all of this.
  expect((await api('refreshApplyStatus', { custId, type: '1' })).data).toEqual({ applyStatus: '00', authStatus: '0' })
})

test('what cannot be read, a strange token and a channel that is not open are refused', async () => {
  // A text that was not sealed ends in HTTP 400, whereas a readable request with an unknown token
  // gets a refusal code in a sealed answer.
  expect((await knock('634014', btoa('plain'))).status).toBe(400)
  expect(await gateway('634014', 'guessed')).toMatchObject({ RSPCOD: '150704' })
  expect(await code(api('submitAuth', { custId: custIdOf('U1001', 13), type: '2' }))).toBe('150702')
})
