import { reactive } from 'vue'
import { reqGMBroadcastSwitch, useGMAccountFlags } from '@/core/old-api'
import { useAccountConfigStore } from '@/core/stores'
import { useSubmit } from '@/kit/submitting'
import { quietly } from '@/platform/feedback'

/** the backend's number of each flag */
const types = { SPEECH_CLOSE_FLAG: '1', VBOX_BROAD: '2', BILL_CLOSE_FLAG: '3' }
type Flag = keyof typeof types

/** A switch sends "1" while it is on, and else the first of the values that it is on for. A choice always sends its own. */
export const controls = {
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
  const stored = (): Record<Flag, string> => ({
    SPEECH_CLOSE_FLAG: config.SPEECH_CLOSE_FLAG,
    VBOX_BROAD: config.VBOX_BROAD,
    BILL_CLOSE_FLAG: config.BILL_CLOSE_FLAG,
  })
  const flags = reactive(stored())

  const { runAsync: askFlags } = useGMAccountFlags({ errToast: false })
  const reread = () =>
    askFlags().then(
      (answer) => (config.setAllStore(answer), true),
      () => false,
    )

  const { submit } = useSubmit(
    (flag: Flag, FLAG: string) => reqGMBroadcastSwitch.request({ TYPE: types[flag], FLAG }),
    {
      done(_, flag, value) {
        flags[flag] = value
        return reread()
      },
      // quietly, so that the toast of the lost connection stays
      unknown: async () => (await quietly(reread)) && Object.assign(flags, stored()),
    },
  )

  function rowOf({ label, flag, onFor, isChoice }: Control) {
    const on = onFor.includes(flags[flag])
    return { label, on, tap: () => submit(flag, on && !isChoice ? '1' : onFor[0]!) }
  }
  return { rowOf, hasSoundBox: config.HAS_VBOX_FLAG === '1' }
}
