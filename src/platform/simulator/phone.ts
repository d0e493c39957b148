import { reactive } from 'vue'
import type { OldNativeCache, PushIds, Wifi } from '../native/contract'

export const permissionNames = {
  camera: '相机',
  storage: '存储',
  location: '位置信息',
  microphone: '麦克风',
  phone: '电话',
  notifications: '通知',
}
export type Permission = keyof typeof permissionNames

/** Where the phone may be: what its map offers. */
export const places = [
  {
    address: '广东省深圳市南山区科技园科苑路15号',
    longitude: 113.9431,
    latitude: 22.5405,
    district: '南山区',
    area: '440305',
  },
  {
    address: '广东省深圳市福田区福华三路88号',
    longitude: 114.0611,
    latitude: 22.5349,
    district: '福田区',
    area: '440304',
  },
  {
    address: '广东省深圳市罗湖区人民南路3002号',
    longitude: 114.1187,
    latitude: 22.5405,
    district: '罗湖区',
    area: '440303',
  },
  {
    address: '广东省广州市天河区天河路208号',
    longitude: 113.3213,
    latitude: 23.1329,
    district: '天河区',
    area: '440106',
  },
]
export type Place = (typeof places)[number]

/**
 * The simulated phone. Tests and developers set it as `window.__phone`, also before the app starts.
 * What is undefined here, the phone asks on its screen.
 */
const state = {
  /** 1 granted, 0 refused; any other has not been asked for yet */
  permissions: { notifications: 1 } as Partial<Record<Permission, 0 | 1>>,
  /** `type`: "0" fingerprint, "1" face; `next`: how the next check ends */
  biometrics: { usable: true, type: '0', next: undefined as 'login' | 'failed' | 'change' | 'error' | undefined },
  /** what an older version of the app left behind */
  oldCache: undefined as OldNativeCache | undefined,
  push: { registerID: 'push-0001', aliPushId: 'ali-push-0001' } as PushIds,
  wifi: {
    ssid: 'Shop-5G',
    list: [
      { ssid: 'Shop-5G', isSecurity: 'WPA2' },
      { ssid: '访客网络', isSecurity: 'NONE' },
    ] as Wifi[],
    /** the sound box joins the network */
    joins: true,
  },
  /** the face is recognised */
  face: undefined as boolean | undefined,
  place: places[0],
  /** the text of the code that the scanner sees */
  scanned: undefined as string | undefined,
  recordingDisabled: false,
  /** A tap on a notification, with what it carries: `{ TYPE: '16', custId: '…' }`. */
  tapNotification: (_message: object): void => {},
}
export type Phone = typeof state
export const phone = reactive(state)
