/** Addresses and keys of the build's environment. Nothing else reads `import.meta.env`. */
const env = import.meta.env

declare global {
  /** In `mock` and on the development server. A constant of the build: what it guards is in no other bundle. */
  const __WORKSHOP__: boolean
}

export type Environment = 'mock' | 'dev' | 'test' | 'pre' | 'sim' | 'prod_and' | 'prod_ios'

/** an address of the environment; in `mock` they lie on the server that the app comes from */
const address = (text: string | undefined) => (text ? new URL(text, location.origin).href.replace(/\/$/, '') : '')

/** The ciphers' keys. Those that are stored scrambled pass through a descrambler on every use. */
const keys = {
  /** storage on the phone; scrambled, with a descrambler of its own */
  LOCAL_KEY: env.VITE_LOCAL_KEY ?? '',
  LOCAL_IV: env.VITE_LOCAL_IV ?? '',
  LOCAL_STR_1: env.VITE_LOCAL_STR_1 ?? '',
  LOCAL_STR_2: env.VITE_LOCAL_STR_2 ?? '',
  LOCAL_STR_3: env.VITE_LOCAL_STR_3 ?? '',
  LOCAL_DEFAULT_STR: env.VITE_LOCAL_DEFAULT_STR ?? '',

  /** the current API: its server's SM2 key, the DES key of passwords */
  SERVER_PUBLIC_KEY: env.VITE_SERVER_PUBLIC_KEY ?? '',
  DES_KEY: env.VITE_DES_KEY ?? '',

  /** the older API; scrambled: 3, 5, 6 and 8 */
  HBVO_3: env.VITE_HBVO_3 ?? '',
  HBVO_3_IV: env.VITE_HBVO_3_IV ?? '',
  HBVO_4_IV: env.VITE_HBVO_4_IV ?? '',
  HBVO_5: env.VITE_HBVO_5 ?? '',
  HBVO_6: env.VITE_HBVO_6 ?? '',
  HBVO_6_IV: env.VITE_HBVO_6_IV ?? '',
  HBVO_7_IV: env.VITE_HBVO_7_IV ?? '',
  HBVO_8: env.VITE_HBVO_8 ?? '',
  HBVO_8_IV: env.VITE_HBVO_8_IV ?? '',
  TYPE_APP_0: env.VITE_TYPE_APP_0 ?? '',
  OLD_SIGN_TEXT: env.VITE_OLD_SIGN_TEXT ?? '',
  RANDOM_STR_1: env.VITE_RANDOM_STR_1 ?? '',
  RANDOM_STR_2: env.VITE_RANDOM_STR_2 ?? '',
  RANDOM_STR_3: env.VITE_RANDOM_STR_3 ?? '',
  DEFAULT_STR: env.VITE_DEFAULT_STR ?? '',

  /** shared with our web pages: what they learn about the user travels under it */
  WEB_KEY: env.VITE_WEB_KEY ?? '',
  WEB_IV: env.VITE_WEB_IV ?? '',

  /** shared with the web modules' gateway */
  GATEWAY_KEY: env.VITE_GATEWAY_KEY ?? '',
}

const ownAddresses = {
  /** the current API, and the same API under a second address */
  api: address(env.VITE_API),
  apiBackup: address(env.VITE_API_BACKUP),
  /** the older API of transaction codes, and its gateway for the log-in on a PC */
  oldApi: address(env.VITE_OLD_API),
  pcApi: address(env.VITE_PC_API),
  /** the web modules' gateway: for an iPhone, and for every other phone */
  gatewayIos: address(env.VITE_GATEWAY_IOS),
  gatewayAndroid: address(env.VITE_GATEWAY_ANDROID),
  /** remote pictures, web pages */
  images: address(env.VITE_IMAGES),
  privacyPolicy: address(env.VITE_PRIVACY_POLICY),
  registrationAgreement: address(env.VITE_REGISTRATION_AGREEMENT),
  /** the AI assistant's page, up to its query */
  assistant: address(env.VITE_ASSISTANT),
  /** where a face check returns when it ends: a copy of `public/hybrid/html/faceReturn.html` */
  faceAuthReturnUrl: address(env.VITE_FACE_AUTH_RETURN),
}
const hostsOf = (addresses: string[]) => addresses.filter(Boolean).map((text) => new URL(text).host)

export const settings = {
  keys,

  environment: env.MODE as Environment,
  /** the sandbox answers, and its control doors are there */
  mock: env.MODE === 'mock',
  /** a development build: more is logged */
  development: __WORKSHOP__,

  ...ownAddresses,
  /** whose web pages may learn who is signed in: those above, and further ones, separated by blanks */
  trustedHosts: [...hostsOf(Object.values(ownAddresses)), ...(env.VITE_TRUSTED_HOSTS ?? '').split(' ')],

  /** the telephone number of the customer service, with dashes */
  serviceHotline: env.VITE_SERVICE_HOTLINE ?? '',

  /** where a sound box answers on its own access point */
  speakerBox: address(env.VITE_SPEAKER_BOX),
  /** the acquirer's public web site */
  officialSite: address(env.VITE_OFFICIAL_SITE),
  /** how cashier desks are set up and handed over */
  deskGuidePageUrl: address(env.VITE_DESK_GUIDE),
  analytics: { id: env.VITE_ANALYTICS_ID ?? '', receiver: address(env.VITE_ANALYTICS_RECEIVER) },
  map: { service: address(env.VITE_MAP_SERVICE), key: env.VITE_MAP_KEY ?? '' },
  chat: { page: address(env.VITE_CHAT), tenant: env.VITE_CHAT_TENANT ?? '', channel: env.VITE_CHAT_CHANNEL ?? '' },
  /** the store service package: whom its agreements name, and its insurer's pages */
  openShop: {
    company: env.VITE_COMPANY ?? '',
    product: env.VITE_PRODUCT ?? '',
    secondProduct: env.VITE_SECOND_PRODUCT ?? '',
    loanProduct: env.VITE_LOAN_PRODUCT ?? '',
    insurer: env.VITE_INSURER ?? '',
    insurerProvider: env.VITE_INSURER_PROVIDER ?? '',
    policyQuery: address(env.VITE_POLICY_QUERY),
    insuranceTerms: address(env.VITE_INSURANCE_TERMS),
    claims: address(env.VITE_CLAIMS),
  },
  wechat: {
    app: env.VITE_WX_APP ?? '',
    link: env.VITE_WX_LINK ?? '',
    /** the merchants' own mini program */
    miniProgram: env.VITE_WX_MINI_PROGRAM ?? '',
    /** what the code of the acquirer's official account says */
    officialAccount: address(env.VITE_WX_OFFICIAL_ACCOUNT),
    /** the account of the one that sends trade messages, by which WeChat's plugin opens it */
    miniProgramAccount: env.VITE_WX_MINI_PROGRAM_ACCOUNT ?? '',
  },
}
