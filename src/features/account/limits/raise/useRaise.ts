import { Api } from '@/core/api'
import { StoreUtils } from '@/core/stores'
import { gate } from '@/kit/reading'
import { useSubmit } from '@/kit/submitting'
import { app, emit, usePage } from '@/platform/pages'
import { limitPages, limitsApplied, readRecordIds, showRecords } from '../records'
import type { InfoModel } from './proofs'

/** To the choice of a method. Only after a rejection do its forms begin with what was sent the last time. */
export const beginRaise = (custId: string, { isAgain = false } = {}) =>
  gate(
    () => Api.request.useReqCertificateUpLimitCheck<InfoModel | undefined>().runAsync({ custId }),
    (answer = {}) => {
      const known: InfoModel = isAgain ? answer : { accountName: answer.accountName, custName: answer.custName }
      const cBankPhone = known.cardAuthDto?.cBankPhone || StoreUtils.userStore.account
      const infoModel = { ...known, cardAuthDto: { ...known.cardAuthDto, cBankPhone } }
      return app.open(`${limitPages}/cLimitImprove`, { args: { custId, infoModel } })
    },
  )

interface Method {
  /** its fields of the request */
  proof: () => { authenticationTypeTd: '0' | '1' | '2'; [dto: string]: unknown }
  check?: () => string | undefined
  prepare?: () => Promise<boolean>
  refused?: () => unknown
  leave: () => unknown
}

/** Returns what applies for a raise by this method. */
export function useRaise(custId: string, { proof, leave, ...steps }: Method) {
  const page = usePage()
  const { runAsync } = Api.request.useReqCertificateUpLimit()
  return useSubmit(() => runAsync({ custId, ...proof() }), {
    ...steps,
    doubt: {
      subject: () => `raise ${custId}`,
      form: proof,
      note: () => ({}),
      lookalikes: () => readRecordIds('c', custId),
      found: (_, isSame) => (isSame ? leave() : showRecords(page, 'c', custId)),
      foundText: '上次提交的申请已受理，可在申请记录中查看',
    },
    changed: () => emit(limitsApplied),
    leave,
  }).submit
}
