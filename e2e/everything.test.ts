import { readFileSync } from 'node:fs'
import { expect, test, type Phone } from './app'
import type { Sandbox } from './sandbox'
import { holdUp } from './steps'

// The whole app, in breadth. What a page does is the matter of its area's journeys.

const paths = readFileSync('src/platform/pages/routePaths.ts', 'utf8')
const routes = [...paths.matchAll(/\| '(.+)'/g)].map(([, route]) => route!)

const owner = '13800000001'

/** the pages that draw the backend's menus, and where */
const home = { route: 'v2/pages/home/index', entries: '.services button' }
const tools = { route: 'v2/pages/workbenches/workbenchIndex', entries: 'main button' }
const books = { route: 'pages/home/books/index', entries: 'main [role=button], main button' }
const mine = { route: 'v2/pages/mine/index', entries: 'main [role=button], main button' }

/** A page made anew, and alone: nothing of the one before can hold it up. */
async function beginAt(phone: Phone, route: string) {
  const relaunch = () => phone.page.evaluate((url) => window.__pages.relaunch(url), `/${route}`)
  // the page before may just be leading on by itself, and then comes first
  await expect.poll(relaunch, `${route} opens`).toBe(true)
  await phone.still()
}

/** The page on top shows more than its header, and has had its answers. An error of a page fails every journey. */
async function expectSound(phone: Phone, sandbox: Sandbox, name: string) {
  const seen = () =>
    phone.top.evaluate((page: HTMLElement) => {
      if (page.querySelector('p.fault')) return 'broken'
      const title = page.querySelector<HTMLElement>('.navbar')?.innerText ?? ''
      const hasWords = page.innerText.replace(title, '').trim()
      return hasWords || page.querySelector(':is(img, iframe, input, textarea):not(.navbar *)') ? 'something' : 'blank'
    })
  await expect.poll(seen, `${name} shows something`).toBe('something')
  const unanswered = (await sandbox.log()).filter((call) => call.unanswered).map((call) => call.path)
  expect(unanswered, `the sandbox answers what ${name} asks`).toEqual([])
}

async function openEach(phone: Phone, sandbox: Sandbox, routes: string[]) {
  expect(routes).not.toEqual([])
  for (const route of routes) {
    await beginAt(phone, route)
    await expectSound(phone, sandbox, route)
  }
}

/** Some of them forget the session. */
const isForGuests = (route: string) => /^v2\/pages\/(index|login)\//.test(route)

test('every route before the sign-in opens', ({ phone, sandbox }) =>
  openEach(phone, sandbox, routes.filter(isForGuests)))

const shares = 6
for (let share = 0; share < shares; share++)
  test(`every route opens, also without its arguments (${share + 1} of ${shares})`, async ({ phone, sandbox }) => {
    test.slow()
    await phone.signIn(owner)
    const own = routes.filter((route, at) => at % shares === share && !isForGuests(route))
    await openEach(phone, sandbox, own)

    // a page that had ended the session would have left the others nothing to show
    const { length } = await sandbox.log()
    await beginAt(phone, home.route)
    await expect.poll(async () => (await sandbox.log()).slice(length).map((call) => call.user)).toContain(owner)
  })

const users = [
  { role: 'an owner', account: owner, menus: [home, tools, books, mine] },
  { role: 'a manager', account: '13800000003', menus: [home, tools, books, mine] },
  { role: 'a clerk', account: '13800000004', menus: [home, tools, mine] },
  { role: 'a store manager', account: '13800000005', menus: [home, tools, books, mine] },
]

for (const { role, account, menus } of users)
  for (const half of [0, 1])
    test(`every menu of ${role} leads somewhere (${half + 1} of 2)`, async ({ phone, sandbox }) => {
      test.slow()
      /** the in-app browser, or the scanner */
      const phonesOwn = phone.page.locator('.native.screen')
      await phone.signIn(account)
      await holdUp(phone)

      for (const { route, entries } of menus) {
        await beginAt(phone, route)
        await expect(phone.top.locator(entries).first()).toBeVisible()
        const names = await phone.top.locator(entries).allInnerTexts()

        for (const [at, name] of names.entries()) {
          if (at % 2 !== half) continue
          await phone.top.locator(entries).nth(at).tap()
          const otherPage = phone.top.and(phone.page.locator(`:not([data-route="${route}"])`))
          await expect(otherPage.or(phonesOwn), `${name} opens`).toBeVisible()
          // this one only finds out where to go
          await expect(phone.top).not.toHaveAttribute('data-route', 'pages/simpleOpenShop/index')
          await phone.still()
          await expectSound(phone, sandbox, name)
          if (await phonesOwn.isVisible()) {
            await expect(phonesOwn.locator('.wait')).toBeHidden()
            await phonesOwn.getByRole('button', { name: '关闭' }).tap()
            await expect(phonesOwn).toBeHidden()
          }
          await beginAt(phone, route)
        }
      }
    })
