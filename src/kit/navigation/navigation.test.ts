/*
 * Mounts the page host once and opens small pages that hand what they receive to one shared spy,
 * `got`. Pages that give a result leave its setter in `finish`, so that a test can close them from
 * outside. The stack is relaunched to `plain` before each test, which gives the counted routes a
 * known start. Results and page changes settle only after pending promises, so the tests flush
 * these before they look.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { defineComponent } from 'vue'
import { app, pages, startPages, unchecked } from '@/platform/pages'
import PageHost from '@/platform/pages/PageHost.vue'
import {
  navigateBackTo,
  navigateWithArgs,
  navigateWithBigParams,
  navigateWithQuery,
  takePageArgs,
  urlWithQuery,
  useBigParams,
  useBigResult,
  usePageQuery,
} from '.'

const got = vi.fn()
let finish: (value: unknown) => void

const page = (path: string, setup: () => unknown) => {
  const component = defineComponent(() => (setup(), () => path))
  // Shaped like a lazily imported module, with the component as its default export.
  return { path, load: async () => ({ default: component }) }
}
beforeAll(() => {
  mount(PageHost)
  startPages([
    page('plain', () => {}),
    page('query', () => usePageQuery(got)),
    page('params', () => {
      useBigParams(got)
      finish = useBigResult(true).setResult
    }),
    page('secret', () => {
      // Arguments are evaluated from left to right: the first call takes what the page was opened
      // with, the second finds it already cleared.
      got(takePageArgs(), takePageArgs())
      finish = useBigResult(true).setResult
    }),
  ])
})
beforeEach(async () => {
  await app.relaunch(unchecked('plain'))
  got.mockClear()
})

test('an address without arguments stays as it is', () => {
  expect(urlWithQuery('/a', {})).toBe('/a')
  expect(urlWithQuery('/a', { x: 1 })).toBe('/a?x=1')
})

test('short arguments arrive as texts', async () => {
  await navigateWithQuery({ url: unchecked('/query'), args: { id: 7 } })
  expect(got).toHaveBeenCalledWith({ id: '7' })
})

test('records arrive once the page has mounted, its result when it closes', async () => {
  const onResult = vi.fn()
  await navigateWithBigParams({ url: unchecked('/params'), args: { rows: [1] }, onResult })
  expect(got).toHaveBeenCalledWith({ rows: [1] })
  // Setting the result also goes back, since `useBigResult` was given true; the closing page then
  // delivers 7 to the opener.
  finish(7)
  await flushPromises()
  expect(onResult.mock.calls).toEqual([[7]])

  got.mockClear()
  // Opened by query, the page has no big arguments, so its callback must stay silent.
  await navigateWithQuery({ url: unchecked('/params') })
  expect(got).not.toHaveBeenCalled()
})

test('secrets are taken once and lie in no storage', async () => {
  const onResult = vi.fn()
  const write = vi.spyOn(Storage.prototype, 'setItem')
  await navigateWithArgs({ url: unchecked('/secret'), args: { password: 'Abc12345' }, onResult })
  expect(got).toHaveBeenCalledWith({ password: 'Abc12345' }, undefined)
  finish(true)
  await flushPromises()
  expect(onResult).toHaveBeenCalledWith({ data: true })
  expect(write).not.toHaveBeenCalled()
})

test.each([
  ['query', 'plain query'],
  ['q%75ery', 'plain query'],
  ['nowhere', 'plain query query plain'],
  ['', 'plain query query plain'],
])('back to %j', async (route, left) => {
  // With the page of the relaunch the stack is plain, query, query, plain, plain. Going back to
  // `query` stops at the lower of the two; a route that is not there costs just the top page.
  for (const url of ['query', 'query', 'plain', 'plain']) await app.open(unchecked(url))
  navigateBackTo(unchecked(route))
  await flushPromises()
  expect(
    pages()
      .map((p) => p.route)
      .join(' '),
  ).toBe(left)
})
