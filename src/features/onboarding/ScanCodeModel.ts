/*
 * Turns a scanned code into the `config` of the working draft and leads on to the first step of
 * onboarding. `scan` looks the code up and starts a fresh draft unless it belongs to the same
 * application. A manager's code then goes straight on to `next`, while a device's is first shown
 * as rows. `next` runs the pre-check, merges the kept copy at most once per application, and opens
 * the page.
 */
import { computed, reactive, ref, shallowRef } from 'vue'
import { Api } from '@/core/api'
import { StoreUtils, useOnboarding } from '@/core/stores'
import type { ChangeToken } from '@/features/merchants/gates'
import { gate } from '@/kit/reading'
import type { Info } from '@/kit/rows'
import { usePage } from '@/platform/pages'
import icon_onboarding_all from '@/theme/pictures/icon_onboarding_all.svg'
import icon_onboarding_phone from '@/theme/pictures/icon_onboarding_phone.svg'
import icon_onboarding_terminal from '@/theme/pictures/icon_onboarding_terminal.svg'
import { workingDraft } from './draft'
import { isSameApplication, keptCopyOf } from './keptCopy'

/** `codeType` "1" is an account manager's code, any other a device's. */
type CodeInfo = Partial<
  Record<'codeType' | 'agentCode' | 'prodlineId' | 'manId' | 'equipSn' | 'shareNo', string> &
    Record<'brand' | 'terModel' | 'terName', string>
>
const isManagers = (code: CodeInfo) => code.codeType === '1'

const prompts = {
  manager: { hint: '请扫描客户经理码', image: icon_onboarding_phone },
  either: { hint: '请扫描客户经理码/设备码', image: icon_onboarding_all },
  device: { hint: '请扫描设备码', image: icon_onboarding_terminal },
}

const deviceRows = ({ equipSn, brand, terModel, terName }: CodeInfo): Info[] => [
  { label: '机具机身号', value: equipSn },
  { label: '机具品牌', value: brand, show: !!brand },
  { label: '机具型号', value: terModel, show: !!terModel },
  { label: '机具类型', value: terName, show: !!terName },
]

/**
 * Absent values become empty texts. A device's code with `equipSn` "S1" and `shareNo` "P1" gives
 * type "3", `equipSn` "S1" and `policyCode` "P1", without `manId`; a manager's gives type "2" and
 * `manId` alone.
 */
function configOf(code: CodeInfo) {
  const { agentCode = '', prodlineId: prodLineId = '', manId = '', equipSn = '', shareNo: policyCode = '' } = code
  const way = isManagers(code) ? { type: '2', manId } : { type: '3', equipSn, policyCode }
  return { agentCode, prodLineId, phone: StoreUtils.userStore.account, ...way }
}

/** From a scanned code to the first step. `reqType` "1": the owner has no merchant yet. */
export function useScanCodeModel(reqType?: string) {
  const page = usePage()
  const { cleanCache } = useOnboarding()
  const prompt = shallowRef(reqType === '1' ? prompts.manager : prompts.device)
  const text = ref('')
  const code = shallowRef<CodeInfo>()
  /** once for each application: later the working draft is the newer one */
  let mayRestore = false

  cleanCache()
  // Only a first entry with "0" widens the prompt to both kinds of code. An empty or failed answer
  // leaves the manager's prompt.
  if (reqType === '1')
    Api.request
      .useReqGetHySublist<{ posParaType?: string }[] | undefined>({ posParaCode: ['TMRAPP_APPLY_TWO_TYPES'] })
      .then(
        ({ data }) => data?.[0]?.posParaType === '0' && (prompt.value = prompts.either),
        () => {},
      )

  async function scan(shareId: string) {
    text.value = shareId
    // Emptied before the lookup, so that if it yields nothing, the check after it cannot go on
    // with the code scanned before.
    code.value = undefined
    await gate(
      () => Api.request.useReqGetOnboardingCodeInfo<CodeInfo | undefined>({ reqType, shareId, isShare: '0' }),
      (found = {}) => {
        const config = configOf(found)
        // whoever comes back from the steps may have no other way on than the same code
        if (!isSameApplication(config, workingDraft().config)) {
          cleanCache()
          Object.assign(workingDraft().config, config)
          mayRestore = true
        }
        code.value = found
      },
    )
    if (code.value && isManagers(code.value)) await next()
  }

  const next = () =>
    gate(
      () =>
        Api.request.useReqSignPreCheck<Partial<ChangeToken> | undefined>({
          agentCode: workingDraft().config.agentCode,
        }),
      (data) => {
        // The kept copy may replace the whole `config`, so the scanned `type` is read before the
        // merge and put back after it, together with the new token.
        const draft = workingDraft()
        const { type } = draft.config
        if (mayRestore) Object.assign(draft, keptCopyOf(draft))
        // A second pass through `next` must not lay the old copy over what was entered since.
        mayRestore = false
        Object.assign(draft.config, { incomingToken: data?.incomingToken ?? '', type })
        return page.open('v2/pages/onboarding/mainInfoPage')
      },
    )

  const device = computed(() => (code.value && !isManagers(code.value) ? deviceRows(code.value) : undefined))
  // Any device's code enables the button; a manager's does so only with `prodlineId` "B" and a
  // `manId`.
  const nextDisabled = computed(() => !device.value && !(code.value?.prodlineId === 'B' && code.value.manId))
  return reactive({ prompt, text, device, nextDisabled, scan, next })
}
