import type { NativeShell } from '../native/contract'
import { tabStorage } from '../storage'
import { phone, type Phone } from './phone'
import { simulated } from './simulated'

/** "?os=android" or "?os=ios" makes this browser tab such a phone, until it is closed or "?os=web" comes. */
function phoneOfTab(): Omit<NativeShell, 'plugins'> {
  const asked = new URLSearchParams(location.search).get('os')
  if (asked) tabStorage.set('os', asked)
  const os = tabStorage.get('os')
  if (os === 'android') return { platform: os, device: { model: 'Android Phone', osName: 'Android', osVersion: '14' } }
  if (os === 'ios') return { platform: os, device: { model: 'iPhone', osName: 'iOS', osVersion: '17.5' } }
  return { platform: 'web', device: {} }
}

declare global {
  interface Window {
    __phone: Partial<Phone>
  }
}

// by the same door as a real shell, which goes first: so that one can be tried against the sandbox
window.nativeShell ??= { ...phoneOfTab(), plugins: simulated }
window.__phone = Object.assign(phone, window.__phone)
