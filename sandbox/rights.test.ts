// @vitest-environment node
import { expect, test } from 'vitest'
import { rights } from './data/rights.ts'
import { handlers } from './handlers.ts'
import { openSandbox } from './phone.ts'

const phone = await openSandbox()
/**
 * As text, so that one search for a quoted name covers the whole tree, however deep.
 */
const menus = async () => JSON.stringify(await phone.data('/auth/loadAppMenuTree'))

test('whatever a right opens is a menu or a handler', async () => {
  await phone.signIn('13800000001')
  const shown = await menus()
  const opened = rights.flatMap(({ opens = '' }) => opens.match(/\S+/g) ?? [])
  expect(opened.filter((name) => !handlers.has(name) && !shown.includes(`"${name}"`))).toEqual([])
})

/**
 * Here and below: a role id, the menu it shows and a path it lets the user call.
 */
const devices = ['A09', 'TMR_JYGJ_DPGL_MDSB', '/equipMerc/storeLinkageOrUnLinkCode'] as const
const desks = ['A10', 'TMR_JYGJ_DPGL_SYT', '/equip/addEquipCashier'] as const
const withdrawing = ['A12', 'TMR_JYGJ_ZJGL_JSTX', '/pay/billing/withdraw'] as const
const refunding = ['A05', 'TMR_JYGJ_ZJGL_TK', '/pay/billing/amountEstimate'] as const
/**
 * No role id is listed here, so these are tried only as something never granted.
 */
const stores = ['', 'TMR_JYGJ_DPGL_MDGL', '/merchantStore/saveStore'] as const

test.each([
  ['the administrator of a store', '13800000010', { given: [devices, desks, refunding], never: [withdrawing, stores] }],
  ['the manager of a store', '13800000005', { given: [desks, refunding], never: [devices, withdrawing, stores] }],
  ['a manager', '13800000003', { given: [desks, refunding, withdrawing], never: [devices] }],
  ['a clerk', '13800000004', { given: [refunding], never: [devices, desks, withdrawing, stores] }],
])('%s finds the menu and may write only with the right', async (_, loginName, { given, never }) => {
  await phone.signIn(loginName)
  const isOpen = async ([, menu, path]: readonly string[]) => {
    // The call carries no parameters, so a handler may well complain; any code but 150003 counts
    // as let through.
    const answers = [(await menus()).includes(`"${menu}"`), (await phone.call(path!)).code !== '150003']
    expect(new Set(answers).size, `${menu} and ${path} agree`).toBe(1)
    return answers[0]
  }
  for (const right of [...given, ...never]) {
    const hold = (roleIds: string[]) =>
      phone.control('change', { table: 'users', where: { loginName }, to: { roleIds } })
    // Roles change under the one sign-in, and starting from none shows that the right comes from
    // the added role alone.
    await hold([])
    expect(await isOpen(right), `${right[1]} without ${right[0]}`).toBe(false)
    await hold([right[0]])
    // `includes` compares by identity, which works because the table holds the very arrays
    // declared above.
    expect(await isOpen(right), `${right[1]} with ${right[0]}`).toBe((given as unknown[]).includes(right))
  }
})
