import { useOnboarding } from '@/core/stores'
import { getStorage, type OnboardingDraft } from './draft'

type Config = Partial<OnboardingDraft['config']>

/** Whether both begin with the same code: same account, agent, line, and manager or device. */
export function isSameApplication(own: Config, other: Config = {}) {
  const same = (...fields: (keyof Config)[]) => fields.every((field) => other[field] === own[field])
  const isSameCode = (own.manId && same('manId')) || (own.equipSn && same('equipSn', 'policyCode'))
  return same('phone', 'agentCode', 'prodLineId') && !!isSameCode
}

/** The copy that was kept on this phone, if it is of this application. */
export function keptCopyOf({ config }: OnboardingDraft) {
  const kept = getStorage()
  return isSameApplication(config, kept.config) ? kept : undefined
}

/** Once its application is submitted. A refused one that is sent again never had a copy. */
export function dropKeptCopy(draft: OnboardingDraft) {
  if (!draft.config.custId && keptCopyOf(draft)) useOnboarding().cleanStorage()
}
