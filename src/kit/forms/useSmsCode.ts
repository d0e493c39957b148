import { computed, reactive, ref } from 'vue'
import { clock } from '@/core/clock'
import { toValidDate } from '@/core/dates'
import { StoreUtils } from '@/core/stores'
import { useSubmit } from '@/kit/submitting/useSubmit'
import { useCountdown } from './useCountdown'

/** seconds between two codes */
const pause = 60

/** What is left of the pause after the last recorded code, on whatever page it was sent; all of it when it is over. */
export function smsPauseLeft() {
  const sent = toValidDate(StoreUtils.baseStore.getSmsConfig().time)
  const left = sent ? pause - Math.floor((+clock.now() - +sent) / 1000) : 0
  return left > 0 && left < pause ? left : pause
}

/**
 * `send` asks for a code; after a success the next one has to wait. `start` is for a page that opens when a code has
 * been sent already: the seconds to wait, such as `smsPauseLeft()`. `firstLabel` stands until one has gone out,
 * and `wait` is for a page whose pause is not the usual one.
 */
export function useSmsCode(send: () => Promise<unknown>, start = 0, firstLabel = '获取验证码', wait = pause) {
  const { left, count } = useCountdown()
  const sent = ref(0)
  if (start) count(start)

  const { submit } = useSubmit(send, {
    done() {
      sent.value++
      count(wait)
    },
  })
  const isSent = computed(() => !!(sent.value || start))
  const label = computed(() => {
    if (left.value) return `${left.value}s后重新获取`
    return isSent.value ? '重新获取' : firstLabel
  })
  /** `sent`: how many this page has sent; `isSent`: one has gone out, here or on the page before */
  return reactive({ left, sent, isSent, label, send: async () => void (left.value || (await submit())) })
}
export type SmsCode = ReturnType<typeof useSmsCode>
