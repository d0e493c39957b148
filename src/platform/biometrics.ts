import { answerTo, missing, nativePlugin, type Answers, type NativeCallResult } from './native/plugins'

const nativeMethod = () => nativePlugin('qv-nativeMethod')

/** The part of the bridge for fingerprint and face. */
export const biometricUtils = {
  /** "0" fingerprint, anything else face */
  getBiometricType: async () => (await nativeMethod()?.getBiometricType()) ?? '0',
  hasSystemPermission: async () => (await nativeMethod()?.hasSystemPermission()) ?? false,
  isUsableTypeSuccess: async () => (await nativeMethod()?.isUsableTypeSuccess()) ?? false,
  /** Android: may the switch of the settings be changed now? */
  beginBiometricBefore: async () => (await nativeMethod()?.beginBiometricBefore()) ?? false,

  /** `action` "open": the account may now sign in so */
  switchBiometric(o: Answers & { fingerLoginInfo: { CUST_LOGIN: string } }) {
    const plugin = nativeMethod()
    if (plugin) plugin.switchBiometric(o.fingerLoginInfo, answerTo(o))
    else o.fail?.(missing)
  },
  /** `fail` gets the whole answer, whose `action` says what follows; without the plugin a text. */
  verifyBiometric({ success, fail }: Answers<NativeCallResult, NativeCallResult | string>) {
    const plugin = nativeMethod()
    if (plugin) plugin.verifyBiometric((result) => (result.code === 'success' ? success : fail)?.(result))
    else fail?.(missing)
  },
}
