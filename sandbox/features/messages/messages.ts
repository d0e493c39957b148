import { api } from '../../handlers.ts'
import { table } from '../../tables.ts'

const unreadMessages = table('unreadMessages', () => 3)

api('/msgMhtMessage/allUnreadNum', ({ db }) => unreadMessages(db))
