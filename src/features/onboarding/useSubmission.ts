import { Api } from '@/core/api'
import { StoreUtils } from '@/core/stores'
import { announce, refreshList } from '@/features/merchants/events'
import { askMerchants } from '@/features/merchants/merchantList'
import { useSubmit, type Steps } from '@/kit/submitting'
import { usePage } from '@/platform/pages'
import { openWxMiniProgram } from '@/shell/links/miniProgram'
import { workingDraft } from './draft'
import { dropKeptCopy } from './keptCopy'
import { objectionOf } from './notices'
import { buildIncomingPayload } from './payloads'

/** The backend may take an application and still have something to say: it then names the merchant in its refusal. */
async function send() {
  try {
    await Api.request.useReqOnboarding(buildIncomingPayload())
  } catch (failure) {
    const objection = objectionOf(failure)
    if (!objection.custId) throw failure
    return objection
  }
}

function applicant() {
  const { config, main, settlement } = workingDraft()
  // a small trader has one name only, and types it
  const [owner, listedAs] = main.busType === '4' ? [settlement.custName, main.busName] : [main.busName, main.refName]
  return { custId: config.custId, owner, listedAs }
}

type Applicant = ReturnType<typeof applicant>

/** What the user has filled in; where the phone is changes by itself. */
function filledIn() {
  const { main, ...rest } = workingDraft()
  const nowhere = { incomingLongitude: '', incomingLatitude: '', incomingAddress: '' }
  return buildIncomingPayload({ ...rest, main: { ...main, ...nowhere } })
}

/** The numbers of the merchants that look as this one will once it is taken, whatever has been decided since. */
async function lookalikes({ custId, listedAs }: Applicant) {
  const { data = [] } = await askMerchants(1, 100, { keyword: custId || listedAs })
  return data
    .filter((row) => (custId ? row.custId === custId && row.usrStatus !== '3' : row.refName === listedAs))
    .map((row) => row.custId)
}

/**
 * Submits the working draft and leads to the success page. Once the backend has taken it, `submit` sends nothing more
 * and only leads there. The page hands `notices` to its `<QVInfoListPopup v-on>`.
 */
export function useSubmission(before: Pick<Steps<[], unknown>, 'check' | 'prepare'> = {}) {
  const page = usePage()
  let taken: { custId?: string } | undefined
  const goOn = () => taken && page.open('v2/pages/onboarding/onboardingSuccess')
  function take(result = {}) {
    taken = result
    dropKeptCopy(workingDraft())
    // below lie steps whose changes would reach nobody
    page.blockBack(goOn)
  }

  const { submit, busy } = useSubmit(send, {
    ...before,
    doubt: {
      subject: () => `application ${applicant().custId || applicant().owner}`,
      form: filledIn,
      note: applicant,
      lookalikes,
      foundText: ({ listedAs }, isSame) => (isSame ? '' : `商户“${listedAs}”的申请已提交`),
      // branches share their registered name: the form may be about another one
      found: ({ listedAs }) => listedAs === applicant().listedAs && (take(), goOn()),
    },
    unknown: '未收到提交结果，资料可能已提交，请稍后再试',
    changed: announce(refreshList),
    done(objection) {
      take(objection)
      if (!objection?.isShown) return goOn()
    },
  })

  const notices = {
    dialogClosed: goOn,
    dialogConfirm() {
      if (taken) void openWxMiniProgram(StoreUtils.userStore.account, taken.custId)
      return goOn()
    },
  }
  return { submit: () => (taken ? goOn() : submit()), busy, notices }
}
