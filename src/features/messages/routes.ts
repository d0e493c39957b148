/*
 * Ties the paths of the message pages to components that load on demand.
 */
import { page } from '@/platform/pages/route'

export default [
  page('pages/message/index_____', () => import('./MessagesPage.vue')),
  page('pages/message/MsgListPage', () => import('./MsgListPage.vue')),
  page('pages/message/InfoPage', () => import('./InfoPage.vue')),
]
