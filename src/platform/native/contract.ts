/**
 * What a native shell hands the app as `window.nativeShell`, before the app's first script runs. docs/release.md tells
 * the rest. This file imports nothing: it is the whole agreement.
 */
export interface NativeShell {
  platform: Platform
  /** for what is left out, the browser's and the app's own figures stand */
  device: Partial<Device>
  /** a plugin is there as a whole, or not at all */
  plugins: Partial<Plugins>
}

declare global {
  interface Window {
    nativeShell?: NativeShell
  }
}

export type Platform = 'android' | 'ios' | 'web'

export interface Device {
  model: string
  /** "Android", "iOS" */
  osName: string
  osVersion: string
  /** of the installed package, "4.3.17" and "4317": the backend offers updates by the code */
  appVersion: string
  appVersionCode: string
}

export interface Plugins {
  // the phone's own facilities
  system: SystemPlugin
  scanner: { scanCode(request: ScanRequest, answer: Answer<{ result: string }>): void }
  album: { saveImage(picture: { dataUrl: string }, answer: Answer): void }
  /** the advertising service; `adpid` names a position there */
  adverts: {
    loadInterstitial(adpid: string): void
    /** at once, or not at all: a moment later the user may be keying in an amount */
    showInterstitial(adpid: string): void
  }
  /** the only method that must answer at once */
  webView: { create(request: WebViewRequest): WebView }

  // the acquirer's plugins, and the push service's
  'qv-nativeMethod': NativeMethodPlugin
  'qv-browser': BrowserPlugin
  'qv-imageUtils': { imageCompressWithBase64(picture: string, answer: Answer<{ imageBase64: string }>): void }
  'qv-speakerBoxLink': WifiPlugin
  /** iOS: SM2 in the order C1C3C2, DER-encoded, as hex text */
  'qv-encrypt': { qv_sm2encryptWithParamDic(o: { text: string; key: string }): Soon<string> }
  'qv-facevertify': FacePlugin
  'qv-facevertifyJY': FacePlugin
  'qv-location': LocationPlugin
  'qv-wx': { jumpToApplets(request: MiniProgram): Soon<NativeCallResult> }
  'JG-JPush': PushPlugin
}

/** What an asynchronous plugin method hands its callback, with the fields of its operation. */
export interface NativeCallResult {
  /** "success", or what went wrong */
  code: string
  /** for the user or the log */
  msg: string
  [field: string]: unknown
}
/** Called once; a success brings the `Fields`. */
export type Answer<Fields = object> = (result: NativeCallResult & Partial<Fields>) => void
/** A method that hands back a value may do so at once or later: an iPhone's bridge knows no other way than a promise. */
export type Soon<T> = T | Promise<T>
type Listen<T = unknown> = (heard: (event: T) => void) => void

export interface SystemPlugin {
  /** Asks the user nothing. `name`: Android's own, or iOS's "location", "camera", "photoLibrary"; on both "push". */
  permission(name: string): Soon<PermissionStatus>
  /** Android */
  requestPermissions(names: string[]): Soon<AndroidAnswer>
  /** the app's page in the phone's settings */
  openSettings(): void
  /** Android */
  openNotificationSettings(): void
  /** Hands an address to whatever app shows it; false: there is none. */
  openUrl(url: string): Soon<boolean>
  /** Android */
  quit(): void
  /** whether the advert may show at the next start */
  setSplashAdvert(isShown: boolean): void
  /** `data`: a record, or its JSON text */
  onEvent(heard: (name: string, data?: unknown) => void): void
}
/** 1 granted, 0 refused, -1 not asked yet */
export type PermissionStatus = 1 | 0 | -1
export type AndroidAnswer = Record<'granted' | 'deniedPresent' | 'deniedAlways', string[]>

export interface ScanRequest {
  /** "qrCode", "barCode" */
  scanType?: string[]
  onlyFromCamera?: boolean
}

/** A web view that lies over the app; it stays unseen until it is placed. */
export interface WebViewRequest {
  id: string
  url: string
  /** addresses of scripts, injected in this order into every page that loads */
  scripts: string[]
  /** a regular expression, unless it is empty: addresses that match are not loaded but reported */
  urlMatch: string
  onRefused(url: string): void
  onLoaded(title: string): void
  /** What a page gave to `nativeWebView.postMessage`; `origin` is the sending frame's, as the phone knows it. */
  onMessage(text: string, origin: string): void
}
export interface WebView {
  /** shows it there, in CSS pixels of the app's window */
  place(box: { left: number; top: number; width: number; height: number }): void
  hide(): void
  close(): void
}

export interface NativeMethodPlugin {
  /** iOS */
  quit(): void
  /** iOS */
  gotoSystemSetting(): void
  getIpv4Address(): Soon<string>
  /** answers with nothing when there was no older version */
  getUserOldCacheData(answer: (cache?: OldNativeCache) => void): void
  checkPermission(info: PermissionInfo, answer: Answer): void
  /** "true": the screen can be neither filmed nor photographed */
  disableRecording(o: { disable: string }): void
  wxScheme(o: { wxScheme: string }): void
  openAli(o: { aliUrl: string }): void

  /** "0" fingerprint, anything else face */
  getBiometricType(): Soon<string>
  hasSystemPermission(): Soon<boolean>
  isUsableTypeSuccess(): Soon<boolean>
  beginBiometricBefore(): Soon<boolean>
  switchBiometric(account: { CUST_LOGIN: string }, answer: Answer<{ action: 'open' }>): void
  /** A failure has an `action` too: "login" a failed attempt, "change" it must be set up again, "error" give up. */
  verifyBiometric(answer: Answer<{ action: 'login' | 'change' | 'error' }>): void
}
/** What the previous, fully native version of the app left behind; all but `POLOCY` may be enciphered. */
export interface OldNativeCache {
  CUST_LOGIN?: string
  LOGIN_TYPE?: string
  POLOCY?: string
  PolicyAgreeTime?: string
  FREE_LOGIN_TOKEN?: string
}
/** `tips…`: before the system is asked for a permission; `warm…`: after a refusal, on the way to the settings. */
export type PermissionInfo = {
  [text in 'type' | `${'tips' | 'warm'}${'Title' | 'Message' | 'Passive' | 'Positive'}`]?: string
}

export interface BrowserPlugin {
  /** Answers when it closes: "success", or "success-agree", "success-faceAuth", "success-doubleFaceAuth". */
  openInternalWeb(page: BrowserRequest, answer: Answer<{ isSuccess: boolean }>): void
  /** Closes it, if it is open: the session has ended, or a notification leads elsewhere. Without it the page stays. */
  closeInternalWeb?(): void
  /** `type` is a label, such as "跳转AppStore" */
  openOutsideWeb(link: { url: string; type: string }, answer: Answer): void
}
export interface BrowserRequest extends InAppPage {
  url: string
  /**
   * Given for a face check, and only then may the page have camera and microphone. The check has ended when the browser
   * arrives at this address, and in no other way; `isSuccess`: its query says "isSuccess=true".
   */
  faceReturnUrl?: string
}
/** How a page looks in the in-app browser. */
export interface InAppPage {
  title?: string
  /**
   * "policy" asks for consent; "faceAuth" and "doubleFaceAuth" end when the page reports it; "typePDFUrl" shows a PDF
   * document
   */
  type?: string
  /** false: the page brings its own header */
  showHeader?: boolean
  /** a page of the shell's own package */
  localPath?: string
  /** the query of the link, for a browser that reads it */
  otherDic?: object
}

export interface WifiPlugin {
  getSSID(o: object, answer: Answer<{ ssid: string }>): void
  getWifiList(o: object, answer: Answer<{ wifiList: Wifi[] }>): void
  /** makes a sound box join the network */
  connectActionWithCongfig(network: { wifiName: string; wifiPwd: string }, answer: Answer): void
  /**
   * Sends a GET to a sound box whose access point the phone has joined, over that Wi-Fi although it has no internet, and
   * hands back whatever the box answers. The box speaks plain http, which no browser lets a page of https ask.
   */
  askSpeakerBox(request: { url: string }, answer: Answer<BoxAnswer>): void
}
export interface BoxAnswer {
  /** the http status */
  status: number
  body: string
}
export interface Wifi {
  ssid: string
  /** "NONE": open to all */
  isSecurity: string
}

export interface FacePlugin {
  init(): void
  startFaceAuthAsyncResult(o: object, answer: Answer<{ imageBase64: string }>): void
}

export interface LocationPlugin {
  init(): void
  requestLocation(answer: Answer<Position>): void
  /** the user picks the position on a map */
  requestLocationMap(answer: Answer<Position>): void
}
/** A place picked on a map has `province`, `city` and `district` too, these fields in capitals, and the areas' codes. */
export interface Position extends NativeCallResult {
  longitude: number
  latitude: number
  address?: string
  cityCode?: string
  PRO_NAME?: string
  CTIY_NAME?: string
  AREA_NAME?: string
  LONGITUDE?: number | string
  LATITUDE?: number | string
}

export interface MiniProgram {
  appKey: string
  universalLink: string
  userName: string
  path: string
  miniProgramType: number
}

export interface PushPlugin {
  initJPushService(): void
  /** Android */
  setCollectionAuth(isAllowed: boolean): void
  setLoggerEnable(isOn: boolean): void
  /** `code` 0: the ids are there */
  getRegistrationID(answer: (ids: PushIds & { code: number }) => void): void
  addConnectEventListener: Listen<{ connectEnable: boolean }>
  addNotificationListener: Listen
  addCustomMessageListener: Listen
  addInMessageListener: Listen
  addLocalNotificationListener: Listen
  /** A tapped notification: `{ event: 'clickJPushMsg', TYPE, custId, … }`. The tap that starts the app waits for this. */
  clickJPushMsg: Listen<Record<string, unknown>>
}
export interface PushIds {
  registerID: string
  aliPushId: string
}
