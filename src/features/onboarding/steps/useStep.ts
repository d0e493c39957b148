import { Api } from '@/core/api'
import { useSubmit } from '@/kit/submitting'
import { usePage, type RoutePath } from '@/platform/pages'
import { workingDraft } from '../draft'
import { draftProblem, type Step } from '../form/cards'
import { buildStepPayload } from '../payloads'

export const stepNumbers = { main: '1', settlement: '2', other: '3' } as const

export const problemOfStep = (step: Step) => draftProblem(workingDraft(), [step], 'apply')

/** The backend looks at the whole application so far, and stores nothing. */
export const stepCheck = (step: Step) => Api.request.useReqStepCheck(buildStepPayload(stepNumbers[step]))

/** A step leads on once the phone and the backend have found nothing wrong with it. */
export function useStep(step: Step, following: RoutePath) {
  const page = usePage()
  return useSubmit(() => stepCheck(step), { check: () => problemOfStep(step), done: () => page.open(following) })
}
