import { Api } from '@/core/api'
import { emptyBeneficiary, validityText, type BeneficiaryEntry, type OnboardingDraft } from './draft'

export const mostBeneficiaries = 4

type Found = { detail?: Partial<BeneficiaryEntry>[] }

/** Fills an empty list with whom the backend knows, else with one blank entry. What is there by then stays. */
async function fill(draft: OnboardingDraft, lookUp: () => Promise<{ data?: Found }>) {
  const isEmpty = () => !draft.other.beneficiaryExtraList.length
  if (!isEmpty()) return
  const known = (await lookUp().catch(() => undefined))?.data?.detail?.slice(0, mostBeneficiaries)
  if (!isEmpty()) return
  draft.other.beneficiaryExtraList = (known?.length ? known : [{}]).map((one: Partial<BeneficiaryEntry>) => ({
    ...emptyBeneficiary(),
    _beneficiarCardValidity_: validityText(one.beneficiarStartTime, one.beneficiarEndTime),
    ...one,
  }))
}

/** For a new application: by the company's name. */
export const findBeneficiaries = (draft: OnboardingDraft) =>
  fill(draft, () => Api.request.useReqBeneficiaryInfo<Found>({ companyName: draft.main.busName }))

/** For a rectification: by the licence. The values may come masked. */
export const prefillBeneficiaries = (draft: OnboardingDraft, busNo?: string, busName?: string) =>
  fill(draft, () => Api.request.useReqBeneficiarySecretInfo<Found>({ merMainInfo: { busNo, busName } }))
