import { deviceUtils } from '@/platform/device'
import { getPermissionInfo } from '@/platform/permissionTips'

/** Asks for a permission ("CAMERA", "WRITE_READ" …) with its reasons; false: the user refuses. */
export const isPermitted = (type: string) =>
  new Promise<boolean>((answer) =>
    deviceUtils.checkPermission({
      permissionInfo: getPermissionInfo(type),
      success: () => answer(true),
      fail: () => answer(false),
    }),
  )
