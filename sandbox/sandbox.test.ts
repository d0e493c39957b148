// @vitest-environment node
import { expect, test } from 'vitest'
import { seed } from './data/seed.ts'
import keys from './keys.json' with { type: 'json' }
import { code, openSandbox } from './phone.ts'
import { china } from './time.ts'

const phone = await openSandbox()

test('the door refuses a wrong signature and a key that was not made for it', async () => {
  // The sign has the form of a real digest, 32 uppercase hex digits, but not the value, so the
  // envelope opens and is then refused with a code.
  const envelope = { mobUuid: 'a phone', reqObject: {}, sign: 'F'.repeat(32) }
  expect(await phone.post('/login/privacyPolicy', envelope)).toMatchObject({ code: '640010' })
  // Under other keys the envelope cannot be opened at all, which gives the bare status 400 instead
  // of a code.
  expect(await phone.post('/login/privacyPolicy', envelope, keys.oldApi)).toBe(400)
})

test('the data is the same on every day, only later', () => {
  // Times are left out of the comparison, since they follow the moment given to `seed`; numbers,
  // customers and amounts must not.
  const orders = (now: string) =>
    seed(china(`${now}:00+08:00`)).trades.map(({ orderNo, custId, amount }) => `${orderNo} ${custId} ${amount}`)
  expect(orders('2026-03-01T03:00').join('\n')).toBe(orders('2027-01-06T18:30').join('\n'))
})

test('tests can make calls fail', async () => {
  const call = () => phone.call('/login/privacyPolicy')
  const fail = (kind: string) => phone.control('fail', { path: '/login/privacyPolicy', kind })
  await fail('notices')
  expect(await call()).toMatchObject({ code: '150102', data: { errorList: [{ noticeText: expect.any(String) }] } })
  await fail('100200')
  expect(await code(call())).toBe('100200')
  await fail('empty')
  expect(await call()).toMatchObject({ code: '000000', data: null })
  await fail('status')
  expect(await call()).toBe(502)
  await fail('broken')
  await expect(call()).rejects.toThrow()

  // Empties the log, so that the lengths below count only the calls that follow.
  await phone.reset()
  // "network" fails before the call is carried out, so the log stays empty; "lost" fails after it,
  // so the log has the call though no answer arrives.
  await fail('network')
  await expect(call()).rejects.toThrow()
  expect(await phone.control('log')).toHaveLength(0)
  await fail('lost')
  await expect(call()).rejects.toThrow()
  expect(await phone.control('log')).toMatchObject([
    { path: '/login/privacyPolicy', base: 'api', opermenu: 'pages/test' },
  ])
  // The fault is used up by the one call it was set for, so the same path answers again.
  expect(await code(call())).toBe('000000')
})

test('what a browser sends once more by itself is carried out once', async () => {
  await phone.signIn('13800000001')
  for (const ask of [() => phone.call('/login/getUserDetail'), () => phone.gm('610024')]) {
    await ask()
    // Taken before the repeat: an equal log afterwards shows that the answer came from the stored
    // outcome, not from a second run.
    const log = await phone.control('log')
    expect((await phone.repeat()).status).toBe(200)
    expect(await phone.control('log')).toEqual(log)
  }
})

test.each([
  ['a held call is carried out after its release', false, '4.5.0'],
  ['a held answer is as old as its call', true, '4.4.0'],
])('%s', async (_, answered, version) => {
  const path = '/login/apkVersionPopup'
  const offer = (outsizeVersion: string) => phone.control('set', { updateNotice: { isForce: '0', outsizeVersion } })
  await offer('4.4.0')
  await phone.control('hold', { path, answered })
  let isAnswered = false
  const call = phone.data(path).finally(() => (isAnswered = true))
  // The call must have reached the sandbox before the offer changes; otherwise both cases could
  // see 4.5.0.
  await expect.poll(() => phone.control('log')).toHaveLength(1)
  await offer('4.5.0')
  expect(isAnswered).toBe(false)
  await phone.control('release', { path })
  expect(await call).toMatchObject({ outsizeVersion: version })
})

test('tests can set the data, but nothing that does not exist', async () => {
  const check = async () => (await phone.call('/login/apkVersionPopup')).data
  expect(await check()).toBeUndefined()
  await phone.control('set', { updateNotice: { isForce: '0', outsizeVersion: '4.4.0' } })
  expect(await check()).toMatchObject({ isForce: '0' })
  // A misspelt name has to fail loudly, or a test would go on with data it never set.
  await expect(phone.control('set', { updateNotices: {} })).rejects.toThrow()
  await expect(phone.control('hold', { path: '/login/apkVersionPopups' })).rejects.toThrow()
})

test('a path without a handler names itself', async () => {
  await phone.signIn('13800000001')
  expect(await phone.call('/nobody/home')).toMatchObject({
    code: '999999',
    msg: expect.stringContaining('/nobody/home'),
  })
})
