import type { OnboardingDraft } from '../draft'
import { formOf, type Card, type Form, type Mode } from './form'
import { mainCards } from './mainCards'
import { otherCards } from './otherCards'
import { settlementCards } from './settlementCards'

const tables = { main: mainCards, settlement: settlementCards, other: otherCards }
export type Step = keyof typeof tables

/** What is on screen: the fields that the layout has and the mode shows, on the cards that have any. */
export const cardsOf = (form: Form, steps: Step[]): Card[] =>
  steps
    .flatMap((step) => tables[step](form))
    .map((card) => ({
      ...card,
      fields: card.fields.filter(({ when = true, code }) => when && (!code || form.shows(code))),
    }))
    .filter(({ when = true, fields }) => when && fields.length)

/** The first problem that the user can mend, from top to bottom, in words. What is only shown is the backend's matter. */
export function draftProblem(draft: OnboardingDraft, steps: Step[], mode: Mode) {
  const form = formOf(draft, mode)
  const fields = cardsOf(form, steps).flatMap((card) => card.fields)
  return fields.find(({ problem, code }) => problem && code && form.edits(code))?.problem || undefined
}
