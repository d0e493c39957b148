import { page } from '@/platform/pages/route'

export default [page('pages/message/index_____', () => import('./MessagesPage.vue'))]
