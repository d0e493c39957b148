import { shallowReactive } from 'vue'
import { onPageEvent, pages } from '@/platform/pages'

/** What a dialog says. */
export interface Question {
  title?: string
  /** may end in a trace id */
  content?: string
  align?: 'left' | 'center' | 'right'
  /** a highlighted note under the message */
  hint?: string
  hintAlign?: 'left' | 'center' | 'right'
  cancelText?: string
  confirmText?: string
  showCancel?: boolean | string
  /** a tap on the dimmed page closes the dialog */
  outsideClose?: boolean | string
  /** a long message scrolls */
  limitHeight?: boolean
}
export type Answer = 'confirm' | 'cancel' | 'closed'

export interface Asked {
  id: number
  pageId: number
  question: Question
  answer: (answer: Answer) => void
}
/** Each page shows its own, one after another. */
export const asked = shallowReactive(new Set<Asked>())
let count = 0

/** Asks on the page that is on top; "closed" when it is closed without an answer, also with its page. */
export function ask(question: string | Question): Promise<Answer> {
  const page = pages().at(-1)
  if (!page) return Promise.resolve('closed')
  return new Promise((resolve) => {
    const one: Asked = {
      id: ++count,
      pageId: page.id,
      question: typeof question === 'string' ? { content: question } : question,
      answer(answer) {
        asked.delete(one)
        resolve(answer)
      },
    }
    asked.add(one)
  })
}

onPageEvent((stage, page) => {
  if (stage === 'unload') for (const one of asked) if (one.pageId === page.id) one.answer('closed')
})
