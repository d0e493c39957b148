/*
 * Wraps the risk calls as plain promises: the two reads hand on the answer's data alone, which may
 * be undefined, while the reply resolves to the whole answer.
 */
import { Api } from '@/core/api'
import type { RiskDetail } from './records'
import type { ReplyFields } from './reply'

export const reqQueryInfo = (id?: string, mhtCode?: string) =>
  Api.request
    .useReqRiskdetail<RiskDetail | undefined>()
    .runAsync({ id, mhtCode })
    .then(({ data }) => data)

export const reqRiskReplyDetail = (surveyId: string) =>
  Api.request
    .useReqRiskReplyDetail<ReplyFields | undefined>()
    .runAsync({ surveyId })
    .then(({ data }) => data)

/**
 * The fields are spread last, so one named surveyId would replace the record's id.
 */
export const reqRiskReply = ({ id }: RiskDetail, fields: ReplyFields) =>
  Api.request.useReqRiskReply().runAsync({ surveyId: id, ...fields })
