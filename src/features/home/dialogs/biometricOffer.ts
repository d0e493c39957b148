import { StoreUtils } from '@/core/stores'
import { deviceUtils } from '@/platform/device'
import { isAndroid } from '@/platform/system'
import type { HomeDialogInfo } from './homeDialog'

/** Once for each account on a phone: to sign in by finger or face from now on. */
export function biometricOffer(): HomeDialogInfo {
  const { fingerFaceStore: settings, userStore } = StoreUtils
  function label() {
    if (isAndroid()) return '人脸/指纹登录'
    if (!settings.biometricType) settings.setBiometricType(deviceUtils.getBiometricType())
    return settings.biometricType === '0' ? '指纹登录' : '人脸登录'
  }
  async function switchOn() {
    settings.setShowed(true)
    const isOpen = await new Promise((answer) =>
      deviceUtils.switchBiometric({
        fingerLoginInfo: { CUST_LOGIN: userStore.account },
        success: ({ action }) => answer(action === 'open'),
        fail: () => answer(false),
      }),
    )
    if (isOpen) settings.setOpen(true)
  }
  return {
    key: 'biometric',
    type: 'biometric',
    title: '温馨提示',
    content: `您的设备支持${label()} 是否现在开启?`,
    cancelText: '取消',
    confirmClickListener: switchOn,
    cancelClickListener: () => settings.setShowed(true),
  }
}
