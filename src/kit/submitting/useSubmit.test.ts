/*
 * Drives `useSubmit` through a mounted page, with fake timers and with requests that the test
 * itself answers, and checks what is sent, said and locked. `form` mounts the page and hands out
 * `submit`, `busy`, the `send` mock and `answer`, which settles the request on its way. Under 'a
 * doubt', `attempt` mounts a new page, submits and lets half a second pass, and `tap` presses a
 * button of the open dialog. Attempts within one test share the `read` mock and the doubts left by
 * earlier ones, so their order matters. A second attempt usually shows what the first has left
 * behind.
 */
import { flushPromises } from '@vue/test-utils'
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import { defineComponent, h } from 'vue'
import { NotSent } from '@/core/refusal'
import { sessionOver } from '@/core/session'
import { StoreUtils } from '@/core/stores'
import QVquorelPage from '@/kit/chrome/QVquorelPage.vue'
import { ask } from '@/kit/dialogs'
import { seen, showPage } from '@/kit/testPage'
import { feedback, toast } from '@/platform/feedback'
import { HttpFailure } from '@/platform/http'
import { pauses } from '@/platform/pages/pauseTaps'
import { doubtsAbout } from './doubts'
import { useSubmit, type Steps } from './useSubmit'

beforeEach(() => {
  // Pauses, dialogs and waits go by timers, so with fake ones a test decides to the millisecond
  // what has happened. The toast text is shared state and must be emptied, because several tests
  // expect that nothing was said.
  vi.useFakeTimers()
  feedback.$toastText = ''
})
afterEach(() => void vi.useRealTimers())

/**
 * Settles the promise that `send` returned last: `yes` as the backend's result, `no` as whatever
 * the request throws.
 */
interface Answer {
  yes: (result: string) => void
  no: (failure: unknown) => void
}

/** a page with one button; each request waits for its answer */
async function form(steps: Steps<[], string>) {
  // Runs when `send` is called, by which time `answer` below exists. Each call overwrites `yes`
  // and `no` in the same object, so an `answer` taken out of the returned object still reaches the
  // latest request.
  const send = vi.fn(() => new Promise<string>((yes, no) => Object.assign(answer, { yes, no })))
  // Until something is sent both do nothing, so a test may answer in rows where the request was
  // held back.
  const answer: Answer = { yes() {}, no() {} }
  let made!: ReturnType<typeof useSubmit<[], string>>
  await showPage(
    defineComponent(() => {
      // Has to be called during setup, since `useSubmit` asks for the current page; `showPage` has
      // run it by the time `made` is spread below.
      made = useSubmit(send, steps)
      return () => h(QVquorelPage)
    }),
  )
  return { ...made, send, answer }
}

test('a second tap sends nothing until the answer has been handled', async () => {
  const done = vi.fn()
  const { submit, busy, send, answer } = await form({ done })
  void submit()
  void submit()
  // No flush is needed: without a doubt, `prepare` or `ask` nothing is awaited before `send`, so
  // the first `submit` has called it before returning. The second met `busy` and ended as
  // 'cancelled'.
  expect(send).toHaveBeenCalledTimes(1)
  answer.yes('单号')
  await flushPromises()
  expect(done).toHaveBeenCalledWith('单号')
  expect(busy.value).toBe(false)
})

const offline = () => Promise.reject(new TypeError())
// Only steps with `doubt` or `unknown` make `run` look at the connection, so the last row sends
// although both the phone and `fetch` say there is none. In the second row `navigator.onLine` is
// false but `fetch` gets a response, and the response wins.
test.each([
  ['nothing is sent', { unknown: '未收到结果' }, offline, 'cancelled', 0, '您尚未连接网络哦'],
  ['it is sent, if the phone is wrong', { unknown: '未收到结果' }, async () => new Response(), 'done', 1, ''],
  ['what leaves no doubt goes on, such as a log-out', {}, offline, 'done', 1, ''],
])('without a connection %s', async (_, steps, reached, end, sent, said) => {
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
  vi.spyOn(globalThis, 'fetch').mockImplementation(reached)
  const { submit, send, answer } = await form(steps)
  const ended = submit()
  await flushPromises()
  // Comes before the expectations, so that one that fails doesn't leave the spies to the tests
  // after it.
  vi.restoreAllMocks()
  answer.yes('')
  expect(await ended).toBe(end)
  expect(send).toHaveBeenCalledTimes(sent)
  expect(feedback.$toastText).toBe(said)
})

test('nobody leaves while it is found out whether there is a connection', async () => {
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
  let reach!: (answer: Response) => void
  vi.spyOn(globalThis, 'fetch').mockReturnValue(new Promise((answer) => (reach = answer)))
  const { submit, send } = await form({ unknown: '未收到结果' })
  void submit()
  // `fetch` is still open after five seconds: the loading icon must still show, and nothing may
  // have been sent. Only the response lets the request go.
  await vi.advanceTimersByTimeAsync(5000)
  expect([feedback.$showLoadingIcon, send.mock.calls.length]).toEqual([true, 0])
  reach(new Response())
  await vi.advanceTimersByTimeAsync(1000)
  vi.restoreAllMocks()
  expect([feedback.$showLoadingIcon, send.mock.calls.length]).toEqual([false, 1])
})

/**
 * A failure without a refusal in it, which `outcomeOf` turns into 'unknown': the write may have
 * been carried out.
 */
const lost = new HttpFailure('network error')
const noAnswer = '网络连接异常，请检查网络'

// Columns: what the request throws, how `submit` ends, which steps ran in which order, and the
// toast. A refusal leaves the toast empty because on a page that is still there `run` leaves the
// wording to the request, and this mock says nothing. `sessionOver` returns before `changed`, so
// no step runs. The `DOMException` has a `code` of its own, which must not pass for a backend's.
test.each([
  ['a success', undefined, 'done', ['changed', 'done'], ''],
  ['a code of the current API', { code: '999999' }, 'refused', ['refused'], ''],
  ['a code of the older API', { RSPCOD: '150406' }, 'refused', ['refused'], ''],
  ['a code in a refused log-in', { loginData: { code: '120801' } }, 'refused', ['refused'], ''],
  ['no connection', lost, 'unknown', ['changed'], noAnswer],
  ['a code that leaves it open', { RSPCOD: '222222' }, 'unknown', ['changed'], noAnswer],
  ['an HTTP error', { status: 502 }, 'unknown', ['changed'], noAnswer],
  ['an unreadable answer to a log-in', { loginData: { error: '数据解析失败' } }, 'unknown', ['changed'], noAnswer],
  ['an error of the browser, with its code', new DOMException('', 'AbortError'), 'unknown', ['changed'], noAnswer],
  ['the end of the session', sessionOver, 'unknown', [], ''],
  ['a token that could not be renewed', new NotSent(), 'cancelled', [], noAnswer],
  ['a token that is no longer taken', new NotSent({ code: '641001', msg: '已过期' }), 'cancelled', [], '已过期'],
  ['a step before that says no', 'unprepared', 'cancelled', [], ''],
])('%s', async (_, failure, end, taken, said) => {
  const steps: string[] = []
  const step = (name: string) => () => steps.push(name)
  const { submit, busy, send, answer } = await form({
    // Present in each row, but false only for 'unprepared'; there nothing is sent, and `answer.no`
    // has no request to settle.
    prepare: async () => failure !== 'unprepared',
    changed: step('changed'),
    done: step('done'),
    refused: step('refused'),
  })
  const ended = submit()
  // `prepare` is awaited, so `send` is called only after this flush. An answer given earlier would
  // go to the empty functions, and `ended` would stay open for good.
  await flushPromises()
  if (failure) answer.no(failure)
  else answer.yes('')
  expect(await ended).toBe(end)
  expect(steps).toEqual(taken)
  expect(feedback.$toastText).toBe(said)
  expect(send).toHaveBeenCalledTimes(failure === 'unprepared' ? 0 : 1)
  expect(busy.value).toBe(false)
})

test('what the request has said about a lost answer stays', async () => {
  const { submit, answer } = await form({})
  const ended = submit()
  // Falls between the count of toasts that `outcomeOf` takes before the request and the one it
  // takes when mentioning the failure. The counts differ, so its own text about the line is held
  // back.
  toast('您尚未连接网络哦')
  answer.no(lost)
  await ended
  expect(feedback.$toastText).toBe('您尚未连接网络哦')
})

test('the second of two taps meets nothing, even when the answer was quicker', async () => {
  const { submit, answer } = await form({})
  // Lets a pause that is still running from before end, so that it can't change the count between
  // the readings.
  await vi.advanceTimersByTimeAsync(1000)
  const before = pauses.value
  void submit()
  answer.no({ code: '999999' })
  // The refusal is handled at once, yet the pause begun by `submit` runs its full 400 ms: after
  // 399 it still counts, one millisecond later it is gone.
  await vi.advanceTimersByTimeAsync(399)
  expect(pauses.value).toBe(before + 1)
  await vi.advanceTimersByTimeAsync(1)
  expect(pauses.value).toBe(before)
})

describe('a doubt', () => {
  const warning = '未收到结果'
  const read = vi.fn<() => Promise<boolean>>()
  // The named options shape the doubt rules and the rest are passed on as steps. These are spread
  // last, so a test can replace `doubt` as a whole. An option given as undefined takes its
  // default.
  const doubted = ({
    subject = '订单1',
    mustRead = false,
    filledIn = '',
    noteTakes = 0,
    sign = '' as string | undefined,
    leavesOpen = undefined as ((result: string) => object | undefined) | undefined,
    ...steps
  } = {}) =>
    form({
      doubt: {
        subject: () => subject,
        form: () => filledIn,
        async note() {
          // Keeps the attempt between its first look at the doubts and the one right before the
          // request, for as long as a test needs.
          if (noteTakes) await new Promise((goOn) => setTimeout(goOn, noteTakes))
          return { amount: '1234.5' }
        },
        read,
        sign: () => sign,
        leavesOpen,
        mustRead,
        foundText: '已提交',
      },
      unknown: warning,
      ...steps,
    })
  // The submit isn't awaited, because it may stand at a dialog or wait for an answer. An attempt
  // that is left unanswered is how most tests put a write in doubt.
  async function attempt(options?: Parameters<typeof doubted>[0]) {
    const page = await doubted(options)
    void page.submit()
    await vi.advanceTimersByTimeAsync(500)
    return page
  }
  // Throws when no such text is on screen, so it also checks that the button is there.
  async function tap(text: string) {
    seen(text)!.click()
    await vi.advanceTimersByTimeAsync(500)
  }
  // The fixed time is what the dialogs quote as the last submission. `read` finds no effect unless
  // a test says otherwise.
  beforeEach(() => {
    vi.setSystemTime('2026-03-08T09:30:00+08:00')
    localStorage.clear()
    StoreUtils.userStore.setAccount('13800000002')
    read.mockReset().mockResolvedValue(false)
  })

  // Columns: the answer, whether `read` finds an effect, the dialog, and how many requests the
  // next attempt sends. A settled doubt lets the next one through (1); one that still stands stops
  // it at the warning (0).
  test.each([
    ['a success', ({ yes }) => yes(''), false, undefined, 1],
    ['a refusal', ({ no }) => no({ code: '999999' }), false, undefined, 1],
    ['a request that could not leave', ({ no }) => no(new NotSent()), false, undefined, 1],
    ['no answer, but an effect', ({ no }) => no(lost), true, '已提交', 1],
    ['no answer and no effect', ({ no }) => no(lost), false, warning, 0],
    ['the app has ended before any answer', () => {}, false, undefined, 0],
  ] satisfies [string, (answer: Answer) => void, ...unknown[]][])('after %s', async (_, end, isFound, said, sent) => {
    read.mockResolvedValue(isFound)
    end((await attempt()).answer)
    await vi.advanceTimersByTimeAsync(100)
    // Counted before the next attempt, which reads again itself if a doubt stands.
    expect(read).toHaveBeenCalledTimes(said ? 1 : 0)
    expect(['已提交', warning].find(seen)).toBe(said)
    expect((await attempt()).send).toHaveBeenCalledTimes(sent)
  })

  // The last two columns count the requests of the second and of the third attempt. Only an effect
  // that was found and confirmed ends the doubt; stopping or going on leaves it, so the third is
  // held back.
  test.each([
    ['has come meanwhile', () => read.mockResolvedValue(true), '已提交', '确认', 0, 1],
    ['has not come, and the user stops', () => {}, warning, '取消', 0, 0],
    ['has not come, and the user goes on', () => {}, warning, '仍要继续', 1, 0],
    ['cannot be read, and the user goes on', () => read.mockRejectedValue(lost), warning, '仍要继续', 1, 0],
  ])('the effect %s', async (_, arrange, said, button, sent, sentNext) => {
    await attempt()
    arrange()
    const { send } = await attempt()
    expect(seen(said)).toBeDefined()
    expect(seen('上次提交：03/08 09:30，1,234.50元')).toBeDefined()
    await tap(button)
    expect(send).toHaveBeenCalledTimes(sent)
    expect((await attempt()).send).toHaveBeenCalledTimes(sentNext)
  })

  // Counted from the second submit: the warning is up by 5500 ms and is tapped away, then
  // `prepare` takes until about 7500. A read of 6000 ms has answered by then, so the look before
  // the request finds the effect. One of 60 seconds hasn't, and the request leaves before 8000, so
  // it wasn't waited for a second time.
  test.each([
    ['hangs is waited for briefly and once', 60_000, 1, undefined],
    ['is slow still counts', 6000, 0, '已提交'],
  ])('a read that %s', async (_, takes, sent, said) => {
    await attempt()
    read.mockImplementation(() => new Promise((answer) => setTimeout(() => answer(true), takes)))
    // Resolves with undefined, which lets the submit go on; only false or a failure stops it.
    const steps: object = { prepare: () => new Promise((scanned) => setTimeout(scanned, 2000)) }
    const { send } = await attempt(steps)
    await vi.advanceTimersByTimeAsync(5000)
    await tap('仍要继续')
    await vi.advanceTimersByTimeAsync(2000)
    expect(send).toHaveBeenCalledTimes(sent)
    expect(['已提交'].find(seen)).toBe(said)
  })

  /** the first attempt has no answer, and the user goes on with a second */
  async function goOn(steps?: object) {
    await attempt()
    const second = await attempt(steps)
    await tap('仍要继续')
    return second
  }
  // Going on past the warning holds for that one submit. If it then sends nothing or is refused,
  // the first doubt still stands and the third attempt is warned again; a success ends both.
  test.each([
    ['the user then backs out', { ask: '确认退款？' }, () => tap('取消'), 0, [warning, '仍要继续']],
    ['what comes first says no', { prepare: async () => false }, () => {}, 0, [warning, '仍要继续']],
    ['the second is refused', {}, ({ no }) => no({ code: '999999' }), 1, [warning, '仍要继续']],
    ['the second succeeds', {}, ({ yes }) => yes(''), 1, []],
  ] satisfies [string, object, (answer: Answer) => unknown, number, string[]][])(
    'consent counts once: %s',
    async (_, steps, end, sent, said) => {
      const second = await goOn(steps)
      await end(second.answer)
      await vi.advanceTimersByTimeAsync(500)
      expect(second.send).toHaveBeenCalledTimes(sent)
      const third = await attempt()
      expect([warning, '仍要继续'].filter(seen)).toEqual(said)
      expect(third.send).toHaveBeenCalledTimes(said.length ? 0 : 1)
    },
  )

  test('a success ends the doubts before it also when the clock has been put back', async () => {
    await attempt()
    // The second attempt now bears an earlier time than the doubt it follows. If times alone were
    // compared, its success would leave the older doubt standing.
    vi.setSystemTime('2026-03-08T08:30:00+08:00')
    const { answer } = await attempt()
    await tap('仍要继续')
    answer.yes('')
    await vi.advanceTimersByTimeAsync(500)
    expect((await attempt()).send).toHaveBeenCalled()
  })

  test('an effect that comes while the user is asked is said, and nothing is sent', async () => {
    const { send } = await goOn({ ask: '确认退款？' })
    // The first look has passed with the user's consent, and the effect shows only now, while the
    // question is open. The look right before the request has to catch it.
    read.mockResolvedValue(true)
    await tap('确认')
    expect(seen('已提交')).toBeDefined()
    expect(send).not.toHaveBeenCalled()
  })

  test('what another window has sent while this one made ready is told before the request leaves', async () => {
    const { send } = await attempt({ noteTakes: 1000 })
    // Raised straight in the store, as another window would do it, 500 ms into a note that takes
    // 1000. The first look found nothing, so only the last one can stop the request.
    doubtsAbout('订单1').raise({ note: {} })
    await vi.advanceTimersByTimeAsync(1000)
    expect(seen('仍要继续')).toBeDefined()
    expect(send).not.toHaveBeenCalled()
  })

  test('of two in doubt, the effect of one is found once', async () => {
    await goOn()
    // Two requests are in doubt and `read` reports an effect. Confirming it settles one of them;
    // the same effect must not account for the other, so the next attempt gets the warning.
    read.mockResolvedValue(true)
    await attempt()
    await tap('确认')
    await attempt()
    expect([warning, '已提交'].find(seen)).toBe(warning)
  })

  const notSent = '已提交\n本次填写的内容未提交'
  // While the app runs, the form as it was sent can be compared. After a restart only the note is
  // left: 1234.50 equals its 1234.5, 50 doesn't, and a text can't be compared with a sum, so
  // nothing is said about the difference.
  test.each([
    ['another text', '尾号3002', '尾号9999', notSent],
    ['the same sum', '1234.5', '1234.50', '已提交'],
    ['another sum', '1234.5', '50', notSent],
    ['after a restart the same sum', undefined, '1234.50', '已提交'],
    ['after a restart another sum', undefined, '50', notSent],
    ['after a restart a text, of which nobody can tell', undefined, '尾号3002', '已提交'],
  ])('what was found is not always what the form says now: %s', async (_, before, filledIn, said) => {
    if (before) await attempt({ filledIn: before })
    else {
      // when no other test has sent anything
      vi.setSystemTime('2026-03-08T08:00:00+08:00')
      // A doubt with a note but no form, which is all that a restart leaves.
      doubtsAbout('订单1').raise({ note: { amount: '1234.5' } })
    }
    read.mockResolvedValue(true)
    await attempt({ filledIn })
    expect(['已提交', notSent].filter(seen)).toEqual([said])
    await tap('确认')
  })

  /** `apart`: what is read shows which of them it was; otherwise the one that came can be taken for the other */
  test.each([
    ['1234.50', 'succeeds', '1234.5', 'alike', undefined],
    ['1234.50', 'succeeds', '1234.5', 'apart', '已提交'],
    ['1234.50', 'is found', '1234.5', 'alike', warning],
    ['1234.50', 'is found', '1234.5', 'apart', '已提交'],
    ['50', 'succeeds', '1234.5', 'alike', warning],
    ['50', 'succeeds', '1234.5', 'apart', '已提交'],
    ['50', 'is found', '1234.5', 'apart', '已提交'],
    ['50', 'succeeds', '30', 'alike', undefined],
    ['50', 'is found', '30', 'apart', undefined],
  ])('1234.5 is in doubt, %s %s, and %s is next: %s', async (second, end, third, effects, said) => {
    // Row five as an example: 50 succeeds while 1234.5 is in doubt. Alike, the effect that is read
    // may be that of the 50, so the user is only warned; with signs '1' and '2' it belongs to the
    // first, and '已提交' can be said.
    const sign = (own: string) => (effects === 'apart' ? own : undefined)
    await attempt({ sign: sign('1') })
    const { answer } = await attempt({ filledIn: second, sign: sign('2') })
    await tap('仍要继续')
    read.mockResolvedValue(true)
    if (end === 'succeeds') answer.yes('')
    else answer.no(lost)
    await vi.advanceTimersByTimeAsync(500)
    if (end === 'is found') await tap('确认')
    const { send } = await attempt({ filledIn: third })
    expect([warning, '已提交'].find(seen)).toBe(said)
    expect(send).toHaveBeenCalledTimes(said ? 0 : 1)
  })

  test('what comes first may complete the form', async () => {
    const filled = { name: '店长', rights: 0 }
    const steps: object = {
      doubt: { subject: () => '角色', form: () => filled, note: () => ({}), read, foundText: '已提交' },
      // Changes the object that `form` returns. The first attempt begins with `rights` 0 and is
      // sent with 1; the second begins with 1. Had the form been kept from before this step, the
      // two would differ and the dialog would say that the present input was not submitted.
      prepare: async () => (filled.rights = 1),
    }
    await attempt(steps)
    read.mockResolvedValue(true)
    await attempt(steps)
    expect(seen('已提交')).toBeDefined()
  })

  test('of two added things in doubt each is found, what the form says first', async () => {
    const rows: string[] = []
    const adding = (name: string): object => ({
      doubt: {
        subject: () => '员工',
        form: () => name,
        note: () => ({ name }),
        // Takes the place of `read`: it returns the rows that could be the added one, here '王芳1'
        // for the name '王芳'.
        lookalikes: async (note: { name: string }) => rows.filter((row) => row.startsWith(note.name)),
        foundText: (note: { name: string }) => `${note.name}已添加`,
      },
    })
    await attempt(adding('王芳'))
    await attempt(adding('李明'))
    await tap('仍要继续')
    // Both effects appear together, so the form decides which is told first: 李明, though 王芳 was
    // sent earlier. Once both are confirmed, the row '王芳1' no longer stops a new 王芳.
    rows.push('王芳1', '李明1')
    for (const name of ['李明', '王芳']) {
      await attempt(adding(name))
      expect(seen(`${name}已添加`)).toBeDefined()
      await tap('确认')
    }
    expect((await attempt(adding('王芳'))).send).toHaveBeenCalled()
  })

  test('a success whose page has gone is still told, and in doubt until it has been read', async () => {
    const { answer } = await attempt()
    // Another page takes its place, so `page.gone` is true when the answer comes. Nothing has been
    // toasted either, so `run` tells the success late and ends the doubt only when that has been
    // read.
    await showPage(defineComponent(() => () => h(QVquorelPage)))
    answer.yes('')
    await vi.advanceTimersByTimeAsync(500)
    expect(seen('已提交')).toBeDefined()
    await tap('确认')
    expect((await attempt()).send).toHaveBeenCalled()
  })

  // The numbers are the doubts still standing after each further two seconds. With a look-up of
  // 3000 ms the dialog isn't there at 2000 (1) but is at 4000 (0).
  test.each([
    ['a dialog that is not answered', () => ask('提现成功'), [0]],
    ['nothing that is still to come', () => new Promise(() => {}), [1]],
    [
      'a dialog after a look-up',
      () => new Promise((goOn) => setTimeout(goOn, 3000)).then(() => ask('打印小票')),
      [1, 0],
    ],
  ])('a success is told by %s', async (_, done, inDoubt) => {
    const { answer } = await attempt({ done } as object)
    answer.yes('')
    for (const count of inDoubt) {
      await vi.advanceTimersByTimeAsync(2000)
      expect(doubtsAbout('订单1').standing()).toHaveLength(count)
    }
  })

  test.each([
    ['a success', ({ yes }) => yes('')],
    ['an effect that was found', ({ no }) => no(lost)],
  ] satisfies [string, (answer: Answer) => void][])(
    '%s counts as told once it is seen, also when the app was in the background',
    async (_, end) => {
      read.mockResolvedValue(true)
      const frames: FrameRequestCallback[] = []
      // Frames are collected instead of run, as in a browser that paints nothing in the
      // background. The doubt must stand until they are run by hand below.
      vi.spyOn(window, 'requestAnimationFrame').mockImplementation((frame) => frames.push(frame))
      end((await attempt({ done: () => ask('提现成功') } as object)).answer)
      await vi.advanceTimersByTimeAsync(2000)
      expect(doubtsAbout('订单1').standing()).toHaveLength(1)
      vi.restoreAllMocks()
      for (const frame of frames) frame(0)
      expect(doubtsAbout('订单1').standing()).toHaveLength(0)
    },
  )

  test.each([true, false])('an effect found (%s) takes back the complaint about the line', async (isFound) => {
    read.mockResolvedValue(isFound)
    const { answer } = await attempt()
    // Stands for the request's own complaint. If the effect is then found, the complaint is wrong
    // and goes; otherwise it stays.
    toast(noAnswer)
    answer.no(lost)
    await flushPromises()
    expect(feedback.$showtoast).toBe(!isFound)
  })

  test('where the read must answer, there is no way on without it', async () => {
    await attempt()
    // The same failed read lets the user go on elsewhere; with `mustRead` the dialog can only be
    // confirmed, and that sends nothing.
    read.mockRejectedValue(lost)
    const { send } = await attempt({ mustRead: true })
    await tap('确认')
    expect(send).not.toHaveBeenCalled()
  })

  test('is enciphered, belongs to its subject, outlives its user, and lasts a day', async () => {
    await attempt()
    expect(JSON.stringify({ ...localStorage })).not.toMatch(/1234\.5|订单/)
    expect((await attempt({ subject: '订单2' })).send).toHaveBeenCalled()
    StoreUtils.userStore.setAccount('13800000004')
    expect((await attempt()).send).not.toHaveBeenCalled()
    // the phone sets its clock when the connection returns
    vi.setSystemTime('2026-03-20T09:30:00+08:00')
    expect((await attempt()).send).not.toHaveBeenCalled()
    // Setting the clock twelve days ahead let no time pass, so the doubt held. Advancing the
    // timers by 24 hours does, and ends it.
    await vi.advanceTimersByTimeAsync(24 * 3_600_000)
    expect((await attempt()).send).toHaveBeenCalled()
  })

  test('of a payer who takes his time the others hear once, until he has paid', async () => {
    // A result with text in it leaves the payment open even though the request succeeded; an empty
    // one settles it.
    const paying = (sign: string) => ({ sign, leavesOpen: (result: string) => (result ? {} : undefined) })
    const { answer } = await attempt(paying('1'))
    answer.yes('支付中')
    await flushPromises()
    // The first of the others is warned and goes on. After that success the next two pass without
    // a word, although the first payer is still open; only when `read` finds his payment is the
    // following one stopped.
    for (const said of [warning, undefined, undefined]) {
      const next = await attempt(paying('2'))
      expect([warning, '已提交'].find(seen)).toBe(said)
      if (said) await tap('仍要继续')
      expect(next.send).toHaveBeenCalled()
      next.answer.yes('')
      await vi.advanceTimersByTimeAsync(500)
    }
    read.mockResolvedValue(true)
    expect((await attempt(paying('3'))).send).not.toHaveBeenCalled()
    expect(seen('已提交')).toBeDefined()
  })

  test('a payer of whom no order is known is still asked about when another has paid', async () => {
    await attempt({ sign: undefined, leavesOpen: () => ({}) })
    const { answer } = await attempt({ sign: '2', leavesOpen: () => ({}) })
    await tap('仍要继续')
    answer.yes('')
    await flushPromises()
    // Two payments are open, and the reads answer in call order: one finds nothing, the next finds
    // an effect. After that `read` is back to false, so the payment that is left brings the
    // warning.
    read.mockResolvedValueOnce(false).mockResolvedValueOnce(true)
    await attempt({ leavesOpen: () => ({}) })
    await tap('确认')
    expect((await attempt({ leavesOpen: () => ({}) })).send).not.toHaveBeenCalled()
    expect(seen(warning)).toBeDefined()
  })

  test('after a restart lasts a day by the clock', async () => {
    doubtsAbout('订单1').raise({ note: {} })
    // The module imported next has none of the running one's memory and knows the doubt only from
    // storage. Its age then goes by the clock: one second short of 24 hours it stands, at 24 hours
    // it is gone.
    vi.resetModules()
    const { standing } = (await import('./doubts')).doubtsAbout('订单1')
    vi.setSystemTime(Date.now() + 24 * 3_600_000 - 1000)
    expect(standing()).toHaveLength(1)
    vi.setSystemTime(Date.now() + 1000)
    expect(standing()).toHaveLength(0)
  })
})

test('a problem is said and nothing is sent', async () => {
  const { submit, busy, send } = await form({ check: () => '请输入金额' })
  await submit()
  expect(feedback.$toastText).toBe('请输入金额')
  expect(send).not.toHaveBeenCalled()
  // `check` comes before the lock, so a problem leaves the button usable at once.
  expect(busy.value).toBe(false)
})

test('nothing is typed any more while it is sent; a problem leaves the keyboard open', async () => {
  let problem = '请输入金额'
  const { submit } = await form({ check: () => problem })
  const field = document.body.appendChild(document.createElement('input'))
  field.focus()
  await submit()
  expect(document.activeElement).toBe(field)
  problem = ''
  void submit()
  // The field loses focus within the call itself, before anything is awaited, so no keystroke can
  // come in between.
  expect(document.activeElement).not.toBe(field)
})

test('nothing is sent under a question that a field asks when it is left', async () => {
  const { submit, send } = await form({})
  const field = document.body.appendChild(document.createElement('input'))
  field.addEventListener('blur', () => void ask('是否切换主体类型'))
  field.focus()
  expect(await submit()).toBe('cancelled')
  // The question is still open, but the field no longer has the focus. No new question is added,
  // and `closeKeyboard` compares only the number before and after, so this tap sends.
  void submit()
  expect(send).toHaveBeenCalledTimes(1)
})

test.each([
  ['确认', 1],
  ['取消', 0],
])('asked and answered with %s: %i sent', async (answered, times) => {
  const { submit, busy, send } = await form({ ask: '确认退款？' })
  void submit()
  await flushPromises()
  // The lock covers the question too. After 确认 it lasts, as the request has no answer yet; after
  // 取消 it is released.
  expect(busy.value).toBe(true)
  seen(answered)!.click()
  await vi.advanceTimersByTimeAsync(200)
  expect(send).toHaveBeenCalledTimes(times)
  expect(busy.value).toBe(!!times)
})

test('locked until the page is gone, and never leaves another page', async () => {
  const leave = vi.fn()
  const { submit, busy, answer } = await form({ wait: 1000, leave })
  void submit()
  answer.yes('')
  await vi.advanceTimersByTimeAsync(999)
  expect(leave).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  expect(leave).toHaveBeenCalledTimes(1)
  // `leave` returned undefined, not false, so the page counts as on its way out and the lock
  // stays.
  expect(busy.value).toBe(true)

  const left = await form({ wait: 1000, leave })
  void left.submit()
  left.answer.yes('')
  // The page is replaced during the wait, so `leave` must not run: it would take the user off the
  // page that is now on screen. The count stays at the one call from above.
  await showPage(defineComponent(() => () => '别处'))
  await vi.advanceTimersByTimeAsync(1000)
  expect(leave).toHaveBeenCalledTimes(1)
})
