import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { Api } from '@/core/api'
import { StoreUtils, type MenuNode } from '@/core/stores'
import { deviceUtils } from '@/platform/device'
import * as feedback from '@/platform/feedback'
import { app } from '@/platform/pages'
import { load } from '@/platform/pages/stack'
import { onMenuClick } from '.'

const toast = vi.spyOn(feedback, 'toast').mockImplementation(() => {})
const browser = vi.spyOn(deviceUtils, 'openInternalWeb').mockImplementation(() => {})
const pages = vi.spyOn(app, 'open').mockResolvedValue(true)
const ask = vi.fn()
vi.spyOn(Api.request, 'useReqCheckClickMenu').mockReturnValue({ runAsync: ask } as never)

beforeEach(() => {
  vi.useFakeTimers()
  vi.clearAllMocks()
  StoreUtils.userStore.setUserInfo({ currentCustId: 'C&1', currentCustName: '一 店', avaCustNum: 1, switchFlag: '0' })
})
afterEach(() => void vi.useRealTimers())

async function tap(node?: Partial<MenuNode>, parent?: Partial<MenuNode>) {
  onMenuClick(node, parent)
  await vi.advanceTimersByTimeAsync(1000)
}
const native = { frameworkType: '0', component: '/a', menuPath: '/b' }

test('one tap a second counts, on whatever menu', async () => {
  onMenuClick(native)
  await vi.advanceTimersByTimeAsync(999)
  onMenuClick({ ...native, component: '/c' })
  expect(pages).toHaveBeenCalledTimes(1)
  await vi.advanceTimersByTimeAsync(1)
  onMenuClick({ ...native, component: '/c' })
  expect(pages.mock.calls.map(([url]) => url)).toEqual(['/a', '/c'])
  await vi.advanceTimersByTimeAsync(1000)
})

test('a page that has just opened takes one tap on its own menus', async () => {
  onMenuClick(native)
  load({ path: '/a', route: 'a' } as never)
  onMenuClick({ ...native, component: '/c' })
  await tap({ ...native, component: '/d' })
  expect(pages.mock.calls.map(([url]) => url)).toEqual(['/a', '/c'])
})

const merchant = { query: { id: 'C&1', name: '一 店', title: '一 店', isSingle: 'true' } }
const single = { query: { isSingle: 'true', id: 'C&1' } }
test.each<[string, Partial<MenuNode>, string, object]>([
  ['a page at its component', native, '/a', { args: {} }],
  ['a page at its path', { ...native, frameworkType: '1' }, '/b', { args: {} }],
  ['trades of one merchant', { ...native, menuAccess: 'TMR_JYGJ_ZJGL_SSLS' }, '/a', merchant],
  [
    'the service package, with the name as a value of its own',
    { ...native, menuAccess: 'TMR_JYGJ_ZJGL_SVNA' },
    '/a',
    { query: { CUST_ID: 'C&1', CUST_NAME: '一 店' } },
  ],
  [
    'withdrawals of the only merchant',
    { ...native, menuAccess: 'TMR_JYGJ_ZJGL_DZCX', clickFlag: '1' },
    'v2/pages/workbenches/withdrawal/recordList',
    single,
  ],
])('opens %s', async (_, node, url, given) => {
  ask.mockResolvedValue({ data: { avaCustNum: '1' } })
  await tap(node)
  expect(pages.mock.lastCall).toMatchObject([url, given])
})

test.each([
  [undefined, '没有权限'],
  [{ frameworkType: '2' }, '功能建设中，敬请期待'],
  [{ ...native, menuAccess: 'TMR_JYGJ_ZJGL_SMSK' }, '无可用商户'],
])('%o says %s', async (node, words) => {
  await tap(node)
  expect(toast).toHaveBeenCalledWith(words)
  expect(pages).not.toHaveBeenCalled()
})

test.each([
  ['0', 0],
  ['1', 1],
])('a menu that the backend refuses, handler type %s', async (handlerType, opened) => {
  ask.mockRejectedValue({ code: '150110' })
  await tap({ ...native, menuAccess: 'A', clickFlag: '1', handlerType })
  expect(ask).toHaveBeenCalledWith({ menuAccess: 'A' })
  expect(pages).toHaveBeenCalledTimes(opened)
})

test('a web page of the value-added zone learns the merchant, others only what they ask for', async () => {
  const url = `${location.origin}/sandbox/pages/a`
  const node = { frameworkType: '2', menuPath: url, menuId: '7' }
  await tap(node, { menuAccess: 'TMR_JYGJ_ZZFW' })
  await tap(node, { menuAccess: 'TMR_JYGJ' })
  await tap({ ...node, menuPath: 'https://example.com/a' }, { menuAccess: 'TMR_JYGJ_ZZFW' })
  expect(browser.mock.calls.map(([address]) => address)).toEqual([
    `${url}?product=tm&custId=C%261&mobile=&id=7`,
    `${url}?statusBarHeight=0&platFormCode=10`,
    'https://example.com/a',
  ])
})
