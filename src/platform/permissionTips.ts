/*
 * Builds, once at load, one record of texts per kind of permission, with the theme's app name put
 * in; a record covers both the request itself and the hint to open the settings. Lookup is by the
 * exact type.
 */
import { appTheme } from '@/theme'
import type { PermissionInfo } from './native/contract'

export type { PermissionInfo }

const app = appTheme.appName

/**
 * `inSettings` names what to switch on in the settings where that differs from `kind`: TAKE_PHOTO
 * asks for 拍照 but points to 相机、存储.
 */
const tips = (type: string, kind: string, use: string, features: string, inSettings = kind) => ({
  type,
  tipsTitle: `“${app}”需使用您的${kind}权限`,
  tipsMessage: `${app}APP需要使用您的${kind}权限，用于为您${use}相关功能使用。`,
  tipsPassive: '不允许',
  tipsPositive: '好',
  warmTitle: '权限申请',
  warmMessage: `为保障${features}正常使用，请在设置-应用-${app}-权限中开启${inSettings}权限。`,
  warmPassive: '取消',
  warmPositive: '去设置',
})

export const permissionTips: readonly PermissionInfo[] = [
  tips(
    'CAMERA',
    '相机',
    '提供终端绑定、扫一扫、结算人认证功能等需相机权限的',
    '终端绑定、扫一扫、结算人认证功能等功能',
  ),
  tips('LOCATION', '定位', '提供商户进件等定位权限', '商户进件等功能'),
  tips('TAKE_PHOTO', '拍照', '提供在线客服、点餐功能等需相机、存储的', '在线客服、点餐等功能', '相机、存储'),
  tips('WRITE_READ', '存储', '提供APP更新、码牌照片操作等需存储权限的', 'APP更新、码牌照片操作等功能'),
  tips('PHONE', '电话', '提供APP注册及注销等需电话权限的', 'APP注册及注销等功能'),
  tips('CAMERA_MICROPHONE', '摄像头和麦克风', '激活认证功能需摄像头、麦克风权限的', '终端激活认证功能'),
]

/** The texts for a kind of permission; an empty record for a kind without any. */
export const getPermissionInfo = (type = 'CAMERA'): PermissionInfo => permissionTips.find((t) => t.type === type) ?? {}
