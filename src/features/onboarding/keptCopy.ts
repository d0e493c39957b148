import { useOnboarding } from '@/core/stores'
import { getStorage, type OnboardingDraft } from './draft'

/** The copy that was kept on this phone, if it is of this application: same account, agent, line, and manager or device. */
export function keptCopyOf({ config: own }: OnboardingDraft) {
  const kept = getStorage()
  const same = (...fields: (keyof typeof own)[]) => fields.every((field) => kept.config?.[field] === own[field])
  const isSameCode = (own.manId && same('manId')) || (own.equipSn && same('equipSn', 'policyCode'))
  return same('phone', 'agentCode', 'prodLineId') && isSameCode ? kept : undefined
}

/** Once its application is submitted. A refused one that is sent again never had a copy. */
export function dropKeptCopy(draft: OnboardingDraft) {
  if (!draft.config.custId && keptCopyOf(draft)) useOnboarding().cleanStorage()
}
