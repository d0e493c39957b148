import { Api } from '@/core/api'
import { ask } from '@/kit/dialogs'
import { useSubmit } from '@/kit/submitting'
import { toast } from '@/platform/feedback'
import { usePage } from '@/platform/pages'
import { refreshList } from '../events'
import { settleCustId, settleCustName } from '../settleRefs'
import { findWithdrawDialog } from '../withdrawDialogs'

/** What the backend answers to every way of opening withdrawal. */
export interface Opening {
  /** a merchant with a code plate only: "1" must apply first, "2" has applied */
  orApply?: string
  /** why, for the user */
  d0OpenValue?: string
  /** after a face check; "1": it is open */
  authResult?: string
}

interface Application {
  /** "01" and "04" under review, "02" rejected */
  status?: string
  taskId?: string
  backReason?: string
}

const underReview = ['01', '04']

async function readApplication(custId: string) {
  const { data } = await Api.request.queryCodePlateMhtD0Apply<Application | undefined>().runAsync({ custId })
  return { status: '', ...data }
}

const tellSent = () => ask(findWithdrawDialog('CodePlateApplySuccess'))

/** Applies for the merchant of the settle refs; with a `taskId`, once more. */
export function useApplication(leave?: () => unknown) {
  const { runAsync } = Api.request.codePlateMhtD0Apply()
  return useSubmit(
    (taskId: string | undefined) => runAsync({ custId: settleCustId.value, custName: settleCustName.value, taskId }),
    {
      doubt: {
        subject: () => `code plate withdrawal ${settleCustId.value}`,
        note: () => ({ custId: settleCustId.value }),
        read: async ({ custId }) => underReview.includes((await readApplication(custId)).status),
        found: () => tellSent().then(leave),
      },
      changed: refreshList,
      done: tellSent,
      leave,
      unknown: '未收到申请结果，请核对后再操作',
    },
  )
}

/**
 * Returns what leads a code-plate merchant from the answer to an opening to its application; false for any other
 * merchant. `leave` follows a new application.
 */
export function useCodePlateApply(leave?: () => unknown) {
  const page = usePage()
  const application = useApplication(leave)

  async function showApplication() {
    const answer = await readApplication(settleCustId.value).catch(() => undefined)
    if (!answer) return
    const { status, taskId, backReason } = answer
    if (![...underReview, '02'].includes(status)) return toast('暂无数据')
    await page.open('v2/pages/workbenches/settle/codePlateOpenResult', { query: { status, taskId, backReason } })
  }

  const agrees = async (...dialog: Parameters<typeof findWithdrawDialog>) =>
    (await ask(findWithdrawDialog(...dialog))) === 'confirm'

  return async ({ orApply, d0OpenValue }: Opening = {}) => {
    if (orApply === '1') {
      if ((await agrees('CodePlateNonConformity', d0OpenValue)) && (await agrees('CodePlateApplyNotice')))
        await application.submit(undefined)
    } else if (orApply === '2') {
      if (await agrees('CodePlateHasApplyNotice', d0OpenValue)) await showApplication()
    } else return false
    return true
  }
}
