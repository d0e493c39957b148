/*
 * Builds a form on an empty draft with the given values laid over it, so that a test names only
 * what it is about.
 */
import { emptyDraft, type OnboardingDraft } from '../draft'
import { formOf } from './form'

export type Given = { [Part in 'config' | 'main' | 'settlement' | 'other']?: Partial<OnboardingDraft[Part]> }

/** For tests: an application; with `powers`, by code, the answer to a rectification. */
export function testForm(given: Given = {}, powers?: Record<string, string>) {
  const draft = emptyDraft()
  if (powers) draft.config.rectStatus = '00'
  draft.merRectRectFieldList = Object.entries(powers ?? {}).map(([fieldCode, power]) => ({ fieldCode, power }))
  // Runs after the status is set, so a given `config.rectStatus` replaces the '00'.
  for (const part of ['config', 'main', 'settlement', 'other'] as const) Object.assign(draft[part], given[part])
  return formOf(draft, powers ? 'rectify' : 'apply')
}
