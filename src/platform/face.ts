/*
 * Takes a picture of the user's face through the plugin of one of two vendors. On Android the
 * camera permission is asked for first; elsewhere the plugin is started straight away.
 */
import { toast } from './feedback'
import { answerTo, missing, nativePlugin, type Answers } from './native/plugins'
import { requestAndroidPermissions } from './permissions'
import { isAndroid } from './system'

/** `success` gets the picture of the face as Base64 text. */
type FaceAnswers = Answers<string>

/** Two vendors, one way to ask. */
type Vendor = 'qv-facevertify' | 'qv-facevertifyJY'

async function capture(vendor: Vendor, o: FaceAnswers) {
  if (isAndroid()) {
    const status = await requestAndroidPermissions(['android.permission.CAMERA'])
    // A refusal is told by the toast alone: neither callback runs.
    if (status !== 1) return toast('权限被拒绝')
  }
  const plugin = nativePlugin(vendor)
  if (!plugin) return o.fail?.(missing)
  plugin.startFaceAuthAsyncResult({}, answerTo(o, 'imageBase64'))
}

export const initialFaceSDK = () => nativePlugin('qv-facevertify')?.init()
export const initialFaceSDKJY = () => nativePlugin('qv-facevertifyJY')?.init()
/**
 * Callers get no promise back, so an unexpected rejection is caught here and goes to the console.
 */
export const gotoFaceVertify = (o: FaceAnswers) => void capture('qv-facevertify', o).catch(console.error)
export const gotoFaceVertifyJY = (o: FaceAnswers) => void capture('qv-facevertifyJY', o).catch(console.error)
