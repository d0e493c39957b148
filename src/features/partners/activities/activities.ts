import { Api } from '@/core/api'
import { toValidDate } from '@/core/dates'

/** A reward that one terminal can earn. */
export interface Activity {
  activityId: string
  activityName?: string
  sn?: string
  activityAmount?: string
  /** the tax rate */
  expectFee?: string
  activityDesc?: string
  /** "2024年03月05日" */
  activityStartTime?: string
  activityStatus?: string
  /** "1" can be received, "2" received, "3" expired */
  receiveStatus?: string
  activityNodeList?: ActivityNode[]
}

/** One step of its assessment. */
export interface ActivityNode {
  nodeName?: string
  /** "0" in progress, "1" passed, "2" failed */
  nodeStatus?: string
  assessDateS?: string
  /** the line to the next node */
  lindType?: string
  /** of a failed one: what was asked for, what was reached, and why it was not enough */
  assessAmt?: string
  txnAmt?: string
  stdStatusDesc?: string
}

/** One activity may run for several terminals. */
export const keyOf = ({ activityId, sn }: Activity) => `${activityId} ${sn}`

export function useActivities() {
  const { runAsync } = Api.request.getActivityList<Activity[] | undefined>()
  return async (merId?: string) => (await runAsync({ merId })).data ?? []
}

export const startDay = ({ activityStartTime = '' }: Activity) =>
  activityStartTime.replace('年', '-').replace('月', '-').replace('日', '')

/** The backend calls a node "in progress" before its first day, too: for us that is "3", not started. */
export function nodeState({ nodeStatus = '', assessDateS }: ActivityNode, now: Date) {
  const start = toValidDate(assessDateS)
  return nodeStatus === '0' && start && now < start ? '3' : nodeStatus
}

export const lineOf = ({ lindType }: ActivityNode) => ({
  dashed: lindType !== '0' && lindType !== '2',
  grey: lindType === '2' || lindType === '3',
})
