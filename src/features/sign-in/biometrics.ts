import { StoreUtils } from '@/core/stores'
import { deviceUtils } from '@/platform/device'

/** On a phone that has either a finger or a face to offer. It is asked once for each account. */
export async function biometricName() {
  const { fingerFaceStore } = StoreUtils
  if (!fingerFaceStore.biometricType) fingerFaceStore.setBiometricType(await deviceUtils.getBiometricType())
  return fingerFaceStore.biometricType === '0' ? '指纹登录' : '人脸登录'
}

/** Lets the phone check its user; true: the account signs in by finger or face from now on. */
export async function bindBiometric() {
  const { fingerFaceStore, userStore } = StoreUtils
  const isOpen = await new Promise<boolean>((answer) =>
    deviceUtils.switchBiometric({
      fingerLoginInfo: { CUST_LOGIN: userStore.account },
      success: ({ action }) => answer(action === 'open'),
      fail: () => answer(false),
    }),
  )
  if (isOpen) fingerFaceStore.setOpen(true)
  return isOpen
}
