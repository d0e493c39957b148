/*
 * Drives real navigation in one mounted PageHost: probe pages write their lifecycle into a shared
 * log, and the tests compare that log and the open pages with the story they expect. A relaunch to
 * home before each test closes what the previous one left. Page handles are kept by name outside
 * the components, so a test can act for a page, even for one that has gone. Steps back finish
 * asynchronously, hence the flushPromises before the result is read.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { defineComponent, h, onMounted } from 'vue'
import { feedback, hideLoading } from '../feedback'
import { NeedsRestart } from '../loadCode'
import { pressBack } from './back'
import { addRoutes, type Route } from './open'
import PageHost from './PageHost.vue'
import {
  emit,
  onBackKey,
  onHide,
  onPageEvent,
  onShow,
  onUnload,
  pageRouteTrail,
  pages,
  pageStack,
  startPages,
  useAppEvent,
  usePage,
} from '.'
import { navigation } from './usePage'

/** the routes here are made up */
const app = navigation<string>()

/** what the pages have lived through: "a1 show" is a show of route "a" with the query n=1 */
let log: string[] = []
/**
 * Emptying the log as it is read means that each call tells only what came since the last one; a
 * bare call throws away the preparation.
 */
const happened = () => log.splice(0).join(', ')
const open = () => pages().map(nameOf).join(' ')
const nameOf = ({ route, query }: { route: string; query: Record<string, string> }) => route + (query.n ?? '')

type Wired = Omit<ReturnType<typeof usePage>, keyof typeof app> & typeof app
/** the pages' own handles, by name */
const own: Record<string, Wired> = {}

const Probe = defineComponent({
  props: { word: String },
  setup(props) {
    const page = usePage()
    const name = nameOf(page)
    // Two pages with the same route and n share a name, and the later setup takes the entry. It is
    // not removed when the page goes.
    own[name] = page as Wired
    log.push(`${name} setup${props.word ?? ''}`)
    onMounted(() => log.push(`${name} mounted`))
    onShow(() => log.push(`${name} show`))
    onHide(() => log.push(`${name} hide`))
    onUnload(() => log.push(`${name} unload`))
    useAppEvent('news', () => log.push(`${name} news`))
    return () => h('p', name)
  },
})
const Throwing = defineComponent(() => {
  throw new Error('no page today')
})
const route = (path: string, o: Partial<Route> = {}): Route => ({ path, load: async () => ({ default: Probe }), ...o })

/**
 * Each load replaces the resolver, so a call settles the latest load only. Until then that load
 * stays pending, and some tests never end it.
 */
let bringSlow: () => void
const slow = () => new Promise<{ default: typeof Probe }>((resolve) => (bringSlow = () => resolve({ default: Probe })))

const host = mount(PageHost, { slots: { default: '页面出错了' } })
const faults = vi.fn()

beforeAll(() => {
  vi.stubGlobal('reportError', faults)
  vi.spyOn(console, 'error').mockImplementation(() => {})
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  startPages([
    route('a'),
    route('area/list'),
    route('area/detail'),
    route('preset', { preset: { word: ' with a preset' } }),
    route('home', { tab: true }),
    route('mine', { tab: true }),
    route('slow', { load: slow }),
    route('lost', { load: () => Promise.reject(new Error('offline')) }),
    route('outdated', { load: () => Promise.reject(new NeedsRestart()) }),
    route('throwing', { load: async () => ({ default: Throwing }) }),
  ])
})
// The relaunch itself unloads and shows pages, so the log and the faults are cleared after it, not
// before.
beforeEach(async () => {
  await app.relaunch('home')
  feedback.$toastText = ''
  faults.mockClear()
  log = []
})

test('open: the page below hides, the new one is set up, mounts and shows', async () => {
  expect(await app.open('/a?n=1')).toBe(true)
  // arrange hides the old top before it changes the stack, and shows the new one only after
  // nextTick, when it has mounted.
  expect(happened()).toBe('home hide, a1 setup, a1 mounted, a1 show')
  expect(await app.open('preset')).toBe(true)
  expect(happened()).toContain('setup with a preset')
})

test('a page is recorded before it is set up, and takes only its own record away', async () => {
  // unload never shortens pageRouteTrail, so only the part that this test adds is compared.
  const trail = pageRouteTrail.length
  const seen: unknown[] = []
  onPageEvent((stage, page) => stage === 'load' && seen.push([page.path, pageStack.at(-1), log.length]))
  await app.open('a', { query: { n: 1, name: '% &' } })
  await app.open('a?n=2')
  await app.open('a', { query: { n: 1, name: '% &' } })
  // The 0 says that load is told before anything else happens: not even home has logged its hide.
  // The query is encoded in the path, "%" as %25 and "&" as %26, and reads plain again in
  // page.query.
  expect(seen[0]).toEqual(['/a?n=1&name=%25%20%26', '/a?n=1&name=%25%20%26', 0])
  expect(own.a1!.query.name).toBe('% &')
  // Four records stand at places 0 to 3; unload takes place 3, then 2, found by the page itself
  // because two of the paths are equal.
  app.back(2)
  await flushPromises()
  expect(pageStack).toEqual(['/home', '/a?n=1&name=%25%20%26'])
  expect(pageRouteTrail.slice(trail)).toEqual(['a', 'a', 'a'])
})

test('"./name" lies beside the page that opens it', async () => {
  await app.open('area/list')
  await own['area/list']!.open('./detail?n=3')
  expect(open()).toBe('home area/list area/detail3')
})

test('args and results travel by reference; the last result comes before the opener shows', async () => {
  const args = { pin: '1' }
  const rows = [1]
  await app.open('a?n=1', { args, onResult: (value) => log.push(`result ${value === rows}`) })
  expect(own.a1!.args).toBe(args)
  own.a1!.setResult('first')
  own.a1!.setResult(rows)
  happened()
  own.a1!.back()
  await flushPromises()
  expect(happened()).toBe('a1 unload, result true, home show')

  await app.open('a?n=1', { onResult: () => log.push('result') })
  own.a1!.setResult(rows)
  // An empty string is falsy, so it both replaces the rows and keeps unload from calling onResult.
  own.a1!.setResult('')
  own.a1!.back()
  await flushPromises()
  expect(happened()).not.toContain('result')
})

test('redirect: the asking page leaves with what lies above it, and the one below is not shown', async () => {
  for (const n of [1, 2, 3]) await app.open(`a?n=${n}`)
  happened()
  await own.a2!.redirect('a?n=4')
  // a3 logs no hide although it was on screen: unload clears `shown`, so the hide in arrange
  // returns at once.
  expect(happened()).toBe('a3 unload, a2 unload, a4 setup, a4 mounted, a4 show')
  expect(open()).toBe('home a1 a4')
})

test('a redirect of a page that left meanwhile closes nobody else', async () => {
  await app.open('a?n=1')
  const arrived = own.a1!.redirect('slow')
  own.a1!.back()
  await flushPromises()
  bringSlow()
  expect(await arrived).toBe(true)
  expect(open()).toBe('home slow')
})

test('relaunch: everything closes, tabs too, and what closing pages ask for is dropped', async () => {
  await app.switchTab('mine')
  // onResult runs while the relaunch is closing a1, so a8 is asked for in the middle of a step and
  // must appear nowhere.
  await own.mine!.open('a?n=1', { onResult: () => app.open('a?n=8') })
  own.a1!.setResult(true)
  happened()
  await app.relaunch('a?n=2')
  expect(happened()).toBe('a1 unload, mine unload, home unload, a2 setup, a2 mounted, a2 show')
  expect(open()).toBe('a2')
})

test('a relaunch drops what was asked before it, not what was asked after it', async () => {
  const before = app.open('slow')
  const first = app.relaunch('a?n=1')
  const after = app.open('a?n=2')
  // bringSlow is never called here: the relaunch has the first open answer false without waiting
  // for its code.
  expect(await Promise.all([before, first, after])).toEqual([false, true, true])
  expect(open()).toBe('a1 a2')
})

test('switch tab: made at the first visit, then kept', async () => {
  await app.open('a?n=1')
  happened()
  // however it is asked for
  await app.open('mine')
  // Opening a tab route acts as a tab switch, so a1 closes. home logs no hide here, as it was
  // hidden when a1 opened.
  expect(happened()).toBe('a1 unload, mine setup, mine mounted, mine show')
  await app.switchTab('home')
  expect(happened()).toBe('mine hide, home show')
  await app.switchTab('home')
  expect(happened()).toBe('')
  await own.home!.redirect('a?n=2')
  await app.switchTab('home')
  expect(happened()).toBe('home unload, a2 setup, a2 mounted, a2 show, a2 unload, home setup, home mounted, home show')
})

// Each row gives the moves, the pages left and the log. Calls made in one go don't add up: a3 and
// a4 both going back end at a2, with one show. Too high a count stops at the bottom page, and with
// four pages of route a, backTo lands on the lowest, a1.
test.each<[string, () => void, string, string]>([
  ['one page', () => own.a4!.back(), 'home a1 a2 a3', 'a4 unload, a3 show'],
  ['twice by one page', () => [own.a4!.back(), own.a4!.back()], 'home a1 a2 a3', 'a4 unload, a3 show'],
  ['by neighbours', () => [own.a3!.back(), own.a4!.back()], 'home a1 a2', 'a4 unload, a3 unload, a2 show'],
  ['to one place', () => [own.a4!.back(2), own.a3!.back()], 'home a1 a2', 'a4 unload, a3 unload, a2 show'],
  ['too far', () => app.back(99), 'home', 'a4 unload, a3 unload, a2 unload, a1 unload, home show'],
  ['to a route', () => app.backTo('/a'), 'home a1', 'a4 unload, a3 unload, a2 unload, a1 show'],
  ['to an unknown route', () => app.backTo('b'), 'home a1 a2 a3 a4', ''],
])('back: %s', async (_, goBack, left, story) => {
  for (const n of [1, 2, 3, 4]) await app.open(`a?n=${n}`)
  happened()
  goBack()
  await flushPromises()
  expect(open()).toBe(left)
  expect(happened()).toBe(story)
})

test('a result makes the opener leave as well: one show', async () => {
  await app.open('a?n=1')
  // This back is asked for while a2 is unloading, so a1 leaves in the same move and never logs a
  // show.
  await app.open('a?n=2', { onResult: () => app.back() })
  own.a2!.setResult(true)
  happened()
  own.a2!.back()
  await flushPromises()
  expect(happened()).toBe('a2 unload, a1 unload, home show')
})

test('what a page asks for once it is gone is dropped', async () => {
  await app.open('a?n=1')
  const { a1 } = own
  await app.open('a?n=2')
  app.back(2)
  await flushPromises()
  await app.open('a?n=3')
  a1!.back()
  expect(a1!.backTo('home')).toBe(false)
  expect(await a1!.open('a?n=4')).toBe(false)
  expect(open()).toBe('home a3')
})

test.each([
  ['nowhere', '功能建设中，敬请期待'],
  ['lost', '页面加载失败，请重试'],
  ['outdated', '页面加载失败，请重新打开应用'],
])('open of %s is refused, and nothing has changed', async (url, text) => {
  expect(await app.open(url)).toBe(false)
  expect(feedback.$toastText).toBe(text)
  // home has not even been hidden: the code is fetched before the stack is touched.
  expect(happened()).toBe('')
  expect(open()).toBe('home')
})

// The stack is home, a1, a2, a3, a4 with a3 as the guest. endOf(a2) finds the guest at place 3, so
// a2 at place 2 leaves alone. a5 takes its place and mounts without a show, since a4 stays on top.
// a4.back(2) comes from above and does close the guest.
test.each<[string, () => unknown, string, string]>([
  ['leaves', () => own.a2!.back(), 'home a1 a3 a4', 'a2 unload'],
  ['leaves with the one before', () => own.a2!.backTo('home'), 'home a3 a4', 'a2 unload, a1 unload'],
  ['gives way to another', () => own.a2!.redirect('a?n=5'), 'home a1 a5 a3 a4', 'a2 unload, a5 setup, a5 mounted'],
  ['is left from above', () => own.a4!.back(2), 'home a1 a2', 'a4 unload, a3 unload, a2 show'],
])('a guest stays where it is when the page below %s', async (_, go, left, story) => {
  for (const n of [1, 2, 3, 4]) await app.open(`a?n=${n}`, { isGuest: n === 3 })
  happened()
  await go()
  await flushPromises()
  expect(open()).toBe(left)
  expect(happened()).toBe(story)
})

test("the phone's back key", async () => {
  await app.open('a?n=1')
  own.a1!.blockBack(() => log.push('blocked'))
  happened()
  expect(pressBack()).toBe(true)
  expect(happened()).toBe('blocked')
  own.a1!.blockBack()

  feedback.$showLoadingIcon = true
  expect(pressBack()).toBe(true)
  feedback.$showLoadingIcon = false
  await flushPromises()
  expect(open()).toBe('home a1')

  expect(pressBack()).toBe(true)
  await flushPromises()
  expect(open()).toBe('home')
  expect(pressBack()).toBe(false)
})

test('a page may deal with the back key itself', async () => {
  let sheet = true
  const WithSheet = defineComponent(() => {
    onBackKey(() => sheet)
    return () => 'sheet'
  })
  addRoutes([route('sheet', { load: async () => ({ default: WithSheet }) })])
  await app.open('sheet')
  pressBack()
  await flushPromises()
  expect(open()).toBe('home sheet')
  sheet = false
  pressBack()
  await flushPromises()
  expect(open()).toBe('home')
})

test('a page whose code takes long: the loading indicator turns, and the back key gives it up', async () => {
  vi.useFakeTimers()
  const opened = app.open('slow')
  vi.advanceTimersByTime(250)
  expect(feedback.$showLoadingIcon).toBe(true)
  expect(pressBack()).toBe(true)
  expect(await opened).toBe(false)
  vi.advanceTimersByTime(250)
  expect(feedback.$showLoadingIcon).toBe(false)
  vi.useRealTimers()
  hideLoading()
  expect(open()).toBe('home')
  // Steps run one after another, so an abandoned load that still held its turn would block this
  // open.
  expect(await app.open('a?n=1')).toBe(true)
})

test('a fault stops neither the other handlers nor the step, and a broken page can be left', async () => {
  await app.open('a?n=1', {
    onResult: () => {
      throw new Error('in the opener')
    },
  })
  own.a1!.setResult(true)
  own.a1!.back()
  await flushPromises()
  expect(open()).toBe('home')
  expect(faults).toHaveBeenCalledOnce()

  await app.open('throwing')
  // The fault in setup leaves a page in place with the slot's text in it, and the back key closes
  // it like any other.
  expect(host.find('.page[data-top]').text()).toBe('页面出错了')
  expect(pressBack()).toBe(true)
  await flushPromises()
  expect(open()).toBe('home')
})

test('in the background no page is on screen', async () => {
  const background = (hidden: boolean) => {
    vi.spyOn(document, 'hidden', 'get').mockReturnValue(hidden)
    document.dispatchEvent(new Event('visibilitychange'))
  }
  await app.open('a?n=1')
  happened()
  background(true)
  expect(happened()).toBe('a1 hide')
  await app.open('a?n=2')
  // show returns early while document.hidden is true, so a2 mounts unseen and gets its show only
  // on the return.
  expect(happened()).toBe('a2 setup, a2 mounted')
  background(false)
  expect(happened()).toBe('a2 show')
})

test('app events end with their page, and only its own handler', async () => {
  await app.open('a?n=1')
  await app.open('a?n=2')
  happened()
  // emit returns how many handlers it called; home and a1 hear the news although a2 covers them.
  expect(emit('news')).toBe(3)
  expect(happened()).toBe('home news, a1 news, a2 news')
  own.a2!.back()
  await flushPromises()
  expect(emit('news')).toBe(2)
})
