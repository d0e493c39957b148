import { Api } from '@/core/api'
import { askWith } from '@/kit/dialogs/ask'
import { pages, pauseTaps } from '@/platform/pages'
import SwiperCascader, { type CascaderProps } from './SwiperCascader.vue'
import type { CascaderNode } from './tree'

/**
 * Lets the user choose a path in a tree, level by level; undefined when nothing was chosen. A node without children
 * ends the choice, so the path may be shorter than the levels.
 */
export const pickPath = (o: CascaderProps) => askWith<CascaderNode[]>(SwiperCascader, o)

let isPicking = false

/** The same in the backend's areas, which are asked for each time, with `params`. After a failure nothing opens. */
export async function pickArea({ params, ...o }: Omit<CascaderProps, 'options'> & { params?: object }) {
  if (isPicking) return undefined
  isPicking = true
  pauseTaps()
  const from = pages().at(-1)?.id
  const { runAsync } = Api.request.useReqGetAllAreaDataTree<CascaderNode[] | undefined>()
  const answer = await runAsync(params).catch(() => undefined)
  isPicking = false
  return answer && pages().at(-1)?.id === from ? pickPath({ ...o, options: answer.data ?? [] }) : undefined
}
