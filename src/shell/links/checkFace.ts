import { isPermitted } from '@/kit/media/isPermitted'
import { openInAppBrowser } from './webPages'

const permissions = { faceAuth: 'CAMERA', doubleFaceAuth: 'CAMERA_MICROPHONE' }

/**
 * Leads the user through the face check at `url`, until it returns to `settings.faceAuthReturnUrl`. Undefined: it has
 * not come so far, for the camera was refused or the browser merely closed.
 *
 * An end is no pass. After a "faceAuth" the backend is asked for the verdict, whatever `isSuccess` says; only a
 * "doubleFaceAuth", which has questions to answer aloud, brings its own.
 */
export async function checkFace(url: string, title: string, kind: keyof typeof permissions = 'faceAuth') {
  if (!(await isPermitted(permissions[kind]))) return
  return new Promise<{ isSuccess: boolean } | undefined>((end) =>
    openInAppBrowser(url, title, {
      type: kind,
      success: ({ code, isSuccess }) => end(code === `success-${kind}` ? { isSuccess: isSuccess === true } : undefined),
      fail: () => end(undefined),
    }),
  )
}
