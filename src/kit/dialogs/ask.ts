import { shallowReactive, type Component } from 'vue'
import { onPageEvent, pages } from '@/platform/pages'
import AskedDialog from './AskedDialog.vue'
import type { Marker } from './marker'
import type { Answer, Wording } from './wording'

export interface Question extends Wording {
  /** Offers the tick 下次不在提示. Ticked and confirmed, it is set; while it is set, the answer is "confirm" at once. */
  noAgain?: Marker
}

interface Asked {
  id: number
  pageId: number
  view: Component
  props: object
  answer: (answer?: unknown) => void
}
/** Each page shows its own, one after another. */
export const asked = shallowReactive(new Set<Asked>())
let count = 0

/** Asks on the page that is on top; "closed" when it is closed without an answer, also with its page. */
export async function ask(question: string | Question): Promise<Answer> {
  const { noAgain, ...wording }: Question = typeof question === 'string' ? { content: question } : question
  if (noAgain?.isSet()) return 'confirm'
  return (await askWith<Answer>(AskedDialog, { wording, noAgain })) ?? 'closed'
}

/** What the user only has to know. */
export const notice = (content: string, more?: Question) =>
  ask({ title: '温馨提示', content, confirmText: '我知道了', showCancel: false, ...more })

/**
 * Asks with a dialog or sheet of one's own: `view` shows itself with these properties, and emits "answer" once it has
 * closed. Undefined also when its page closes.
 */
export function askWith<Answer>(view: Component, props: object): Promise<Answer | undefined> {
  const page = pages().at(-1)
  if (!page) return Promise.resolve(undefined)
  return new Promise((resolve) => {
    const one: Asked = {
      id: ++count,
      pageId: page.id,
      view,
      props,
      answer(answer) {
        asked.delete(one)
        resolve(answer as Answer)
      },
    }
    asked.add(one)
  })
}

onPageEvent((stage, page) => {
  if (stage === 'unload') for (const one of asked) if (one.pageId === page.id) one.answer()
})
