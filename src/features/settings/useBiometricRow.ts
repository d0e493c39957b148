/*
 * Builds the settings row for signing in by face or finger from the account's switch, the choice
 * in fingerFaceStore and the state of the phone. The row is computed, so a change in any of them
 * shows at once; its tap runs turn through useSubmit.
 */
import { computed } from 'vue'
import { StoreUtils } from '@/core/stores'
import { bindBiometric, biometricName } from '@/features/sign-in/biometrics'
import type { Info } from '@/kit/rows'
import { useSubmit } from '@/kit/submitting'
import { deviceUtils } from '@/platform/device'
import { toast } from '@/platform/feedback'
import { isAndroid } from '@/platform/system'
import { usePhoneState } from '@/platform/usePhoneState'

/** The switch shows whether a finger would sign in; a tap changes only what the account has chosen. */
export function useBiometricRow() {
  const { fingerFaceStore, multiSubListsStore } = StoreUtils
  const name = usePhoneState(async () => (isAndroid() ? '人脸/指纹登陆' : biometricName()))

  const isUsable = usePhoneState(deviceUtils.isUsableTypeSuccess)
  const on = computed(() => multiSubListsStore.fingerFaceSwitch && fingerFaceStore.isOpen && !!isUsable.value)

  // Turning off takes nothing but the stored choice. Turning on depends on bindBiometric, and if
  // that gives no success, no toast is shown here.
  async function turn() {
    if (fingerFaceStore.isOpen) {
      fingerFaceStore.setOpen(false)
      toast(`${name.value}已关闭`)
    } else if (await bindBiometric()) toast(`${name.value}绑定成功`)
  }
  const { submit } = useSubmit(turn, {
    // On Android beginBiometricBefore has its say first; elsewhere this gives true at once.
    prepare: async () => !isAndroid() || deviceUtils.beginBiometricBefore(),
    ask: () => ({
      title: '温馨提示',
      content: `${on.value ? '确定关闭' : '确定开启'}${name.value}吗？`,
      outsideClose: false,
    }),
  })
  return computed((): Info => ({ label: name.value, on: on.value, tap: submit }))
}
