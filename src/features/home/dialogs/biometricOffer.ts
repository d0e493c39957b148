import { StoreUtils } from '@/core/stores'
import { bindBiometric, biometricName } from '@/features/sign-in/biometrics'
import { isAndroid } from '@/platform/system'
import type { HomeDialogInfo } from './homeDialog'

/** Once for each account on a phone: to sign in by finger or face from now on. */
export async function biometricOffer(): Promise<HomeDialogInfo> {
  const settings = StoreUtils.fingerFaceStore
  const name = isAndroid() ? '人脸/指纹登录' : await biometricName()
  async function switchOn() {
    settings.setShowed(true)
    await bindBiometric()
  }
  return {
    key: 'biometric',
    type: 'biometric',
    title: '温馨提示',
    content: `您的设备支持${name} 是否现在开启?`,
    cancelText: '取消',
    confirmClickListener: switchOn,
    cancelClickListener: () => settings.setShowed(true),
  }
}
