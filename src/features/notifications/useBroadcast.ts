import { computed } from 'vue'
import { reqGMBroadcastSwitch, useGMAccountFlags } from '@/core/old-api'
import { useAccountConfigStore } from '@/core/stores'
import { userChanged } from '@/core/userDetail'
import { useRecord } from '@/kit/reading'
import { useSubmit } from '@/kit/submitting'
import { quietly } from '@/platform/feedback'

/** the backend's number of each flag */
const types = { SPEECH_CLOSE_FLAG: '1', VBOX_BROAD: '2', BILL_CLOSE_FLAG: '3' }
type Flag = keyof typeof types

/** A switch sends "1" while it is on, and else the first of the values that it is on for. A choice always sends its own. */
const controls = {
  speech: { label: '收款语音提醒', flag: 'SPEECH_CLOSE_FLAG', onFor: ['0'] },
  soundBox: { label: '云音箱语音提醒', flag: 'VBOX_BROAD', onFor: ['0'] },
  walkAway: { label: '防逃单语音播报', flag: 'BILL_CLOSE_FLAG', onFor: ['0', '2'] },
  payment: { label: '播报取消付款', flag: 'BILL_CLOSE_FLAG', onFor: ['0'], isChoice: true },
  amount: { label: '播报取消金额', flag: 'BILL_CLOSE_FLAG', onFor: ['2'], isChoice: true },
} satisfies Record<string, Control>

interface Control {
  label: string
  flag: Flag
  onFor: string[]
  isChoice?: boolean
}

/** What the phone and the sound box say aloud. */
export function useBroadcast() {
  const config = useAccountConfigStore()
  const { runAsync: askFlags } = useGMAccountFlags({ errToast: false })
  const loadFlags = async () => config.setAllStore(await askFlags())
  const reread = () => loadFlags().catch(() => {})

  /** A copy: the read that follows a change may still tell of the time before it. */
  const flags = useRecord(async () => {
    // they come with the user's details, which may have failed so far
    if (!config.isLoaded) await loadFlags()
    const { SPEECH_CLOSE_FLAG, VBOX_BROAD, BILL_CLOSE_FLAG } = config
    return { SPEECH_CLOSE_FLAG, VBOX_BROAD, BILL_CLOSE_FLAG }
  })

  const { submit } = useSubmit(
    (flag: Flag, FLAG: string) => reqGMBroadcastSwitch.request({ TYPE: types[flag], FLAG }),
    {
      done(_, flag, value) {
        flags.setNewer({ ...flags.data!, [flag]: value })
        // the next opening shows it also when the flags cannot be read anew
        config[flag] = value
        userChanged()
        return reread()
      },
      // quietly, so that the toast of the lost connection stays
      unknown() {
        config.isLoaded = false
        return quietly(flags.reload)
      },
    },
  )

  function rowOf({ label, flag, onFor, isChoice }: Control) {
    const on = onFor.includes(flags.data?.[flag] ?? '')
    return { label, on, tap: () => submit(flag, on && !isChoice ? '1' : onFor[0]!) }
  }
  const voices = computed(() =>
    [controls.speech, ...(config.HAS_VBOX_FLAG === '1' ? [controls.soundBox] : [])].map(rowOf),
  )
  const walkAway = computed(() => rowOf(controls.walkAway))
  const choices = computed(() => (walkAway.value.on ? [controls.payment, controls.amount].map(rowOf) : []))
  return { flags, voices, walkAway, choices }
}
