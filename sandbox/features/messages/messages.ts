/*
 * Keeps a separate copy of each message for each reader and answers the app's message pages from
 * them. `messagesOf` fills an inbox on first use and `send` adds to it. Whatever is read or marked
 * goes through `inboxOf`, which hands out the stored rows, so setting `readedStatus` on one
 * changes the table. Texts keep "~/" in storage and get the real address only on the way out.
 */
import { missingRight } from '../../data/rights.ts'
import type { Db, User } from '../../data/types.ts'
import { api, page, refuse, type SignedIn } from '../../handlers.ts'
import { table } from '../../tables.ts'
import { categories, everybodysMessages, type Message } from './inbox.ts'

/** One row for each reader. */
const messages = table<(Message & { loginName: string })[]>('messages', () => [])

/** What everybody gets is put in when it is first needed: so an account that is added later has it too. */
function messagesOf(db: Db, { loginName }: User) {
  const own = () => messages(db).filter((message) => message.loginName === loginName)
  // Dates count from `seededAt`, so an inbox filled after the clock has moved holds the same dates
  // as one filled before.
  if (!own().length) messages(db).push(...everybodysMessages(db.seededAt).map((message) => ({ ...message, loginName })))
  return own()
}

export function send(db: Db, user: User, message: Message) {
  // Fills the inbox first: a message pushed into an empty one would make it look filled, and the
  // general ones would never come.
  messagesOf(db, user)
  messages(db).push({ ...message, loginName: user.loginName })
}

/** The user's own, the newest first. */
export const inboxOf = ({ db, user }: SignedIn, category?: string) =>
  messagesOf(db, user)
    .filter(({ categoriesCode, menu }) => (!category || categoriesCode === category) && !missingRight(user, menu))
    .sort((a, b) => b.sendTime.localeCompare(a.sendTime))

export const isUnread = ({ readedStatus }: Message) => readedStatus === '0'

const addressed = (text: string, origin: string) => text.replaceAll('~/', `${origin}/sandbox/`)

/** As lists and popups tell it. */
export function messageRow(message: Message, origin: string) {
  const { flowId, categoriesCode, title, guidePromptType = 0, sendTime, readedStatus, extras } = message
  // Content wins over a `url`: such a message opens the app's own notice page. With neither, the
  // url is "".
  const url = message.content
    ? `intent://pages/message/InfoPage?flowId=${flowId}`
    : addressed(message.url ?? '', origin)
  const guidePrompt = addressed(message.guidePrompt, origin)
  return { flowId, categoriesCode, title, guidePrompt, guidePromptType, sendTime, readedStatus, url, extras }
}

api('/msgMhtMessage/allUnreadNum', (context) => inboxOf(context).filter(isUnread).length)

api('/msgMhtMessage/categories', (context) =>
  categories.map(({ categoriesCode, categoriesName, icon }) => {
    // Newest first, so `own[0]` is the latest; in an empty category both latest fields are
    // undefined.
    const own = inboxOf(context, categoriesCode)
    return {
      ...{ categoriesCode, categoriesName, categoriesImg: `${context.origin}/sandbox/images/icons/${icon}.svg` },
      ...{ latestSendTime: own[0]?.sendTime, latestTitle: own[0]?.title },
      unreadNum: String(own.filter(isUnread).length),
    }
  }),
)

api('/msgMhtMessage/categoriesList', (context) => {
  const rows = inboxOf(context, context.p.categoriesCode).map((message) => messageRow(message, context.origin))
  return page(rows, context.p)
})

api('/msgMhtMessage/readed', (context) => {
  // A flowId such as N1001 exists once per reader, so the search has to stay within the user's own
  // inbox.
  const message = inboxOf(context, context.p.categoriesCode).find(({ flowId }) => flowId === context.p.flowId)
  if (!message) throw refuse('151701', '消息不存在')
  message.readedStatus = '1'
})

api('/msgMhtMessage/allReaded', (context) => {
  // Without a category this marks all that the user can see; messages hidden for want of a menu
  // stay unread.
  for (const message of inboxOf(context, context.p.categoriesCode)) message.readedStatus = '1'
})

api('/msgMhtMessage/noticeDetail', (context) => {
  const notice = inboxOf(context).find(({ flowId }) => flowId === context.p.flowId)
  if (!notice?.content) return
  return { title: notice.title, sendTime: notice.sendTime, content: addressed(notice.content, context.origin) }
})
